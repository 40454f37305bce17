/*
 * Runs `useCalendarState` by itself and checks how dates turn, when changes are reported and who
 * decides the date shown. The clock stands still at one day, so that every fallback to today has a
 * known result. Props are replaced between draws to move from a date the caller keeps to one the
 * hook keeps.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { AlmanacDate } from '../engine';
import { useCalendarState, type CalendarStateProps } from './useCalendarState';

// Months count from 0 in `Date` but from 1 in the almanac, so 5 here is the 6 of `today`.
beforeEach(() => jest.useFakeTimers({ now: new Date(2025, 5, 15) }));

const today = { year: 2025, month: 6, day: 15 };
const stateOf = (props: CalendarStateProps) =>
  renderHook((next: CalendarStateProps) => useCalendarState(next), { initialProps: props });

// Rows without `initialMode` turn by months, the default. The day is cut to the length of the new
// month: 31 March goes back to 28 February. In the last row 31 April is replaced by today, 15
// June, before the step leads to 15 July.
test.each<[string, CalendarStateProps, 1 | -1, AlmanacDate]>([
  [
    'a month back from its last day',
    { defaultValue: { year: 2025, month: 3, day: 31 } },
    -1,
    { year: 2025, month: 2, day: 28 },
  ],
  [
    'a day on over the end of a year',
    { initialMode: 'day', defaultValue: { year: 2024, month: 12, day: 31 } },
    1,
    { year: 2025, month: 1, day: 1 },
  ],
  [
    'before the first month there is none',
    { defaultValue: { year: 1900, month: 1, day: 20 } },
    -1,
    { year: 1900, month: 1, day: 20 },
  ],
  [
    'after the last day there is none',
    { initialMode: 'day', defaultValue: { year: 2300, month: 12, day: 31 } },
    1,
    { year: 2300, month: 12, day: 31 },
  ],
  [
    'a date that does not exist is today',
    { defaultValue: { year: 2025, month: 4, day: 31 } },
    1,
    { year: 2025, month: 7, day: 15 },
  ],
])('turning: %s', (_name, props, step, date) => {
  const { result } = stateOf(props);
  act(() => result.current.turn(step));
  expect(result.current.date).toEqual(date);
});

test('changes are told once, and today again is no change', () => {
  const onDateChange = jest.fn();
  const { result } = stateOf({ onDateChange });
  // A copy, so the test shows that dates are compared by their parts and not as objects.
  act(() => result.current.selectDate({ ...today }));
  expect(onDateChange).not.toHaveBeenCalled();
  act(() => result.current.selectDate({ ...today, day: 16 }));
  expect(onDateChange.mock.calls).toEqual([[{ ...today, day: 16 }]]);
});

test('a caller who keeps the date decides what is shown, but for dates that do not exist', () => {
  const onDateChange = jest.fn();
  const value = { year: 2024, month: 2, day: 29 };
  const { result, rerender } = stateOf({ value, onDateChange });
  act(() => result.current.turn(1));
  expect(onDateChange).toHaveBeenCalledWith({ year: 2024, month: 3, day: 29 });
  // The turn was only reported; the date shown waits for a new `value`.
  expect(result.current.date).toEqual(value);
  // 2025 has no 29 February, so the last valid date stays.
  rerender({ value: { ...value, year: 2025 }, onDateChange });
  expect(result.current.date).toEqual(value);
  // Its own date was never touched.
  rerender({ onDateChange });
  expect(result.current.date).toEqual(today);
});
