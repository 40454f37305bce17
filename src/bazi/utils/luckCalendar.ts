// The months of a luck year, the days of a month and the two-hour periods of a day, built when someone opens them.
import { LunarDay, SolarDay } from 'tyme4ts';
import { padZero } from '../dates/padZero';
import { AnnualFortune, Datetime, HeavenStem, SixtyCycle, SixtyCycleTime, SolarTerm } from '../rules';
import { timeOffsetOf, type TimeOffsetOptions } from './fortuneYears';
import { luckPillarReader, type LuckPillarInfo } from './luckPillar';

export interface LiuYuePeriod extends LuckPillarInfo {
  /** Calendar month in which the period begins. */
  month: number;
  /** The solar term that opens it. */
  termName: string;
  termStartMonth: number;
  termStartDay: number;
}

export interface LiuRiPeriod extends LuckPillarInfo {
  /** Civil date on which the day begins. */
  solarMonth: number;
  solarDay: number;
  isLeapMonth: boolean;
  lunarMonthName: string;
  lunarDayName: string;
}

export interface LiuShiPeriod extends LuckPillarInfo {
  /** "HH:MM" */
  start: string;
  end: string;
}

export interface FortuneOptions extends TimeOffsetOptions {
  /** The day changes at midnight rather than at 23:00. */
  dayAtMidnight?: boolean;
  /** Years open at 立秋. */
  south?: boolean;
  /** Months and days as the website counts them: the day changes at midnight whatever `dayAtMidnight` says. */
  webAnnualReference?: boolean;
}

export function buildLiuYue(
  bazi: string,
  me: HeavenStem,
  year: number,
  options: FortuneOptions = {},
): LiuYuePeriod[] {
  const read = luckPillarReader(bazi, me);
  return monthsOf(year, options).map((fortune) => {
    const { datetime, solarTerm } = fortune.start;
    return {
      ...read(fortune.getSixtyCycle()),
      month: datetime.month,
      termName: solarTerm.getName(),
      termStartMonth: datetime.month,
      termStartDay: datetime.day,
    };
  });
}

/** The days of the month that begins on a date; none when no month of the luck year does. */
export function buildLiuRi(
  bazi: string,
  me: HeavenStem,
  year: number,
  termStartMonth: number,
  termStartDay: number,
  options: FortuneOptions = {},
): LiuRiPeriod[] {
  const read = luckPillarReader(bazi, me);
  const lunarDateOf = lunarDates();
  const month = monthsOf(year, options).find(({ start: { datetime } }) => {
    return datetime.month === termStartMonth && datetime.day === termStartDay;
  });
  return (month?.getDailyFortunes() ?? []).map((fortune) => {
    const { year: solarYear, month: solarMonth, day: solarDay } = fortune.getStartDatetime();
    return {
      ...read(fortune.getSixtyCycle()),
      solarMonth,
      solarDay,
      ...lunarDateOf(SolarDay.fromYmd(solarYear, solarMonth, solarDay)),
    };
  });
}

/** For days that follow each other. The library takes its time over a lunar month, so each is asked for once. */
function lunarDates(): (
  day: SolarDay,
) => Pick<LiuRiPeriod, 'isLeapMonth' | 'lunarMonthName' | 'lunarDayName'> {
  let known:
    { firstDay: SolarDay; dayCount: number; isLeapMonth: boolean; lunarMonthName: string } | undefined;
  return (day) => {
    let index = known ? day.subtract(known.firstDay) : 0;
    if (!known || index >= known.dayCount) {
      const lunarDay = day.getLunarDay();
      const month = lunarDay.getLunarMonth();
      index = lunarDay.getDay() - 1;
      known = {
        firstDay: day.next(-index),
        dayCount: month.getDayCount(),
        isLeapMonth: month.isLeap(),
        lunarMonthName: month.getName(),
      };
    }
    const { isLeapMonth, lunarMonthName } = known;
    return { isLeapMonth, lunarMonthName, lunarDayName: LunarDay.NAMES[index] ?? '' };
  };
}

function monthsOf(
  year: number,
  { webAnnualReference, dayAtMidnight = false, south = false, ...clock }: FortuneOptions,
) {
  const opening = SixtyCycleTime.fromSolarTerm({
    solarTerm: new SolarTerm(year, SolarTerm.openingIndex(south)),
    timeOffsetAt: timeOffsetOf(clock),
    dayAtMidnight: webAnnualReference || dayAtMidnight,
    south,
  });
  return new AnnualFortune(opening).getMonthlyFortunes();
}

/**
 * The twelve two-hour periods of a day, given by its stem or else by its date. Nothing can be shown for a day that
 * cannot be read, so that gives none.
 */
export function buildLiuShi({
  bazi,
  me,
  year,
  month,
  day,
  liuRiTianGan,
  options = {},
}: {
  bazi: string;
  me: HeavenStem;
  year?: number;
  month?: number;
  day?: number;
  liuRiTianGan?: string;
  options?: FortuneOptions;
}): LiuShiPeriod[] {
  let pillarOfSlot: (slot: number) => SixtyCycle;
  if (liuRiTianGan) {
    pillarOfSlot = (slot) => SixtyCycle.ofHour(HeavenStem.fromName(liuRiTianGan), slot);
  } else if (year !== undefined && month !== undefined && day !== undefined) {
    const { dayAtMidnight, south, ...clock } = options;
    pillarOfSlot = (slot) =>
      SixtyCycleTime.fromDatetime({
        // The 子 period is read at 23:00 of the date itself, not of the evening before.
        datetime: new Datetime({ year, month, day, hour: startHour(slot) }),
        timeOffsetAt: timeOffsetOf(clock),
        dayAtMidnight,
        south,
      }).sixtyCycles[3];
  } else {
    return [];
  }

  try {
    const read = luckPillarReader(bazi, me);
    return Array.from({ length: 12 }, (_, slot) => ({
      ...read(pillarOfSlot(slot)),
      start: `${padZero(startHour(slot))}:00`,
      end: `${padZero((startHour(slot) + 1) % 24)}:59`,
    }));
  } catch {
    return [];
  }
}

function startHour(slot: number): number {
  return (slot * 2 + 23) % 24;
}
