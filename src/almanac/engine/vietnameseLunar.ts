// The Vietnamese lunar calendar, after the algorithm that Hồ Ngọc Đức published: months begin on the day of the new moon
// at UTC+7, so they can part from the Chinese ones by a day, or by a whole month around a leap month.
import { getMonthName } from '@/bazi/dates/lunarNames';
import { addAlmanacDays, countAlmanacDays } from './date';
import type { AlmanacDate, AlmanacLunarDate, AlmanacLunarMonthOption, VietnameseLunarDate } from './types';
import { getNewMoonDay, getSunLongitudeSector } from './vietnameseSky';

const LUNATION = 29.530588853;
/** The new moon of January 1900, as a day number. */
const FIRST_NEW_MOON = 2415021.076998695;
/** 1 January 1970 as a day number: the Julian day that begins at its noon. */
const EPOCH: AlmanacDate = { year: 1970, month: 1, day: 1 };
const EPOCH_DAY = 2440588;

export function getVietnameseLunarDate(date: AlmanacDate): VietnameseLunarDate {
  const today = dayNumberOf(date);
  let lunation = Math.floor((today - FIRST_NEW_MOON) / LUNATION) + 1;
  let monthStart = getNewMoonDay(lunation);
  // The estimate can be two months ahead of the day.
  while (monthStart > today) monthStart = getNewMoonDay(--lunation);

  const { year, from, to } = winterYearOf(date.year, monthStart);
  const months = Math.floor((monthStart - from) / 29);
  const leap = to - from > 365 ? leapMonthAfter(from) : Infinity;
  const month = ((months + (months >= leap ? 10 : 11) - 1) % 12) + 1;
  return {
    // Months 11 and 12 that open this span still belong to the old lunar year.
    year: month >= 11 && months < 4 ? year - 1 : year,
    month,
    day: today - monthStart + 1,
    isLeapMonth: months === leap,
  };
}

/** A leap month that the year doesn't have throws, unless the year has none at all: then it's the ordinary month. */
export function getSolarDateFromVietnameseLunarDate({
  year,
  monthWithLeap,
  day,
}: AlmanacLunarDate): AlmanacDate {
  const month = Math.abs(monthWithLeap);
  const springYear = month < 11 ? year : year + 1;
  const from = eleventhMonthStart(springYear - 1);
  let months = month < 11 ? month + 1 : month - 11;
  if (eleventhMonthStart(springYear) - from > 365) {
    const leap = leapMonthAfter(from);
    const leapMonth = ((leap + 9) % 12) + 1;
    if (monthWithLeap < 0 && month !== leapMonth) {
      throw new Error(`Invalid Vietnamese leap month: ${year}-${month}`);
    }
    if (monthWithLeap < 0 || months >= leap) months++;
  }
  return dateOf(getNewMoonDay(lunationNear(from) + months) + day - 1);
}

/** The months of a lunar year in their order. */
export function getVietnameseLunarMonthOptions(year: number): AlmanacLunarMonthOption[] {
  const options: AlmanacLunarMonthOption[] = [];
  let start = getSolarDateFromVietnameseLunarDate({ year, monthWithLeap: 1, day: 1 });
  for (;;) {
    const lunar = getVietnameseLunarDate(start);
    if (lunar.year !== year) return options;
    const dayCount = getVietnameseLunarDate(addAlmanacDays(start, 29)).day === 1 ? 29 : 30;
    const monthWithLeap = lunar.isLeapMonth ? -lunar.month : lunar.month;
    options.push({ monthWithLeap, name: getMonthName(monthWithLeap), dayCount });
    start = addAlmanacDays(start, dayCount);
  }
}

const dayNumberOf = (date: AlmanacDate): number => EPOCH_DAY + countAlmanacDays(EPOCH, date);
const dateOf = (dayNumber: number): AlmanacDate => addAlmanacDays(EPOCH, dayNumber - EPOCH_DAY);

/** The span between two months 11 that a month lies in, and the year in which it ends. */
function winterYearOf(solarYear: number, monthStart: number): { year: number; from: number; to: number } {
  const thisYear = eleventhMonthStart(solarYear);
  return monthStart > thisYear
    ? { year: solarYear + 1, from: thisYear, to: eleventhMonthStart(solarYear + 1) }
    : { year: solarYear, from: eleventhMonthStart(solarYear - 1), to: thisYear };
}

/** The first day of month 11, which holds the winter solstice. */
function eleventhMonthStart(year: number): number {
  const lastDay = dayNumberOf({ year, month: 12, day: 31 });
  const lunation = Math.floor((lastDay - Math.floor(FIRST_NEW_MOON)) / LUNATION);
  const start = getNewMoonDay(lunation);
  return getSunLongitudeSector(start) >= 9 ? getNewMoonDay(lunation - 1) : start;
}

/** How many months after month 11 the leap month comes: the first one in which the sun enters no new twelfth. */
function leapMonthAfter(eleventhMonth: number): number {
  const first = lunationNear(eleventhMonth);
  const sectorAt = (months: number) => getSunLongitudeSector(getNewMoonDay(first + months));
  let months = 1;
  while (months < 13 && sectorAt(months) !== sectorAt(months + 1)) months++;
  return months;
}

const lunationNear = (dayNumber: number): number => Math.round((dayNumber - FIRST_NEW_MOON) / LUNATION);
