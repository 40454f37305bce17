import { xyChartConfig } from './chartSettings';
import { diagramPage, postedHeight } from './diagramPage';

test('a source reaches its page as written, whatever it holds', () => {
  const source = `pie title '</script>"\\\n\`\${x}\u2028甲\n'`;
  const page = diagramPage({
    source,
    script: { text: 'a="</SCRIPT>"' },
    publicCopy: { url: "'", integrity: '' },
  });
  // Stops before "var own", so just the decoder and the source run, and no document is needed.
  const script = /<script>\n(var read[^]*?)var own/.exec(page)?.[1];
  expect(new Function(`${script} return source;`)()).toBe(source);
  // The two that count are the ends of the page's own script elements. The one in capitals inside
  // the app's copy got a backslash, and one in the source is percent-encoded.
  expect(page.match(/<\/script>/gi)).toHaveLength(2);
});

test('a diagram is drawn once its page is shown, measured at every width, and keeps a source that is none', async () => {
  const page = diagramPage({ source: 'pie x', script: {}, publicCopy: { url: '', integrity: '' } });
  const root = { clientWidth: 0 };
  const element = { textContent: '', style: {}, removeAttribute() {}, querySelector: () => null };
  const document = { documentElement: root, body: { scrollHeight: 0 }, getElementById: () => element };
  const mermaid = {
    initialize() {},
    run: jest.fn(async () => {
      // A renderer may empty the element before it rejects. The page handles both outcomes with
      // one function, which puts the source back when no svg is there.
      element.textContent = '';
      throw new Error('no diagram');
    }),
  };
  const posted: unknown[] = [];
  const window = {
    mermaid,
    ReactNativeWebView: { postMessage: (text: string) => posted.push(postedHeight(text)) },
  };
  const frame = new EventTarget();
  const resize = async (clientWidth: number, scrollHeight: number) => {
    root.clientWidth = clientWidth;
    document.body.scrollHeight = scrollHeight;
    frame.dispatchEvent(new Event('resize'));
    await new Promise(setImmediate);
  };
  const script = /<script>\n(var read[^]*?)<\/script>/.exec(page)?.[1] ?? '';
  new Function('window', 'document', 'mermaid', 'addEventListener', script)(
    window,
    document,
    mermaid,
    frame.addEventListener.bind(frame),
  );
  expect(mermaid.run).not.toHaveBeenCalled();
  await resize(300, 200);
  await resize(600, 350);
  expect(posted).toEqual([200, 350]);
  expect(element.textContent).toBe('pie x');
});

test('only a height above 0 counts', () => {
  // An empty message counts as an empty object, "null" fails when it is taken apart, and 1e999
  // parses to Infinity.
  const messages = [
    '{"type":"height","height":12}',
    '{"height":0}',
    '{"height":"9"}',
    '',
    'null',
    '{',
    '{"height":1e999}',
  ];
  expect(messages.map(postedHeight)).toEqual([12, null, null, null, null, null, null]);
});

test('settings stand in front of a chart as the renderer reads them', () => {
  expect(xyChartConfig()).toMatch(
    /^\n\n---\nconfig:\n {2}xyChart:\n {4}width: 420\n[^]*: "transparent"\n---\n\n$/,
  );
});
