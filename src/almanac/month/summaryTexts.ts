// What stands under the month of the selected day.
import type { LanguageEnum } from '@/i18n/languages';
import type { AlmanacText } from '../almanacText';
import { formatJapaneseEraYear, type AlmanacDayModel } from '../engine';
import { namedEvents } from '../namedEvents';
import { cycleNames } from '../termNames';
import type { AlmanacVisibleSections } from '../visibleSections';

export interface SummaryLine {
  text: string;
  /**
   * Left out, it counts as false, and `MonthSummary` uses its quieter colour.
   */
  isRed?: boolean;
}

export interface SummaryTexts {
  title: string;
  lines: SummaryLine[];
}

/**
 * The signature is the same for each language, though only the Japanese description reads
 * `sections`.
 */
type Describe = (
  model: AlmanacDayModel,
  texts: AlmanacText,
  sections: AlmanacVisibleSections,
) => SummaryTexts;

/**
 * `DESCRIPTIONS` stands further down, which works because it is read only when this is called,
 * after the module has loaded. Its type asks for an entry for each language, so a new one doesn't
 * compile until it is described.
 */
export const summaryTexts = (
  language: LanguageEnum,
  model: AlmanacDayModel,
  texts: AlmanacText,
  sections: AlmanacVisibleSections,
): SummaryTexts => DESCRIPTIONS[language](model, texts, sections);

/**
 * Serves both Chinese languages; what differs between them comes from `texts`.
 */
const chinese: Describe = (model, texts) => ({
  title: lunarTitle(model, texts),
  lines: [
    { text: texts.text('templates.summaryDate', dateParts(model, texts)) },
    { text: texts.text('templates.ganzhiLine', cycleNames(model, texts)) },
  ],
});

const DESCRIPTIONS: Record<LanguageEnum, Describe> = {
  zh_cn: chinese,
  zh_tw: chinese,

  // The last two templates get the same set of names and each takes what it needs: for 12 February
  // 2024 the last line is "Year of the Dragon".
  en: (model, texts) => ({
    title: lunarTitle(model, texts),
    lines: [
      { text: texts.text('templates.summaryDate', dateParts(model, texts)) },
      { text: texts.text('templates.dayGanzhiLine', cycleNames(model, texts)) },
      { text: texts.text('templates.zodiacYearLine', cycleNames(model, texts)) },
    ],
  }),

  // The month can be negative, and `Math.abs` drops the sign: -4 and 4 are both written as 4.
  ko: (model, texts) => ({
    title: texts.text('templates.koreanLunarDate', {
      month: Math.abs(model.lunar.month),
      day: model.lunar.day,
    }),
    lines: [
      { text: texts.text('templates.koreanSummaryDate', dateParts(model, texts)) },
      { text: texts.text('templates.koreanGanzhiLine', cycleNames(model, texts)) },
    ],
  }),

  vi(model, texts) {
    const { text, term } = texts;
    // The other languages read `lunar`; Vietnamese has a lunar date of its own in the model, and
    // mixing the two could put a wrong day in the title.
    const { month, day } = model.vietnameseLunar;
    const { ecliptic, twelveStar, duty, twentyEightStar, sound } = model.dayMeta;
    // The first ten days have a prefix of their own: day 3 of the first month gives "Mùng 3 tháng
    // Giêng". Day 10 still takes it, day 11 doesn't.
    return {
      title: text('templates.vietnameseLunarSummaryTitle', {
        prefix: text(day <= 10 ? 'labels.lunarDayPrefix' : 'labels.dayPrefix'),
        month: term('vietnameseLunarMonths', month),
        day,
      }),
      lines: [
        { text: text('templates.vietnameseSummaryDate', dateParts(model, texts)) },
        { text: text('templates.vietnameseGanzhiLine', cycleNames(model, texts)) },
        {
          text: text('templates.vietnameseDayMeta', {
            ecliptic: term('ecliptic', ecliptic),
            twelveStar: term('twelveStars', twelveStar),
            solarTerm: term('solarTerms', model.seasonalCalendar.solarTerm.name),
            duty: term('dutyWithPrefix', duty),
            star: term('twentyEightStarsWithPrefix', twentyEightStar),
            sound: term('sounds', sound),
          }),
          isRed: true,
        },
      ],
    };
  },

  ja(model, texts, { festivals }) {
    const { text, term, sixtyCycle } = texts;
    const { date, lunar, seasonalCalendar, dayMeta } = model;
    // The era is asked for the first of the month, whichever day is selected, so this part of the
    // title is the same throughout the month. For 12 February 2024 the whole title is "令和6年 如月
    // 2月12日 月曜日".
    const month = text('templates.japaneseEraMonth', {
      era: formatJapaneseEraYear({ ...date, day: 1 }),
      monthName: term('japaneseMonths', date.month),
    });
    // The first one stands in the day's cell.
    const further = festivals ? namedEvents(model.events, texts).slice(1) : [];
    // Three lines are fixed. A red one follows only if the day has a second named event: two
    // events put the second there, while a single one adds nothing, nor does any number when
    // festivals are hidden.
    return {
      title: `${month} ${text('templates.japaneseSummaryDate', dateParts(model, texts))}`,
      lines: [
        {
          text: text('templates.japaneseLunarSummary', {
            month: term('lunarMonths', lunar.monthName),
            day: term('lunarDays', lunar.dayName),
            age: seasonalCalendar.phase.moonAge,
            phase: term('phases', seasonalCalendar.phase.name),
          }),
        },
        {
          text: text('templates.japaneseDayMeta', {
            day: sixtyCycle(model.sixtyCycles.day),
            nineStar: term('nineStars', model.nineStar),
            duty: term('duty', dayMeta.duty),
            star: term('twentyEightStars', dayMeta.twentyEightStar),
          }),
        },
        { text: text(`sixStarSummaries.${model.sixStar}`) },
        ...(further.length > 0 ? [{ text: further.map(({ name }) => name).join(' · '), isRed: true }] : []),
      ],
    };
  },
};

/**
 * Shared by Chinese and English. It works from the names of the month and the day, not their
 * numbers, and `texts` turns them into, say, "Lunar Month 1, Day 3".
 */
const lunarTitle = ({ lunar }: AlmanacDayModel, { text, term }: AlmanacText) =>
  text('templates.lunarDate', {
    month: term('lunarMonths', lunar.monthName),
    day: term('lunarDays', lunar.dayName),
  });

/**
 * The date is spread whole, so a template can use its year, month and day beside the week.
 * `weekday` goes in as a long name, not as the number that the model holds.
 */
const dateParts = ({ date, weekday, weekOfYear }: AlmanacDayModel, { term }: AlmanacText) => ({
  ...date,
  week: weekOfYear,
  weekday: term('weekdaysLong', weekday),
});
