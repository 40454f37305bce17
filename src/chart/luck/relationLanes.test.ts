/*
 * Checks the lanes, the height and the chain links that layOutRelations gives for small sets of
 * relations.
 */
import { layOutRelations } from './relationLanes';

const lanesOf = (pairs: readonly (readonly [number, number])[]) => {
  const { segments, height } = layOutRelations(pairs.map(([from, to]) => ({ from, to, label: '冲' })));
  return { lanes: segments.map(({ left, right, lane }) => [left, right, lane]), height };
};

// Sorted by right end, longer first, 3-0 takes lane 0 and 1-0 lane 1. 2-1 shares place 1 with the
// latter, which counts as touching, so it opens lane 2: 12 + 3 * 50 + 12 = 174.
test('connectors that would touch run in lanes of their own', () => {
  expect(
    lanesOf([
      [1, 0],
      [2, 1],
      [3, 0],
    ]),
  ).toEqual({
    lanes: [
      [3, 0, 0],
      [1, 0, 1],
      [2, 1, 2],
    ],
    height: 174,
  });
  expect(
    lanesOf([
      [1, 0],
      [3, 2],
    ]),
  ).toEqual({
    lanes: [
      [1, 0, 0],
      [3, 2, 0],
    ],
    height: 74,
  });
  expect(lanesOf([])).toEqual({ lanes: [], height: 0 });
});

// In the last case both links span 2, and the tie gives the name to the right one.
test.each([
  [
    [0, 2, 3],
    [
      [2, 0, '三合'],
      [3, 2, undefined],
    ],
  ],
  [
    [0, 1, 3],
    [
      [1, 0, undefined],
      [3, 1, '三合'],
    ],
  ],
  [
    [0, 2, 4],
    [
      [2, 0, '三合'],
      [4, 2, undefined],
    ],
  ],
])('a relation of the pillars %j is a chain, named over its longer link', (pillars, chain) => {
  const [to = 0, third, from = 0] = pillars;
  const { segments } = layOutRelations([{ from, to, third, label: '三合' }]);
  expect(segments.map(({ left, right, label }) => [left, right, label])).toEqual(chain);
});
