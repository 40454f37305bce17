import { mod } from './basics';

const DAY_MS = 86_400_000;
const HOUR_MS = 3_600_000;
const MINUTE_MS = 60_000;

interface DatetimeFields {
  year: number;
  month: number;
  day: number;
  hour?: number;
  minute?: number;
  second?: number;
}

/**
 * A civil date and time of day without a time zone, in whole seconds of the proleptic Gregorian calendar.
 * It does its own calendar arithmetic: `Date` reads the years 0 to 99 as 1900 to 1999 and costs several times more,
 * which the luck lists, built from hundreds of these, would feel.
 */
export class Datetime {
  readonly year: number;
  readonly month: number;
  readonly day: number;
  readonly hour: number;
  readonly minute: number;
  readonly second: number;

  constructor({ year, month, day, hour = 0, minute = 0, second = 0 }: DatetimeFields) {
    this.year = year;
    this.month = month;
    this.day = day;
    this.hour = hour;
    this.minute = minute;
    this.second = second;
  }

  /** The civil fields of a UTC instant on a clock that runs `offset` ms ahead of UTC. */
  static fromTimestamp(timestamp: number, offset: number): Datetime {
    const seconds = Math.floor((timestamp + offset) / 1000);
    const days = Math.floor(seconds / 86_400);
    const ofDay = seconds - days * 86_400;
    const { year, month, day } = dateOfDay(days);
    return new Datetime({
      year,
      month,
      day,
      hour: Math.floor(ofDay / 3600),
      minute: Math.floor(ofDay / 60) % 60,
      second: ofDay % 60,
    });
  }

  /** Milliseconds since 1970, the fields read as if they were UTC. */
  toUtcTimestamp(): number {
    return (
      dayOfDate(this.year, this.month, this.day) * DAY_MS +
      this.hour * HOUR_MS +
      this.minute * MINUTE_MS +
      this.second * 1000
    );
  }

  compare(other: Datetime): number {
    return this.diffMs(other);
  }

  diffMs(other: Datetime): number {
    return this.toUtcTimestamp() - other.toUtcTimestamp();
  }

  diffDays(other: Datetime): number {
    return this.diffMs(other) / DAY_MS;
  }

  /** Moves by calendar amounts. A day that the new month lacks becomes its last: 31 January + 1 month is 28 February. */
  add({
    year = 0,
    month = 0,
    day = 0,
    hour = 0,
    minute = 0,
  }: Partial<Omit<DatetimeFields, 'second'>>): Datetime {
    const months = (this.year + year) * 12 + (this.month - 1) + month;
    const newYear = Math.floor(months / 12);
    const newMonth = mod(months, 12) + 1;
    const lastDay = dayOfDate(newYear, newMonth + 1, 1) - dayOfDate(newYear, newMonth, 1);
    const moved = new Datetime({ ...this, year: newYear, month: newMonth, day: Math.min(this.day, lastDay) });
    return Datetime.fromTimestamp(moved.toUtcTimestamp(), day * DAY_MS + hour * HOUR_MS + minute * MINUTE_MS);
  }
}

/** Days from 1970-01-01 to a date. Years are counted from March, so that the leap day comes last. */
function dayOfDate(year: number, month: number, day: number): number {
  const marchYear = month > 2 ? year : year - 1;
  const monthsFromMarch = month > 2 ? month - 3 : month + 9;
  const leapDays = Math.floor(marchYear / 4) - Math.floor(marchYear / 100) + Math.floor(marchYear / 400);
  // From March on the months have 31 30 31 30 31 days over and over: 153 days in five months.
  const daysFromMarch = Math.floor((153 * monthsFromMarch + 2) / 5);
  return marchYear * 365 + leapDays + daysFromMarch + day - 719_469;
}

function dateOfDay(days: number): { year: number; month: number; day: number } {
  // The mean length of a year finds the year but for a day at its ends.
  let marchYear = Math.floor((days + 719_468) / 365.2425);
  if (dayOfDate(marchYear, 3, 1) > days) marchYear -= 1;
  else if (dayOfDate(marchYear + 1, 3, 1) <= days) marchYear += 1;
  const dayOfYear = days - dayOfDate(marchYear, 3, 1);
  const monthsFromMarch = Math.floor((5 * dayOfYear + 2) / 153);
  const day = dayOfYear - Math.floor((153 * monthsFromMarch + 2) / 5) + 1;
  return monthsFromMarch < 10
    ? { year: marchYear, month: monthsFromMarch + 3, day }
    : { year: marchYear + 1, month: monthsFromMarch - 9, day };
}
