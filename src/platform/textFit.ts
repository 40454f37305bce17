/**
 * Shrinks a text of one line until it fits its place, but not below a share of its size, and sees to it until the
 * answered function is called. Phones do that by themselves for texts with `adjustsFontSizeToFit`.
 */
export function keepFitting(_text: unknown, _leastScale?: number): () => void {
  return () => {};
}
