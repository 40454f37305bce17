/*
 * Checks the way from a report's text to HTML for phones: CSS rewritten, markdown behind styled
 * spans read again, broken lines joined, and drawings shown to the caller before they become
 * images.
 */
import { repairInlineCss, reportHtml } from './reportHtml';

const span = '<span style="color:red">a</span>';

it.each([
  ['aspect-ratio: 1 / 1', 'aspect-ratio: 1/1'],
  ['width:min(92vw, 480px)', 'width: 480px'],
  ['max-width: min(100%,30rem); color:red', 'max-width: 30rem; color:red'],
  ['margin: 0 auto 12px', 'margin: 0; align-self: center 12px'],
])('writes %s for phones', (written, repaired) => expect(repairInlineCss(written)).toBe(repaired));

it('reads the markdown that a styled span has hidden', () => {
  // Four blanks before the dashes would make no list without the second reading. Whitespace is
  // stripped on both sides, so only the tags and words count.
  expect(reportHtml(`${span}\n    - one\n    - two`).replace(/\s/g, '')).toBe(
    `<div><p>${span}</p><ul><li>one</li><li>two</li></ul></div>`.replace(/\s/g, ''),
  );
  for (const untouched of [`${span} and text`, 'a **b**']) {
    expect(reportHtml(untouched)).not.toContain('<div>');
  }
});

it('lets broken lines run on, with a blank only between words', () => {
  expect(reportHtml('foo<br>bar 木<br/>火\n土')).toBe('<p>foo bar 木火土</p>\n');
  // The blank lands inside the `i`, because it is put before the next text, not where the break
  // stood.
  expect(reportHtml('<b>foo</b><br><i>bar</i>')).toBe('<p><b>foo</b><i> bar</i></p>\n');
  expect(reportHtml('Dear <name>, <x>stay</x>')).toBe('<p>Dear &lt;name&gt;, stay</p>\n');
  expect(reportHtml('```\n木\n火\n```')).toContain('木\n火');
});

it('shows charts and drawings to the caller before they become images', () => {
  const svg = `<svg width="20" style='font-family:"Serif"; margin:0 auto'></svg>`;
  const seen = jest.fn((html: string) => html.replace('width="20"', 'width="30"'));
  const html = reportHtml(svg, seen);
  expect(seen).toHaveBeenCalledWith(expect.stringContaining(svg.slice(0, 20)));
  expect(html).toContain('width="30"');
  // Double quotes inside the style must be escaped, as the attribute is now written in double
  // quotes.
  expect(html).toContain('style="font-family:&quot;Serif&quot;; margin: 0; align-self: center"');
});
