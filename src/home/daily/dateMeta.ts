// What the device itself knows of a day: its pillars and, where the gods of luck are, its directions.
import { SixtyCycle } from 'tyme4ts';
import { formatAlmanacDateKey, getAlmanacWeekday } from '@/almanac/engine/date';
import type { AlmanacDate } from '@/almanac/engine/types';
import { getDayPillars } from '@/bazi/dates/dayPillars';
import { languageCodeMap, type LanguageEnum } from '@/i18n/languages';
import { formatCardGanZhiText, type DateUnits } from './calendarMeta';

/**
 * The keys must match the names that tyme4ts gives its directions, character for character.
 * DirectionKey is derived from the values, so a changed value changes the type too.
 */
const DIRECTIONS = {
  北: 'north',
  东北: 'northeast',
  东: 'east',
  东南: 'southeast',
  南: 'south',
  西南: 'southwest',
  西: 'west',
  西北: 'northwest',
  中: 'center',
} as const;
export type DirectionKey = (typeof DIRECTIONS)[keyof typeof DIRECTIONS];
export type LuckyDirections = Record<'wealth' | 'joy' | 'fortune' | 'yangNoble', DirectionKey>;

export interface DailyDateMeta {
  date: AlmanacDate;
  dateKey: string;
  day: number;
  shortWeekday: string;
  ganZhiText: string;
  directions: LuckyDirections;
}

/**
 * The pillars come as year, month and day, so names[2] is that of the day, and its stem alone
 * decides all four directions. For 3 February 2027 the day is 癸丑, its stem 癸, and wealth lies in
 * 南, 'south'. Without pillars there is no stem, the text is empty and the directions are all
 * 'center'.
 */
export function buildDateMeta(date: AlmanacDate, language: LanguageEnum, units: DateUnits): DailyDateMeta {
  const names = getDayPillars(date.year, date.month, date.day) ?? [];
  const stem = names[2] ? SixtyCycle.fromName(names[2]).getHeavenStem() : undefined;
  return {
    date,
    dateKey: formatAlmanacDateKey(date),
    day: date.day,
    shortWeekday: weekdayName(date, language),
    ganZhiText: formatCardGanZhiText(names, units, language),
    directions: {
      wealth: directionOf(stem?.getWealthDirection()),
      joy: directionOf(stem?.getJoyDirection()),
      fortune: directionOf(stem?.getMascotDirection()),
      yangNoble: directionOf(stem?.getYangDirection()),
    },
  };
}

/**
 * A missing direction looks up the empty name, which the table lacks, so it ends as 'center' just
 * like an unknown name. Callers therefore can't tell a real center from a fallback.
 */
function directionOf(direction: { getName(): string } | undefined): DirectionKey {
  const names: Readonly<Record<string, DirectionKey>> = DIRECTIONS;
  return names[direction?.getName() ?? ''] ?? 'center';
}

/** Any week will do: the day is known, and no time zone can shift it. */
const weekdayName = (date: AlmanacDate, language: LanguageEnum): string =>
  new Intl.DateTimeFormat(languageCodeMap[language] ?? 'zh-CN', { weekday: 'short', timeZone: 'UTC' }).format(
    Date.UTC(2023, 0, 1 + getAlmanacWeekday(date)),
  );
