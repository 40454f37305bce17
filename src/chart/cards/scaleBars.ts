/**
 * Heights of bars in percent, the tallest being full: or nearly so, for the factor is rounded before it is applied, and
 * so are the heights.
 */
export function scaleBars(shares: readonly number[]): number[] {
  const largest = Math.max(...shares);
  if (!(largest > 0)) return shares.map(() => 0);
  const factor = toTwoDecimals(100 / largest);
  return shares.map((share) => Math.min(100, toTwoDecimals(share * factor)));
}

/** Judges the number exactly as it is stored: 1.005 lies just below, and gives 1. */
const toTwoDecimals = (value: number): number => Number(value.toFixed(2));
