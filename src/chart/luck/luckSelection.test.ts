/*
 * Checks how a chosen period becomes a calendar date, how such a date compares with a birth, and
 * how a nested result is split into levels. The dates all start from luck year 2025 and a fixed
 * day 5, so the expected strings differ just in year and month.
 */
import type { LuckCycleNode, LuckDepth } from './luckCycleTypes';
import { calendarDateOfDay, getCurrentLuckCycleContext, isBeforeBirth } from './luckSelection';

test('the last months of a luck year lie in the next calendar year, and December runs on into January', () => {
  const date = (month: number, solarMonth: number, isSouth = false) => {
    const day = { solarMonth, solarDay: 5 };
    return Object.values(calendarDateOfDay(2025, { month }, day, isSouth)).join('-');
  };
  // Month 12 with solar month 1 gives 2026 because 1 < 12 adds a year. Month 1 already counts as
  // 2026, so solar month 2 adds nothing to it.
  expect([date(2, 2), date(12, 12), date(12, 1), date(1, 1), date(1, 2)]).toEqual([
    ...['2025-2-5', '2025-12-5', '2026-1-5', '2026-1-5', '2026-2-5'],
  ]);
  expect([date(8, 8, true), date(12, 1, true), date(1, 1, true), date(7, 8, true)]).toEqual([
    ...['2025-8-5', '2026-1-5', '2026-1-5', '2026-8-5'],
  ]);
});

test('nothing lies before a birth that is only as precise as the birth itself', () => {
  const birth = { year: 1990, month: 6, day: 15, hour: 14, minute: 30 };
  const [year, month, day] = [1990, 6, 15];
  for (const date of [
    { year },
    { year, month },
    { year, month, day },
    { year, month, day, hour: 15 },
    { year: 1991, month: 1 },
  ]) {
    expect(isBeforeBirth(date, birth)).toBe(false);
  }
  for (const date of [
    { year: 1989 },
    { year, month: 5 },
    { year, month, day: 14 },
    { year, month, day, hour: 13 },
  ]) {
    expect(isBeforeBirth(date, birth)).toBe(true);
  }
  // A missing hour counts as 12, so 11 lies before this birth and 13 doesn't.
  const unknownHour = { year, month, day };
  expect([11, 13].map((hour) => isBeforeBirth({ year, month, day, hour }, unknownHour))).toEqual([
    true,
    false,
  ]);
});

test('a chain that ends early has no current period', () => {
  // Built from the innermost type outwards: each node takes the list made so far as its children.
  const chain = (...types: LuckDepth[]) =>
    types.reduceRight<LuckCycleNode[]>((children, type) => [{ type, 天干: '甲', 地支: '子', children }], []);
  const levels = (nodes: LuckCycleNode[], depth: LuckDepth) =>
    Object.keys(getCurrentLuckCycleContext(nodes, depth));
  const three = chain('大运', '流年', '流月');
  expect(levels(three, '流日')).toEqual(['daYunNode', 'liuNianNode', 'liuYueNode']);
  expect(levels(three, '流年')).toEqual(['daYunNode', 'liuNianNode', 'currentNode']);
  expect(levels([], '大运')).toEqual([]);
});
