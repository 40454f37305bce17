import type { Profile } from '../types';
import { choiceLimit, toggleChoice } from './choice';

const profile = (id: string): Profile => ({
  ...{ id, nickname: id, gender: 1 },
  solarTime: { year: 1990, month: 1, day: 1 },
});

test.each([
  [2.7, 2],
  [1, 1],
  [0, Infinity],
  [0.5, Infinity],
  [-3, Infinity],
  [NaN, Infinity],
  ['2', Infinity],
  [undefined, Infinity],
])('%p allows %p profiles', (maxSelect, limit) => {
  expect(choiceLimit(maxSelect)).toBe(limit);
});

test.each([
  ['', 'a', Infinity, 'a'],
  ['ab', 'a', 2, 'b'],
  ['ab', 'c', 2, 'ab'],
  ['ab', 'c', 3, 'abc'],
  ['a', 'b', 1, 'b'],
  ['a', 'a', 1, ''],
])('with "%s" chosen, a tap on %s of at most %p leaves "%s"', (chosen, tapped, limit, left) => {
  const after = toggleChoice([...chosen].map(profile), profile(tapped), limit);
  expect(after.map(({ id }) => id).join('')).toBe(left);
});
