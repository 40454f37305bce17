import { mod } from './basics';
import { Bazi } from './Bazi';
import { Datetime } from './Datetime';
import { SixtyCycle } from './SixtyCycle';
import { SolarTerm } from './SolarTerm';
import {
  defaultTimeOffsetAt,
  findTermInForce,
  getSolarTermAtDatetime,
  localStart,
  type TimeOffsetAt,
} from './timeOffset';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

/** 1984-01-31, a 甲子 day, counted from 1970. In the same count 1984 is a 甲子 year. */
const JIA_ZI_DAY = 5143;
const JIA_ZI_YEAR = 1984;

/** The rules under which a date-time is read. They travel with every value made from it. */
export interface PillarSettings {
  timeOffsetAt?: TimeOffsetAt;
  /** The day changes at 00:00 rather than at 23:00 of the evening before. */
  dayAtMidnight?: boolean;
  /** Southern-hemisphere chart: the year opens at 立秋. */
  south?: boolean;
}

/** A kind of period, named by the number of pillars that fix it: year, month, day, two-hour period. */
export type PillarCount = 1 | 2 | 3 | 4;

export interface DecadeFortuneStart {
  /** +1 when the luck pillars run forward through the sixty, -1 when backward. */
  direction: 1 | -1;
  yearCount: number;
  monthCount: number;
  dayCount: number;
  hourCount: number;
  minuteCount: number;
  /** The term whose distance from the birth was measured. */
  refSolarTerm: SolarTerm;
  startDatetime: Datetime;
  startSolarTerm: SolarTerm;
  startSolarTermDatetime: Datetime;
  /** Pillar of the first decade. */
  startSixtyCycle: SixtyCycle;
}

export interface MinorFortuneStart {
  direction: 1 | -1;
  /** Pillar of the first year of life. */
  startSixtyCycle: SixtyCycle;
}

/** The four pillars of a civil date-time. */
export class SixtyCycleTime {
  readonly solarTerm: SolarTerm;
  readonly sixtyCycles: readonly [year: SixtyCycle, month: SixtyCycle, day: SixtyCycle, hour: SixtyCycle];

  /** The term has to be the one in force at the date-time; `fromDatetime` finds it. */
  constructor(
    readonly datetime: Datetime,
    solarTerm: SolarTerm,
    readonly dayAtMidnight = false,
    readonly timeOffsetAt: TimeOffsetAt = defaultTimeOffsetAt,
    readonly south = solarTerm.south,
  ) {
    this.solarTerm =
      south === solarTerm.south ? solarTerm : new SolarTerm(solarTerm.year, solarTerm.index, { south });

    const opening = SolarTerm.openingIndex(south);
    const year = yearPillar(solarTerm.index < opening ? solarTerm.year - 1 : solarTerm.year);
    const timestamp = datetime.toUtcTimestamp();
    this.sixtyCycles = [
      year,
      SixtyCycle.ofMonth(year.getHeavenStem(), mod(solarTerm.index - opening, 12)),
      dayPillar(dayNumber(timestamp, dayAtMidnight)),
      // Under both day rules 23:00 opens the 子 hour of the day to come, so the hours simply count on.
      hourPillar(doubleHourNumber(timestamp)),
    ];
  }

  static fromDatetime({
    datetime,
    timeOffsetAt = defaultTimeOffsetAt,
    dayAtMidnight,
    south = false,
  }: { datetime: Datetime } & PillarSettings): SixtyCycleTime {
    const solarTerm = findTermInForce(datetime, timeOffsetAt, south);
    return new SixtyCycleTime(datetime, solarTerm, dayAtMidnight, timeOffsetAt);
  }

  /** The value at the local start of a term. */
  static fromSolarTerm({
    solarTerm,
    timeOffsetAt = defaultTimeOffsetAt,
    dayAtMidnight,
    south,
  }: { solarTerm: SolarTerm } & PillarSettings): SixtyCycleTime {
    const datetime = localStart(solarTerm, timeOffsetAt);
    return new SixtyCycleTime(datetime, solarTerm, dayAtMidnight, timeOffsetAt, south);
  }

  /** Cuts a stretch of time: the value at its start, then one at the start of every period that begins inside. */
  static split({
    startDatetime,
    endDatetime,
    pillarCount,
    ...settings
  }: {
    startDatetime: Datetime;
    endDatetime: Datetime;
    pillarCount: PillarCount;
  } & PillarSettings): SixtyCycleTime[] {
    const starts: SixtyCycleTime[] = [];
    if (startDatetime.compare(endDatetime) >= 0) return starts;
    let start = SixtyCycleTime.fromDatetime({ datetime: startDatetime, ...settings });
    while (start.datetime.compare(endDatetime) < 0) {
      starts.push(start);
      start = start.nextStart({ pillarCount });
    }
    return starts;
  }

