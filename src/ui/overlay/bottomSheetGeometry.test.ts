import { bottomSheetGeometry, releaseCloses } from './bottomSheetGeometry';

const window = { width: 390, height: 800 };
const insets = { top: 40, bottom: 0, left: 0, right: 0 };

test.each([
  ['50%', 416],
  [300, 316],
  ['300', 316],
  // Texts that say nothing leave the usual share.
  ['high', 704],
  ['200%', 752],
  [5000, 752],
])('with a greatest height of %s the whole sheet takes %d', (maxHeight, expected) => {
  expect(bottomSheetGeometry(maxHeight, window, insets).maxHeight).toBe(expected);
});

test('a slow release asks to close only beyond the threshold', () => {
  const { closesBeyond } = bottomSheetGeometry(384, window, insets);
  expect(closesBeyond).toBeCloseTo(112);
  expect(releaseCloses(closesBeyond, 1200, closesBeyond)).toBe(false);
  expect(releaseCloses(closesBeyond + 0.1, 0, closesBeyond)).toBe(true);
  expect(releaseCloses(1, 1201, closesBeyond)).toBe(true);
});
