// A date that is being chosen, in either of two calendars. Which lunar calendar, the language decides.
import type { LanguageEnum } from '@/i18n/languages';
import {
  getAlmanacLunarDate,
  getAlmanacLunarMonthOptions,
  getDaysInMonth,
  getKoreanAlmanacLunarDate,
  getKoreanLunarMonthOptions,
  getSolarDateFromAlmanacLunarDate,
  getSolarDateFromKoreanLunarDate,
  getSolarDateFromVietnameseLunarDate,
  getVietnameseLunarDate,
  getVietnameseLunarMonthOptions,
  type AlmanacDate,
  type AlmanacLunarDate,
  type AlmanacLunarMonthOption,
} from '../engine';

/**
 * The same day in both calendars right after draftOf; the halves may differ while one of them is
 * being edited.
 */
export interface DateDraft {
  solar: AlmanacDate;
  lunar: AlmanacLunarDate;
}

/** Whose wheels are shown. */
export type CalendarTab = keyof DateDraft;

/**
 * What the drawer needs of a lunar calendar. Leap months are written as negative numbers
 * throughout: 2 is the second month, -2 the leap month that repeats it.
 */
export interface LunarCalendar {
  toLunar(date: AlmanacDate): AlmanacLunarDate;
  /** Throws for a date that doesn't exist. */
  toSolar(date: AlmanacLunarDate): AlmanacDate;
  monthsOf(year: number): AlmanacLunarMonthOption[];
}

const chinese: LunarCalendar = {
  toLunar: getAlmanacLunarDate,
  toSolar: getSolarDateFromAlmanacLunarDate,
  monthsOf: getAlmanacLunarMonthOptions,
};

/**
 * The wrappers pass on exactly one argument, whatever else a caller such as map might add.
 */
const korean: LunarCalendar = {
  toLunar: (date) => getKoreanAlmanacLunarDate(date),
  toSolar: (date) => getSolarDateFromKoreanLunarDate(date),
  monthsOf: (year) => getKoreanLunarMonthOptions(year),
};

const vietnamese: LunarCalendar = {
  // The Vietnamese date has a separate leap flag, which is folded into the sign here: month 2 with
  // isLeapMonth becomes -2.
  toLunar(date) {
    const { year, month, day, isLeapMonth } = getVietnameseLunarDate(date);
    return { year, monthWithLeap: isLeapMonth ? -month : month, day };
  },
  toSolar: getSolarDateFromVietnameseLunarDate,
  monthsOf: getVietnameseLunarMonthOptions,
};

/**
 * Languages not listed here use the Chinese calendar.
 */
const OTHERS: Partial<Record<LanguageEnum, LunarCalendar>> = { ko: korean, vi: vietnamese };

export const lunarCalendarOf = (language: LanguageEnum): LunarCalendar => OTHERS[language] ?? chinese;

export const draftOf = (solar: AlmanacDate, calendar: LunarCalendar): DateDraft => ({
  solar,
  lunar: calendar.toLunar(solar),
});

/** 31 January becomes the last of February. */
export function changeSolar(date: AlmanacDate, part: Partial<AlmanacDate>): AlmanacDate {
  // The part is merged first, because the length of the month depends on the new year and month
  // together. 29 February 2024 moved to 2025 is cut to 28.
  const changed = { ...date, ...part };
  return { ...changed, day: Math.min(changed.day, getDaysInMonth(changed.year, changed.month)) };
}

/** Another year begins with its first month: the old one may have been a leap month. */
export function changeLunarYear(
  date: AlmanacLunarDate,
  year: number,
  calendar: LunarCalendar,
): AlmanacLunarDate {
  // A year without months leaves the date as it was. Otherwise day 30 of month -2 in 2023, moved
  // to 2024, becomes day 29 of month 1, since that month has 29 days.
  const [first] = calendar.monthsOf(year);
  if (!first) return date;
  return { year, monthWithLeap: first.monthWithLeap, day: Math.min(date.day, first.dayCount) };
}

export function changeLunarMonth(
  date: AlmanacLunarDate,
  monthWithLeap: number,
  calendar: LunarCalendar,
): AlmanacLunarDate {
  // Looked up within the year of the date, as the same month can have 29 days in one year and 30
  // in another. A month that isn't found caps the day at 29.
  const month = calendar.monthsOf(date.year).find(isMonth(monthWithLeap));
  return { ...date, monthWithLeap, day: Math.min(date.day, month?.dayCount ?? SHORT_MONTH) };
}

/**
 * The length of the day wheel. An unknown month counts as the first of its year, and a year
 * without months as 29 days, so there is a number in every case.
 */
export function daysInLunarMonth({ year, monthWithLeap }: AlmanacLunarDate, calendar: LunarCalendar): number {
  const months = calendar.monthsOf(year);
  return (months.find(isMonth(monthWithLeap)) ?? months[0])?.dayCount ?? SHORT_MONTH;
}

/**
 * Lunar months have 29 or 30 days, so a day up to 29 exists in either kind.
 */
const SHORT_MONTH = 29;
/**
 * Compares with the sign, which keeps a leap month apart from the month it repeats.
 */
const isMonth = (wanted: number) => (month: AlmanacLunarMonthOption) => month.monthWithLeap === wanted;
