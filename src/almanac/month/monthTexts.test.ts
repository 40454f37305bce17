/*
 * Checks the words and tones of the month view in its six languages, mostly on days of February
 * 2024. Models come from the real engine and texts from the real lookup, so a failure may lie in
 * the calendar or the translations as well as in the code for the month. Small helpers build a
 * month, a cell or a face for a language, and special cases are real models with a few fields
 * replaced. Nothing is rendered.
 */
import type { LanguageEnum } from '@/i18n/languages';
import { createLookup } from '@/i18n/textLookup';
import { createAlmanacText } from '../almanacText';
import {
  getAlmanacDayModel,
  getAlmanacMonthCells,
  type AlmanacCalculationOptions,
  type AlmanacMonthCell,
  type HolidayRegion,
} from '../engine';
import { ALL_SECTIONS } from '../visibleSections';
import { activityTexts, japaneseGuide } from './activityTexts';
import { cellFace, weeksOf } from './cellFace';
import { summaryTexts } from './summaryTexts';

/**
 * The regions whose holidays count, and the options of the calendar. English has no region, so on
 * 10 February it shows "Day 1" and no holiday.
 */
const CULTURES: Record<LanguageEnum, [HolidayRegion[], AlmanacCalculationOptions]> = {
  zh_cn: [['CN'], {}],
  zh_tw: [['TW'], {}],
  en: [[], {}],
  ja: [['JP'], {}],
  ko: [['KR'], { calendarSystem: 'korean' }],
  vi: [['VN'], { calendarSystem: 'vietnamese' }],
};

const textsIn = (language: LanguageEnum) => createAlmanacText(createLookup(language), language);

function monthIn(language: LanguageEnum, year: number, month: number): AlmanacMonthCell[] {
  // Weeks begin on Sunday (0) in Japanese and Korean and on Monday (1) elsewhere, which decides
  // which days of the neighbouring months fill the grid.
  const [regions, options] = CULTURES[language];
  return getAlmanacMonthCells(
    year,
    month,
    regions,
    undefined,
    language === 'ja' || language === 'ko' ? 0 : 1,
    options,
  );
}

function cellIn(language: LanguageEnum, day: string): AlmanacMonthCell {
  // The grid of February reaches beyond the month: with weeks from Monday it runs from 29 January
  // to 10 March, which is why 2 March can be asked for.
  const cell = monthIn(language, 2024, 2).find(({ dateKey }) => dateKey === day);
  if (!cell) throw new Error(`${day} is not in the month`);
  return cell;
}

/**
 * `hidden` is spread last, so it can switch off single sections while the others stay visible.
 */
const faceIn = (language: LanguageEnum, day: string, hidden: Partial<typeof ALL_SECTIONS> = {}) =>
  cellFace(cellIn(language, day), language, { ...ALL_SECTIONS, ...hidden }, textsIn(language));

// The lunar new year of 2024 fell on Saturday, 10 February, and the beginning of spring on Sunday, the 4th.
test.each([
  [
    'zh_cn',
    '2024-02-10',
    { dayTone: 'holiday', note: '春节', noteTone: 'holiday', schedule: { label: '休' } },
  ],
  [
    'zh_cn',
    '2024-02-18',
    { dayTone: 'holiday', note: '初九', noteTone: 'secondary', schedule: { label: '班' } },
  ],
  ['zh_cn', '2024-03-02', { dayTone: 'tertiary', note: '廿二', noteTone: 'tertiary' }],
  ['en', '2024-02-04', { dayTone: 'holiday', note: 'Beginning of Spring', noteTone: 'holiday' }],
  ['en', '2024-02-10', { dayTone: 'holiday', note: 'Day 1', noteTone: 'secondary' }],
  ['ja', '2024-02-10', { dayTone: 'saturday', note: '先勝', event: undefined }],
  [
    'ja',
    '2024-02-12',
    { dayTone: 'holiday', note: '先負', noteTone: 'secondary', event: '振替休日', isHoliday: true },
  ],
  ['ko', '2024-02-09', { dayTone: 'holiday', note: '설날 (예상)', noteTone: 'holiday', isSonless: true }],
  ['ko', '2024-02-24', { dayTone: 'saturday', note: '음 1.15', noteTone: 'secondary', isSonless: false }],
  ['vi', '2024-02-10', { dayTone: 'holiday', note: '1/1', noteTone: 'secondary', event: 'Tết Nguyên Đán' }],
  ['vi', '2024-02-24', { dayTone: 'primary', note: '15/1', event: undefined }],
] as const)('%s, %s', (language, day, face) => {
  // Only the fields given in a row are compared: `event: undefined` demands that there is none,
  // while a row without `event` says nothing of it. In English, 10 February has the tone of a
  // holiday merely as a Saturday.
  expect(faceIn(language, day)).toMatchObject(face);
});

