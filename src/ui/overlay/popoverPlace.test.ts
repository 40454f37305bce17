import { popoverPlace } from './popoverPlace';

const window = { width: 390, height: 800 };
const insets = { top: 40, bottom: 30, left: 0, right: 0 };
const size = { width: 160, height: 200 };
const at = (x: number, y: number) => ({ x, y, width: 40, height: 40 });

test.each([
  ['a left anchor', at(12, 60), { left: 12, top: 104, side: 'below' }],
  ['a right anchor', at(338, 60), { left: 218, top: 104, side: 'below' }],
  ['an anchor at the lower edge', at(12, 700), { left: 12, top: 496, side: 'above' }],
  ['an anchor beyond the edge', at(380, 60), { left: 222, top: 104, side: 'below' }],
])('beside %s', (_, anchor, place) => {
  expect(popoverPlace(anchor, size, window, insets)).toMatchObject(place);
});

test('a popover higher than either side takes the larger one, and no more than that', () => {
  const place = popoverPlace(at(12, 500), { width: 160, height: 2000 }, window, insets);
  expect(place).toMatchObject({ side: 'above', top: 48, maxHeight: 448 });
});
