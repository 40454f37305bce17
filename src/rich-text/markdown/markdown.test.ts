/*
 * Checks the pure functions behind rich text: the reading of markdown into a tree, the measures of
 * tables and drawings, and the address for a picture's retry. Nothing is rendered. Trees are
 * compared as short strings in which siblings are joined by a blank, so a text node that is itself
 * a blank shows up as three blanks in a row.
 */
import { drawingSize, leadingNumber } from '../html/imageLayout';
import { retryAddress } from '../images/retryAddress';
import { scrollThumbOf, tableWidthOf } from './tableLayout';
import { parseMarkdown, type MarkdownNode } from './tree';

/** A short form of the tree: names, with the words in quotes. */
const outline = (nodes: MarkdownNode[]): string =>
  nodes
    .map(({ type, content, children }) =>
      children.length ? `${type}(${outline(children)})` : content || type,
    )
    .join(' ');

// In the first row the hard break became a blank of its own between foo and bar. In the second,
// Chinese needs none, the empty text is not added, and only the joining blank remains.
test.each([
  ['foo  \nbar', 'paragraph(foo   bar)'],
  ['甲  \n乙', 'paragraph(甲 乙)'],
  ['**한**\\\n국', 'paragraph(strong(한)   국)'],
  ['Done.  \nNext  \n(soon)', 'paragraph(Done.   Next   (soon))'],
  ['**重点：**内容', 'paragraph(strong(重点：) 内容)'],
  ['그는 **"물"**이다', 'paragraph(그는  strong("물") 이다)'],
  ['2 ** 3 木 ** 4', 'paragraph(2 ** 3 木 ** 4)'],
  ['看https://a.example/x，谢谢', 'paragraph(看 link(https://a.example/x) ，谢谢)'],
  ['https://a.example/&lt;x&gt;', 'paragraph(link(https://a.example/) <x>)'],
  ['# a', 'heading1(a)'],
  ['<span class="x">**a**</span> <br>b', 'paragraph(span(strong(a))   br b)'],
  ['**a <b>c** d</b>', 'paragraph(strong(a  b(c))  d)'],
  ['a <script>b</script>', 'paragraph(a  <script> b </script>)'],
  ['a <ul><li>b</li><li>c</li></ul>', 'paragraph(a  br b br c)'],
  ['(c) "a" -- b', 'paragraph((c) "a" -- b)'],
])('%j reads as %s', (text, expected) => expect(outline(parseMarkdown(text))).toBe(expected));

// The loop goes down one level per round and counts. The bounds leave room for the parser's limit
// of 50 open levels without fixing it exactly.
test.each(['<b>', '**a _b '])('"%s" a thousand times leaves the text shallow enough to be drawn', (sign) => {
  let nodes = parseMarkdown(`${sign.repeat(1000)}end${'_**'.repeat(1000)}`);
  let depth = 0;
  for (; nodes.length > 0; nodes = nodes.flatMap(({ children }) => children)) depth++;
  expect(depth).toBeGreaterThan(10);
  expect(depth).toBeLessThan(100);
});

test('a growing text shows no unfinished markup', () => {
  expect(outline(parseMarkdown('a **b **', true))).toBe('paragraph(a  strong(b))');
  expect(outline(parseMarkdown('a **b** c **', true))).toBe('paragraph(a  strong(b)  c)');
  // Stars in a fence that is still open are code, so no closing pair may be added.
  expect(outline(parseMarkdown('```\n2 ** 3', true))).toBe('2 ** 3');
  expect(outline(parseMarkdown('a <span cla', true))).toBe('paragraph(a)');
  expect(outline(parseMarkdown('a </', true))).toBe('paragraph(a)');
  // The div asks for a line break, but nothing stands before the word, so none is set.
  expect(outline(parseMarkdown('<div>a', true))).toBe('paragraph(a)');
});

test('a table has room for its cells, and a thumb where it is wider than its view', () => {
  // Two cells want 360, more than 390 - 64 = 326; with 0 cells the 326 remains.
  expect([tableWidthOf(2, 390), tableWidthOf(0, 390)]).toEqual([360, 326]);
  // One pixel too many still counts as fitting.
  expect(scrollThumbOf(358, 359, 0)).toBeNull();
  expect(scrollThumbOf(0, 500, 0)).toBeNull();
  // The thumb is 300 * 300 / 600 = 150 wide and, scrolled to the end, stands 150 from the left.
  expect(scrollThumbOf(300, 600, 300)).toEqual({ width: 150, left: 150 });
  // The computed 1.5 is raised to 40, then cut to the 30 that the view has.
  expect(scrollThumbOf(30, 600, 0)).toEqual({ width: 30, left: 0 });
});

test('a picture is asked for again under another address that keeps its own parameters', () => {
  expect(retryAddress('https://a.example/p.png', 5)).toBe('https://a.example/p.png?_retry=5');
  // An earlier retry is replaced, not added to, and the fragment stays at the end.
  expect(retryAddress('https://a.example/p.png?sig=a&_retry=5#x', 6)).toBe(
    'https://a.example/p.png?sig=a&_retry=6#x',
  );
});

test('a drawing is never wider than its text', () => {
  expect(drawingSize(600, 300, 300)).toEqual({ width: 300, height: 150 });
  // Without a width the drawing takes that of the text and keeps its height.
  expect(drawingSize(undefined, 80, 300)).toEqual({ width: 300, height: 80 });
  expect(['100%', 'auto', 12, undefined].map(leadingNumber)).toEqual([100, undefined, 12, undefined]);
});