test('without festivals the days keep only their lunar notes, and Korean ones their dot only with recommendations', () => {
  const hidden = { festivals: false, recommendations: false };
  // The badge goes together with the name of the festival, since in `zh_cn` it depends on the same
  // section.
  expect(faceIn('zh_cn', '2024-02-10', hidden)).toMatchObject({
    note: '初一',
    noteTone: 'secondary',
    schedule: undefined,
  });
  // 12 February is a Monday, and only the substitute holiday gave it the tone of one.
  expect(faceIn('ja', '2024-02-12', hidden)).toMatchObject({ dayTone: 'primary', event: undefined });
  // The note falls back to the lunar date for want of festivals; the dot is lost for want of
  // recommendations.
  expect(faceIn('ko', '2024-02-09', hidden)).toMatchObject({
    dayTone: 'primary',
    note: '음 12.30',
    isSonless: false,
  });
});

test('a holiday without a name in the language leaves its place to the next note, in its colour', () => {
  // Warnings are silenced for this test alone.
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  // A Japanese cell is read in English, where its holiday has no name and is dropped. So
  // `isHoliday` is false and the Monday is primary, but the tone of the note goes by the events of
  // the model, named or not.
  const cell = cellIn('ja', '2024-02-12');
  expect(cellFace(cell, 'en', ALL_SECTIONS, textsIn('en'))).toMatchObject({
    dayTone: 'primary',
    note: 'Day 3',
    noteTone: 'holiday',
    isHoliday: false,
  });
  warn.mockRestore();
});

test('a work day on a weekend is marked in Vietnam whatever is hidden, a rest day never', () => {
  const cell = cellIn('vi', '2024-02-24');
  // Only the schedule is replaced, in a copy of the real cell, so that both statuses are tried on
  // the same Saturday. Hiding festivals shows that the pill, unlike the badge of `zh_cn`, doesn't
  // depend on them.
  const markOf = (status: 'work' | 'rest') =>
    cellFace(
      { ...cell, model: { ...cell.model, workSchedule: { status, source: 'official-data' } } },
      'vi',
      { ...ALL_SECTIONS, festivals: false },
      textsIn('vi'),
    ).schedule;
  expect([markOf('work'), markOf('rest')]).toEqual([
    { status: 'work', label: 'Làm', form: 'pill' },
    undefined,
  ]);
});

test('only Japan leaves out a sixth week that belongs to the next month', () => {
  const weeks = (language: LanguageEnum, month: number) =>
    weeksOf(monthIn(language, 2024, month), language).length;
  // With weeks from Sunday, February takes 4 + 29 = 33 places and fits in five weeks. June begins
  // on a Saturday and takes 6 + 30 = 36, so its last day keeps the sixth week.
  expect([weeks('ja', 2), weeks('ja', 6), weeks('ko', 2), weeks('zh_cn', 2)]).toEqual([5, 6, 6, 6]);
});

test.each([
  ['zh_cn', '农历正月初三', '甲辰年 · 丙寅月 · 丙午日 龙年'],
  ['en', 'Lunar Month 1, Day 3', 'Year of the Dragon'],
  ['ja', '令和6年 如月 2月12日 月曜日', '午前は凶、午後は吉'],
  ['ko', '음력 1월 3일', '갑진년 · 병인월 · 병오일 (용띠)'],
  ['vi', 'Mùng 3 tháng Giêng', 'Bạch Hổ Hắc Đạo · Lập Xuân · Trực Định · Sao Tâm · Thiên Hà Thủy'],
] as const)('the third day of the year of the dragon in %s', (language, title, lastLine) => {
  // New year's day was the 10th, so the 12th is the third day. The only Japanese event of that day
  // belongs to the cell, which leaves the line on the six stars as the last one.
  const summary = summaryTexts(language, dayIn(language, 12), textsIn(language), ALL_SECTIONS);
  expect([summary.title, summary.lines.at(-1)?.text]).toEqual([title, lastLine]);
});

test('lists of activities are cut to what a summary can hold', () => {
  // Twenty is more than either limit, and equal names will do, as they are only counted.
  const recommends = Array.from({ length: 20 }, () => '嫁娶');
  const counts = (['zh_cn', 'en'] as const).map((language) => {
    const model = { ...dayIn(language, 12), recommends, avoids: [] };
    const { recommended, avoided } = activityTexts(language, model, textsIn(language));
    // An empty list is written as a dash, not left blank.
    expect(avoided).toBe('-');
    return recommended.split(' · ').length;
  });
  expect(counts).toEqual([12, 8]);
  // An array has to match in length too, so these are all the selection days of the 12th, the
  // auspicious one first.
  expect(japaneseGuide(dayIn('ja', 12), textsIn('ja'))).toMatchObject({
    days: [
      { name: '一粒万倍日', isAuspicious: true },
      { name: '不成就日', isAuspicious: false },
    ],
    recommended: '建築・造作 · 移転・引越し · ...',
  });
});

/**
 * Takes the regions and options that `monthIn` takes, so that a day and its cell come from the
 * same calendar. As a function declaration it can be called by the tests above it.
 */
function dayIn(language: LanguageEnum, day: number) {
  const [regions, options] = CULTURES[language];
  return getAlmanacDayModel({ year: 2024, month: 2, day }, regions, undefined, options);
}
