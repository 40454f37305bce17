/**
 * Keeps keyboard and screen reader inside one part of the screen until the returned function is called, which gives
 * the focus back. Phones do this by the accessibility settings of their views; there and in plain Node nothing
 * happens. `leavesRest`: the focus only goes there and comes back; the rest of the screen still answers to a pointer.
 */
export function holdFocus(_part: unknown, _options?: { leavesRest?: boolean }): () => void {
  return () => {};
}
