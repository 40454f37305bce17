/** Scores and shares may come as texts. What is no number counts as nothing. */
export function toNumber(value: unknown): number {
  const number = typeof value === 'string' || typeof value === 'number' ? Number(value) : 0;
  return Number.isFinite(number) ? number : 0;
}

export const toPercent = (value: unknown): number => Math.min(100, Math.max(0, toNumber(value)));
