/*
 * Checks where the Korean calendar parts from the Chinese one, which happens when a new moon or a
 * solar term comes in the last hour of the Chinese day, already past midnight in Seoul. Dates are
 * converted in both directions, and the lengths and order of months are compared. The folk customs
 * at the end need only plain numbers and a branch.
 */
import { dateOf } from '@/testing/dateOf';
import { getAlmanacLunarDate } from './chineseLunar';
import {
  getKoreanAlmanacLunarDate,
  getKoreanCalendarContext,
  getKoreanLunarMonthOptions,
  getKoreanSelectionReferences,
  getSolarDateFromKoreanLunarDate,
} from './korean';

// Published Korean new years that are a day later than the Chinese ones, and one that is not.
test.each([
  ['1997-02-08', '1997-02-07'],
  ['2027-02-07', '2027-02-06'],
  ['2028-01-27', '2028-01-26'],
  ['2026-02-17', '2026-02-17'],
])('the Korean year begins on %s, the Chinese one on %s', (korean, chinese) => {
  // The same lunar date is expected of both calendars, each on its own solar date.
  const newYear = { year: dateOf(korean).year, monthWithLeap: 1, day: 1 };
  expect(getKoreanAlmanacLunarDate(dateOf(korean))).toEqual(newYear);
  expect(getSolarDateFromKoreanLunarDate(newYear)).toEqual(dateOf(korean));
  expect(getAlmanacLunarDate(dateOf(chinese))).toEqual(newYear);
});

test('a new moon after 23:00 in China lengthens the month before it', () => {
  const lastDay = { year: 2026, monthWithLeap: 12, day: 30 };
  expect(getKoreanAlmanacLunarDate({ year: 2027, month: 2, day: 6 })).toEqual(lastDay);
  // The length is counted up to the first month of the next year, whose later start makes it 30.
  expect(getKoreanLunarMonthOptions(2026).at(-1)).toEqual({
    monthWithLeap: 12,
    name: '十二月',
    dayCount: 30,
  });
  // A leap month has a negative number and follows the month it repeats.
  expect(getKoreanLunarMonthOptions(2025).map(({ monthWithLeap }) => monthWithLeap)).toEqual([
    ...[1, 2, 3, 4, 5, 6, -6],
    ...[7, 8, 9, 10, 11, 12],
  ]);
  expect(() => getSolarDateFromKoreanLunarDate({ year: 2026, monthWithLeap: -6, day: 1 })).toThrow();
});

test('a solar term after 23:00 in China begins on the next day in Seoul', () => {
  // 芒种 at 23:48 on 5 June 2026.
  const [before, after] = [5, 6].map(
    (day) => getKoreanCalendarContext({ year: 2026, month: 6, day }).solarTerm,
  );
  expect([before?.currentName, before?.eventName, before?.sixtyCycleMonth.getName()]).toEqual([
    ...['小满', null, '癸巳月'],
  ]);
  expect([after?.day, after?.eventName, after?.sixtyCycleMonth.getName()]).toEqual([1, '芒种', '甲午月']);
});

test('folk customs go by the last digit of the lunar day and by weekday and branch', () => {
  // Monday with 子 is no bokdan day, so each call gives a single reference.
  const firsts = [1, 4, 11, 16, 28, 9, 10, 20, 29, 30].map((day) =>
    getKoreanSelectionReferences(day, 1, '子'),
  );
  expect(firsts.map(([reference]) => reference?.direction ?? reference?.key)).toEqual([
    ...['EAST', 'SOUTH', 'EAST', 'WEST', 'NORTH'],
    ...Array.from({ length: 5 }, () => 'sonless-day'),
  ]);
  // Lunar day 9 and Sunday with 巳 are independent reasons, and both are listed; on a Monday the
  // second falls away.
  expect(getKoreanSelectionReferences(9, 0, '巳')).toEqual([
    { key: 'sonless-day', status: 'preferred', source: 'KOREAN_FOLK' },
    { key: 'bokdan-day', status: 'caution', source: 'KOREAN_FOLK' },
  ]);
  expect(getKoreanSelectionReferences(9, 1, '巳')).toHaveLength(1);
});
