import { pageAfterSwipe } from './pageSwipe';

const WIDTH = 400;

/** A swipe over a share of the page width, positive to the right. */
const swipe = (from: number, share: number, { pageCount = 3, isGuarded = false } = {}) =>
  pageAfterSwipe({
    startOffset: -from * WIDTH,
    offset: -from * WIDTH + (isGuarded ? 0 : share * WIDTH),
    translation: share * WIDTH,
    pageWidth: WIDTH,
    pageCount,
    isGuarded,
  });

test('a swipe turns the page beyond a fifth of its width', () => {
  expect(swipe(0, -0.15)).toBe(0);
  expect(swipe(0, -0.2)).toBe(0);
  expect(swipe(0, -0.25)).toBe(1);
  expect(swipe(1, 0.25)).toBe(0);
});

test('a long swipe carries one page further, but never past the ends', () => {
  expect(swipe(0, -0.6)).toBe(2);
  expect(swipe(1, -0.6)).toBe(2);
  expect(swipe(0, 0.9)).toBe(0);
  expect(swipe(2, -0.9)).toBe(2);
  expect(swipe(0, -0.9, { pageCount: 1 })).toBe(0);
});

test('a swipe from the guarded edge stays where it began', () => {
  expect(swipe(1, 0.8, { isGuarded: true })).toBe(1);
});
