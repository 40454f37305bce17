/*
 * Drives the almanac calendar as a reader would, through buttons, radios, wheels and the modal
 * window, and checks what it shows, which dates it reports and which holiday data it asks for. The
 * holiday loader is replaced by a mock that finds no holidays, so the tests look at its requests
 * instead of its results. Time is faked: after each action `settle` must run timers and promises
 * forward before anything is expected.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { LanguageEnum } from '@/i18n/languages';
import { createLookup } from '@/i18n/textLookup';
import { keyValue } from '@/platform/keyValue';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { AppModalProvider } from '@/ui/overlay/AppModalProvider';
import { AlmanacCalendar } from './AlmanacCalendar';
import * as officialCalendars from './officialCalendars/loadOfficialCalendarData';

/**
 * The tests store and read the region directly under this key, so it has to be the one the
 * calendar uses.
 */
const REGION_KEY = 'quilmar:almanac-calendar:traditional-chinese-region';
const load = jest.spyOn(officialCalendars, 'loadOfficialCalendarData').mockResolvedValue([]);

// Today is 15 January 2025 in every test (months count from 0 here), and the expected dates and
// years rest on that. Clearing drops the recorded calls but keeps the mocked result.
beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2025, 0, 15) });
  load.mockClear();
});

async function show(language: LanguageEnum, props: Parameters<typeof AlmanacCalendar>[0] = {}) {
  render(
    <PhoneScreen language={language} getTranslation={createLookup(language)}>
      <AppModalProvider>
        <AlmanacCalendar presentation="screen" {...props} />
      </AppModalProvider>
    </PhoneScreen>,
  );
  await settle();
}
/**
 * Moves the fake clock on by a second inside `act`, letting pending promises resolve and React
 * render on the way.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(1000));
const press = async (name: string | RegExp) => {
  fireEvent.press(screen.getByRole('button', { name }));
  await settle();
};
/**
 * One text a request, regions before years: `HK 2025`, or `CN 2024 2025` for a grid that touches
 * two years.
 */
const loaded = () => load.mock.calls.map(([{ regions, years }]) => [...regions, ...years].join(' '));

test('a tap on a day of the next month shows that month, and holidays are loaded for the years on screen', async () => {
  await show('zh_cn');
  await press(/^2025-02-01, /);
  expect(screen.getByRole('button', { name: /^2025-02-01, / })).toBeSelected();
  // The 28th can't be on January's grid, which reaches only into early February, so finding it
  // proves that the month has changed.
  expect(screen.getByRole('button', { name: /^2025-02-28, / })).toBeTruthy();
  expect(screen.getByText('农历正月初四')).toBeTruthy();
  // The grid of January begins on 30 December.
  expect(loaded()).toEqual(['CN 2024 2025', 'CN 2025']);
});

test('the chosen holiday region comes back with the next start, before anything is loaded for another', async () => {
  await keyValue.set(REGION_KEY, 'HK');
  await show('zh_tw', { initialMode: 'day' });
  // A single request shows that the calendar waited for the stored region instead of loading a
  // default one first.
  expect(loaded()).toEqual(['HK 2025']);
  await press('選擇節假日地區, 香港');
  fireEvent.press(screen.getByRole('radio', { name: '澳門' }));
  await settle();
  expect(loaded()).toEqual(['HK 2025', 'MO 2025']);
  expect(await keyValue.get(REGION_KEY)).toBe('MO');
});

test('a region that is chosen while the stored one is still being read stays', async () => {
  // Holds the first read of the store open until the test calls `answer`, so that a choice can be
  // made in between.
  let answer = (_stored: string) => {};
  const get = jest.spyOn(keyValue, 'get').mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  await show('zh_tw', { initialMode: 'day' });
  expect(loaded()).toEqual([]);
  await press('選擇節假日地區, 台灣');
  fireEvent.press(screen.getByRole('radio', { name: '澳門' }));
  // The stored region arrives after the reader's choice and must neither replace it nor cause a
  // request for HK.
  answer('HK');
  await settle();
  expect(loaded()).toEqual(['MO 2025']);
  get.mockRestore();
});

test("a date is chosen on the wheels of the reader's lunar calendar, and only when confirmed", async () => {
  const onDateChange = jest.fn();
  await show('ko', { onDateChange });
  await press('날짜 선택, 2025-01-15');
  fireEvent.press(screen.getByRole('tab', { name: '음력' }));
  await settle();
  // Moves a wheel on by one value through its accessibility action, without scroll events.
  const turn = async (name: string) => {
    fireEvent(screen.getByRole('slider', { name }), 'accessibilityAction', {
      nativeEvent: { actionName: 'increment' },
    });
    await settle();
  };
  // From the 16th day of the last month of 2024 to the first month of 2025.
  await turn('음력 연도');
  expect(screen.getByRole('slider', { name: '음력 월' })).toHaveAccessibilityValue({ text: '1월' });
  expect(onDateChange).not.toHaveBeenCalled();
  await press('확인');
  // The 16th day is kept: the first lunar month of 2025 begins on 29 January, so its 16th day is
  // 13 February.
  expect(onDateChange.mock.calls).toEqual([[{ year: 2025, month: 2, day: 13 }]]);
  expect(screen.queryByRole('slider')).toBeNull();
});

test('today is chosen also while a wheel still turns', async () => {
  const onDateChange = jest.fn();
  await show('en', { defaultValue: { year: 2020, month: 3, day: 4 }, onDateChange });
  await press('Select date, 2020-03-04');
  // Sends a scroll event at a row of the wheel, with rows 40 high: row 121 lies at 4840.
  const fling = (event: string, row: number) =>
    fireEvent(screen.getByText('2021'), event, { nativeEvent: { contentOffset: { y: row * 40 } } });
  fling('scrollBeginDrag', 120);
  fling('scroll', 121);
  fling('scrollEndDrag', 121);
  // No event for the end of the momentum follows, so the wheel counts as turning when Today is
  // pressed.
  fling('momentumScrollBegin', 121);
  // Two buttons are called Today once the sheet is open; the second is taken.
  const [, todayOfSheet] = screen.getAllByRole('button', { name: 'Today' });
  fireEvent.press(todayOfSheet!);
  await press('Confirm');
  expect(onDateChange.mock.calls).toEqual([[{ year: 2025, month: 1, day: 15 }]]);
});

test('as a window it brings its button, and closing takes the drawer first', async () => {
  await show('en', { presentation: 'modal' });
  expect(screen.queryByRole('button', { name: 'Close almanac' })).toBeNull();
  await press('Open almanac');
  await press('Select date, 2025-01-15');
  expect(screen.getByText('Gregorian')).toBeTruthy();
  // With the drawer open this button is hidden from accessibility queries, hence `hidden`. The
  // first press closes only the drawer, the second the window.
  fireEvent.press(screen.getByRole('button', { name: 'Close almanac', hidden: true }));
  await settle();
  expect(screen.queryByText('Gregorian')).toBeNull();
  await press('Close almanac');
  expect(screen.queryByRole('button', { name: 'Close almanac' })).toBeNull();
});