  /**
   * The starts of the stretches of time that carry the given pillars (year, month, day, hour; later ones may be left
   * out), earliest first. The year pillar comes back every sixty years, and within a month a day pillar falls on one
   * day at most, so each candidate year is settled by arithmetic.
   */
  static find({
    sixtyCycles: [year, month, day, hour],
    startDatetime,
    endDatetime,
    ...settings
  }: {
    sixtyCycles: readonly [year: SixtyCycle, month?: SixtyCycle, day?: SixtyCycle, hour?: SixtyCycle];
    startDatetime?: Datetime;
    endDatetime?: Datetime;
  } & PillarSettings): SixtyCycleTime[] {
    const { timeOffsetAt = defaultTimeOffsetAt, dayAtMidnight = false, south = false } = settings;
    const { minYear, maxYear } = SolarTerm.getSupportedYearRange();
    const from = startDatetime ?? localStart(new SolarTerm(minYear, 0), timeOffsetAt);
    const to = endDatetime ?? localStart(new SolarTerm(maxYear, 11), timeOffsetAt);

    const monthIndex = month?.getEarthBranch().getMonthIndex() ?? 0;
    if (month && SixtyCycle.ofMonth(year.getHeavenStem(), monthIndex) !== month) return [];
    const hours = day && hour ? hoursOfDay(day, hour, dayAtMidnight) : { start: 0, end: 24 };
    if (!hours) return [];

    // The months after December belong to the next calendar year.
    const termOffset = SolarTerm.openingIndex(south) + monthIndex;
    const yearsOn = Math.floor(termOffset / 12);
    const earliest = Math.max(from.year - 1, minYear - yearsOn);
    const latest = Math.min(to.year, maxYear - 1);

    const found: SixtyCycleTime[] = [];
    for (let y = earliest + mod(JIA_ZI_YEAR + year.index - earliest, 60); y <= latest; y += 60) {
      const term = new SolarTerm(y + yearsOn, termOffset % 12, { south });
      const opening = SixtyCycleTime.fromSolarTerm({ solarTerm: term, ...settings });
      const opensAt = opening.datetime.toUtcTimestamp();
      const closesAt = localStart(term.next(month ? 1 : 12), timeOffsetAt).toUtcTimestamp();

      let [start, end] = [opensAt, closesAt];
      if (day) {
        const firstDay = dayNumber(opensAt, dayAtMidnight);
        const dayStart = startOfDay(firstDay + mod(day.index - dayPillar(firstDay).index, 60), dayAtMidnight);
        start = Math.max(start, dayStart + hours.start * HOUR);
        end = Math.min(end, dayStart + hours.end * HOUR);
      }
      if (start >= end || start < from.toUtcTimestamp()) continue;
      if (start >= to.toUtcTimestamp()) break;
      found.push(
        start === opensAt
          ? opening
          : new SixtyCycleTime(Datetime.fromTimestamp(start, 0), term, dayAtMidnight, timeOffsetAt),
      );
    }
    return found;
  }

  /** The value at the start of the next period of a kind. A month-opening term cuts days and hours short. */
  nextStart({ pillarCount = 4 }: { pillarCount?: PillarCount } = {}): SixtyCycleTime {
    if (pillarCount === 1) {
      const steps = mod(SolarTerm.openingIndex(this.south) - this.solarTerm.index, 12) || 12;
      return SixtyCycleTime.fromSolarTerm({ ...this.settings, solarTerm: this.solarTerm.next(steps) });
    }
    const nextMonth = SixtyCycleTime.fromSolarTerm({ ...this.settings, solarTerm: this.solarTerm.next() });
    if (pillarCount === 2) return nextMonth;

    const timestamp = this.datetime.toUtcTimestamp();
    const nextDay = startOfDay(dayNumber(timestamp, this.dayAtMidnight) + 1, this.dayAtMidnight);
    // Where the day changes at midnight, it cuts the 子 hour in two.
    const next =
      pillarCount === 3 ? nextDay : Math.min(nextDay, startOfDoubleHour(doubleHourNumber(timestamp) + 1));
    if (nextMonth.datetime.toUtcTimestamp() <= next) return nextMonth;
    const datetime = Datetime.fromTimestamp(next, 0);
    return new SixtyCycleTime(datetime, this.solarTerm, this.dayAtMidnight, this.timeOffsetAt);
  }

