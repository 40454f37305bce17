/*
 * Renders the typewriter with a translation and through its handle, then tests the two helpers
 * beneath it: one cuts translation markup to a number of characters, the other finds the plain
 * text of what was passed in. Timers are fake, so typing goes on only when a test moves the clock.
 */
import { act, render, screen } from '@testing-library/react-native';
import { cloneElement, createRef } from 'react';
import { Text } from 'react-native';
import { Trans } from 'react-i18next';
import { playAppStateChange } from '@/platform/appState';
import { device } from '@/platform/device';
import { truncateTransMarkup } from './transMarkup';
import { resolveTextInput } from './typedText';
import Typewriter, { type TypewriterHandle } from './Typewriter';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * The places in `components` answer to the tags `<0>` and `<1>` of the translation.
 */
const welcome = (
  <Trans
    i18nKey="agent:agentchat.defaultQuestion"
    values={{ name: 'Bo' }}
    components={[<Text key="0" testID="greeting" />, <Text key="1" testID="question" />]}
  />
);
/**
 * One tick is the 30 ms that pass when no interval is given; `act` lets the new state render
 * before anything is checked.
 */
const tick = (times: number) => act(() => jest.advanceTimersByTime(30 * times));

it('types a translation into its spans', () => {
  const onComplete = jest.fn();
  render(<Typewriter text={welcome} onComplete={onComplete} />);
  tick(4);
  expect(screen.getByTestId('greeting')).toHaveTextContent(/^Hi Bo!?$/);
  tick(100);
  expect(screen.getByTestId('question')).toHaveTextContent('How may I assist you?');
  expect(onComplete).toHaveBeenCalledTimes(1);
});

it('is driven piece by piece, also unseen and in the background', () => {
  const handle = createRef<TypewriterHandle>();
  const onDisplayTextChange = jest.fn();
  const view = (active: boolean) => (
    <Typewriter ref={handle} active={active} onDisplayTextChange={onDisplayTextChange} />
  );
  render(view(true));
  act(() => handle.current?.append('abcdef'));
  tick(2);
  expect(screen.getByText('ab')).toBeTruthy();

  // An inactive view draws no text, yet typing goes on and its owner still hears of `abc`.
  screen.rerender(view(false));
  tick(1);
  expect(screen.queryByText(/abc/)).toBeNull();
  expect(onDisplayTextChange).toHaveBeenLastCalledWith('abc');

  // The state must be replaced before the change is played. In the background the rest comes at
  // once, without a tick.
  const appState = jest.spyOn(device, 'appState').mockReturnValue('background');
  act(playAppStateChange);
  expect(onDisplayTextChange).toHaveBeenLastCalledWith('abcdef');
  appState.mockRestore();
  screen.unmount();
});

it('keeps nobody waiting for its end once it is gone', async () => {
  const handle = createRef<TypewriterHandle>();
  const onEnd = jest.fn();
  render(<Typewriter ref={handle} />);
  act(() => handle.current?.append('a long text'));
  void handle.current?.end().then(onEnd);
  // 30 ms show only the beginning of the text, so the promise must still be open here.
  await act(() => jest.advanceTimersByTimeAsync(30));
  expect(onEnd).not.toHaveBeenCalled();
  screen.unmount();
  // No time passes: it is the unmounting that settles the promise, not the end of the text.
  await jest.advanceTimersByTimeAsync(0);
  expect(onEnd).toHaveBeenCalledTimes(1);
});

// Numbered tags count nothing and stay balanced: `Hi Bo!` is 6 characters, the newline the
// seventh, `H` the eighth. `<br/>` counts as one, and a tag with attributes is dropped while its
// text stays.
it.each([
  ['<0>Hi Bo!</0>\n<1>How may I</1>', 8, '<0>Hi Bo!</0>\n<1>H</1>'],
  ['<0>a<br/>b</0>', 2, '<0>a<br/></0>'],
  ['<b class="x">ab</b>c', 3, 'abc'],
  ['<0><1>ab</0>c</1>', 3, '<0><1>ab</0>c</1>'],
  ['ab', 0, ''],
])('cuts %s to %i characters', (markup, count, cut) => expect(truncateTransMarkup(markup, count)).toBe(cut));

// A plain string keeps what looks like a tag, a number has no text, and the entity in a
// translation is decoded.
it('finds the text of whatever it is given', () => {
  expect(resolveTextInput('<0>text</0>')).toEqual({ plainText: '<0>text</0>' });
  expect(resolveTextInput(7)).toEqual({});
  expect(resolveTextInput(<Text>{['a', 'b']}</Text>)).toEqual({ plainText: 'ab' });
  expect(resolveTextInput(<Trans i18nKey="agent:none">a &lt; b</Trans>)).toEqual({ plainText: 'a < b' });
  expect(resolveTextInput(welcome).plainText).toBe('Hi Bo!\nHow may I assist you?');
});

// Each name could be mistaken for markup once it stands in the translation: `</0>` would end the
// greeting's span early.
it.each(['>_<', 'I <3 tea', '<Mei>', '</0>'])('types the name %s as it is, not as a tag', (name) => {
  const { plainText } = resolveTextInput(cloneElement(welcome, { values: { name } }));
  // The wide sign counts as the same.
  expect(plainText?.normalize('NFKC')).toBe(`Hi ${name}!\nHow may I assist you?`);
});
