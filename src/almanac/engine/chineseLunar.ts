// The Chinese lunar calendar. The library works out a month's new moon anew at every question, for every day of the
// month, so a month that was once met is remembered with all its days.
import { LunarDay, LunarMonth, SolarDay } from 'tyme4ts';
import { lunarMonthsOf } from '@/bazi/dates/lunarNames';
import { addAlmanacDays, formatAlmanacDateKey } from './date';
import type { AlmanacDate, AlmanacLunarDate, AlmanacLunarMonthOption } from './types';

/**
 * A leap month has a negative monthWithLeap. firstDay is the solar date of lunar day 1, so lunar
 * day n lies n - 1 days after it.
 */
export interface ChineseLunarMonth extends AlmanacLunarMonthOption {
  year: number;
  firstDay: AlmanacDate;
}

export interface ChineseLunarDay {
  month: ChineseLunarMonth;
  day: number;
}

/**
 * Keyed by solar date, such as "2024-02-10". Days stored together share one month object, so
 * changing it would change the answer for all of them.
 */
const days = new Map<string, ChineseLunarDay>();

/**
 * A miss asks the library for the month of the date, then stores each day of that month, so its
 * other days are answered from the map.
 */
export function getChineseLunarDay(date: AlmanacDate): ChineseLunarDay {
  const known = days.get(formatAlmanacDateKey(date));
  if (known) return known;
  const lunarDay = toSolarDay(date).getLunarDay();
  const month = monthOf(lunarDay.getLunarMonth());
  // For the month that begins on 2024-02-10, day 1 is stored under that date and day 3 under
  // 2024-02-12.
  for (let day = 1; day <= month.dayCount; day++) {
    days.set(formatAlmanacDateKey(addAlmanacDays(month.firstDay, day - 1)), { month, day });
  }
  return { month, day: lunarDay.getDay() };
}

/** Throws for a month that the year doesn't have. */
export const getChineseLunarMonth = (year: number, monthWithLeap: number): ChineseLunarMonth =>
  monthOf(LunarMonth.fromYm(year, monthWithLeap));

export const getChineseLunarMonths = (year: number): ChineseLunarMonth[] =>
  lunarMonthsOf(year).map((month) => getChineseLunarMonth(year, month));

/**
 * The day after the last one lies in the next month, so leap months and the turn of the year need
 * no rule here. The leap month 2 of 2023 starts on 03-22 with 29 days, which leads to 04-20, the
 * first day of month 3.
 */
export const nextChineseLunarMonth = ({ firstDay, dayCount }: ChineseLunarMonth): ChineseLunarMonth =>
  getChineseLunarDay(addAlmanacDays(firstDay, dayCount)).month;

export const previousChineseLunarMonth = ({ firstDay }: ChineseLunarMonth): ChineseLunarMonth =>
  getChineseLunarDay(addAlmanacDays(firstDay, -1)).month;

/**
 * The year is the lunar one and can lag behind the solar year: 2030-02-02 is day 30 of month 12 of
 * 2029.
 */
export function getAlmanacLunarDate(date: AlmanacDate): AlmanacLunarDate {
  const { month, day } = getChineseLunarDay(date);
  return { year: month.year, monthWithLeap: month.monthWithLeap, day };
}

export const getAlmanacLunarMonthOptions = (year: number): AlmanacLunarMonthOption[] =>
  getChineseLunarMonths(year).map(({ monthWithLeap, name, dayCount }) => ({ monthWithLeap, name, dayCount }));

/** 初一 to 三十. Throws, like the next, for a day that doesn't exist. */
export const getAlmanacLunarDayName = (date: AlmanacLunarDate): string => toLunarDay(date).getName();

export const getSolarDateFromAlmanacLunarDate = (date: AlmanacLunarDate): AlmanacDate =>
  toAlmanacDate(toLunarDay(date).getSolarDay());

export const toSolarDay = ({ year, month, day }: AlmanacDate): SolarDay => SolarDay.fromYmd(year, month, day);

/**
 * Asks for no more than the three getters, so it takes any object that has them.
 */
export const toAlmanacDate = (day: Pick<SolarDay, 'getYear' | 'getMonth' | 'getDay'>): AlmanacDate => ({
  year: day.getYear(),
  month: day.getMonth(),
  day: day.getDay(),
});

const toLunarDay = ({ year, monthWithLeap, day }: AlmanacLunarDate) =>
  LunarDay.fromYmd(year, monthWithLeap, day);

/**
 * Copies the library's answers into a plain record, so that later reads of a month are field reads
 * and no new calculation.
 */
const monthOf = (month: LunarMonth): ChineseLunarMonth => ({
  year: month.getYear(),
  monthWithLeap: month.getMonthWithLeap(),
  name: month.getName(),
  dayCount: month.getDayCount(),
  firstDay: toAlmanacDate(month.getFirstJulianDay().getSolarDay()),
});
