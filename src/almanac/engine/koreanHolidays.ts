// The public holidays of Korea, by rules alone: days declared for a single year come with the official calendar.
import { getChineseLunarDay } from './chineseLunar';
import { addAlmanacDays, formatAlmanacDateKey, getAlmanacWeekday } from './date';
import { eventIn } from './eventIn';
import type { AlmanacDate, AlmanacEvent } from './types';

const FIRST_YEAR = 1949;

const FIXED_HOLIDAYS = [
  [1, 1, 'kr-new-years-day'],
  [3, 1, 'kr-independence-movement-day'],
  [5, 5, 'kr-childrens-day'],
  [6, 6, 'kr-memorial-day'],
  [8, 15, 'kr-liberation-day'],
  [10, 3, 'kr-national-foundation-day'],
  [10, 9, 'kr-hangul-day'],
  [12, 25, 'kr-christmas-day'],
] as const;

type KoreanHolidayId =
  | (typeof FIXED_HOLIDAYS)[number][2]
  | 'kr-lunar-new-year'
  | 'kr-buddhas-birthday'
  | 'kr-chuseok'
  | 'kr-substitute-holiday';

/** Since when a holiday on a weekend is made up for. Those of three days are only for a Sunday. */
const SUBSTITUTES: Readonly<Partial<Record<KoreanHolidayId, { from: number; onlySunday?: true }>>> = {
  'kr-lunar-new-year': { from: 2014, onlySunday: true },
  'kr-chuseok': { from: 2014, onlySunday: true },
  'kr-childrens-day': { from: 2014 },
  'kr-independence-movement-day': { from: 2021 },
  'kr-liberation-day': { from: 2021 },
  'kr-national-foundation-day': { from: 2021 },
  'kr-hangul-day': { from: 2021 },
  'kr-buddhas-birthday': { from: 2023 },
  'kr-christmas-day': { from: 2023 },
};

type Holidays = Map<string, { date: AlmanacDate; id: KoreanHolidayId }>;

const years = new Map<number, Holidays>();

/** None or one. */
export function getKoreanHoliday(date: AlmanacDate): AlmanacEvent[] {
  const key = formatAlmanacDateKey(date);
  const holiday = holidaysOf(date.year).get(key);
  return holiday ? [eventIn('KR', `kr:${key}`, holiday.id, 'public-holiday', 'estimated')] : [];
}

function holidaysOf(year: number): Holidays {
  const known = years.get(year);
  if (known) return known;
  const holidays: Holidays = new Map();
  if (year >= FIRST_YEAR) {
    for (const [month, day, id] of FIXED_HOLIDAYS) place(holidays, { year, month, day }, id);
    addLunarHolidays(holidays, year);
    addSubstituteHolidays(holidays, year);
  }
  years.set(year, holidays);
  return holidays;
}

function place(holidays: Holidays, date: AlmanacDate, id: KoreanHolidayId) {
  holidays.set(formatAlmanacDateKey(date), { date, id });
}

function addLunarHolidays(holidays: Holidays, year: number) {
  for (let date = { year, month: 1, day: 1 }; date.year === year; date = addAlmanacDays(date, 1)) {
    const id = lunarHolidayOn(date);
    if (id) place(holidays, date, id);
  }
}

/** By the Chinese calendar: where a new moon falls into Seoul's first hour, Korea's own is a day later. */
function lunarHolidayOn(date: AlmanacDate): KoreanHolidayId | undefined {
  const { month, day } = getChineseLunarDay(date);
  switch (month.monthWithLeap) {
    case 1:
      return day <= 2 ? 'kr-lunar-new-year' : undefined;
    case 4:
      return day === 8 ? 'kr-buddhas-birthday' : undefined;
    case 8:
      return day >= 14 && day <= 16 ? 'kr-chuseok' : undefined;
    case 12:
      return day === month.dayCount ? 'kr-lunar-new-year' : undefined;
    default:
      return undefined;
  }
}

/** The next free day after the weekend, once a year for each holiday. */
function addSubstituteHolidays(holidays: Holidays, year: number) {
  const madeUpFor = new Set<KoreanHolidayId>();
  for (const { date, id } of [...holidays.values()]) {
    const rule = SUBSTITUTES[id];
    const weekday = getAlmanacWeekday(date);
    const isWeekend = weekday === 0 || (weekday === 6 && !rule?.onlySunday);
    if (!rule || year < rule.from || !isWeekend || madeUpFor.has(id)) continue;
    let substitute = addAlmanacDays(date, weekday === 0 ? 1 : 2);
    while (holidays.has(formatAlmanacDateKey(substitute))) substitute = addAlmanacDays(substitute, 1);
    if (substitute.year !== year) continue;
    place(holidays, substitute, 'kr-substitute-holiday');
    madeUpFor.add(id);
  }
}
