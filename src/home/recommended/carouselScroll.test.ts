/*
 * Checks the carousel's scroll arithmetic with plain numbers, without rendering a row.
 */
import { arrowsOf, AT_START, scrolled, steppedBy } from './carouselScroll';

test('arrows show where there is more, and never lead beyond it', () => {
  const at = (offset: number, content = 1000) => ({ offset, viewport: 400, content });
  expect(arrowsOf(AT_START)).toEqual({ back: false, on: false });
  expect(arrowsOf(at(0, 402))).toEqual({ back: false, on: false });
  expect(arrowsOf(at(2))).toEqual({ back: false, on: true });
  expect(arrowsOf(at(300))).toEqual({ back: true, on: true });
  expect(arrowsOf(at(598))).toEqual({ back: true, on: false });
  // The end lies at 1000 - 400 = 600, so 100 - 188 is held at 0 and 500 + 188 at 600.
  expect([steppedBy(at(100), -188), steppedBy(at(100), 188), steppedBy(at(500), 188)]).toEqual([0, 288, 600]);
});

test('a row that became shorter jumps to its end, and one that bounces doesn’t', () => {
  const end = { offset: 600, viewport: 400, content: 1000 };
  // The end moves to 700 - 400 = 300 while the row is still at 600.
  expect(scrolled(end, { content: 700 })).toEqual({
    scroll: { ...end, offset: 300, content: 700 },
    jumpTo: 300,
  });
  // A change that brings its own offset is only clamped.
  expect(scrolled(end, { offset: 640 })).toEqual({ scroll: end });
  expect(scrolled(end, { offset: -20 })).toEqual({ scroll: { ...end, offset: 0 } });
});
