/*
 * Checks which rows carry actions, may be edited or stay hidden, when a row's signature changes,
 * which assets belong to a match, and what copying leaves behind. The tests of `describeRows`
 * spread their change over the `quiet` surroundings and reduce the answer to ids, so a failure
 * names the rows concerned. The copying test is a chain of steps that share the clipboard.
 */
import { clipboard } from '@/platform/clipboard';
import { rowText } from '../rows';
import type { AgentMessage, MessageResource } from '../types';
import { copyMessageText } from './notices';
import {
  describeRows,
  getListRows,
  getMessageRowKey,
  getRelationshipMatchAssetIds,
  type RowSurroundings,
} from './rowStates';

const say = (id: string, from: 'USER' | 'AI', text = id): AgentMessage => ({ id, from, type: 'TEXT', text });
const card = (
  id: string,
  from: 'USER' | 'AI',
  resource: MessageResource,
  createdAt?: string,
): AgentMessage => ({
  id,
  from,
  type: 'RESOURCE',
  resource,
  createdAt,
});
const person = { type: 'PROFILE', id: 'p' } as const;

const quiet: RowSurroundings = {
  messages: [],
  agentId: 'a',
  threadId: 't',
  isBusy: false,
  isDeleting: false,
  isReplacementActive: false,
  canStartMessageSync: true,
  isEditing: false,
  isInputDisabled: false,
  deletedAssetIds: new Set(['gone']),
  relationshipMatchAssetIds: new Set(['match']),
  colours: ['black'],
  language: 'en',
  isSystemShareActive: false,
  sharedRowKey: '',
  baziFocused: false,
  activeFocusProfileId: '',
  instructionLoadingMap: {},
};
const idsOf = (messages: readonly AgentMessage[], isMeant: (row: AgentMessage) => boolean) =>
  messages.filter(isMeant).map(({ id }) => id);

test('the last row of an answer carries its actions; the running turn has none', () => {
  const messages = [
    say('q1', 'USER'),
    say('a1', 'AI'),
    card('made', 'AI', { type: 'ASSET', id: 's', status: 'PROCESSING' }),
    card('deleted', 'AI', { type: 'AASET', id: 'gone', widget: 'x' }),
    card('sent', 'USER', person),
    say('q2', 'USER'),
    say('a2', 'AI'),
    { id: 'loading_1', from: 'AI', loading: true } as const,
  ];
  // The deleted and the loading row don't count as displayable. An AI row closes an answer when
  // the next one left isn't from the AI: `made` stands before `sent`, and `a2` is last.
  const rows = describeRows({ ...quiet, messages });
  expect(idsOf(messages, rows.shouldShowBottomActions)).toEqual(['q1', 'made', 'sent', 'q2', 'a2']);
  expect(idsOf(messages, rows.isMessageActionSuppressed)).toEqual([]);
  expect(idsOf(messages, rows.canEditMessage)).toEqual(['q1', 'q2']);

  // The turn is sought from `q2`, the user's last row, back over the user's rows right before it:
  // `sent` joins, `made` ends the walk.
  const busy = describeRows({ ...quiet, messages, isBusy: true });
  expect(idsOf(messages, busy.isMessageActionSuppressed)).toEqual(['sent', 'q2', 'a2']);
  expect(idsOf(messages, busy.canEditMessage)).toEqual([]);
  expect(idsOf(getListRows(messages, quiet.deletedAssetIds), () => true)).not.toContain('deleted');
});

test('of several cards of a person the newest is shown, and the one that the user sent', () => {
  const messages = [
    card('sent', 'USER', person, '2026-01-09'),
    card('newest', 'AI', person, '2026-01-02'),
    card('old', 'AI', person, '2026-01-01'),
    card('as new', 'AI', person, '2026-01-02'),
  ];
  // The two cards of 2026-01-02 tie, and the later in the list wins: 'as new' replaces 'newest',
  // which is hidden despite its id. 'sent' is passed over before dates are compared, so its later
  // date hides nothing.
  const { hiddenResourceMessages } = describeRows({ ...quiet, messages });
  expect(idsOf([...hiddenResourceMessages], () => true).sort()).toEqual(['newest', 'old']);
});

test('a row is drawn again for what changes its look, and for nothing else', () => {
  const question = { ...say('q', 'USER'), isUnsent: true };
  const messages = [question, card('c', 'AI', person), say('a', 'AI')];
  // Both sides hold the same row objects, so a difference can only come from the surroundings.
  // Rows that the change adds aren't compared.
  const changed = (change: Partial<RowSurroundings>) => {
    const [before, after] = [
      describeRows({ ...quiet, messages }),
      describeRows({ ...quiet, messages, ...change }),
    ];
    return idsOf(
      messages,
      (row) => before.getMessageRenderSignature(row) !== after.getMessageRenderSignature(row),
    );
  };
  expect(changed({ language: 'ja' })).toEqual(['q', 'c', 'a']);
  expect(changed({ isDeleting: true })).toEqual(['q', 'c', 'a']);
  // "Retry", "Generate Now"
  expect(changed({ isInputDisabled: true })).toEqual(['q', 'c']);
  expect(changed({ sharedRowKey: getMessageRowKey(question) })).toEqual(['q']);
  expect(changed({ activeFocusProfileId: 'p' })).toEqual(['c']);
  // With another AI row behind it, `a` no longer closes the answer and loses its actions. `c` had
  // none before either.
  expect(changed({ messages: [...messages, say('more', 'AI')] })).toEqual(['a']);
});

test('a thread about a match knows the assets of the match', () => {
  const thread = {
    id: 't',
    agentId: 'a',
    tags: ['relation_match_m'],
    resources: [{ type: 'ASSET' as const, id: 'n' }],
  };
  expect([...getRelationshipMatchAssetIds({}, thread)].sort()).toEqual(['m', 'n']);
  // Without a match tag the resources aren't looked at, so `n` is gone as well.
  expect(getRelationshipMatchAssetIds({}, { ...thread, tags: ['p'] }).size).toBe(0);
});

test('the words of an agent are copied with the note on whose they are, once', async () => {
  const toasts: string[] = [];
  const screen = {
    translate: (key: string) => key,
    toast: (_kind: string, text: string) => void toasts.push(text),
    trackEvent: () => {},
  };
  const copy = async (message: AgentMessage) => {
    await copyMessageText(message, '', screen);
    return clipboard.get();
  };
  // `translate` gives back the key, so the note appears as its key.
  const withNote = 'a\n\nagent:agentchat.aiDisclaimer';
  expect(await copy(say('a', 'AI'))).toBe(withNote);
  expect(await copy(say('b', 'AI', withNote))).toBe(withNote);
  expect(await copy(say('q', 'USER'))).toBe('q');
  // Nothing is copied from a blank text, so the clipboard still holds the `q` of the step before;
  // the order of these lines matters.
  expect(await copy(say('c', 'USER', ' '))).toBe('q');
  expect(toasts).toHaveLength(3);
});

test('whatever an agent sends in place of a text can be read as one', () => {
  const read = (text: unknown, content?: unknown) => rowText({ text, content } as AgentMessage);
  expect([read(42), read({}, 'words'), read(['words'])]).toEqual(['42', 'words', '']);
});
