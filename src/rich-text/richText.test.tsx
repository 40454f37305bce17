/*
 * Draws rich texts as the app does and looks at the resulting views: links, growing answers,
 * lists, classes, tables, fonts, pictures, whole documents, and what remains when a drawing fails.
 * Most tests go through `draw`, which mounts the element inside `PhoneScreen` and waits for the
 * code that is loaded late; after it, `screen.rerender` changes the same tree. The last two tests
 * render directly, as `CachedImage` and `PartBoundary` need none of that code.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { StyleSheet, Text, View, type TextStyle } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';
import { links } from '@/platform/links';
import { WebFrame, type WebFrameProps } from '@/platform/webFrame';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { AppImage } from '@/ui/media/AppImage';
import { PictureWatch } from '@/ui/media/awaitedPictures';
import { Answer } from './Answer';
import { AssetImagePlaceholder, CachedImage } from './images/CachedImage';
import MarkdownCustom from './MarkdownCustom';
import { PartBoundary } from '@/ui/util/PartBoundary';
import { markdownParser } from './text/markdownParser';

const draw = async (element: React.ReactElement) => {
  // At the clock's very beginning, the HTML library takes a first drawing for a hasty second one.
  jest.advanceTimersByTime(100);
  render(element, { wrapper: PhoneScreen });
  // The code of rich texts comes with the first one.
  await act(async () => void (await import('./drawing')));
};
/**
 * The style of the found text alone, without what it inherits from the texts around it. An
 * expectation on a colour or size therefore holds only if it was written onto that very text.
 */
const styleOf = (text: string): TextStyle => StyleSheet.flatten(screen.getByText(text).props.style);
/**
 * Throws unless exactly one web frame is on the screen, so each use also checks that there is one.
 */
const frame = () => screen.UNSAFE_getByType(WebFrame).props as WebFrameProps;

test('only links to pages, mail and telephone can be opened', async () => {
  const open = jest.spyOn(links, 'open').mockResolvedValue();
  await draw(
    <MarkdownCustom>
      {
        '[page](https://a.example) <a href="tel:1">call</a> [app](quilmarapp://oauth) **<a href="javascript:1">script</a>**'
      }
    </MarkdownCustom>,
  );
  for (const name of ['page', 'call', 'app', 'script'])
    fireEvent.press(screen.getByText(new RegExp(`^${name}|${name}`)));
  // All four names are pressed, but only two addresses arrive, in the order of the presses: the
  // app's own scheme and the script never reach `open`.
  expect(open.mock.calls.flat()).toEqual(['https://a.example', 'tel:1']);
});

test('of a growing answer only the end is read again, and diagrams wait', async () => {
  const start = '# Title\n\nFirst.\n\n- one\n\nLast';
  await draw(<Answer content={start} deferRichBlockRendering />);
  // Set up after the first drawing, so that it records only what the longer answer makes the
  // parser read.
  const parse = jest.spyOn(markdownParser, 'parse');
  screen.rerender(<Answer content={`${start} words`} deferRichBlockRendering />);
  // The title, the first paragraph and the list are finished blocks. Only the paragraph that grew
  // from "Last" to "Last words" is parsed.
  expect(parse.mock.calls.map(([text]) => text)).toEqual(['Last words']);

  const diagram = '```mermaid\npie\n"a" : 1\n```';
  screen.rerender(<Answer content={diagram} deferRichBlockRendering />);
  // While rich blocks are deferred, the diagram stands there as its source text.
  expect(screen.getByText(/^pie/)).toBeOnTheScreen();
  screen.rerender(<Answer content={diagram} cacheStaticContent />);
  // Gives pending promises a chance to settle before the screen is looked at.
  await act(async () => {});
  expect(screen.queryByText(/^pie/)).toBeNull();
  expect(frame().source).toMatchObject({ html: expect.stringContaining('securityLevel') });
});

test('in a report, an item begins at the height of its number', async () => {
  await draw(<MarkdownCustom styleType={['markdown-body-report']}>{'Text\n\n1. one'}</MarkdownCustom>);
  let above = 0;
  // Climbs from the words to their list item and adds up each top margin on the way. The space
  // that a report puts above paragraphs would push the words below their number.
  for (
    let node = screen.getByText('one').parent;
    node && node.props.role !== 'listitem';
    node = node.parent
  ) {
    above += Number(StyleSheet.flatten(node.props.style as TextStyle)?.marginTop ?? 0);
  }
  expect(above).toBe(0);
});

