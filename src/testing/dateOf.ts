import type { AlmanacDate } from '@/almanac/engine/types';

/** "2026-03-05" as a record, also when there is no such day. */
export function dateOf(key: string): AlmanacDate {
  const [year = NaN, month = NaN, day = NaN] = key.split('-').map(Number);
  return { year, month, day };
}
