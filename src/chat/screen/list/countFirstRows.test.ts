/*
 * Checks how many history rows are counted beside a given turn.
 */
import { countFirstRows } from './countFirstRows';

const rows = (...lengths: number[]) => lengths.map((length) => ({ text: 'a'.repeat(length) }));

// Under a turn, 675.2 - 118 - 230 leaves 327.2, which rows of 230 and 118 use up: 2.
test.each([
  ['short rows', rows(5, 5, 5, 5, 5, 5, 5), [], 5],
  ['answers under a turn', rows(200, 20, 200, 20), rows(20, 200), 2],
  ['a turn that is longer than the screen', rows(200, 20), rows(20, 3000), 1],
  ['hardly any rows: more will come', rows(20), rows(20), 5],
  ['none yet', [], [], 5],
])('of %s a phone shows at first', (_what, history, turn, count) =>
  expect(countFirstRows(history, turn, 844)).toBe(count),
);