test('HTML takes its colours and sizes from classes and from its own style', async () => {
  await draw(
    <MarkdownCustom>
      {
        '<iframe>hidden</iframe><div class="text-wuxing-huo text-lg"><span>fire</span><p style="font-size:2em;color:#123456">big</p></div>'
      }
    </MarkdownCustom>,
  );
  // The classes stand on the `div`, yet the text of the `span` inside must carry their colour and
  // size.
  expect(styleOf('fire')).toMatchObject({ color: '#df4848', fontSize: 18 });
  expect(screen.queryByText('hidden')).toBeNull();
  // An em counts as 16 here, which makes 2em 32; counted from the surrounding 18 it would be 36.
  expect(styleOf('big')).toMatchObject({ color: '#123456', fontSize: 32 });
});

test('blocks of HTML keep a distance', async () => {
  await draw(<MarkdownCustom>{'<h2>title</h2><p>first</p><p>second</p>'}</MarkdownCustom>);
  const holdsBoth = (view: ReactTestInstance) =>
    within(view).queryAllByText(/^(?:first|second)$/).length === 2;
  // Views come in the order of the tree, outer ones first. Those that hold both paragraphs lie
  // inside one another, so the last is the innermost, the one that sets the distance between them.
  const innermost = screen.UNSAFE_getAllByType(View).filter(holdsBoth).at(-1);
  expect(StyleSheet.flatten(innermost?.props.style)).toMatchObject({ gap: 6 });
});

// `made-up` is no element of HTML, and `constructor` is a name that every plain object answers to:
// looking it up in a record of known elements finds something although nobody has entered it.
test('every element shows its words, but for scripts and styles', async () => {
  await draw(
    <MarkdownCustom>
      {
        '<div><font color="#123456">font</font><center>center</center><details><summary>summary</summary>details</details><label>label</label><made-up>invented</made-up><constructor>odd</constructor><table><caption>caption</caption></table><script>alert(1)</script><style>p{}</style></div>'
      }
    </MarkdownCustom>,
  );
  for (const word of 'font center summary details label invented odd caption'.split(' ')) {
    expect(screen.getByText(new RegExp(word))).toBeOnTheScreen();
  }
  expect(screen.queryByText(/alert|p\{/)).toBeNull();
  expect(styleOf('font').color).toBe('#123456');
});

test('of HTML that cannot be drawn the words stay', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  // The library takes every name for one of its own that all records have.
  await draw(<MarkdownCustom>{'<p class="constructor">first<br>second</p>'}</MarkdownCustom>);
  // The break has become a line break and no tag is left.
  expect(screen.getByText('first\nsecond')).toBeOnTheScreen();
  jest.restoreAllMocks();
});

test('large words have lines of their own height, in HTML as in markdown', async () => {
  const words = (name: string) => `<span style="font-size:48px">${name}</span>`;
  await draw(<MarkdownCustom>{`${words('html')}\n\n**a** ${words('markdown')}`}</MarkdownCustom>);
  // Both come to 48 × 1.25 = 60. The bold word beside the second span makes its paragraph a mix of
  // markdown and HTML.
  expect([styleOf('html').lineHeight, styleOf('markdown').lineHeight]).toEqual([60, 60]);
});

test('each value of a table stands below its heading', async () => {
  await draw(
    <MarkdownCustom>
      {
        '<table><tr><th>A</th><th>B</th><th>C</th></tr><tr><td rowspan="2">a</td><td>b1</td><td rowspan="2">c</td></tr><tr><td>b2</td></tr></table>'
      }
    </MarkdownCustom>,
  );
  const placeOf = (text: string) => {
    let cell = screen.getByText(text);
    // The first ancestor whose parent has three children is the cell, and that parent is the row;
    // the cell's index there is its column.
    while (cell.parent && cell.parent.children.length !== 3) cell = cell.parent;
    return cell.parent?.children.indexOf(cell);
  };
  // The last row is written with a single cell. To stand at index 1 of three, `b2` needs something
  // in the places that `a` and `c` reach into from above.
  expect(['B', 'b1', 'b2'].map(placeOf)).toEqual([1, 1, 1]);
});

test('a heading stays in its font, whatever its words ask for', async () => {
  const words = '<b>bold</b> <span style="font-weight:900">heavy</span> <em>slanted</em>';
  await draw(
    <MarkdownCustom>{`# Plain ${words} **strong**\n\n<div><h2>Title ${words}</h2></div>`}</MarkdownCustom>,
  );
  const texts = screen
    .UNSAFE_getAllByType(Text)
    .map(({ props }) => StyleSheet.flatten<TextStyle>(props.style));
  // Makes sure that there are texts to judge: the two filters below would also be empty if nothing
  // had been drawn.
  expect(texts.length).toBeGreaterThan(8);
  // What Android has of a font that comes with the app.
  expect(texts.filter(({ fontWeight }) => !['normal', '400', '600'].includes(String(fontWeight)))).toEqual(
    [],
  );
  // A missing slant counts as normal, whereas a missing weight fails the check above, since
  // "undefined" is not among the weights allowed.
  expect(texts.filter(({ fontStyle = 'normal' }) => fontStyle !== 'normal')).toEqual([]);
});

