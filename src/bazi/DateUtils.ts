// What date fields and date wheels list and show, in the solar and in the lunar calendar.
import { LunarMonth, SolarMonth } from 'tyme4ts';
import {
  getLocalizedLunarDayName,
  getLocalizedLunarMonthName,
  getLocalizedLunarYearName,
  lunarMonthsOf,
  withLeapMonth,
  type LunarPickerLocale,
} from './dates/lunarNames';
import { isoDate } from './dates/isoDate';
import { padZero } from './dates/padZero';
import { hasKnownBirthTime, type DateTimeParts } from './pillars';

export { formatTimestamp } from './dates/formatTimestamp';
export {
  getDayName,
  getDayNumber,
  getLocalizedLunarDayName,
  getLocalizedLunarMonthName,
  getLocalizedLunarYearName,
  getLunarPickerLocale,
  getMonthName,
  getMonthNumber,
  lunarDayNames,
  lunarMonthNames,
  type LunarPickerLocale,
} from './dates/lunarNames';

export const englishSolarMonthNames: readonly string[] = [
  ...['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun'],
  ...['Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'],
];
export const hourOptions: readonly string[] = Array.from({ length: 24 }, (_, hour) => padZero(hour));
export const minuteOptions: readonly string[] = Array.from({ length: 60 }, (_, minute) => padZero(minute));

/** A row of a date wheel. */
export interface DateOption {
  value: number;
  label: string;
}

type Locale = LunarPickerLocale | null;

/** The twelve months, and after month `leapMonth` its leap month; 0 for none. */
export function getLocalizedLunarMonthOptions(leapMonth: number, locale?: Locale): DateOption[] {
  return monthOptions(withLeapMonth(leapMonth), locale);
}

export function getLocalizedLunarMonthOptionsForYear(year: number, locale?: Locale): DateOption[] {
  return monthOptions(lunarMonthsOf(year), locale);
}

export function getLocalizedLunarDayOptions(count: number, locale?: Locale): DateOption[] {
  return upTo(count).map((value) => ({ value, label: getLocalizedLunarDayName(value, locale) }));
}

export function getLocalizedLunarDayOptionsForMonth(
  year: number,
  month: number,
  locale?: Locale,
): DateOption[] {
  return getLocalizedLunarDayOptions(
    dayCount(() => LunarMonth.fromYm(year, month)),
    locale,
  );
}

/** Chinese names of the months of a lunar year. */
export function getLunarMonths(year: number): string[] {
  return getLocalizedLunarMonthOptionsForYear(year).map(({ label }) => label);
}

/** Chinese names of the days of a lunar month, a leap month being negative. */
export function getLunarDays(year: number, month: number): string[] {
  return getLocalizedLunarDayOptionsForMonth(year, month).map(({ label }) => label);
}

export function getSolarDays(year: number, month: number): number[] {
  return upTo(dayCount(() => SolarMonth.fromYm(year, month)));
}

/** "1998-07-31 14:10"; without a birth time the date, followed by the caller's word for that. */
export function formatSolarTime(time: DateTimeParts, withSeconds = false, unknownTime = ''): string {
  if (!hasDate(time)) return '';
  const date = isoDate(time);
  if (!hasKnownBirthTime(time)) return unknownTime ? `${date} ${unknownTime}` : date;
  // People know their birth to the minute: the seconds only complete the form.
  return `${date} ${padZero(time.hour)}:${padZero(time.minute)}${withSeconds ? ':00' : ''}`;
}

/** "1998年 六月 初九 14:10", in the words of a language. */
export function formatLunarTime(time: DateTimeParts, locale?: Locale): string {
  if (!hasDate(time)) return '';
  const date = [
    getLocalizedLunarYearName(time.year, locale),
    getLocalizedLunarMonthName(time.month, locale),
    getLocalizedLunarDayName(time.day, locale),
  ].join(' ');
  if (!hasKnownBirthTime(time)) return date;
  const clock = [time.hour, time.minute, ...(time.second == null ? [] : [time.second])];
  return `${date} ${clock.map(padZero).join(':')}`;
}

function hasDate(time: DateTimeParts): time is DateTimeParts & { year: number; month: number; day: number } {
  return Boolean(time.year && time.month && time.day);
}

function monthOptions(months: readonly number[], locale?: Locale): DateOption[] {
  return months.map((value) => ({ value, label: getLocalizedLunarMonthName(value, locale) }));
}

function upTo(count: number): number[] {
  return Array.from({ length: count }, (_, index) => index + 1);
}

/** A month that the calendar refuses has no days. */
function dayCount(findMonth: () => { getDayCount(): number }): number {
  try {
    return findMonth().getDayCount();
  } catch {
    return 0;
  }
}
