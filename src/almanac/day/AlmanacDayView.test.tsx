/*
 * Renders whole day pages from the engine's own models and checks the words a reader would find on
 * them. A test turns a date key into a model with `modelOf`, hands it to `show`, which loads the
 * language and renders the page, and then asks `screen`. Sections can be narrowed with `only`, so
 * that a test sees a single part of the page. As models are computed for fixed dates, the expected
 * words hang on the calendar rules of the engine.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { loadTranslation } from '@/i18n/i18n';
import { LanguageEnum } from '@/i18n/languages';
import { createLookup } from '@/i18n/textLookup';
import { dateOf } from '@/testing/dateOf';
import { PhoneScreen } from '@/testing/PhoneScreen';
import {
  addAlmanacDays,
  formatAlmanacDateKey,
  getAlmanacDayModel,
  resolveHolidayRegions,
  type AlmanacCalculationOptions,
  type AlmanacDayModel,
} from '../engine';
import { ALL_SECTIONS, type AlmanacVisibleSections } from '../visibleSections';
import { AlmanacDayView } from './AlmanacDayView';

/**
 * The same calendar systems that `useAlmanacData` picks; any other language passes undefined here.
 */
const OPTIONS: Partial<Record<LanguageEnum, AlmanacCalculationOptions>> = {
  ko: { calendarSystem: 'korean' },
  vi: { calendarSystem: 'vietnamese' },
};

/**
 * Undefined stands where a holiday provider could be given, so no provider takes part in these
 * models.
 */
const modelOf = (key: string, language: LanguageEnum): AlmanacDayModel =>
  getAlmanacDayModel(dateOf(key), resolveHolidayRegions(language), undefined, OPTIONS[language]);

async function show(
  language: LanguageEnum,
  model: AlmanacDayModel,
  sections: AlmanacVisibleSections = ALL_SECTIONS,
) {
  await loadTranslation(language);
  render(
    <PhoneScreen language={language} getTranslation={createLookup(language)}>
      <AlmanacDayView model={model} locale={language} visibleSections={sections} />
    </PhoneScreen>,
  );
}

/**
 * Works on a copy, as `ALL_SECTIONS` is shared by the tests, and gives every section an explicit
 * true or false.
 */
const only = (...shown: (keyof AlmanacVisibleSections)[]): AlmanacVisibleSections => {
  const sections = { ...ALL_SECTIONS };
  for (const name of Object.keys(sections) as (keyof AlmanacVisibleSections)[]) {
    sections[name] = shown.includes(name);
  }
  return sections;
};

test.each(Object.values(LanguageEnum))('no text is missing on the pages of "%s"', async (language) => {
  // Silences the console and records it: one warning in any of the 24 renderings fails the last
  // expectation. The dates run from 2025-01-01 to 2027-03-17.
  const complain = jest.spyOn(console, 'warn').mockImplementation();
  // 35 days apart: stems and branches, duties, mansions and seasons take turns.
  for (let step = 0; step < 24; step++) {
    await show(
      language,
      modelOf(formatAlmanacDateKey(addAlmanacDays(dateOf('2025-01-01'), step * 35)), language),
    );
    // Throws unless exactly one text consists of one or two digits, which is the large figure of
    // the day.
    screen.getByText(/^\d{1,2}$/);
    // Finds keys that were printed in place of their text, such as `labels.lunar`, and
    // placeholders that were left unfilled.
    expect(screen.queryAllByText(/[a-z]\.[a-zA-Z]|\{\{/)).toEqual([]);
    // Automatic cleanup comes after a test, not between the rounds of this loop.
    screen.unmount();
  }
  expect(complain.mock.calls).toEqual([]);
});

test('a Chinese column ends after ten activities, and a press on it shows them all', async () => {
  const model = modelOf('2027-01-01', 'zh_cn');
  // Eleven entries on one side and ten on the other test both sides of the limit: the first column
  // is cut and becomes a button, the second is neither.
  const ten = model.recommends.slice(0, 10);
  await show('zh_cn', { ...model, recommends: [...ten, '破土'], avoids: ten });
  screen.getByText([...ten, '…'].join('\n'));
  screen.getByText(ten.join('\n'));
  expect(screen.queryByRole('button', { name: '忌' })).toBeNull();
  const button = screen.getByRole('button', { name: '宜' });
  expect(button).toHaveAccessibilityValue({ text: [...ten, '…'].join('\n') });
  fireEvent.press(button);
  // The separator and the word joiner U+2060 tell the dialog's list from the column, which puts
  // its entries on lines of their own.
  screen.getByText(/ · 破\u2060土$/);
});

test('a Japanese column with more than three entries shows them all when it is pressed', async () => {
  // On this day the duty recommends five activities and cautions against two.
  await show('ja', modelOf('2027-01-01', 'ja'));
  expect(screen.queryByText('種まき・植え付け')).toBeNull();
  expect(screen.getAllByRole('button')).toHaveLength(1);
  const button = screen.getByRole('button', { name: '向いていることをすべて表示' });
  expect(button).toHaveAccessibilityValue({ text: /建築・造作/ });
  fireEvent.press(button);
  screen.getByText('種まき・植え付け');
});

test('a Korean leap month is named, and a hidden section takes only its own cells along', async () => {
  // The sixth month of 2025 came twice.
  await show('ko', modelOf('2025-08-01', 'ko'), only('seasonalCalendar'));
  screen.getByText('윤6월\n8일');
  screen.getByText('달의 위상');
  expect(screen.queryByText('십이직')).toBeNull();
});

test('a Vietnamese day names the stem in conflict only if there is one', async () => {
  // `screen` answers for the latest rendering, so the second call reads its own page. The children
  // are joined because one text may consist of several pieces.
  const conflicts = async (key: string) => {
    await show('vi', modelOf(key, 'vi'), only('directions'));
    return screen.getByText(/^Xung trực tiếp/).children.join('');
  };
  expect(await conflicts('2027-01-01')).toBe('Xung trực tiếp: Tuất · Can xung: Giáp');
  // Eight days later the stem is 戊.
  expect(await conflicts('2027-01-09')).toBe('Xung trực tiếp: Ngọ');
});