test('pictures in a table stand in their cells', async () => {
  const address = 'https://a.example/p.png';
  await draw(
    <MarkdownCustom>{`| a | b |\n|---|---|\n| ![](${address}) | <img src="${address}"> |`}</MarkdownCustom>,
  );
  // The left picture comes from markdown, the right one from HTML. Headings must have another role
  // than `cell`: they hold no picture, and the search inside them would throw.
  const cells = screen.UNSAFE_getAllByType(View).filter(({ props }) => props.role === 'cell');
  expect(cells.map((cell) => within(cell).UNSAFE_getByType(AppImage).props.source.uri)).toEqual([
    address,
    address,
  ]);
});

test('a place for a missing picture is seen on the screen, but not in a photograph', async () => {
  const text = <MarkdownCustom showImagePlaceholders>{'![](https://a.example/p.png)'}</MarkdownCustom>;
  await draw(text);
  expect(screen.UNSAFE_queryByType(AssetImagePlaceholder)).not.toBeNull();
  // A `PictureWatch` around the text stands for the photograph. The picture itself must still be
  // there, only its placeholder not.
  screen.rerender(<PictureWatch value={() => () => {}}>{text}</PictureWatch>);
  expect(screen.UNSAFE_getByType(AppImage)).toBeTruthy();
  expect(screen.UNSAFE_queryByType(AssetImagePlaceholder)).toBeNull();
});

test('a picture that is too wide for its place keeps its shape', async () => {
  await draw(
    <MarkdownCustom>
      {'<p><img src="https://a.example/p.png" width="6000" height="3000"></p>'}
    </MarkdownCustom>,
  );
  const look = StyleSheet.flatten(screen.UNSAFE_getByType(AppImage).props.style);
  // 6000 by 3000 gives a ratio of 2. The height has to be open, so that it follows from the width
  // that is really there; fixed at 3000, it would distort the picture.
  expect(look).toMatchObject({ width: '100%', height: undefined, aspectRatio: 2 });
});

test('a document is as high as its page says', async () => {
  const onHeight = jest.fn();
  await draw(
    <MarkdownCustom doctypeAutoHeight onDoctypeContentHeightChange={onHeight}>
      {'<!doctype html><p>x</p>'}
    </MarkdownCustom>,
  );
  // Only the first message counts: 300.2 is rounded up to 301, so that nothing is cut off. Words,
  // negative or endless numbers and JSON are no heights, and 301.5, less than a pixel more than
  // 301, isn't reported either.
  for (const message of ['300.2', 'x', '-4', '301.5', 'Infinity', '{"height":1}']) {
    act(() => frame().onMessage?.(message));
  }
  expect(onHeight.mock.calls).toEqual([[301]]);
  expect(StyleSheet.flatten(frame().style)).toMatchObject({ height: 301 });
});

test('a picture is asked for three times before it counts as failed', () => {
  jest.useFakeTimers();
  const onError = jest.fn();
  render(<CachedImage source="https://a.example/p.png?s=1" onError={onError} />, { wrapper: PhoneScreen });
  const image = () => screen.UNSAFE_getByType(AppImage).props;
  // Collects the different addresses that the picture has been asked for under.
  const addresses = new Set([image().source.uri]);
  // The first retry comes after 500 milliseconds, the second after 1000. One millisecond earlier
  // the address is still an old one; with the last millisecond it changes.
  for (const wait of [500, 1000]) {
    act(() => image().onError());
    act(() => jest.advanceTimersByTime(wait - 1));
    expect(addresses).toContain(image().source.uri);
    act(() => jest.advanceTimersByTime(1));
    addresses.add(image().source.uri);
  }
  expect(onError).not.toHaveBeenCalled();
  // The third failure is the first that the caller hears of, and no further try follows it.
  act(() => image().onError());
  expect(onError).toHaveBeenCalledTimes(1);
  expect(addresses.size).toBe(3);

  // An empty address draws no picture at all.
  screen.rerender(<CachedImage source={{ uri: '' }} />);
  expect(screen.UNSAFE_queryByType(AppImage)).toBeNull();
});

test('a text that cannot be drawn leaves the others alone, and another text gets another try', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const Part = ({ text }: { text: string }) => {
    if (text === 'bad') throw new Error('no');
    return <Text>{text}</Text>;
  };
  // The text is also the reset key. With an unchanged key the boundary would go on showing its
  // fallback; "good" is a new key and gets drawn.
  const guarded = (text: string) => (
    <PartBoundary resetKey={text} fallback={<Text>instead</Text>}>
      <Part text={text} />
    </PartBoundary>
  );
  render(guarded('bad'));
  expect(screen.getByText('instead')).toBeOnTheScreen();
  screen.rerender(guarded('good'));
  expect(screen.getByText('good')).toBeOnTheScreen();
});
