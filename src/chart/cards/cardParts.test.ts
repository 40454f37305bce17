/*
 * Pins down three small helpers of the cards with tables of input and expected output: the number
 * of arrows for an influence, the bars of an energy distribution, and the class given to marked
 * spans in HTML.
 */
import { arrowCount } from './arrowCount';
import { energyBars } from './energyBars';
import { markShiShenSpans } from './markShiShenSpans';

test('an influence is one to three arrows, and none between nothing and a whole step', () => {
  // Fractions are cut off, so 2.9 gives 2. The sign is ignored and the count stops at 3, so -9
  // gives 3.
  const counts = [0, 0.5, 1, 2.9, 3, 4, -0.5, -1, -3, -9, undefined, NaN].map(arrowCount);
  expect(counts).toEqual([1, 0, 1, 2, 3, 3, 0, 1, 3, 3, 0, 0]);
});

test('bars stand in the order of the back end and know their sources', () => {
  const source = { 知识点T: 'The month', 影响值: 2 };
  // The largest share fills the bar: 20 becomes 100, and 10 becomes 50. An element without sources
  // keeps its bar.
  expect(energyBars({ 木: 20, 火: 10 }, { 火: [source] })).toEqual([
    { name: '木', share: 20, height: 100, sources: undefined },
    { name: '火', share: 10, height: 50, sources: [source] },
  ]);
  expect(energyBars(undefined, undefined)).toEqual([]);
});

// The attribute is matched whatever its case or quotes, and is replaced by the class. A span that
// already has a class gets the new one added to it and keeps the attribute. Tags other than span
// are left alone.
test.each([
  [`<span data-shishen="shishen">七杀</span>`, `<span class="__shishenColor">七杀</span>`],
  [
    `<SPAN id="a" DATA-SHISHEN='Shishen' title="b">x</SPAN>`,
    `<SPAN id="a" class="__shishenColor" title="b">x</SPAN>`,
  ],
  [
    `<span class="big" data-shishen="shishen">x</span>`,
    `<span class="big __shishenColor" data-shishen="shishen">x</span>`,
  ],
  [
    `<b data-shishen="shishen">y</b><span class="big">x</span>`,
    `<b data-shishen="shishen">y</b><span class="big">x</span>`,
  ],
])('%s is marked as %s', (html, marked) => expect(markShiShenSpans(html)).toBe(marked));
