import { createLookup } from '@/i18n/textLookup';
import {
  formatLunarTime,
  formatSolarTime,
  formatTimestamp,
  getDayNumber,
  getLocalizedLunarDayName,
  getLocalizedLunarDayOptionsForMonth,
  getLocalizedLunarMonthName,
  getLocalizedLunarMonthOptionsForYear,
  getLunarDays,
  getLunarMonths,
  getLunarPickerLocale,
  getMonthName,
  getMonthNumber,
  getSolarDays,
} from './DateUtils';

const months = Array.from({ length: 12 }, (_, index) => `M${index + 1}`);
const days = Array.from({ length: 30 }, (_, index) => `Day ${index + 1}`);
const english = { months, days, leapMonth: 'Leap {{month}}', year: 'Year {{year}}' };

test('a leap month follows the month that it repeats', () => {
  const values = (year: number) => getLocalizedLunarMonthOptionsForYear(year).map(({ value }) => value);
  expect(values(2020)).toEqual([1, 2, 3, 4, -4, 5, 6, 7, 8, 9, 10, 11, 12]);
  expect(values(2021)).toHaveLength(12);
  expect(getLunarMonths(2020).slice(3, 6)).toEqual(['四月', '闰四月', '五月']);
  expect(getLocalizedLunarMonthOptionsForYear(2020, english)[4]).toEqual({ value: -4, label: 'Leap M4' });
});

test('month names and numbers turn into each other', () => {
  for (const month of [1, 4, 12, -4, -11]) expect(getMonthNumber(getMonthName(month))).toBe(month);
  expect(['', '闰', '闰闰四月', '四闰月', '十三月', 'M4'].map(getMonthNumber)).toEqual([0, 0, 0, 0, 0, 0]);
  expect(['初一', '二十', '廿一', '三十', '卅一'].map(getDayNumber)).toEqual([1, 20, 21, 30, 0]);
});

test('months have the days that the calendar gives them', () => {
  expect([getLunarDays(2020, 4).length, getLunarDays(2020, -4).length]).toEqual([30, 29]);
  expect(getLunarDays(2020, -4).at(-1)).toBe('廿九');
  expect(getLocalizedLunarDayOptionsForMonth(2020, -4, english).at(-1)).toEqual({
    value: 29,
    label: 'Day 29',
  });
  expect([2023, 2024, 1900].map((year) => getSolarDays(year, 2).at(-1))).toEqual([28, 29, 28]);
  expect([getLunarDays(2021, -4), getLunarDays(2021, 0), getSolarDays(2021, 13)]).toEqual([[], [], []]);
});

test('names in the words of a language fall back to Chinese, text by text', () => {
  const texts: Record<string, string> = {
    'home:datePicker.lunar.months.3': 'M4',
    'home:datePicker.lunar.leapMonth': 'Leap {{month}}',
  };
  const locale = getLunarPickerLocale((key) => texts[key] ?? key);
  expect([4, -4, 5, -5].map((month) => getLocalizedLunarMonthName(month, locale))).toEqual([
    ...['M4', 'Leap M4', '五月', 'Leap 五月'],
  ]);
  expect(locale.year).toBe('{{year}}年');
  expect(getLocalizedLunarMonthName(-4)).toBe('闰四月');
  // A set with a gap isn't used at all.
  expect(getLocalizedLunarMonthName(-4, { ...english, days: days.slice(1) })).toBe('闰四月');
  expect([-13, 13].map((month) => getLocalizedLunarMonthName(month, english))).toEqual(['Leap M12', 'M12']);
  expect([0, 31].map((day) => getLocalizedLunarDayName(day, english))).toEqual(['Day 1', 'Day 30']);
});

test('date-times as a birth-date field shows them', () => {
  const date = { year: 1998, month: 7, day: 31 };
  const time = { ...date, hour: 14, minute: 5, second: 9 };
  expect(formatSolarTime(time)).toBe('1998-07-31 14:05');
  expect(formatSolarTime(time, true, 'X')).toBe('1998-07-31 14:05:00');
  expect(formatSolarTime(date, true, 'X')).toBe('1998-07-31 X');
  expect(formatSolarTime({ ...date, hour: 14 }, false)).toBe('1998-07-31');
  expect(formatSolarTime({ ...time, day: undefined })).toBe('');

  const lunar = { year: 1998, month: -5, day: 9 };
  expect(formatLunarTime(lunar)).toBe('1998年 闰五月 初九');
  expect(formatLunarTime({ ...lunar, hour: 4, minute: 5 }, english)).toBe('Year 1998 Leap M5 Day 9 04:05');
  expect(formatLunarTime({ ...lunar, hour: 4, minute: 5, second: 6 })).toBe('1998年 闰五月 初九 04:05:06');
  expect(formatLunarTime({ ...lunar, year: null })).toBe('');
});

describe('when something happened', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  const at = (text: string) => new Date(`${text}:00`).getTime();
  const label = (now: string, moment: string) => {
    jest.setSystemTime(at(now));
    return formatTimestamp(at(moment), (key, values) =>
      [key.split('.')[1], ...Object.values(values)].join(' '),
    );
  };

  test.each([
    ['later the same day', '2024-05-15T09:00', '2024-05-15T21:07', '21:07'],
    ['just before midnight', '2024-05-15T00:01', '2024-05-14T23:59', 'yesterday 23:59'],
    ['yesterday, in another year', '2024-01-01T09:00', '2023-12-31T08:05', 'yesterday 08:05'],
    ['the same week, seen on Sunday', '2024-05-19T09:00', '2024-05-14T08:05', 'sameWeek 二 08:05'],
    ['as this week began', '2024-05-15T09:00', '2024-05-13T00:00', 'sameWeek 一 00:00'],
    ['last week, seen on Monday', '2024-05-20T09:00', '2024-05-18T08:05', 'monthDay 5 18 08:05'],
    [
      'the same week, in another year',
      '2025-01-02T09:00',
      '2024-12-31T08:05',
      'yearMonthDay 2024 12 31 08:05',
    ],
    ['tomorrow', '2024-05-15T09:00', '2024-05-16T08:05', 'monthDay 5 16 08:05'],
  ])('%s', (_, now, moment, expected) => expect(label(now, moment)).toBe(expected));

  test('every reader gets the day of the week in their own words', () => {
    jest.setSystemTime(at('2024-05-19T09:00'));
    const labels = (['en', 'zh_tw', 'ja', 'ko', 'vi'] as const).map((language) =>
      formatTimestamp(at('2024-05-14T08:05'), createLookup(language), language),
    );
    expect(labels).toEqual(['Tue 08:05', '週二 08:05', '火曜日 08:05', '화요일 08:05', 'Thứ Ba 08:05']);
  });

  test('a moment that can not be read has no label', () => {
    expect(formatTimestamp('soon', (key) => key)).toBe('');
  });
});
