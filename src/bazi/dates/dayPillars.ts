import { SixtyCycle } from '../rules/SixtyCycle';
import { FIRST_YEAR, MONTH_OPENING_DAYS } from './monthOpeningDays';

const DAY_MS = 86_400_000;

/**
 * The names of the pillars of year, month and day on a date in China, or nothing outside 1970 to 2100. The first screen
 * shows them, so they do without the calendar library, which is heavy.
 */
export function getDayPillars(year: number, month: number, day: number): string[] | undefined {
  const openingDay = Number(MONTH_OPENING_DAYS[year - FIRST_YEAR]?.[month - 1]);
  if (!openingDay) return undefined;
  // All three run on without a gap. A year begins with its second month, at 立春.
  const months = year * 12 + month - (day < openingDay ? 1 : 0);
  const days = Date.UTC(year, month - 1, day) / DAY_MS;
  return [Math.floor((months - 2) / 12) - 4, months + 12, days + 17].map((index) =>
    SixtyCycle.fromIndex(index).getName(),
  );
}
