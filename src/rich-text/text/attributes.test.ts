/*
 * Covers the way from an element's markup to what can be drawn: attributes are read from a tag,
 * drawings are packed into image elements and unpacked again, and style text becomes a record. The
 * drawing cases also probe the two limits of isDrawable, depth and number of shapes.
 */
import { readAttributes } from './attributes';
import { parseInlineStyle } from './inlineStyle';
import { isDrawable, svgOfImage, svgToImages } from './inlineSvg';

test('attributes are read however they are quoted', () => {
  const tag = `<svg CLASS='a b' data-width="1" width=20 hidden style="x:'y'" width="3">`;
  expect([...readAttributes(tag)]).toEqual([
    ['class', 'a b'],
    ['data-width', '1'],
    ['width', '20'],
    ['hidden', ''],
    ['style', "x:'y'"],
  ]);
});

test('a drawing becomes an image that holds it, whatever its quotes', () => {
  const svg = `<SVG width=100 style='font-family:"Noto"'><text>'甲'</text></SVG>`;
  // The svgx element is no drawing, and the last svg never closes, so both stay as they are.
  const html = svgToImages(`a${svg}b<svgx></svgx><svg>open`);
  expect(html).toMatch(
    /^a<img data-svg="[^"<>]+" style="font-family:&quot;Noto&quot;" width="100"\/>b<svgx>/,
  );
  // The slice drops the leading "a", since readAttributes expects the tag at the very start.
  expect(svgOfImage({ 'data-svg': readAttributes(html.slice(1)).get('data-svg') })).toBe(svg);
  expect(svgOfImage({ 'data-svg': '%E0%A4%A' })).toBe('');
  expect(svgOfImage({})).toBe('');
});

// Side by side, each group counts three times (itself, its path, its unresolved fill), so 3000
// make 9002 with svg and root, below the limit of 20,000. Loops and deep nesting fail at level 50;
// the tenfold uses stay shallower but run out of shapes.
test.each([
  ['groups', '<g>'.repeat(30) + '<path/>' + '</g>'.repeat(30), true],
  ['shapes side by side', '<g fill="url(#a)"><path/></g>'.repeat(3000), true],
  ['a shape that is used twice', '<path id="a"/><use href="#a"/><use xlink:href="#a"/>', true],
  ['a thousand groups in each other', '<g>'.repeat(1000), false],
  ['a shape that uses itself', '<g id="a"><use href="#a"/></g>', false],
  ['masks that mask each other', '<mask id="a" mask="url(#b)"/><mask id="b" mask="url(\'#a\')"/>', false],
  [
    'shapes that use others ten times',
    Array.from(Array(9), (_, i) => `<g id="a${i}">${`<use href="#a${i + 1}"/>`.repeat(10)}</g>`).join(''),
    false,
  ],
])('whether a phone finds the end of %s', (_, shapes, isFound) => {
  expect(isDrawable(`<svg>${shapes}</svg>`)).toBe(isFound);
});

test('a style attribute is read with its relative sizes', () => {
  expect(
    parseInlineStyle('color: 123; font-size:18px; flex: 1.5;; nothing; width:50%; margin-top:-4px; a:b:c; '),
  ).toEqual({ color: '123', fontSize: 18, flex: 1.5, width: '50%', marginTop: '-4px', a: 'b:c' });
  // The line height waits for the element's own size, though that comes later: 2em of 14 is 28,
  // and 1.5 times 28 is 42.
  expect(parseInlineStyle('line-height:1.5;font-size:2em', 14)).toEqual({ lineHeight: 42, fontSize: 28 });
  expect(parseInlineStyle(undefined)).toEqual({});
});

// A direction before the first colour is skipped. With text clipping, that colour goes to the
// words and the transparent one is dropped.
test.each([
  ['background: linear-gradient(135deg, #123456 0%, red)', { backgroundColor: '#123456' }],
  [
    'background-image:radial-gradient(circle at top, rgba(1, 2, 3, 0.5), red)',
    { backgroundColor: 'rgba(1, 2, 3, 0.5)' },
  ],
  [
    'background:linear-gradient(tomato, red); background-clip: text; color: transparent',
    { color: 'tomato', backgroundClip: 'text' },
  ],
  ['background: #fff', { backgroundColor: '#fff' }],
  ['background: url(a.png) #fff', { background: 'url(a.png) #fff' }],
])('the ground of %j is a colour', (css, style) => expect(parseInlineStyle(css)).toEqual(style));
