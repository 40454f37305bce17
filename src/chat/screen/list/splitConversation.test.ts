/*
 * Checks how a conversation is cut into its last turn and the history before it, and how rows are
 * named and compared. A splitter remembers its previous result, so the tests on stability call one
 * instance several times in order.
 */
import type { AgentMessage } from '@/chat/engine/types';
import { getListKey, getRenderSignature } from './rowSignature';
import { createConversationSplitter } from './splitConversation';

const text = (id: string, from: 'USER' | 'AI' = 'USER'): AgentMessage => ({
  id,
  from,
  type: 'TEXT',
  text: `text ${id}`,
});
const person = (id: string): AgentMessage => ({
  id,
  from: 'USER',
  type: 'RESOURCE',
  resource: { type: 'PROFILE', id },
});
/**
 * The time and number are read from the last three pieces of the id, so the underscore within the
 * thread name does no harm.
 */
const sent = (time: number, number: number): AgentMessage => ({
  ...text(`${time}-${number}`),
  clientId: `local_user_thread_1_${time}_${number}_abc123`,
});

// The number is how many of the oldest rows become history. Messages come oldest first, while
// history is expected newest first.
test.each<[string, AgentMessage[], number]>([
  ['nobody has asked', [text('a', 'AI'), text('b', 'AI')], 2],
  ['one send of several rows', [sent(100, 1), text('a', 'AI'), sent(200, 2), sent(200, 3), sent(200, 4)], 2],
  ['an earlier send without an answer', [sent(100, 1), sent(200, 2)], 1],
  [
    'rows of the server, with what was sent along',
    [text('a'), person('p'), person('q'), text('b'), text('c', 'AI')],
    1,
  ],
])('splits: %s', (_case, messages, historyLength) => {
  const { turn, history } = createConversationSplitter()(messages);
  expect(turn).toEqual(messages.slice(historyLength));
  expect(history).toEqual(messages.slice(0, historyLength).reverse());
});

test('keeps the history while the answer grows, and the turn while the past comes in', () => {
  const split = createConversationSplitter();
  const past = [text('a'), text('b', 'AI'), text('c')];
  const first = split(past);
  const grown = split([...past, { ...text('d', 'AI'), isStreaming: true }]);
  expect(grown.history).toBe(first.history);
  // The questions up to the turn rise from 2 to 3, yet c still follows b, so the remembered key is
  // returned instead of a newly counted one.
  const older = split([text('y'), text('z', 'AI'), ...past]);
  expect(older.history).toHaveLength(4);
  expect(older.focusKey).toBe(first.focusKey);
  // The same words once more are another turn.
  expect(split([...past, text('d', 'AI'), text('c')]).focusKey).not.toBe(first.focusKey);
});

test('a watched answer keeps its key when the server names it; other rows go by that name', () => {
  expect(getListKey({ clientId: 'local_streaming_1', messageId: 'm' })).toBe('clientId_local_streaming_1');
  expect(getListKey({ clientId: 'local_user_1', messageId: 'm', id: 'i' })).toBe('messageId_m');
  // Without any id the name hangs on the object itself, so an equal but separate record gets
  // another one.
  const nameless: AgentMessage = { from: 'AI' };
  expect(getListKey(nameless)).toBe(getListKey(nameless));
  expect(getListKey(nameless)).not.toBe(getListKey({ from: 'AI' }));
});

// The ids are equal throughout, so only the rest of the signature can differ. The other text has
// the same length and is told apart by its ends.
test.each<[string, AgentMessage, boolean]>([
  ['a record with the same content', { ...text('a') }, false],
  ['another text', { ...text('a'), text: 'text b' }, true],
  ['the end of the stream', { ...text('a'), isStreaming: true }, true],
  ['a finished asset', { ...text('a'), resource: { type: 'ASSET', id: 'x', status: 'FAILED' } }, true],
])('draws again for %s: %p', (_case, row, isDifferent) => {
  expect(getRenderSignature(row, 'theme') !== getRenderSignature(text('a'), 'theme')).toBe(isDifferent);
});
