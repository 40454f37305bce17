/*
 * Runs the luck browser as a user would, on charts computed by the real back end code, with only
 * the request for signals replaced. `profileBornIn` makes a profile, `open` renders the browser
 * and waits for its parts, and the tests then tap, settle the answers by hand and read the screen.
 * The clock is set before each test, so "today" is the same day throughout. The last test covers
 * the hook that builds the lists on its own.
 */
import { act, fireEvent, render, renderHook, screen, within } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import { basicInfoOf } from '../../../backend/chart/basicInfo';
import { readChart } from '../../../backend/chart/chart';
import { sayIn } from '../../../backend/chart/words';
import { findLuck } from '../../../backend/luckCycles';
import { newProfile } from '../../../backend/profiles';
import { loadTranslation } from '@/i18n/i18n';
import { LanguageEnum, mapSupportedLangsToLocale } from '@/i18n/languages';
import { createLookup } from '@/i18n/textLookup';
import { playAppStateChange } from '@/platform/appState';
import type { Profile } from '@/profiles/types';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { FortuneYears } from './FortuneYears';
import { getLuckCycles } from './getLuckCycles';
import { luckListsOf } from './luckLists';
import { useLuckLists } from './useLuckLists';

// Returns undefined until a test gives it an answer, so each test that opens the browser has to
// set one first.
jest.mock('./getLuckCycles');
/**
 * The prefix `mock` matters: Jest lifts the factory below above the other code and lets it refer
 * only to outer variables named like this.
 */
const mockHold = jest.fn();
jest.mock('@/ui/paging/HoldingScrollView', () => ({
  useHeldPlace: () => ({ part: () => {}, hold: mockHold }),
}));
// Markdown becomes plain Text, so that the queries find its words. The modules are required inside
// because a lifted factory can't use the imports above.
jest.mock('@/rich-text/MarkdownCustom', () => {
  const { Text } = jest.requireActual<typeof import('react-native')>('react-native');
  const { TextEnum } = jest.requireActual<typeof import('@/rich-text/textStyles')>('@/rich-text/textStyles');
  return { __esModule: true, default: Text, TextEnum };
});

/**
 * Derives a whole birth from the year, so that a test needs to name just one number. 1984 gives 25
 * May at 16:10 and 1990 gives 3 November at 22:10. The day is at most 28, which exists in every
 * month.
 */
function profileBornIn(year: number, locale = 'en'): Profile {
  // Years divisible by three have no time of birth, which brings in the charts with an unknown
  // hour.
  const time = year % 3 === 0 ? {} : { hour: year % 24, minute: 10 };
  const solarTime = { year, month: 1 + (year % 12), day: 1 + (year % 28), ...time };
  const data = newProfile.parse({ nickname: 'Lan', gender: year % 2, solarTime, location: 'Shanghai' });
  const chart = readChart(data);
  const { trueSolarTime, bazi, zodiac } = chart;
  return { id: 'lan', ...data, trueSolarTime, bazi, zodiac, basicInfo: basicInfoOf(chart, sayIn(locale)) };
}

/**
 * Returns the lookup of the language, so that tests can search for a text by its key.
 */
