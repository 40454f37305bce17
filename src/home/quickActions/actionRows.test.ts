/*
 * Checks the row lengths and column count that actionRows gives for a width, font scale and
 * language.
 */
import { actionRows } from './actionRows';

// Width 640 fits five columns of 108, capped at four; seven actions then stand as 4 and 3.
test.each([
  [3, { width: 345, fontScale: 1, language: 'en' }, [3]],
  [3, { width: 345, fontScale: 1, language: 'zh_tw' }, [3]],
  [5, { width: 345, fontScale: 1, language: 'en' }, [3, 2]],
  [7, { width: 640, fontScale: 0.8, language: 'ko' }, [4, 3]],
  [3, { width: 345, fontScale: 1.5, language: 'en' }, [2, 1]],
  [2, { width: 50, fontScale: 1, language: 'en' }, [1, 1]],
] as const)('%i actions in %j', (count, room, lengths) => {
  const { rows, columns } = actionRows(Array.from({ length: count }, String), room);
  expect(rows.map(({ length }) => length)).toEqual(lengths);
  expect(columns).toBe(lengths[0]);
});
