import { entryInFront, isBetweenEntries } from './cardStack';

test('the entry in front is the nearest, round the ends in both directions', () => {
  expect([0, 0.4, 0.6, 2.6, 7, -0.4, -0.6, -3, -4].map((position) => entryInFront(position, 3))).toEqual([
    0, 0, 1, 0, 1, 0, 2, 0, 2,
  ]);
});

test('a carousel moves unless it stands on an entry', () => {
  expect(isBetweenEntries(2, 390)).toBe(false);
  expect(isBetweenEntries(2.0001, 390)).toBe(false);
  expect(isBetweenEntries(1.999, 390)).toBe(true);
});
