/*
 * Checks the helpers that prepare texts, bar heights and colours for the cards, each as a plain
 * function without rendering.
 */
import { climateColours, getWuXingColor } from './elementColours';
import { scaleBars } from './scaleBars';
import { getShiShenColor } from './shiShenColor';
import {
  breaksToBlanks,
  inOneLine,
  joinLines,
  withoutBreaks,
  withoutFirstBreak,
  withoutTags,
  withWholeTerm,
} from './termTexts';

test('a term keeps its reading in every kind of line', () => {
  // Holds a single break, a break with a blank line, a double space and a space at the end, so
  // that each helper gives a different result.
  const text = '甲\n(Jia)\n \n木  wood ';
  const lines = [withoutFirstBreak, withoutBreaks, breaksToBlanks, inOneLine, joinLines].map((make) =>
    make(text),
  );
  expect(lines).toEqual([
    '甲(Jia)\n \n木  wood ',
    '甲(Jia) 木  wood ',
    '甲 (Jia)   木  wood ',
    '甲 (Jia) 木 wood',
    '甲 (Jia) 木  wood',
  ]);
  expect(withoutTags('<b class="x">甲</b> < 乙')).toBe('甲 < 乙');
});

test('the lines of a heading break around a Chinese term, not within it', () => {
  // U+2060 is the invisible word joiner, which forbids a line break at its place. Only a Chinese
  // term in brackets gets it.
  expect(withWholeTerm('Favorable (喜用神)')).toBe('Favorable (\u2060喜\u2060用\u2060神\u2060)');
  expect(withWholeTerm('四柱关系图示 (chart)')).toBe('四柱关系图示 (chart)');
});

test('bars fill their room up to the rounding', () => {
  // The results fit a factor of 100 / 30 rounded to 3.33, so the highest bar ends at 99.9. In the
  // next case 100 / 35 is rounded up to 2.86, and 35 would reach 100.1 but stops at 100.
  expect(scaleBars([10, 30, 20, 25, 15])).toEqual([33.3, 99.9, 66.6, 83.25, 49.95]);
  expect(scaleBars([35, 20, 15, 20, 10])).toEqual([100, 57.2, 42.9, 57.2, 28.6]);
  expect([scaleBars([0, 0]), scaleBars([])]).toEqual([[0, 0], []]);
});

test('ten gods have the colour of their element, and nothing fails without a day stem', () => {
  const colours = (riGan: string) =>
    ['比肩', '食神', '正财', '七杀', '正印', '日主'].map((key) => getShiShenColor({ riGan, key }));
  // The five gods follow the cycle of elements from that of the day stem: 甲 is 木, so 比肩 is 木 and
  // 食神 is 火. 日主 has no element here and takes the fallback colour.
  expect(colours('甲')).toEqual(['木', '火', '土', '金', '水', ''].map(getWuXingColor));
  expect(colours('丙')).toEqual(['火', '土', '金', '水', '木', ''].map(getWuXingColor));
  expect(colours('')).toEqual(Array(6).fill('#000000'));
  expect(['丙', '午', '火', '?'].map((term) => climateColours(term).color)).toEqual([
    ...Array(3).fill('#dc2626'),
    '#6b7280',
  ]);
});
