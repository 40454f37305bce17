/*
 * Describes the three wheels, year, month and day, for whichever calendar is shown: their labels,
 * options, current value and what a turn does. Options are worked out from the draft of this
 * render, while each turn is passed to change as a function of the draft, so it builds on the
 * newest one. Clamping the day is left to the functions of dateDraft, and the shorter or longer
 * day wheel follows with the next render.
 */
import type { LanguageEnum } from '@/i18n/languages';
import type { AlmanacText } from '../almanacText';
import {
  ALMANAC_MAX_YEAR,
  ALMANAC_MIN_YEAR,
  getAlmanacLunarDayName,
  getDaysInMonth,
  type AlmanacLunarDate,
} from '../engine';
import { useAlmanacText } from '../useAlmanacText';
import type { WheelOption } from './AlmanacWheelPicker';
import {
  changeLunarMonth,
  changeLunarYear,
  changeSolar,
  daysInLunarMonth,
  lunarCalendarOf,
  type CalendarTab,
  type DateDraft,
} from './dateDraft';

export interface DateWheel {
  part: 'year' | 'month' | 'day';
  accessibilityLabel: string;
  options: readonly WheelOption[];
  /**
   * For a lunar month this is the signed number, so it can be negative; it has to equal the value
   * of one of the options.
   */
  value: number;
  onChange: (value: number) => void;
}

/**
 * Takes a function instead of a finished part. Two wheels that turn at once would otherwise each
 * write back the other's old value.
 */
type Change = (update: (draft: DateDraft) => Partial<DateDraft>) => void;

/** The wheels of the chosen calendar, with what a turn of each does to the draft. */
export function useDateWheels(
  tab: CalendarTab,
  { solar, lunar }: DateDraft,
  language: LanguageEnum,
  change: Change,
): DateWheel[] {
  const texts = useAlmanacText(language);
  const { text } = texts;
  const calendar = lunarCalendarOf(language);
  const years = yearOptions(texts);

  if (tab === 'solar') {
    // The part doubles as the field of the solar date and as the end of the text key, so one
    // helper serves all three wheels.
    const wheel = (part: DateWheel['part'], options: WheelOption[]): DateWheel => ({
      part,
      accessibilityLabel: text(`datePicker.${part}`),
      options,
      value: solar[part],
      onChange: (value) => change((draft) => ({ solar: changeSolar(draft.solar, { [part]: value }) })),
    });
    // Follows the drafted month: 28 options for February 2023, 29 for February 2024.
    const dayCount = getDaysInMonth(solar.year, solar.month);
    return [
      wheel('year', years),
      wheel(
        'month',
        range(1, 12, (month) => text('datePicker.monthValue', { month })),
      ),
      wheel(
        'day',
        range(1, dayCount, (day) => text('datePicker.dayValue', { day })),
      ),
    ];
  }

  return [
    {
      part: 'year',
      accessibilityLabel: text('datePicker.lunarYear'),
      options: years,
      value: lunar.year,
      // Also resets the month to the first of the new year, unlike the solar year wheel, which
      // keeps its month.
      onChange: (year) => change((draft) => ({ lunar: changeLunarYear(draft.lunar, year, calendar) })),
    },
    {
      part: 'month',
      accessibilityLabel: text('datePicker.lunarMonth'),
      options: calendar
        .monthsOf(lunar.year)
        .map(({ monthWithLeap, name }) => ({ value: monthWithLeap, label: texts.term('lunarMonths', name) })),
      value: lunar.monthWithLeap,
      onChange: (month) => change((draft) => ({ lunar: changeLunarMonth(draft.lunar, month, calendar) })),
    },
    {
      part: 'day',
      accessibilityLabel: text('datePicker.lunarDay'),
      options: range(1, daysInLunarMonth(lunar, calendar), (day) =>
        lunarDayName({ ...lunar, day }, language, texts),
      ),
      value: lunar.day,
      // No clamping is needed: the options end with the last day of the drafted month.
      onChange: (day) => change((draft) => ({ lunar: { ...draft.lunar, day } })),
    },
  ];
}

const yearOptions = ({ text }: AlmanacText): WheelOption[] =>
  range(ALMANAC_MIN_YEAR, ALMANAC_MAX_YEAR, (year) => text('datePicker.yearValue', { year }));

/**
 * Korean and Vietnamese print the number of the day, the others translate its Chinese name.
 * Vietnamese has a separate text for days 1 to 10; day 11 is the first with the plain one.
 */
function lunarDayName(date: AlmanacLunarDate, language: LanguageEnum, { text, term }: AlmanacText): string {
  const { day } = date;
  if (language === 'ko') return text('datePicker.lunarDayValue', { day });
  if (language === 'vi') {
    return text(day <= 10 ? 'datePicker.lunarDayValueEarly' : 'datePicker.lunarDayValue', { day });
  }
  return term('lunarDays', getAlmanacLunarDayName(date));
}

/**
 * Both ends are included: range(1, 12) gives twelve options, with values 1 to 12.
 */
const range = (first: number, last: number, labelOf: (value: number) => string): WheelOption[] =>
  Array.from({ length: last - first + 1 }, (_, index) => ({
    value: first + index,
    label: labelOf(first + index),
  }));
