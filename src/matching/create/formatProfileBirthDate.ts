import { isoDate } from '@/bazi/dates/isoDate';
import type { Profile } from '@/profiles/types';

/** The birth date in the order and with the signs of a language; empty without one. */
export function formatProfileBirthDate(
  { solarTime }: { solarTime?: Partial<Profile['solarTime']> | null },
  language: string,
): string {
  if (!solarTime) return '';
  const { year = NaN, month, day } = solarTime;
  try {
    const date = new Date(2000, (month ?? 1) - 1, day ?? 1);
    date.setFullYear(year); // years below 100 are years, too
    return new Intl.DateTimeFormat(language.replace('_', '-'), {
      year: 'numeric',
      month: '2-digit',
      day: '2-digit',
    }).format(date);
  } catch {
    return isoDate({ year, month, day });
  }
}
