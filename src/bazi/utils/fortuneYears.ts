// The luck of a life: decades with their years, the childhood before the first decade, and when luck starts and turns.
import {
  AnnualFortune,
  createStandardTimeOffsetAt,
  createTrueSolarTermTimeOffsetAt,
  Datetime,
  DecadeFortune,
  MinorFortune,
  SixtyCycleTime,
  type DecadeFortuneStart,
  type HeavenStem,
  type SixtyCycle,
  type TimeOffsetAt,
} from '../rules';
import type { BirthDateTime } from '../types';
import { buildMe, luckPillarReader, type LuckPillarInfo } from './luckPillar';

export interface LiuNianPeriod extends LuckPillarInfo {
  /** The Gregorian year in which the luck year opens. */
  year: number;
}

/** One year of a decade. Its own pillar is the minor luck of that age. */
export interface DaYunYearEntry extends LuckPillarInfo {
  age: number;
  liunian: LiuNianPeriod;
}

/** A decade, or the block of childhood years before the first one. */
export interface DaYunPeriod extends LuckPillarInfo {
  startYear: number;
  endYear: number;
  startAge: number;
  endAge: number;
  fortunes: DaYunYearEntry[];
}

/** How long after the birth the first decade begins. */
export interface StartYunTime {
  year: number;
  month: number;
  day: number;
  hour: number;
  minute: number;
}

/** When one decade gives way to the next: in years of two stems, so many days after a solar term. */
export interface JiaoYunTime {
  yearGan1: string;
  yearGan2: string;
  termName: string;
  days: number;
}

export interface FortuneYearsAnalysis {
  daYunLiuNianList: DaYunPeriod[];
  startYunTime: StartYunTime;
  jiaoYunTime: JiaoYunTime;
}

/** The luck start of a birth. */
export interface ChildLimit {
  birth: SixtyCycleTime;
  birthYear: number;
  gender: 0 | 1;
  start: DecadeFortuneStart;
  firstDecade: DecadeFortune;
}

/** Which clock the solar terms are put on. */
export interface TimeOffsetOptions {
  useTrueSolarTerm?: boolean;
  longitude?: number;
  /** Minutes east of UTC. */
  utcOffset?: number;
  timezone?: string;
}

/** 2 or true: the day changes at midnight. Any other value: at 23:00. */
export type Sect = number | string | boolean;

/**
 * A profile's `useTrueSolarTerm`, `longitude` and `utcOffset` put the solar terms on the clock of its true solar time,
 * as its chart has them. Without them the terms stand at UTC+8: far from China, luck near a term would then follow from
 * another month or year than the chart shows.
 */
export function buildFortuneYearsAnalysis({
  bazi,
  dayStemName,
  trueSolarTime,
  gender,
  sect,
  autoSouth,
  useTrueSolarTerm,
  longitude,
  utcOffset,
  count = 12,
}: {
  bazi: string;
  dayStemName: string;
  trueSolarTime: BirthDateTime;
  gender: number | string;
  sect?: Sect;
  autoSouth?: boolean;
  count?: number;
} & Omit<TimeOffsetOptions, 'timezone'>): FortuneYearsAnalysis {
  const childLimit = getChildLimit(trueSolarTime, gender, {
    sect,
    south: Boolean(autoSouth),
    useTrueSolarTerm,
    longitude,
    utcOffset,
  });
  const { firstDecade } = childLimit;
  const read = luckPillarReader(bazi, buildMe(dayStemName));
  const startYunTime = getStartYunTime(childLimit);

  const daYunLiuNianList = Array.from({ length: count }, (_, index) =>
    decadePeriod(read, firstDecade.next(index), childLimit),
  );
  if (Object.values(startYunTime).some((amount) => amount > 0)) {
    daYunLiuNianList.unshift(childhoodPeriod(read, childLimit));
  }
  return { daYunLiuNianList, startYunTime, jiaoYunTime: getJiaoYunTime(childLimit, daYunLiuNianList) };
}

