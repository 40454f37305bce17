/*
 * Follows a text on its way to being drawn: bare picture addresses, the cut into sections, the
 * split at outermost elements, and the records that a reader keeps from one call to the next.
 * Expected pieces are compared with their exact content, so a lost blank or newline fails too. The
 * line breaks and the memory for texts are tested by themselves at the end.
 */
import { breakLines } from './breakLines';
import { normalizeImageUrls } from './imageAddresses';
import { createPieceReader, cutSections } from './pieces';
import { rememberTexts } from './rememberTexts';
import { splitHtmlMarkdown } from './segments';

/**
 * A new reader for each call, so no section of an earlier text is reused.
 */
const kinds = (text: string) =>
  createPieceReader()(text)
    .flat()
    .map(({ type, content }) => [type, content]);

// Rows with `undefined` must come back unchanged, as the default parameter then expects the text
// itself: the address already is a picture, stands in a link, an attribute or code, or goes on
// behind `.png`.
test.each([
  ['see https://a.example/p.png。 Next', 'see ![](https://a.example/p.png)。 Next'],
  ['甲：HTTPS://a.example/p.PNG?x=1', '甲：\n![](HTTPS://a.example/p.PNG?x=1)'],
  ['(https://a.example/p.png)b', '(\n![](https://a.example/p.png)\n)b'],
  ['![](https://a.example/p.png)', undefined],
  ['[https://a.example/p.png](https://a.example/p.png)', undefined],
  ['<https://a.example/p.png>', undefined],
  ['<a href="https://a.example/p.png?x=1">a</a> <img src="https://a.example/p.png', undefined],
  ['`https://a.example/p.png` and\n```\nhttps://a.example/p.png\n```', undefined],
  ['https://a.example/p.png/x https://a.example/p.pngs', undefined],
])('bare picture addresses: %s', (text, expected = text) => expect(normalizeImageUrls(text)).toBe(expected));

// An element that is never closed takes the rest with it: `</div>` leaves the `span` open, so the
// depth stays at 1 up to the end. A closing tag with nothing open is a piece of its own, and `1 <
// 2` has no letter behind its sign.
test.each([
  ['a<br>b', ['a', '<br>', 'b']],
  ['<div><p>x</p></div>\n<p>y</p>', ['<div><p>x</p></div>', '\n', '<p>y</p>']],
  ['<div><span></div> rest', ['<div><span></div> rest']],
  ['a</p>b', ['a', '</p>', 'b']],
  ['a <IMG src="x"/> 1 < 2', ['a ', '<IMG src="x"/>', ' 1 < 2']],
])('%j splits at its outermost elements', (text, contents) => {
  expect(splitHtmlMarkdown(text).map(({ content }) => content)).toEqual(contents);
});

