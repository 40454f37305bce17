/*
 * Pins the date arithmetic where it could slip: the first and last valid years, short months,
 * turns of the year, ISO weeks and month grids that reach past the valid range. The tests of time
 * zones and of the device clock pass in fixed instants, so their results don't depend on when they
 * run.
 */
import { dateOf } from '@/testing/dateOf';
import {
  addAlmanacDays,
  addAlmanacMonths,
  formatAlmanacDateKey,
  getAlmanacDateInTimeZone,
  getIsoWeek,
  getMonthGridDates,
  isValidAlmanacDate,
} from './date';
import { getDeviceLocalDate, getNextDeviceDateChangeDelay } from './deviceLocalDate';

test('only dates that exist from 1900 to 2300 are valid', () => {
  const valid = ['1900-01-01', '2024-02-29', '2300-12-31'];
  const invalid = [
    ...['1899-12-31', '2301-01-01', '1900-02-29', '2023-02-29'],
    ...['2024-13-01', '2024-00-01', '2024-04-00', '2024-04-31', '2024-04-1.5', ''],
  ];
  // The filter keeps the order, so one comparison shows both that the valid keys pass and that the
  // others fail.
  expect([...valid, ...invalid].filter((key) => isValidAlmanacDate(dateOf(key)))).toEqual(valid);
});

test.each([
  ['2024-01-31', 1, '2024-02-29'],
  ['2023-01-31', 1, '2023-02-28'],
  ['2024-03-31', -1, '2024-02-29'],
  ['2024-12-15', 1, '2025-01-15'],
  ['2024-01-15', -13, '2022-12-15'],
])('%s and %i months is %s', (date, months, result) => {
  // A day that the target month lacks becomes its last day, so 31 January and one month give 29
  // February in 2024 but 28 February in 2023.
  expect(formatAlmanacDateKey(addAlmanacMonths(dateOf(date), months))).toBe(result);
});

test('days roll over months and years', () => {
  expect(addAlmanacDays(dateOf('2024-02-28'), 2)).toEqual(dateOf('2024-03-01'));
  expect(addAlmanacDays(dateOf('2026-01-01'), -1)).toEqual(dateOf('2025-12-31'));
});

test('a week belongs to the year of its Thursday', () => {
  // 2021-01-01 is a Friday. Its Thursday is 2020-12-31, 365 days after 1 January 2020, and
  // floor(365 / 7) + 1 is 53.
  const weeks = { '2021-01-01': 53, '2024-12-30': 1, '2027-01-03': 53, '2027-01-04': 1, '2026-07-15': 29 };
  expect(Object.keys(weeks).map((key) => getIsoWeek(dateOf(key)))).toEqual(Object.values(weeks));
});

test.each([
  [2024, 9, undefined, '2024-08-26', '2024-10-06'],
  [2024, 9, 0, '2024-09-01', '2024-10-12'],
  [1900, 1, 0, '1899-12-31', '1900-02-10'],
])('the grid of %i-%i, weeks from %s, runs from %s to %s', (year, month, weekStart, first, last) => {
  // An undefined week start takes the default, Monday. 1 September 2024 is a Sunday, so six days
  // of August lead the grid, and none when weeks start on Sunday.
  const dates = getMonthGridDates(year, month, weekStart).map(formatAlmanacDateKey);
  expect([dates.length, dates[0], dates.at(-1)]).toEqual([42, first, last]);
});

test('a date depends on the zone that asks', () => {
  // At this instant it is 01:30 on 1 January in Seoul, but still 23:30 on 31 December in Ho Chi
  // Minh City.
  const instant = new Date('2024-12-31T16:30:00Z');
  expect(getAlmanacDateInTimeZone(instant, 'Asia/Seoul')).toEqual(dateOf('2025-01-01'));
  expect(getAlmanacDateInTimeZone(instant, 'Asia/Ho_Chi_Minh')).toEqual(dateOf('2024-12-31'));
});

test('the device tells its own date, and when to look again', () => {
  expect(getDeviceLocalDate(new Date(2026, 2, 5, 23, 59))).toEqual(dateOf('2026-03-05'));
  // Half a second is left until midnight, and the extra second makes 1500.
  expect(getNextDeviceDateChangeDelay(new Date(2026, 2, 5, 23, 59, 59, 500))).toBe(1500);
  expect(getNextDeviceDateChangeDelay(new Date(2026, 0, 5, 12))).toBe(43_201_000);
});
