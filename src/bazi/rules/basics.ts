/** Yin and yang as numbers, so that they compare with a gender (1 male, 0 female). */
export const YINYANG = { YIN: 0, YANG: 1 } as const;

/** Remainder with the sign of `n`: every wrap-around of stems, branches, pillars and terms goes through it. */
export function mod(a: number, n: number): number {
  return ((a % n) + n) % n;
}

/** Entry of a table that runs in a circle: an index past either end comes round again. */
export function cyclic<T>(table: readonly T[], index: number): T {
  return table[mod(index, table.length)] as T; // a wrapped whole index always lies inside
}