export function getChildLimit(
  birthTime: BirthDateTime,
  gender: number | string,
  {
    sect,
    dayAtMidnight = false,
    south = false,
    ...clock
  }: { sect?: Sect; dayAtMidnight?: boolean; south?: boolean } & TimeOffsetOptions = {},
): ChildLimit {
  const { year, month, day, hour = 12, minute = 0, second = 0 } = birthTime;
  const birth = SixtyCycleTime.fromDatetime({
    datetime: new Datetime({ year, month, day, hour, minute, second }),
    timeOffsetAt: timeOffsetOf(clock),
    dayAtMidnight: sect === undefined ? dayAtMidnight : sect === true || Number(sect) === 2,
    south,
  });
  const sex = Number(gender) === 1 ? 1 : 0;
  const firstDecade = DecadeFortune.first(birth, sex);
  return { birth, birthYear: year, gender: sex, start: firstDecade.start, firstDecade };
}

/** True solar time where it is asked for and its place is known, else the zone's standard time (UTC+8 without one). */
export function timeOffsetOf({
  useTrueSolarTerm,
  longitude,
  utcOffset,
  timezone,
}: TimeOffsetOptions): TimeOffsetAt {
  // An unknown place may come as null.
  return useTrueSolarTerm && typeof longitude === 'number' && typeof utcOffset === 'number'
    ? createTrueSolarTermTimeOffsetAt({ longitude })
    : createStandardTimeOffsetAt(timezone);
}

export function getFirstDecadeFortune(childLimit: ChildLimit): DecadeFortune {
  return childLimit.firstDecade;
}

export function getStartYunTime({ start }: ChildLimit): StartYunTime {
  return {
    year: start.yearCount,
    month: start.monthCount,
    day: start.dayCount,
    hour: start.hourCount,
    minute: start.minuteCount,
  };
}

export function getJiaoYunTime({ start }: ChildLimit, decades: readonly DaYunPeriod[]): JiaoYunTime {
  // Decades are ten years long, so the first years of all of them share a stem; the block of childhood years differs.
  const decade = decades[1] ?? decades[0];
  const yearGan1 = decade?.fortunes[0]?.liunian.tiangan ?? '';
  return {
    yearGan1,
    yearGan2: decade?.fortunes[5]?.liunian.tiangan ?? yearGan1,
    termName: start.startSolarTerm.getName(),
    days: Math.max(0, Math.floor(start.startDatetime.diffDays(start.startSolarTermDatetime))),
  };
}

export function buildDecadeFortune(
  bazi: string,
  me: HeavenStem,
  decade: DecadeFortune,
  life: { birth: SixtyCycleTime; gender: number; timezone?: string },
): DaYunPeriod {
  return decadePeriod(luckPillarReader(bazi, me), decade, life);
}

type ReadPillar = (pillar: SixtyCycle) => LuckPillarInfo;

function decadePeriod(
  read: ReadPillar,
  decade: DecadeFortune,
  { birth, gender, timezone }: { birth: SixtyCycleTime; gender: number; timezone?: string },
): DaYunPeriod {
  return {
    ...read(decade.getSixtyCycle()),
    startYear: decade.getStartYear(),
    endYear: decade.getEndYear(),
    startAge: decade.getStartAge(),
    endAge: decade.getEndAge(),
    fortunes: decade.getAnnualFortunes(timezone).map((annual) => yearEntry(read, annual, birth, gender)),
  };
}

/** The years from the birth to the first decade, which have only minor luck. */
function childhoodPeriod(
  read: ReadPillar,
  { birth, birthYear, gender, firstDecade }: ChildLimit,
): DaYunPeriod {
  // Luck that starts in the year of birth still shows that one year, which the first decade then repeats.
  const endYear = Math.max(birthYear, firstDecade.getStartYear() - 1);
  const fortunes = Array.from({ length: endYear - birthYear + 1 }, (_, index) =>
    yearEntry(read, AnnualFortune.fromYear(birthYear + index, birth), birth, gender),
  );
  return {
    ...read(MinorFortune.fromYear(birth, gender, birthYear).getSixtyCycle()),
    heavenStemTenStar: '',
    xingYun: '',
    shenSha: [],
    startYear: birthYear,
    endYear,
    startAge: 1,
    endAge: endYear - birthYear + 1,
    fortunes,
  };
}

function yearEntry(
  read: ReadPillar,
  annual: AnnualFortune,
  birth: SixtyCycleTime,
  gender: number,
): DaYunYearEntry {
  const minor = MinorFortune.fromYear(birth, gender, annual.getYear());
  return {
    ...read(minor.getSixtyCycle()),
    age: minor.getAge(),
    liunian: { ...read(annual.getSixtyCycle()), year: annual.getYear() },
  };
}
