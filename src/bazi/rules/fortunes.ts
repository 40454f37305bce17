// The nested periods of luck. Each is little more than its start: where a period ends and how it divides follows from
// the start's own rules.
import type { Datetime } from './Datetime';
import type { SixtyCycle } from './SixtyCycle';
import {
  SixtyCycleTime,
  type DecadeFortuneStart,
  type MinorFortuneStart,
  type PillarCount,
} from './SixtyCycleTime';
import { SolarTerm } from './SolarTerm';
import { createStandardTimeOffsetAt, type TimeOffsetAt } from './timeOffset';

/** A period that ends where the next one of its kind starts. */
class Period {
  constructor(
    readonly start: SixtyCycleTime,
    private readonly pillarCount: PillarCount,
  ) {}

  getStartDatetime(): Datetime {
    return this.start.datetime;
  }

  getEndDatetime(): Datetime {
    return this.start.nextStart({ pillarCount: this.pillarCount }).datetime;
  }

  /** The pillar that tells this period from its neighbours: a year's year pillar, a month's month pillar. */
  getSixtyCycle(): SixtyCycle {
    const [year, month, day, hour] = this.start.sixtyCycles;
    return { 1: year, 2: month, 3: day, 4: hour }[this.pillarCount];
  }

  protected split(pillarCount: PillarCount): SixtyCycleTime[] {
    const { timeOffsetAt, dayAtMidnight, south } = this.start;
    return SixtyCycleTime.split({
      startDatetime: this.getStartDatetime(),
      endDatetime: this.getEndDatetime(),
      pillarCount,
      timeOffsetAt,
      dayAtMidnight,
      south,
    });
  }
}

/** 流年, from 立春 to 立春 (立秋 in the south). */
export class AnnualFortune extends Period {
  constructor(start: SixtyCycleTime) {
    super(start, 1);
  }

  /** The year that opens in a Gregorian year, under the rules of a birth. */
  static fromYear(
    year: number,
    birth: SixtyCycleTime,
    timeOffsetAt: TimeOffsetAt = birth.timeOffsetAt,
  ): AnnualFortune {
    const { dayAtMidnight, south } = birth;
    const solarTerm = new SolarTerm(year, SolarTerm.openingIndex(south), { south });
    return new AnnualFortune(SixtyCycleTime.fromSolarTerm({ solarTerm, timeOffsetAt, dayAtMidnight, south }));
  }

  getYear(): number {
    return this.start.solarTerm.year;
  }

  getMonthlyFortunes(): MonthlyFortune[] {
    return this.split(2).map((start) => new MonthlyFortune(start));
  }
}

/** 流月, from one month-opening term to the next. */
export class MonthlyFortune extends Period {
  constructor(start: SixtyCycleTime) {
    super(start, 2);
  }

  getDailyFortunes(): DailyFortune[] {
    return this.split(3).map((start) => new DailyFortune(start));
  }
}

/** 流日. */
export class DailyFortune extends Period {
  constructor(start: SixtyCycleTime) {
    super(start, 3);
  }

  getHourlyFortunes(): HourlyFortune[] {
    return this.split(4).map((start) => new HourlyFortune(start));
  }
}

/** 流时, two hours. */
export class HourlyFortune extends Period {
  constructor(start: SixtyCycleTime) {
    super(start, 4);
  }
}

/** 大运. Decades follow each other by the Gregorian year in which the luck starts; ages count the birth year as 1. */
export class DecadeFortune {
  constructor(
    readonly birth: SixtyCycleTime,
    readonly start: DecadeFortuneStart,
    readonly index: number,
  ) {}

  static first(birth: SixtyCycleTime, gender: number): DecadeFortune {
    return new DecadeFortune(birth, birth.getDecadeFortuneStart(gender), 0);
  }

  next(steps = 1): DecadeFortune {
    return new DecadeFortune(this.birth, this.start, this.index + steps);
  }

  getIndex(): number {
    return this.index;
  }

  getStartYear(): number {
    return this.start.startDatetime.year + this.index * 10;
  }

  getEndYear(): number {
    return this.getStartYear() + 9;
  }

  getStartAge(): number {
    return ageIn(this.getStartYear(), this.birth);
  }

  getEndAge(): number {
    return this.getStartAge() + 9;
  }

  getSixtyCycle(): SixtyCycle {
    return this.start.startSixtyCycle.next(this.start.direction * this.index);
  }

  /**
   * The ten years. Called without any argument they run on the birth's own clock; with one, even an absent one, on the
   * standard time of that zone (UTC+8 without a name).
   */
  getAnnualFortunes(...zone: [timezone?: string]): AnnualFortune[] {
    const timeOffsetAt = zone.length === 0 ? this.birth.timeOffsetAt : createStandardTimeOffsetAt(zone[0]);
    return Array.from({ length: 10 }, (_, index) =>
      AnnualFortune.fromYear(this.getStartYear() + index, this.birth, timeOffsetAt),
    );
  }
}

/** 小运, the luck of one year of life. */
export class MinorFortune {
  constructor(
    readonly birth: SixtyCycleTime,
    readonly start: MinorFortuneStart,
    readonly year: number,
  ) {}

  static fromYear(birth: SixtyCycleTime, gender: number, year: number): MinorFortune {
    return new MinorFortune(birth, birth.getMinorFortuneStart(gender), year);
  }

  getYear(): number {
    return this.year;
  }

  getAge(): number {
    return ageIn(this.year, this.birth);
  }

  getSixtyCycle(): SixtyCycle {
    return this.start.startSixtyCycle.next(this.start.direction * (this.getAge() - 1));
  }
}

function ageIn(year: number, birth: SixtyCycleTime): number {
  return year - birth.datetime.year + 1;
}
