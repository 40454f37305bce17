/*
 * Tables of short texts settle what counts as HTML or markdown, and one test what is left of empty
 * lines.
 */
import { cleanHtmlEmptyLines, hasAnyHtml, hasMarkdownSyntax } from './markup';

// `<x-y/> <p` still counts: the half tag behind the last `>` is cut off first, and `<x-y/>` closes
// itself.
test.each([
  ['a < b and c > d', false],
  ['one<br>two', true],
  ['<broken>', true],
  ['only </b> an end', false],
  ['<b>open', false],
  ['<B class="x">\nbold</b>', true],
  ['<b and <i>x</i>', true],
  ['<x-y/> <p', true],
  ['<p>one</q>', false],
  [42, false],
  [undefined, false],
])('whether %j holds HTML: %s', (text, expected) => expect(hasAnyHtml(text)).toBe(expected));

test.each([
  ['one - two', false],
  ['- item', true],
  ['  - indented', false],
  ['1. item', true],
  ['snake_case_name', true],
  ['2 * 3', false],
  ['2 * 3 * 4', true],
  ['#tag', false],
  ['# title', true],
  ['####### seven', false],
  ['||', true],
  ['|', false],
  ['text\n===', true],
  ['>quote', false],
  ['> quote', true],
  ['[a](b)', true],
  ['[a]\n(b)', false],
  ['`a\nb`', true],
  ['', false],
])('whether %j holds markdown: %s', (text, expected) => expect(hasMarkdownSyntax(text)).toBe(expected));

test('empty lines go from between tags, and one stays between two lines of text', () => {
  expect(cleanHtmlEmptyLines('<p>a</p>\n\n\n<p>b</p>')).toBe('<p>a</p>\n<p>b</p>');
  // Three empty lines behind a tag all go, since more than one does even before plain text. The
  // two between `text` and `more` shrink to one, and the last has nothing after it.
  expect(cleanHtmlEmptyLines('  <b>a</b>  \n\n\n\n  text \n \n\n more\n')).toBe('<b>a</b>\ntext\n\nmore');
  expect(cleanHtmlEmptyLines('')).toBe('');
  expect(cleanHtmlEmptyLines(undefined)).toBeUndefined();
});
