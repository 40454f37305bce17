import { xyChartConfig } from './chartSettings';
import { diagramPage, postedHeight } from './diagramPage';

test('a source reaches its page as written, whatever it holds', () => {
  const source = `pie title '</script>"\\\n\`\${x}\u2028甲\n'`;
  const page = diagramPage({
    source,
    script: { text: 'a="</SCRIPT>"' },
    publicCopy: { url: "'", integrity: '' },
  });
  const script = /<script>\n(var read[^]*?)var own/.exec(page)?.[1];
  expect(new Function(`${script} return source;`)()).toBe(source);
  expect(page.match(/<\/script>/gi)).toHaveLength(2);
});

test('only a height above 0 counts', () => {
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
