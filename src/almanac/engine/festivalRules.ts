// The festivals of Taiwan, Hong Kong and Macau. They are data, read and checked once; here is how a rule finds its day.
import type { SolarDay } from 'tyme4ts';
import { isRecord } from '@/core/util/json';
import { getChineseLunarDay } from './chineseLunar';
import { getAlmanacWeekday } from './date';
import { eventIn } from './eventIn';
import ruleSet from './festivalRuleSet.json';
import type { AlmanacDate, AlmanacEvent, HolidayRegion } from './types';

const FESTIVAL_REGIONS: readonly unknown[] = ['TW', 'HK', 'MO'] satisfies HolidayRegion[];

/** Whether a lunar date counts in a leap month too, or only there. Anything else: never there. */
type LeapMonthPolicy = 'include' | 'only' | 'exclude';

export type FestivalDateRule =
  | { type: 'solar-fixed'; month: number; day: number }
  | { type: 'lunar-fixed'; month: number; day: number; leapMonthPolicy: LeapMonthPolicy }
  | { type: 'lunar-month-last-day'; month: number; leapMonthPolicy: LeapMonthPolicy }
  | { type: 'solar-term'; term: string; offsetDays?: number }
  /** `weekday` 0 is Sunday; `ordinal` 1 is the first one of the month. */
  | { type: 'nth-weekday'; month: number; weekday: number; ordinal: number };

export interface FestivalRule {
  /** Official calendars call the holiday the same. */
  id: string;
  regions: readonly string[];
  dateRule: FestivalDateRule;
  /** Years, both included. */
  validFrom?: number;
  validTo?: number;
}

export interface FestivalRuleSet {
  schemaVersion: 1;
  rulesVersion: string;
  rules: readonly FestivalRule[];
}

export const FESTIVAL_RULE_SET = readFestivalRuleSet(ruleSet);

export const getRegionalFestivalEvents = (
  date: AlmanacDate,
  solarDay: SolarDay,
  region: HolidayRegion,
): AlmanacEvent[] =>
  FESTIVAL_RULE_SET.rules
    .filter((rule) => rule.regions.includes(region) && isFestivalDay(rule, date, solarDay))
    .map(({ id }) => eventIn(region, `festival:${id}`, id, 'festival'));

/** Only what every rule needs is checked: one of a kind that this version doesn't know falls on no day. */
export function readFestivalRuleSet(document: unknown): FestivalRuleSet {
  if (!isRecord(document) || document.schemaVersion !== 1 || typeof document.rulesVersion !== 'string') {
    throw new Error('Invalid festival rule set metadata');
  }
  const { rulesVersion, rules } = document;
  if (!Array.isArray(rules)) throw new Error('Invalid festival rule list');
  return { schemaVersion: 1, rulesVersion, rules: rules.map(readRule) };
}

function readRule(rule: unknown, index: number): FestivalRule {
  if (!isRecord(rule) || typeof rule.id !== 'string' || !isRecord(rule.dateRule)) {
    throw new Error(`Invalid festival rule at index ${index}`);
  }
  const { regions } = rule;
  if (!Array.isArray(regions) || !regions.some((region) => FESTIVAL_REGIONS.includes(region))) {
    throw new Error(`Festival rule ${rule.id} has no region`);
  }
  // A missing field equals no month, day or term, and so never matches.
  return rule as unknown as FestivalRule;
}

export function isFestivalDay(rule: FestivalRule, date: AlmanacDate, solarDay: SolarDay): boolean {
  const { dateRule, validFrom = -Infinity, validTo = Infinity } = rule;
  if (date.year < validFrom || date.year > validTo) return false;
  switch (dateRule.type) {
    case 'solar-fixed':
      return date.month === dateRule.month && date.day === dateRule.day;
    case 'lunar-fixed': {
      const { month, day } = getChineseLunarDay(date);
      return day === dateRule.day && isLunarMonth(month.monthWithLeap, dateRule);
    }
    case 'lunar-month-last-day': {
      const { month, day } = getChineseLunarDay(date);
      return day === month.dayCount && isLunarMonth(month.monthWithLeap, dateRule);
    }
    case 'solar-term': {
      const termDay = solarDay.getTermDay();
      const { term, offsetDays = 0 } = dateRule;
      return termDay.getDayIndex() === offsetDays && termDay.getSolarTerm().getName() === term;
    }
    case 'nth-weekday':
      return (
        date.month === dateRule.month &&
        getAlmanacWeekday(date) === dateRule.weekday &&
        Math.ceil(date.day / 7) === dateRule.ordinal
      );
    default:
      return false;
  }
}

function isLunarMonth(
  monthWithLeap: number,
  { month, leapMonthPolicy }: { month: number; leapMonthPolicy: LeapMonthPolicy },
): boolean {
  if (Math.abs(monthWithLeap) !== month) return false;
  return monthWithLeap < 0
    ? leapMonthPolicy === 'include' || leapMonthPolicy === 'only'
    : leapMonthPolicy !== 'only';
}