async function open(details: Profile, language: LanguageEnum) {
  await loadTranslation(language);
  const getTranslation = createLookup(language);
  render(
    <PhoneScreen language={language} getTranslation={getTranslation}>
      <FortuneYears details={details} {...luckListsOf(details)!} onChangeTipProps={jest.fn()} />
    </PhoneScreen>,
  );
  // The page comes in parts.
  for (let part = 0; part < 3; part++) await act(() => jest.advanceTimersByTimeAsync(100));
  return getTranslation;
}
/**
 * Lets finished promises and due timers run without moving the clock on.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(0));

beforeEach(() => jest.setSystemTime(new Date(2027, 0, 1, 12)));
afterEach(() => jest.restoreAllMocks());

test.each(Object.values(LanguageEnum))(
  'luck has all its texts in "%s", down to the hour',
  async (language) => {
    const complain = jest.spyOn(console, 'warn').mockImplementation();
    const locale = mapSupportedLangsToLocale[language];
    // 1938 is divisible by three, so its hour is unknown. 2026 has one, and that birth on 11
    // November lies only weeks before the set date.
    for (const year of [1938, 2026]) {
      const details = profileBornIn(year, locale);
      jest.mocked(getLuckCycles).mockImplementation(async ({ data }) => ({
        code: 1,
        data: { results: findLuck(details, data, sayIn(locale)) },
      }));
      const text = await open(details, language);
      fireEvent.press(screen.getByText(text('dashboard:today')));
      await settle();
      // Throws when there is no such text, so it checks that the jump to today has opened the
      // lowest level.
      screen.getAllByText(text('dashboard:shenShaChanges.levels.liuShi'));
      screen.unmount();
    }
    // The spy spans both years, so a warning from either fails the test.
    expect(complain.mock.calls).toEqual([]);
  },
);

test('the short names of the ten gods are in the script of the reader', async () => {
  jest.mocked(getLuckCycles).mockResolvedValue({ code: 1, data: { results: [] } });
  await open(profileBornIn(1990), LanguageEnum.ZH_TW);
  // The anchors accept only a text of exactly one character, so longer texts that contain one of
  // these don't count.
  screen.getAllByText(/^[財殺傷梟]$/);
  expect(screen.queryAllByText(/^[财杀伤枭]$/)).toEqual([]);
});

test('fast taps through the years with slow answers show each year under its own name only', async () => {
  // Keeps the resolver of each request under the year it asks for, so that the answers can come in
  // any order.
  const answers = new Map<number, () => void>();
  jest.mocked(getLuckCycles).mockImplementation(
    ({ data: { fromDate } }) =>
      new Promise((resolve) => {
        const signals = { 神煞留意: [{ 神煞: '桃花', 描述: `about ${fromDate.year}` }] };
        const year = { type: '流年', 天干: '甲', 地支: '子', 运势信号: signals } as const;
        const decade = { type: '大运', 天干: '甲', 地支: '子', children: [year] } as const;
        answers.set(fromDate.year, () =>
          resolve({ code: 1, data: { results: [{ ...decade, children: [year] }] } }),
        );
      }),
  );
  // Completes the request for that year alone and lets the page take it in. It throws when the
  // year has never been asked for.
  const answer = async (year: number) => {
    answers.get(year)!();
    await settle();
  };
  /** The year in the heading, and the year of the text below it. */
  const shown = () =>
    [/^Annual Luck · (\d+)/, /^about (\d+)/].map((text) => {
      // A text that isn't on the screen gives NaN here, which equals no expected year.
      const [, year] = text.exec(String(screen.queryByText(text)?.props.children)) ?? [];
      return Number(year);
    });
  const choose = (year: number) => fireEvent.press(screen.getByText(String(year)));

  await open(profileBornIn(1984), 'en');
  await answer(2027);
  expect(shown()).toEqual([2027, 2027]);
  choose(2028);
  choose(2029);
  choose(2030);
  await settle();
  // All three requests are open, and the former year stays on the screen, heading and text
  // together.
  expect(shown()).toEqual([2027, 2027]);
  // This answer is dropped, as 2030 was chosen after 2029.
  await answer(2029);
  expect(shown()).toEqual([2027, 2027]);
  await answer(2030);
  expect(shown()).toEqual([2030, 2030]);
  // The oldest request answers last and must not replace the newer result.
  await answer(2028);
  expect(shown()).toEqual([2030, 2030]);
});

