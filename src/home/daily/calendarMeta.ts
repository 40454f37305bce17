// What the card on the home screen says of a day.
import { formatAlmanacDateKey } from '@/almanac/engine/date';
import type { AlmanacDate } from '@/almanac/engine/types';
import { getGanZhiTranslation } from '@/bazi/Bazi';
import { getDayPillars } from '@/bazi/dates/dayPillars';
import type { LanguageEnum } from '@/i18n/languages';

/** The words for year, month and day that follow the pillars in some languages. */
export interface DateUnits {
  year: string;
  month: string;
  day: string;
}

export interface DailyCalendarMeta {
  dayNumber: number;
  /** "2026-03-05" */
  dateText: string;
  /** The pillars of year, month and day. Empty outside the years of the calendar. */
  ganZhiText: string;
}

export function buildDailyCalendarMeta(
  date: AlmanacDate,
  language: LanguageEnum,
  units: DateUnits,
): DailyCalendarMeta {
  const names = getDayPillars(date.year, date.month, date.day) ?? [];
  return {
    dayNumber: date.day,
    dateText: formatAlmanacDateKey(date),
    ganZhiText: formatCardGanZhiText(names, units, language),
  };
}

const LABELLED = new Set<LanguageEnum>(['zh_cn', 'zh_tw', 'ja']);
const LONGEST_LABELLED = 18;

/** The names of year, month and day in one line, with their words where those are short. */
export function formatCardGanZhiText(
  names: readonly string[],
  { year, month, day }: DateUnits,
  language: LanguageEnum,
): string {
  const translated = names.map((name) => getGanZhiTranslation(name, language)).filter(Boolean);
  if (LABELLED.has(language)) {
    const labels = [year, month, day];
    const labelled = translated.map((name, index) => name + (labels[index] ?? '')).join('  ');
    if ([...labelled].length <= LONGEST_LABELLED) return labelled;
  }
  return translated.join(' · ');
}
