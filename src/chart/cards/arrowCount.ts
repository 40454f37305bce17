const MOST = 3;

/** An influence of nothing still shows one arrow; one between nothing and a whole step shows none. */
export function arrowCount(value: number | undefined): number {
  if (typeof value !== 'number' || Number.isNaN(value)) return 0;
  return value === 0 ? 1 : Math.trunc(Math.min(MOST, Math.abs(value)));
}
