// Plain calendar dates. Days are counted on a UTC line, where no clock change can lose or double one.
import { ALMANAC_MAX_YEAR, ALMANAC_MIN_YEAR, type AlmanacDate } from './types';

const DAY = 86_400_000;
const GRID_DAYS = 42;

/** "2026-03-05", the key of a day in lookups and caches. */
export const formatAlmanacDateKey = ({ year, month, day }: AlmanacDate): string =>
  `${year}-${twoDigits(month)}-${twoDigits(day)}`;

export function getAlmanacDateInTimeZone(instant: Date, timeZone: string): AlmanacDate {
  const [month = NaN, day = NaN, year = NaN] = (calendarOf(timeZone).format(instant).match(/\d+/g) ?? []).map(
    Number,
  );
  return { year, month, day };
}

/** The date in a zone, or without one the date that the device shows. */
export const getTodayAlmanacDate = (instant: Date = new Date(), timeZone?: string): AlmanacDate =>
  timeZone
    ? getAlmanacDateInTimeZone(instant, timeZone)
    : { year: instant.getFullYear(), month: instant.getMonth() + 1, day: instant.getDate() };

export const getDaysInMonth = (year: number, month: number): number =>
  new Date(Date.UTC(year, month, 0)).getUTCDate();

/** Whether the date exists and lies in the years that the almanac covers. */
export const isValidAlmanacDate = ({ year, month, day }: AlmanacDate): boolean =>
  [year, month, day].every(Number.isInteger) &&
  year >= ALMANAC_MIN_YEAR &&
  year <= ALMANAC_MAX_YEAR &&
  month >= 1 &&
  month <= 12 &&
  day >= 1 &&
  day <= getDaysInMonth(year, month);

export const normalizeAlmanacDate = (date: AlmanacDate, fallback: AlmanacDate): AlmanacDate =>
  isValidAlmanacDate(date) ? date : fallback;

export const addAlmanacDays = (date: AlmanacDate, days: number): AlmanacDate =>
  dateAt(positionOf(date) + days * DAY);

/** The same day of another month, or that month's last day. */
export function addAlmanacMonths(date: AlmanacDate, months: number): AlmanacDate {
  const { year, month } = dateAt(Date.UTC(date.year, date.month - 1 + months, 1));
  return { year, month, day: Math.min(date.day, getDaysInMonth(year, month)) };
}

export const countAlmanacDays = (from: AlmanacDate, to: AlmanacDate): number =>
  (positionOf(to) - positionOf(from)) / DAY;

/** 0 is Sunday. */
export const getAlmanacWeekday = (date: AlmanacDate): number => new Date(positionOf(date)).getUTCDay();

export const isSameAlmanacDate = (a: AlmanacDate, b: AlmanacDate): boolean =>
  a.year === b.year && a.month === b.month && a.day === b.day;

/** ISO 8601: a week belongs to the year that holds its Thursday. */
export function getIsoWeek(date: AlmanacDate): number {
  const thursday = addAlmanacDays(date, 4 - (getAlmanacWeekday(date) || 7));
  return Math.floor(countAlmanacDays({ year: thursday.year, month: 1, day: 1 }, thursday) / 7) + 1;
}

/** Six whole weeks around a month. The first and last months of the almanac reach beyond its years. */
export function getMonthGridDates(year: number, month: number, weekStartsOn = 1): AlmanacDate[] {
  const first = { year, month, day: 1 };
  const lead = (getAlmanacWeekday(first) - weekStartsOn + 7) % 7;
  return Array.from({ length: GRID_DAYS }, (_, index) => addAlmanacDays(first, index - lead));
}

const positionOf = ({ year, month, day }: AlmanacDate): number => Date.UTC(year, month - 1, day);

function dateAt(position: number): AlmanacDate {
  const date = new Date(position);
  return { year: date.getUTCFullYear(), month: date.getUTCMonth() + 1, day: date.getUTCDate() };
}

const twoDigits = (value: number): string => String(value).padStart(2, '0');

const calendars = new Map<string, Intl.DateTimeFormat>();

/** Making a formatter costs far more than using it. Its text is read, as not every phone can give the parts. */
function calendarOf(timeZone: string): Intl.DateTimeFormat {
  let calendar = calendars.get(timeZone);
  if (!calendar) {
    calendar = new Intl.DateTimeFormat('en-US', {
      timeZone,
      year: 'numeric',
      month: 'numeric',
      day: 'numeric',
    });
    calendars.set(timeZone, calendar);
  }
  return calendar;
}
