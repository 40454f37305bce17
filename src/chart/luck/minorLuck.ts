import type { DaYunPeriod, DaYunYearEntry, StartYunTime } from '@/bazi/utils';

/** Whether a block of the luck list holds the years before the first decade. These have only their minor luck. */
export const isMinorLuck = (
  decade: DaYunPeriod | null | undefined,
  startYunTime: StartYunTime | null | undefined,
): boolean => decade?.startAge === 1 && (decade.fortunes.length < 10 || (startYunTime?.year ?? 0) > 0);

/** What such a block shows for a year; before one is chosen, its first. `otherwise`: for a year that it doesn't hold. */
export function minorLuckOf(
  { fortunes }: DaYunPeriod,
  year: number | undefined,
  otherwise: 'first' | 'none',
): DaYunYearEntry | undefined {
  const own = fortunes.find(({ liunian }) => liunian.year === year);
  return own ?? (year === undefined || otherwise === 'first' ? fortunes[0] : undefined);
}
