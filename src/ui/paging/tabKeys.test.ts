import { tabAfterKey } from './tabKeys';

test.each([
  ['ArrowRight', 0, 3, 1],
  ['ArrowRight', 2, 3, 0],
  ['ArrowLeft', 0, 3, 2],
  ['Home', 2, 3, 0],
  ['End', 0, 3, 2],
  ['Enter', 0, 3, null],
  ['ArrowRight', -1, 3, null],
])('%s on tab %i of %i leads to %p', (key, current, count, next) => {
  expect(tabAfterKey(key, current, count)).toBe(next);
});
