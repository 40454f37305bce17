/*
 * Checks on the hours of a real day which double hour is marked and how far a strip scrolls.
 */
import { getAlmanacDayModel } from '../engine';
import { currentHourOffset, isCurrentDoubleHour } from './currentHour';

/**
 * No regions are needed, as holidays don't touch the hours.
 */
const { hours } = getAlmanacDayModel({ year: 2026, month: 3, day: 5 }, []);

test.each([
  [23, 23],
  [0, 23],
  [1, 1],
  [2, 1],
  [12, 11],
  [22, 21],
])('at %i o’clock only the double hour from %i is marked', (hour, start) => {
  const marked = hours.filter(({ startHour }) => isCurrentDoubleHour(startHour, hour));
  expect(marked.map(({ startHour }) => startHour)).toEqual([start]);
});

test('a strip stays at its start for the first hours, and shows some of those before a later one', () => {
  // Hour 6 lies in the fourth cell, index 3: 48 × (3 − 2.5) = 24. Hour 4, at index 2, would be
  // negative and becomes 0.
  const offsets = [0, 4, 6, 22].map((hour) => currentHourOffset(hours, hour, 48));
  expect(offsets).toEqual([0, 0, 24, 408]);
});
