/**
 * Shrinks a text of one line until it fits its place, but not below a share of its size. Phones do that by themselves
 * for texts with `adjustsFontSizeToFit`.
 */
export function shrinkToFit(_text: unknown, _leastScale?: number): void {}