  getSixtyCycles(): [year: SixtyCycle, month: SixtyCycle, day: SixtyCycle, hour: SixtyCycle] {
    return [...this.sixtyCycles];
  }

  getName(): string {
    return this.sixtyCycles.map((pillar) => pillar.getName()).join('');
  }

  getBazi(): Bazi {
    return new Bazi(this.sixtyCycles);
  }

  /** When the first decade of luck starts: three days between the birth and a term stand for one year of life. */
  getDecadeFortuneStart(gender: number): DecadeFortuneStart {
    const direction = this.getFortuneDirection(gender);
    const refSolarTerm = direction === 1 ? this.solarTerm.next() : this.solarTerm;
    const distance = Math.abs(localStart(refSolarTerm, this.timeOffsetAt).diffMs(this.datetime));
    const seconds = Math.floor(distance / 1000);
    const yearCount = Math.floor(seconds / 259_200);
    const monthCount = Math.floor((seconds % 259_200) / 21_600);
    const dayCount = Math.floor((seconds % 21_600) / 720);
    const hourCount = Math.floor((seconds % 720) / 30);
    const minuteCount = (seconds % 30) * 2;
    const startDatetime = this.datetime.add({
      year: yearCount,
      month: monthCount,
      day: dayCount,
      hour: hourCount,
      minute: minuteCount,
    });
    const start = getSolarTermAtDatetime(startDatetime, this.timeOffsetAt, this.south);
    return {
      direction,
      yearCount,
      monthCount,
      dayCount,
      hourCount,
      minuteCount,
      refSolarTerm,
      startDatetime,
      startSolarTerm: start.solarTerm,
      startSolarTermDatetime: start.datetime,
      startSixtyCycle: this.sixtyCycles[1].next(direction),
    };
  }

  getMinorFortuneStart(gender: number): MinorFortuneStart {
    const direction = this.getFortuneDirection(gender);
    return { direction, startSixtyCycle: this.sixtyCycles[3].next(direction) };
  }

  /** Forward for a man born in a yang year and a woman born in a yin year. */
  private getFortuneDirection(gender: number): 1 | -1 {
    const male = gender === 1;
    const yang = this.sixtyCycles[0].getHeavenStem().getYinyang() === 1;
    return male === yang ? 1 : -1;
  }

  private get settings(): Required<PillarSettings> {
    return { timeOffsetAt: this.timeOffsetAt, dayAtMidnight: this.dayAtMidnight, south: this.south };
  }
}

// Periods are counted on the civil clock, in milliseconds since 1970. The pillars of each kind run through the sixty
// without a break, so a pillar is the count from a known 甲子.

function yearPillar(year: number): SixtyCycle {
  return SixtyCycle.fromIndex(year - JIA_ZI_YEAR);
}

function dayPillar(day: number): SixtyCycle {
  return SixtyCycle.fromIndex(day - JIA_ZI_DAY);
}

function hourPillar(doubleHour: number): SixtyCycle {
  return SixtyCycle.fromIndex(doubleHour - JIA_ZI_DAY * 12);
}

function dayNumber(timestamp: number, dayAtMidnight: boolean): number {
  return Math.floor((dayAtMidnight ? timestamp : timestamp + HOUR) / DAY);
}

function startOfDay(day: number, dayAtMidnight: boolean): number {
  return dayAtMidnight ? day * DAY : day * DAY - HOUR;
}

function doubleHourNumber(timestamp: number): number {
  return Math.floor((timestamp + HOUR) / (2 * HOUR));
}

function startOfDoubleHour(doubleHour: number): number {
  return doubleHour * 2 * HOUR - HOUR;
}

/** The hours of a day, counted from its start, that carry an hour pillar; nothing when the day has no such hour. */
function hoursOfDay(
  day: SixtyCycle,
  hour: SixtyCycle,
  dayAtMidnight: boolean,
): { start: number; end: number } | undefined {
  const branch = hour.getEarthBranch().index;
  const inDay = SixtyCycle.ofHour(day.getHeavenStem(), branch) === hour;
  if (!dayAtMidnight) return inDay ? { start: branch * 2, end: branch * 2 + 2 } : undefined;
  if (inDay) return { start: Math.max(branch * 2 - 1, 0), end: branch * 2 + 1 };
  // The hour from 23:00 on already has the pillar of the next day's 子 hour.
  return SixtyCycle.ofHour(day.next(1).getHeavenStem(), 0) === hour ? { start: 23, end: 24 } : undefined;
}