describe('the pieces of a text', () => {
  it('keeps a diagram whole whose labels hold tags, with its settings', () => {
    const diagram = '---\na: 1\n---\nflowchart TD\nA[甲<br/>乙]';
    // Fences are masked while tags are looked for, so the `<br/>` of the label cuts nothing. The
    // fence lines themselves are gone from the diagram's piece.
    expect(kinds(`**a** <br/>\n\`\`\`mermaid\n${diagram}\n\`\`\``)).toEqual([
      ['md', '**a** <br/>\n'],
      ['mmd', diagram],
    ]);
  });

  it('leaves a sentence whole that has both kinds of markup', () => {
    expect(kinds('**甲** <span class="x">乙</span> 丙')).toHaveLength(1);
    expect(kinds('**甲** <div>乙</div> 丙').map(([type]) => type)).toEqual(['md', 'html', 'md']);
    // Here the empty lines cut first. The middle section holds no markdown and stays one HTML
    // piece together with its blank lines; split once more, it would give four pieces.
    expect(kinds('# a\n\n<div>b</div>\n\nc').map(([type]) => type)).toEqual(['md', 'html', 'md']);
  });

  it.each([
    ['<answer>\n# a\n\n**b**\n</answer>', '\n# a\n\n**b**\n'],
    ['- a <x-y>b</X-Y>\n- <final_z id="1">c</final_z>', '- a b\n- c'],
    ['<think>\n# a', '\n# a'],
    ['**a**</br>b\n<hello>', '**a**</br>b\n&lt;hello&gt;'],
    ['Dear <name>, at \\<time> `<x>a</x>`', 'Dear &lt;name&gt;, at \\<time> `<x>a</x>`'],
    ['**a** <fire and water> <K, V> <i>b</i>', '**a** &lt;fire and water&gt; &lt;K, V&gt; <i>b</i>'],
    ['**a** <mark>b</mark> H<sub>2</sub>O <font color="red">c</font>', undefined],
    ['| a |\n|---|\n| <center>b</center><p>c</p> |', undefined],
    ['a\n<b>b</b>', undefined],
  ])('reads %j as markdown, without unknown elements, but with all words', (text, expected = text) => {
    const pieces = createPieceReader()(text).flat();
    expect(new Set(pieces.map(({ type }) => type))).toEqual(new Set(['md']));
    expect(pieces.map(({ content }) => content).join('')).toBe(expected);
  });

  // Half a tag such as `<mar` must stay in the one markdown piece just as written, or the sentence
  // would be drawn differently from one step to the next.
  it('never cuts a growing sentence at a tag that is on its way', () => {
    const text = '**a** <mark>b</mark> H<sub>2</sub>O <strong>c</strong>';
    const read = createPieceReader();
    for (let length = 1; length <= text.length; length++) {
      const written = text.slice(0, length);
      expect(read(written, true).flat()).toEqual([{ type: 'md', content: written }]);
    }
  });

  // Each entry is one expected section. `- 2` follows an empty line but continues a list, and the
  // blanks before `more` end in spaces instead of a newline, so neither place is a cut.
  it('is cut only where blocks surely end', () => {
    const sections = [
      'a\nb\n\n',
      '- 1\n\n- 2\n\n  more\n\n',
      'c\n\n',
      '<div>\n\nd\n\n</div>\n\n',
      '```\ne\n\nf\n```',
    ];
    expect(cutSections(sections.join(''))).toEqual(sections);
    // The definition in the last line serves the link in the first, so the empty lines between
    // them must not cut.
    expect(kinds('see [x]\n\ny\n\n[x]: https://a.example')).toHaveLength(1);
  });

  it('comes out the same when the text has grown, and what stands is not made anew', () => {
    const text =
      '# t\n\nfirst\n\n- a\n\n- b\n\n**c** <span>d</span>\n\n```js\n1\n\n2\n```\n\n<div>x\n\ny</div>\n\nend';
    const read = createPieceReader();
    let before = read('').flat();
    const first: unknown[] = [];
    for (let length = 1; length <= text.length; length++) {
      before = read(text.slice(0, length)).flat();
      first.push(before[0]);
    }
    expect(before).toEqual(createPieceReader()(text).flat());
    // From the sixth character on, the heading's section is finished. A set compares records by
    // identity, so an equal copy would make its size 2.
    expect(new Set(first.slice(5)).size).toBe(1);
    // This text doesn't begin with the one before, so no old section may survive.
    expect(read('other')).toEqual([[{ type: 'md', content: 'other' }]]);
  });
});

test('runs of empty lines become line breaks, but not at the start', () => {
  expect(breakLines('a\n\n\nb')).toBe('a\n<br>\n\nb');
  expect(breakLines('\n \n\nb')).toBe('\nb');
  expect(breakLines('a\n\nb')).toBe('a\n\nb');
});

test('the text that was used longest ago is forgotten', () => {
  const make = jest.fn((text: string) => text);
  const remembered = rememberTexts(make, 2);
  // The second `a` makes `b` the oldest, so `c` pushes out `b`, and only `b` has to be made again.
  for (const text of ['a', 'b', 'a', 'c', 'a', 'b']) remembered(text);
  expect(make.mock.calls.flat()).toEqual(['a', 'b', 'c', 'b']);
});
