/*
 * Pins down the plain calculations and the page preparation behind the detail view, without
 * rendering any component.
 */
import { closesAt, pushedAside } from './detailGeometry';
import { prepareAssetHtmlLoading } from './prepareAssetHtmlLoading';
import { skeletonMeasures } from './skeletonMeasures';

// A quarter of 900 is 225, while for 1000 the cap of 240 applies; the limit itself does not close.
// The last row closes by speed alone.
test.each([
  [226, 0, 900, true],
  [225, 0, 900, false],
  [240, 0, 1000, false],
  [241, 0, 1000, true],
  [10, 1201, 900, true],
])('let go %p points down at %p points a second, a sheet %p high closes: %p', (...given) => {
  const [distance, velocity, height, closes] = given;
  expect(closesAt(distance, velocity, height)).toBe(closes);
});

// 100 of 400 is a quarter, so a height of 800 sinks by 200. From 700 that would be 900, which is
// held at 800.
test('a push from either side sinks the sheet in proportion', () => {
  expect(pushedAside(0, 100, 400, 800)).toBe(200);
  expect(pushedAside(0, -100, 400, 800)).toBe(200);
  expect(pushedAside(700, 100, 400, 800)).toBe(800);
});

// A width of 360 gives a cover of 280.8, and 600 / 640.8 shrinks it to 262.9. A height of 300
// would give 0.47 and is held at 0.5.
test('the skeleton fits its height', () => {
  expect(skeletonMeasures({ width: 360, height: 600 }).cover).toBeCloseTo(262.9, 1);
  expect(skeletonMeasures({ width: 360, height: 300 }).scale).toBe(0.5);
  expect(skeletonMeasures({ width: 0, height: 300 }).scale).toBe(0);
});

// The request id holds a closing script tag, which would end the script early if it were not
// escaped.
test('a page without head or body gets its styles first and its script last', () => {
  const options = { requestId: '</script>', backgroundColor: '#eee', iconColor: '#999' };
  const page = prepareAssetHtmlLoading('Text', options);
  expect(page).toMatch(/^<style>[^]*<\/style>\nText\n<script>[^]*<\/script>\n$/);
  expect(page.match(/<\/script>/g)).toHaveLength(1);
});
