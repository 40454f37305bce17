// What a cell of the month says, and in which colours. Each culture has its own notes; a row of `CULTURES` is one.
import type { LanguageEnum } from '@/i18n/languages';
import type { AlmanacText } from '../almanacText';
import type { AlmanacMonthCell } from '../engine';
import { namedEvents } from '../namedEvents';
import type { AlmanacVisibleSections } from '../visibleSections';

export type Tone = 'holiday' | 'saturday' | 'primary' | 'secondary' | 'tertiary';

export interface CellFace {
  dayTone: Tone;
  /** Under the number. */
  note: string;
  noteTone: Tone;
  /** A third line, where the second is taken: always in the colour of holidays. */
  event?: string;
  schedule?: { status: 'work' | 'rest'; label: string; form: 'badge' | 'pill' };
  isHoliday: boolean;
  isSonless: boolean;
}

interface Culture {
  saturday: Tone;
  /** Names of days off and solar terms: in place of the note, or in a line of their own. */
  events: 'note' | 'line';
  note(cell: AlmanacMonthCell, texts: AlmanacText, sections: AlmanacVisibleSections): string;
}

type Model = AlmanacMonthCell['model'];

const lunarDay: Culture['note'] = ({ model }, { term }) => term('lunarDays', model.lunar.dayName);
const chinese: Culture = { saturday: 'holiday', events: 'note', note: lunarDay };

const CULTURES: Record<LanguageEnum, Culture> = {
  zh_cn: chinese,
  zh_tw: chinese,
  en: chinese,
  ja: {
    saturday: 'saturday',
    events: 'line',
    note: ({ model }, { term }) => term('sixStars', model.sixStar),
  },
  ko: {
    saturday: 'saturday',
    events: 'note',
    note({ model: { dogDay, lunar } }, { text, term }, { seasonalCalendar }) {
      if (seasonalCalendar && dogDay) return term('dogDays', dogDay.name);
      return text('templates.koreanLunarCell', { month: Math.abs(lunar.month), day: lunar.day });
    },
  },
  vi: {
    saturday: 'secondary',
    events: 'line',
    note: ({ model: { vietnameseLunar } }, { text }) =>
      text('templates.vietnameseLunarNumeric', { day: vietnameseLunar.day, month: vietnameseLunar.month }),
  },
};

export function cellFace(
  cell: AlmanacMonthCell,
  language: LanguageEnum,
  sections: AlmanacVisibleSections,
  texts: AlmanacText,
): CellFace {
  const { model, inCurrentMonth } = cell;
  const culture = CULTURES[language];
  const events = sections.festivals ? namedEvents(model.events, texts) : [];
  const isHoliday = events.some(({ kind }) => kind === 'public-holiday');
  const isMarked = sections.festivals && (model.solarTerm !== null || model.events.length > 0);

  const [first] = events;
  const isEstimated = first?.confidence === 'estimated' && language !== 'vi';
  const suffix = isEstimated ? (texts.read('labels.estimatedSuffix') ?? '') : '';
  const term = sections.festivals && model.solarTerm ? texts.term('solarTerms', model.solarTerm) : undefined;
  const event = first ? first.name + suffix : term;

  const isInNote = culture.events === 'note';
  const quiet = inCurrentMonth ? 'secondary' : 'tertiary';
  return {
    dayTone: inCurrentMonth ? dayTone(model, isHoliday, language) : 'tertiary',
    note: (isInNote && event) || culture.note(cell, texts, sections),
    noteTone: isInNote && isMarked ? 'holiday' : quiet,
    event: isInNote ? undefined : event,
    schedule: scheduleMark(model, language, sections, texts),
    isHoliday,
    isSonless: language === 'ko' && sections.recommendations && model.koreanSonDirection === null,
  };
}

/** The colour of a weekday's name at the head of its column. */
export function weekdayTone(weekday: number, language: LanguageEnum): Tone {
  if (weekday === 0) return 'holiday';
  return weekday === 6 ? CULTURES[language].saturday : 'secondary';
}

function dayTone({ weekday }: Model, isHoliday: boolean, language: LanguageEnum): Tone {
  if (isHoliday || weekday === 0) return 'holiday';
  const tone = weekdayTone(weekday, language);
  return tone === 'secondary' ? 'primary' : tone;
}

/** Days on which people work or rest against the habit of the week. */
function scheduleMark(
  { workSchedule }: Model,
  language: LanguageEnum,
  { festivals }: AlmanacVisibleSections,
  { text }: AlmanacText,
): CellFace['schedule'] {
  if (!workSchedule) return undefined;
  const { status } = workSchedule;
  const form =
    language === 'zh_cn' && festivals ? 'badge' : language === 'vi' && status === 'work' ? 'pill' : undefined;
  return form && { status, form, label: text(`workSchedule.${status}`) };
}

/** Six weeks, or in Japan five when the sixth has no day of the month. */
export function weeksOf(cells: readonly AlmanacMonthCell[], language: LanguageEnum): AlmanacMonthCell[][] {
  const weeks = Array.from({ length: Math.ceil(cells.length / 7) }, (_, week) =>
    cells.slice(week * 7, week * 7 + 7),
  );
  const last = weeks.at(-1);
  return language === 'ja' && last && !last.some(({ inCurrentMonth }) => inCurrentMonth)
    ? weeks.slice(0, -1)
    : weeks;
}
