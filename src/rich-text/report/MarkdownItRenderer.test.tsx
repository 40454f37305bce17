import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet, type TextStyle } from 'react-native';
import { ThemeProvider } from '@/ui/theme/ThemeContext';
import { encodeNinePalace } from '../palace/NinePalaceData';
import { readInlineStyle } from './dressElement';
import { MarkdownItRenderer } from './MarkdownItRenderer';
// Read beforehand: no test has to wait for it.
import './ReportText';

/** Draws a report's text behind a first word, and waits until that is there. */
async function draw(content: string) {
  // At the clock's very beginning, the HTML library takes a first drawing for a hasty second one.
  jest.advanceTimersByTime(100);
  render(
    <ThemeProvider>
      <MarkdownItRenderer content={`first word\n\n${content}`} color="#123456" />
    </ThemeProvider>,
  );
  await screen.findByText('first word');
}

/** The style that a text ends up with: its own, and what it inherits from the texts around it. */
function styleOf(text: string): TextStyle {
  let look: TextStyle = {};
  for (let node = screen.getByText(text) as typeof screen.root | null; node; node = node.parent) {
    look = { ...(StyleSheet.flatten(node.props.style) as TextStyle), ...look };
  }
  return look;
}

it('draws charts, locators and coloured terms', async () => {
  const cell = { dir: 'SE', luck: '', num: 9, starLine: 'Joy', typeLine: '', starStyle: { fontSize: 600 } };
  const row = [cell, cell, cell];
  await draw(
    `<span class="text-wuxing-huo">fire</span> <span class="text-lg" style="line-height:1.5">large</span>

<nine-palace data="${encodeNinePalace({ grid: [row, row, row] })}"></nine-palace>`,
  );
  expect(screen.getAllByText('9')).toHaveLength(9);
  // Written for a square of 600; the test's window is wider than the largest chart.
  expect(StyleSheet.flatten(screen.getAllByText('Joy')[0]?.props.style)).toMatchObject({ fontSize: 480 });
  expect(styleOf('fire').color).toBe('#df4848');
  expect(styleOf('large')).toMatchObject({ fontSize: 18, lineHeight: 24 });
});

it.each([
  ['a chart that is none', `<nine-palace data="${encodeURIComponent('[[{"dir":{}}]]')}"></nine-palace>`],
  ['a locator outside the square', '<mini-palace data="3,0"></mini-palace>'],
  ['a drawing that React refuses', '<svg dangerouslySetInnerHTML="x"><script>alert(1)</script></svg>'],
  ['tags that never end', '<div style="display:flex"><table><tr><td><b><svg><path'],
])('lives through %s', async (_name, html) => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  await draw(html);
  jest.restoreAllMocks();
});

it('keeps the engine of the HTML library when it learns its width', async () => {
  await draw('text');
  const complaints = jest.spyOn(console, 'warn').mockImplementation(() => {});
  fireEvent(screen.getByText('first word'), 'layout', { nativeEvent: { layout: { width: 300 } } });
  expect(complaints).not.toHaveBeenCalled();
  jest.restoreAllMocks();
});

it.each([
  ['font-size:1.5em', { fontSize: 24 }],
  ['font-size:14px; line-height:1.5', { fontSize: 14, lineHeight: 21 }],
  ['line-height:2em !important', { lineHeight: 32 }],
])('reads %s', (css, style) => expect(readInlineStyle(css)).toEqual(style));
