import { padZero } from './padZero';

type Part = number | string | null | undefined;

/** "1990-01-05", from numbers or from digits that were found in a text; empty when they make no date. */
export function isoDate({ year, month, day }: { year?: Part; month?: Part; day?: Part }): string {
  const parts = [year ?? NaN, month ?? 0, day ?? 0].map(Number);
  return parts.every(Number.isFinite) ? [year, ...parts.slice(1).map(padZero)].join('-') : '';
}
