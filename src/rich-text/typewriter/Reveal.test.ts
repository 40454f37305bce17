/*
 * Drives a text through its ticks with fake timers and records what was shown, completed and
 * settled. Time stands still unless a test moves it: `tick` lets the interval of 10 ms fire, while
 * `promises` moves no time and only lets settled promises run their callbacks.
 */
import { Reveal } from './Reveal';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function follow(charsPerTick = 1) {
  const reveal = new Reveal();
  const shown: string[] = [];
  const onComplete = jest.fn();
  reveal.configure({
    intervalMs: 10,
    charsPerTick,
    onComplete,
    onDisplayTextChange: (text) => void shown.push(text),
  });
  const settled: string[] = [];
  const end = (name: string) => reveal.end().then(() => settled.push(name));
  return { reveal, shown, onComplete, settled, end };
}
const tick = (times = 1) => jest.advanceTimersByTime(10 * times);
const promises = () => jest.advanceTimersByTimeAsync(0);

// The limits belong to the smaller step: 121 hidden characters give 6, but 120 give 4. At 3 a
// tick, 60 hidden ones would give 2, so the minimum wins.
it.each([
  { charsPerTick: 1, steps: { 121: 6, 120: 4, 61: 4, 60: 2, 21: 2, 20: 1 } },
  { charsPerTick: 3, steps: { 121: 6, 120: 4, 60: 3, 20: 3 } },
])('takes larger steps while much is hidden, at least $charsPerTick', ({ charsPerTick, steps }) => {
  for (const [hidden, step] of Object.entries(steps)) {
    const { reveal, shown } = follow(charsPerTick);
    reveal.append('x'.repeat(Number(hidden)));
    tick();
    expect(shown[0]).toHaveLength(step);
  }
});

it('waits for the last character, and tells the owner first', async () => {
  const { reveal, shown, onComplete, settled, end } = follow();
  onComplete.mockImplementation(() => settled.push('complete'));
  reveal.append('ab');
  void end('end');
  tick();
  await promises();
  expect(settled).toEqual([]);
  tick();
  await promises();
  expect(settled).toEqual(['complete', 'end']);

  // A text that grows after its end completes again, because `abc` differs from the completed
  // `ab`.
  reveal.append('c');
  tick();
  expect(shown).toEqual(['a', 'ab', 'abc']);
  expect(onComplete).toHaveBeenCalledTimes(2);
  expect(jest.getTimerCount()).toBe(0);
});

it('never leaves anybody waiting', async () => {
  const { reveal, settled, onComplete, end } = follow();
  reveal.append('text');
  void end('first');
  // Only one caller can wait: a second `end` settles the first at once.
  void end('second');
  await promises();
  expect(settled).toEqual(['first']);
  reveal.reset();
  await promises();
  expect(settled).toEqual(['first', 'second']);
  void end('with nothing to show');
  await promises();
  reveal.append('text');
  void end('when the view is gone');
  reveal.stop();
  await promises();
  expect(settled).toHaveLength(4);
  expect(onComplete).not.toHaveBeenCalled();
});

// Going instant in the middle of a text finishes it without a tick. The longer text then completes
// as well, hence two calls.
it('shows everything at once while nobody watches', async () => {
  const { reveal, shown, onComplete, settled, end } = follow();
  reveal.append('a long text');
  void end('end');
  reveal.setInstant(true);
  reveal.append(', and more');
  await promises();
  expect(shown).toEqual(['a long text', 'a long text, and more']);
  expect(settled).toEqual(['end']);
  expect(onComplete).toHaveBeenCalledTimes(2);
});

// `abxy` takes the shown text back to `ab` at once, before any tick. `abxyz` begins with all that
// is shown, so nothing is taken back.
it('keeps what another text has in common with the shown one', () => {
  const { reveal, shown } = follow();
  reveal.setText('abcd');
  tick(4);
  reveal.setText('abxy');
  tick(2);
  reveal.setText('abxyz');
  tick();
  expect(shown).toEqual(['a', 'ab', 'abc', 'abcd', 'ab', 'abx', 'abxy', 'abxyz']);
});

it('shows no half characters, and survives a failing owner', () => {
  const { reveal, shown, onComplete } = follow();
  onComplete.mockImplementation(() => {
    throw new Error('owner');
  });
  // The second trees of both texts share their first code unit. A comparison by units alone would
  // keep that half, so the shown text must go back to the first tree.
  reveal.setText('🌲🌳');
  tick(2);
  reveal.setText('🌲🌴');
  tick();
  expect(shown).toEqual(['🌲', '🌲🌳', '🌲', '🌲🌴']);
});
