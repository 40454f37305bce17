import { indexOfValue, maskFade, rowAt, toWheelItem } from './wheelItems';

test('numbers and texts are one value, whatever the list holds', () => {
  const items = [5, '6', { label: 'July', value: 7 }].map((entry) => toWheelItem<unknown>(entry));
  expect(items.map(({ label }) => label)).toEqual(['5', '6', 'July']);
  expect([7, '7', 6, null, 8].map((value) => indexOfValue(items, value))).toEqual([2, 2, 1, 0, -1]);
});

test('the row in the band is the nearest one that exists', () => {
  expect([-30, 21, 22, 65, 66, 900].map((offset) => rowAt(offset, 44, 3))).toEqual([0, 0, 1, 1, 2, 2]);
  expect(rowAt(0, 44, 0)).toBe(-1);
});

test('a mask fades from the edge to the band in its own colour', () => {
  expect(maskFade('#AAbbCC', 0.5)).toEqual([
    'rgba(170,187,204,0.5)',
    'rgba(170,187,204,0.36)',
    'rgba(170,187,204,0.17)',
    'rgba(170,187,204,0.06)',
    'rgba(170,187,204,0)',
  ]);
  expect(new Set(maskFade('transparent', 1))).toEqual(new Set(['transparent']));
  expect(maskFade(undefined, 1)[1]).toBe('rgba(255,255,255,0.8)');
});
