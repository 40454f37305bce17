/*
 * Feeds small handmade conversations, listed oldest first, to the functions that find a message's
 * server id, plan an edit and judge whether the server shows it. The helpers build just the fields
 * that those functions read, so each row's sender, type and ids decide the outcome. Plans are
 * checked for what they send and show, and snapshots for how the edited question was recognised
 * and whether it counts as visible.
 */
import type { AgentMessage } from '../types';
import {
  buildMessageEditPlan,
  getAgentMessageServerId,
  inspectMessageReplacementSnapshot,
} from './messageEdit';

const user = (id: string, text = id): AgentMessage => ({ id, from: 'USER', text });
const ai = (id: string): AgentMessage => ({ id, from: 'AI', text: id });
const sent = (type: 'PROFILE' | 'AASET', id?: string): AgentMessage => ({
  from: 'USER',
  type: 'RESOURCE',
  resource: { type, id },
});

test('an id of the device is none of the server', () => {
  // Ids are trimmed before they are judged, and `messageId` is the fallback when `id` is blank or
  // begins with `local_`.
  const ids = [
    { id: 'local_1', messageId: ' m ' },
    { id: ' ', messageId: 'local_1' },
    { id: 'x', messageId: 'm' },
  ];
  expect([...ids, undefined].map(getAgentMessageServerId)).toEqual(['m', '', 'x', '']);
});

test('an edit takes along what was sent with the question, and leaves out all that came after it', () => {
  const question = user('q');
  const turn = [sent('PROFILE', 'p'), sent('AASET', 's'), question];
  const plan = buildMessageEditPlan([ai('a'), ...turn, ai('b'), user('r')], question, ' new ');
  // The answer `a` is at 0, the two resources at 1 and 2, and the question at 3, so walking back
  // from 3 stops at 1.
  expect(plan).toMatchObject({ replaceMessageId: 'q', targetIndex: 3, turnStartIndex: 1 });
  expect(plan?.replacementInput).toEqual([
    { type: 'RESOURCE', resource: { type: 'PROFILE', id: 'p' } },
    { type: 'RESOURCE', resource: { type: 'ASSET', id: 's' } },
    { type: 'TEXT', text: 'new' },
  ]);
  // The resource rows have no `text`, so their `content` shows that they take on the new words
  // too.
  expect(plan?.optimisticMessages.map(({ text, content }) => text ?? content)).toEqual([
    'a',
    'new',
    'new',
    'new',
  ]);

  const isPlanned = (
    rows: AgentMessage[],
    target: AgentMessage,
    text = 'new',
    hasMoreMessagesBefore = true,
  ) => buildMessageEditPlan(rows, target, text, { hasMoreMessagesBefore }) !== undefined;
  // A resource without an id doesn't belong to the turn. The turn therefore starts at 1, and older
  // unloaded messages don't matter. With `turn` it starts at 0, where they do.
  expect(isPlanned([sent('PROFILE'), question], question)).toBe(true);
  expect(isPlanned(turn, question)).toBe(false);
  expect(isPlanned(turn, question, 'new', false)).toBe(true);
  expect(isPlanned([ai('a'), question], question, ' ')).toBe(false);
  expect(isPlanned([ai('a'), ai('b')], ai('b'))).toBe(false);
  expect(isPlanned([ai('a'), user('local_1')], user('local_1'))).toBe(false);
});

// In the last case `q` is still there with its old text, which rules out a recreated id even
// though the later `r` says the new words.
test.each([
  ['the question in place with its answer', [user('q', 'new'), ai('a')], {}, 'preserved-id', true],
  ['no answer yet', [user('q', 'new')], {}, 'preserved-id', false],
  ['no answer, but the reply has ended', [user('q', 'new')], { streamCompleted: true }, 'preserved-id', true],
  ['a new message', [user('n', 'new'), ai('a')], { allowRecreatedId: true }, 'recreated-id', true],
  ['a new message that may not be', [user('n', 'new'), ai('a')], {}, 'pending', false],
  [
    'the old messages',
    [user('q', 'old'), ai('a'), user('r', 'new')],
    { allowRecreatedId: true },
    'pending',
    false,
  ],
])('the server shows %s', (_what, rows, options, identityMode, visible) => {
  const found = { identityMode, visible };
  expect(inspectMessageReplacementSnapshot(rows, 'q', ' new ', options)).toMatchObject(found);
  // The same rows reversed and declared as descending must lead to the same finding.
  const backwards = { ...options, order: 'descending' as const };
  expect(inspectMessageReplacementSnapshot([...rows].reverse(), 'q', 'new', backwards)).toMatchObject(found);
  expect(inspectMessageReplacementSnapshot(rows, 'q', ' ', options).visible).toBe(false);
});
