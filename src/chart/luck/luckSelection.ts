// Which period of luck the user has chosen, as the back end wants to hear it: by a date of the calendar.
import type { BirthDateTime } from '@/bazi/types';
import type { DaYunPeriod, DaYunYearEntry, LiuRiPeriod, LiuShiPeriod, LiuYuePeriod } from '@/bazi/utils';
import type { LuckCycleNode, LuckCyclesRequest, LuckDate, LuckDepth } from './luckCycleTypes';

/** Each level only stands with those above it. */
export interface LuckSelection {
  selectedDaYun?: DaYunPeriod | null;
  selectedLiuNian?: DaYunYearEntry | null;
  selectedLiuYue?: LiuYuePeriod | null;
  selectedLiuRi?: LiuRiPeriod | null;
  selectedLiuShi?: LiuShiPeriod | null;
}

/** The signals of a period, level by level. A level is missing where the chain doesn't reach it. */
export interface LuckCycleContext {
  /** The period that was asked for. */
  currentNode?: LuckCycleNode;
  daYunNode?: LuckCycleNode;
  liuNianNode?: LuckCycleNode;
  liuYueNode?: LuckCycleNode;
  liuRiNode?: LuckCycleNode;
  liuShiNode?: LuckCycleNode;
}

/** The period at the deepest chosen level; nothing before a decade is chosen. */
export function luckRequestOf(selection: LuckSelection, isSouth: boolean): LuckCyclesRequest | undefined {
  const {
    selectedDaYun: decade,
    selectedLiuNian: year,
    selectedLiuYue: month,
    selectedLiuRi: day,
    selectedLiuShi: hour,
  } = selection;
  const request = (luckDepth: LuckDepth, fromDate: LuckDate) => ({ fromDate, luckDepth, limit: 1 });
  if (!decade) return undefined;
  if (!year) return request('大运', { year: decade.startYear });
  const luckYear = year.liunian.year;
  if (!month) return request('流年', { year: luckYear });
  const monthYear = calendarYearOfMonth(luckYear, month, isSouth);
  if (!day) return request('流月', { year: monthYear, month: month.month });
  const date = calendarDateOfDay(luckYear, month, day, isSouth);
  return hour ? request('流时', { ...date, hour: parseInt(hour.start, 10) }) : request('流日', date);
}

/** A luck year begins in February, in the south in August, so that its last months belong to the next calendar year. */
export function calendarYearOfMonth(
  luckYear: number,
  { month }: Pick<LiuYuePeriod, 'month'>,
  isSouth: boolean,
): number {
  return month <= (isSouth ? 7 : 1) ? luckYear + 1 : luckYear;
}

/** The month that begins in December runs on into January. */
export function calendarDateOfDay(
  luckYear: number,
  month: Pick<LiuYuePeriod, 'month'>,
  { solarMonth, solarDay }: Pick<LiuRiPeriod, 'solarMonth' | 'solarDay'>,
  isSouth: boolean,
): Required<Omit<LuckDate, 'hour'>> {
  const year = calendarYearOfMonth(luckYear, month, isSouth) + Number(solarMonth < month.month);
  return { year, month: solarMonth, day: solarDay };
}

/** As precise as the date is: the day of the birth itself is none before it. */
export function isBeforeBirth(date: LuckDate, birth: BirthDateTime): boolean {
  const born = { ...birth, hour: birth.hour ?? 12 };
  for (const part of ['year', 'month', 'day', 'hour'] as const) {
    const asked = date[part];
    if (asked === undefined) return false;
    if (asked !== born[part]) return asked < born[part];
  }
  return false;
}

const LEVELS = [
  ['大运', 'daYunNode'],
  ['流年', 'liuNianNode'],
  ['流月', 'liuYueNode'],
  ['流日', 'liuRiNode'],
  ['流时', 'liuShiNode'],
] as const;

export function getCurrentLuckCycleContext(
  results: readonly LuckCycleNode[] | null | undefined,
  luckDepth: LuckDepth,
): LuckCycleContext {
  const context: LuckCycleContext = {};
  let node = results?.[0];
  for (const [depth, level] of LEVELS) {
    if (!node) break;
    context[level] = node;
    if (depth === luckDepth) return { ...context, currentNode: node };
    node = node.children?.[0];
  }
  return context;
}
