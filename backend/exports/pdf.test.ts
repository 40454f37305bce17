/*
 * Checks that plainText brings HTML and markdown down to the same kind of bare lines, and that
 * pdfOf writes an unknown locale as it does English.
 */
import { pdfOf, plainText } from './pdf';

test('what is printed has no markup left, whether it was markdown or HTML', () => {
  const html =
    '<title>2027</title><h2>Roots</h2><p>You &amp; <strong>“me”</strong>, &quot;us&quot;.</p>' +
    '<table><tr><th>Steady</th>\n<th>Sudden</th></tr></table><svg><text>7</text></svg>';
  expect(plainText(html)).toEqual(['Roots', 'You & “me”, "us".', 'Steady / Sudden']);

  const markdown =
    '## Roots\n\nYou, **me**.\n\n| | Steady |\n|---|---|\n| Likes | Doors |\n\n```mermaid\nx\n```';
  expect(plainText(markdown)).toEqual(['Roots', 'You, me.', 'Steady', 'Likes / Doors']);
});

test('a language that the app does not have is written as English is', () => {
  const sections = [{ title: 'Notes', paragraphs: ['One', 'Two'] }];
  // Plain objects inherit "constructor", so a lookup in one would find a function where the Map of
  // fonts finds nothing.
  expect(pdfOf(sections, 'constructor')).toEqual(pdfOf(sections, 'en'));
});
