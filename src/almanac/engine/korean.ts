// The Korean lunar calendar: the Chinese one, but a month begins on the day of its new moon in Seoul, and so does a solar
// term. With it, the folk customs that go by lunar day and weekday.
import {
  getChineseLunarDay,
  getChineseLunarMonth,
  getChineseLunarMonths,
  nextChineseLunarMonth,
  previousChineseLunarMonth,
  type ChineseLunarMonth,
} from './chineseLunar';
import { addAlmanacDays, countAlmanacDays } from './date';
import { getNewMoonNear } from './moon';
import { getDateOfChinaTime, getSolarTermContext } from './solarTerms';
import type {
  AlmanacDate,
  AlmanacLunarDate,
  AlmanacLunarMonthOption,
  AlmanacMonthCell,
  KoreanAlmanacSources,
  KoreanCalendarContext,
  KoreanDirection,
  KoreanLunarDate,
  KoreanSelectionReference,
} from './types';

export const KOREAN_ALMANAC_TIME_ZONE = 'Asia/Seoul';

/** The tradition behind each field of the Korean day page. */
export const KOREAN_ALMANAC_SOURCES: KoreanAlmanacSources = {
  lunar: 'CHINESE_TONGSHU',
  solarTerm: 'CHINESE_TONGSHU',
  dogDays: 'CHINESE_TONGSHU',
  sixtyCycles: 'CHINESE_TONGSHU',
  hourLuck: 'CHINESE_TONGSHU',
  clash: 'CHINESE_TONGSHU',
  sonDirection: 'KOREAN_FOLK',
  duty: 'CHINESE_TONGSHU',
  twentyEightStar: 'CHINESE_TONGSHU',
  sound: 'CHINESE_TONGSHU',
  moonPhase: 'CHINESE_TONGSHU',
  gods: 'CHINESE_TONGSHU',
  bokdanDay: 'KOREAN_FOLK',
};

export function getKoreanCalendarContext(
  date: AlmanacDate,
  timeZone = KOREAN_ALMANAC_TIME_ZONE,
): KoreanCalendarContext {
  return { lunar: getKoreanLunarDate(date, timeZone), solarTerm: getSolarTermContext(date, timeZone) };
}

export function getKoreanAlmanacLunarDate(
  date: AlmanacDate,
  timeZone = KOREAN_ALMANAC_TIME_ZONE,
): AlmanacLunarDate {
  const { year, month, day } = getKoreanLunarDate(date, timeZone);
  return { year, monthWithLeap: month, day };
}

export const getKoreanLunarMonthOptions = (
  year: number,
  timeZone = KOREAN_ALMANAC_TIME_ZONE,
): AlmanacLunarMonthOption[] =>
  getChineseLunarMonths(year).map((month) => ({
    monthWithLeap: month.monthWithLeap,
    name: month.name,
    dayCount: countAlmanacDays(
      getLunarMonthStartDate(month, timeZone),
      getLunarMonthStartDate(nextChineseLunarMonth(month), timeZone),
    ),
  }));

/** Throws for a month that the year doesn't have. A day beyond the month runs into the next one. */
export const getSolarDateFromKoreanLunarDate = (
  { year, monthWithLeap, day }: AlmanacLunarDate,
  timeZone = KOREAN_ALMANAC_TIME_ZONE,
): AlmanacDate =>
  addAlmanacDays(getLunarMonthStartDate(getChineseLunarMonth(year, monthWithLeap), timeZone), day - 1);

/** Where the restless spirit of the day dwells, by the last digit of the lunar day; nowhere on 9 and 0. */
export const getKoreanSonDirection = (lunarDay: number): KoreanDirection | null =>
  SON_DIRECTIONS[lunarDay % 10] ?? null;

export const isKoreanSonlessDay = (lunarDay: number): boolean => getKoreanSonDirection(lunarDay) === null;

export const isKoreanBokdanDay = (weekday: number, dayBranch: string): boolean =>
  BOKDAN_BRANCHES[weekday]?.includes(dayBranch) ?? false;

export function getKoreanSelectionReferences(
  lunarDay: number,
  weekday: number,
  dayBranch: string,
): KoreanSelectionReference[] {
  const direction = getKoreanSonDirection(lunarDay);
  const references: KoreanSelectionReference[] = [
    direction
      ? { key: 'son-direction', status: 'information', source: 'KOREAN_FOLK', direction }
      : { key: 'sonless-day', status: 'preferred', source: 'KOREAN_FOLK' },
  ];
  if (isKoreanBokdanDay(weekday, dayBranch)) {
    references.push({ key: 'bokdan-day', status: 'caution', source: 'KOREAN_FOLK' });
  }
  return references;
}

/** The lunar dates on which the month of a grid begins and ends. */
export function getKoreanLunarMonthRange(
  cells: readonly AlmanacMonthCell[],
): Record<'first' | 'last', AlmanacMonthCell['model']['lunar']> | null {
  const own = cells.filter(({ inCurrentMonth }) => inCurrentMonth);
  const [first, last] = [own[0], own.at(-1)];
  return first && last ? { first: first.model.lunar, last: last.model.lunar } : null;
}

const SON_DIRECTIONS: readonly (KoreanDirection | null)[] = [
  null,
  ...(['EAST', 'EAST', 'SOUTH', 'SOUTH', 'WEST', 'WEST', 'NORTH', 'NORTH'] as const),
];

/** By weekday, Sunday first. */
const BOKDAN_BRANCHES = ['子巳', '未', '寅酉', '辰亥', '丑午', '申', '卯戌'].map((branches) => [...branches]);

function getKoreanLunarDate(date: AlmanacDate, timeZone: string): KoreanLunarDate {
  const { month: chinese } = getChineseLunarDay(date);
  // A month can begin a day earlier or later than in China.
  const months = [nextChineseLunarMonth(chinese), chinese, previousChineseLunarMonth(chinese)];
  for (const month of months) {
    const day = countAlmanacDays(getLunarMonthStartDate(month, timeZone), date) + 1;
    if (day < 1) continue;
    const { year, monthWithLeap, name } = month;
    return { year, month: monthWithLeap, day, monthName: name, isLeapMonth: monthWithLeap < 0 };
  }
  throw new Error(`No lunar month around ${date.year}-${date.month}`);
}

const monthStarts = new Map<string, AlmanacDate>();

function getLunarMonthStartDate(
  { year, monthWithLeap, firstDay }: ChineseLunarMonth,
  timeZone: string,
): AlmanacDate {
  const key = `${year}-${monthWithLeap}-${timeZone}`;
  let start = monthStarts.get(key);
  if (!start) {
    start = getDateOfChinaTime(getNewMoonNear(firstDay), timeZone);
    monthStarts.set(key, start);
  }
  return start;
}
