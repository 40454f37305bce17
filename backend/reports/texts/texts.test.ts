/*
 * Runs the canned paragraphs of each language through the app's own rich-text code, so that markup
 * or a diagram which the app wouldn't recognise fails here. Paragraphs are checked by position,
 * which ties every language to the same order of keys.
 */
import { reportHtml } from '@/rich-text/report/reportHtml';
import { cutDiagrams } from '@/rich-text/text/fences';
import { reportParagraphs } from '.';

describe.each(['en', 'zh', 'zh-TW', 'ja', 'ko', 'vi'])('reports in %s', (locale) => {
  it('hold charts and diagrams that the app recognises', () => {
    const year = reportParagraphs('YEAR2026', locale).map(({ text }) => reportHtml(text));
    // Splitting gives one piece more than there are matches, hence the minus one: two tags cut a
    // text into three pieces. Closing tags don't count, because the slash follows their bracket.
    const count = (element: string) => year.map((html) => html.split(`<${element}`).length - 1);
    // One number for each paragraph, in the order of the keys: the second and the fourth draw a
    // full palace, the third four small ones.
    expect(count('nine-palace')).toEqual([0, 1, 0, 1, 0, 0]);
    expect(count('mini-palace')).toEqual([0, 0, 4, 0, 0, 0]);
    expect(count('img data-svg')[0]).toBe(1);

    // Keeps the first word of each diagram, which names its kind, and drops plain text. A
    // paragraph without diagrams gives an empty list, so the positions stay those of the keys.
    const diagrams = (type: 'LIFE' | 'CAREER' | 'YEAR2026') =>
      reportParagraphs(type, locale).map(({ text }) =>
        cutDiagrams(text).flatMap(({ isDiagram, content }) => (isDiagram ? content.split(/\s/, 1) : [])),
      );
    expect(diagrams('LIFE')[5]).toEqual(['xychart-beta']);
    expect(diagrams('CAREER')[2]).toEqual(['radar-beta']);
    expect(diagrams('YEAR2026')[4]).toEqual(['pie']);
  });
});

it('speaks English to everybody else', () => {
  // A name that plain objects inherit: a lookup in an object would find a function here, while the
  // Map finds nothing and English steps in.
  expect(reportParagraphs('LOVE', 'constructor')).toEqual(reportParagraphs('LOVE'));
});
