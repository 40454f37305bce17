// Where the moon stands. Its quarters are counted from the new moon of 6 January 2000, so that a day's own is found at
// once: the library looks for each from the beginning of the lunar year.
import { JulianDay, Phase, ShouXingUtil, SolarTime } from 'tyme4ts';
import { cyclic } from '@/bazi/rules/basics';
import { toAlmanacDate } from './chineseLunar';
import { countAlmanacDays } from './date';
import type { AlmanacDate, NamedDay } from './types';

const J2000: AlmanacDate = { year: 2000, month: 1, day: 1 };
const FIRST_NEW_MOON = 5.6;
const LUNATION = 29.530588853;
const DAYS_PER_CENTURY = 36_525;
const SECONDS_PER_DAY = 86_400;

/** The new moon nearest to a day, by the clock of China. */
export const getNewMoonNear = (date: AlmanacDate): SolarTime =>
  quarterTime(Math.round(lunationsUntil(date)) * 4);

/** The phase of a day in China, and the days since the new moon at noon, to one decimal. */
export function getMoonPhase(date: AlmanacDate): NamedDay & { moonAge: number } {
  let quarter = Math.floor(lunationsUntil(date) * 4) + 1;
  let daysSince = daysFromQuarter(quarter, date);
  while (daysSince < 0) daysSince = daysFromQuarter(--quarter, date);

  // A quarter lasts for its own day; the waxing or waning moon that follows lasts until the next one.
  const index = quarter * 2 + (daysSince === 0 ? 0 : 1);
  const newMoon = quarterTime(Math.floor(quarter / 4) * 4);
  const noon = SolarTime.fromYmdHms(date.year, date.month, date.day, 12, 0, 0);
  const age = noon.subtract(newMoon) / SECONDS_PER_DAY;
  return {
    name: cyclic(Phase.NAMES, index),
    day: Math.max(daysSince, 1),
    moonAge: Math.max(Math.round(age * 10) / 10, 0),
  };
}

const lunationsUntil = (date: AlmanacDate): number =>
  (countAlmanacDays(J2000, date) - FIRST_NEW_MOON) / LUNATION;

const daysFromQuarter = (quarter: number, date: AlmanacDate): number =>
  countAlmanacDays(toAlmanacDate(quarterTime(quarter)), date);

function quarterTime(quarter: number): SolarTime {
  const days = ShouXingUtil.msaLonT((quarter * Math.PI) / 2) * DAYS_PER_CENTURY;
  return JulianDay.fromJulianDay(
    JulianDay.J2000 + days - ShouXingUtil.dtT(days) + ShouXingUtil.ONE_THIRD,
  ).getSolarTime();
}