test('signals that can’t be had are asked for again, and nobody is told to choose another date', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  // The reset also clears the calls counted so far, which the total at the end relies on.
  const asked = jest.mocked(getLuckCycles).mockReset();
  let refuse = (_: object) => {};
  // The first request stays open until `refuse` is called, so the page can be checked while it
  // loads and again after the failure.
  asked.mockReturnValueOnce(new Promise((_, reject) => (refuse = reject)));
  const text = await open(profileBornIn(1984), 'en');
  const advice = () => screen.queryByText(text('dashboard:scoring.notice'));
  expect(advice()).toBeNull();
  refuse({ status: 503 });
  await settle();
  expect(advice()).toBeNull();
  screen.getByRole('button', { name: text('global:info.retry') });

  // Serves the request that the change of the app's state sets off, so the page fails a second
  // time before the tap.
  asked.mockRejectedValueOnce({ status: 503 });
  await act(async () => playAppStateChange());
  const node = { type: '大运', 天干: '甲', 地支: '子', children: [] } as const;
  const year = {
    type: '流年',
    天干: '甲',
    地支: '子',
    运势信号: { 运势计分: { 评语: 'A good year' } },
  } as const;
  asked.mockResolvedValueOnce({ code: 1, data: { results: [{ ...node, children: [year] }] } });
  // It is the chosen one already.
  fireEvent.press(screen.getByText('2027'));
  await settle();
  screen.getByText('A good year');
  // One request each for the opening, the change of state and the tap on the year.
  expect(asked).toHaveBeenCalledTimes(3);
});

test('the strips keep their place for a new choice only, or the page would jump with its next change', async () => {
  jest.mocked(getLuckCycles).mockResolvedValue({ code: 1, data: { results: [] } });
  await open(profileBornIn(1984), 'en');
  // Forgets what the opening itself may have held.
  mockHold.mockClear();
  fireEvent.press(screen.getByText('2027'));
  expect(mockHold).not.toHaveBeenCalled();
  fireEvent.press(screen.getByText('2028'));
  expect(mockHold).toHaveBeenCalledTimes(1);
});

test('the years of another decade are shown from their beginning, wherever the strip was pulled to', async () => {
  jest.mocked(getLuckCycles).mockResolvedValue({ code: 1, data: { results: [] } });
  const text = await open(profileBornIn(1984), 'en');
  const strip = (level: string) => within(screen.getByLabelText(text(`dashboard:fortuneYear.${level}`)));
  // `place` counts from zero along the strip.
  const chooseDecade = (place: number) => fireEvent.press(strip('daYun').getAllByRole('radio')[place]!);
  chooseDecade(7);
  await settle();
  const layout = { x: 0, y: 0, width: 60, height: 90 };
  // Nothing is measured in a test, so the first year is told its place by hand.
  fireEvent(strip('liuNian').getAllByRole('radio')[0]!, 'layout', { nativeEvent: { layout } });
  // Spied on only now, so that scrolling during the opening and the first choice isn't counted.
  const scrollTo = jest.spyOn(ScrollView.prototype, 'scrollTo').mockReset();
  chooseDecade(8);
  expect(scrollTo).toHaveBeenCalledTimes(1);
  await settle();
});

test('what closes a part of the chart stays under the finger, to open it again', async () => {
  jest.mocked(getLuckCycles).mockResolvedValue({ code: 1, data: { results: [] } });
  await open(profileBornIn(1984), 'en');
  mockHold.mockClear();
  // Both buttons bear the same name; their order on the page tells them apart.
  const [spirits, rows] = screen.getAllByRole('button', { name: 'Collapse' });
  fireEvent.press(spirits!);
  expect(mockHold).toHaveBeenCalledTimes(1);
  fireEvent.press(rows!);
  expect(mockHold).toHaveBeenCalledTimes(2);
});

test('the browser goes on when a chart has been read anew, unless the birth is another one', async () => {
  const details = profileBornIn(1990);
  const { result, rerender } = renderHook((profile: Profile) => useLuckLists(profile, true), {
    initialProps: details,
  });
  // The lists aren't there on the first render, so time has to pass before they can be compared.
  await act(() => jest.advanceTimersByTimeAsync(500));
  const lists = result.current;
  expect(lists?.daYunLiuNianList).not.toEqual([]);
  rerender({ ...details, nickname: 'Lan Li' });
  // `toBe` asks for the very same record: a new profile object with the same birth must not
  // rebuild the lists.
  expect(result.current).toBe(lists);
  rerender(profileBornIn(1991));
  // Checked before any time passes: the lists of the former birth must be gone at once, not only
  // when the new ones are ready.
  expect(result.current).toBeUndefined();
});
