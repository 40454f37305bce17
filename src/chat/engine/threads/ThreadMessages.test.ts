/*
 * Checks how the screen is filled when the conversation turns to a thread, using the real
 * conversation, agents store and device cache, with a server that answers by hand. `open` starts
 * the loader on a thread; a test then changes the thread id, the rows or the edit flags, lets
 * pending promises run with `settled`, and answers the calls in the order in which they were made.
 * The results are read from three places: the screen, the cache and the chat list of the store. As
 * the store and the cache outlive a single test, both are reset before each one.
 */
import { loadChatListFromCache, updateThreadCache } from '@/core/storage/chatListCache';
import { CHAT_LIST_CACHE_KEY } from '@/core/storage/StorageKeys';
import { keyValue } from '@/platform/keyValue';
import { answerByHand } from '@/testing/answerByHand';
import { chatWorld, type ChatWorld } from '../ChatWorld';
import { changeMessages, createConversation } from '../Conversation';
import { bumpThreadMessageSyncEpoch, isThreadMessageSyncEpochCurrent } from '../messageSyncFence';
import { createLoadingMessage } from '../sending';
import type { AgentMessage } from '../types';
import { useAgentsStore } from '../useAgentsStore';
import { MessageRequest } from './MessageRequest';
import { areSameMessages } from './sameMessages';
import { ThreadMessages } from './ThreadMessages';

/**
 * Taken before any test runs, so that each test can go back to the initial store.
 */
const untouched = useAgentsStore.getState();
beforeEach(async () => {
  for (const level of ['log', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await keyValue.remove(CHAT_LIST_CACHE_KEY);
  // `true` replaces the state instead of merging it, which also removes what an earlier test
  // added.
  useAgentsStore.setState(untouched, true);
  useAgentsStore.setState({
    listData: [{ id: 'a', name: 'Shan' }],
    threadsByAgentId: {
      a: [
        { id: 'plain', agentId: 'a' },
        { id: 'topic', agentId: 'a', title: 'My day', tags: ['daily'] },
      ],
    },
  });
});

/**
 * Ids become strings, as the loader compares them with those of the server: `rows(1, 'a')` has the
 * ids "1" and "a".
 */
const rows = (...ids: (string | number)[]): AgentMessage[] =>
  ids.map((id) => ({ id: String(id), text: 'x' }));
const many = (count: number) => rows(...Array.from({ length: count }, (_, index) => index));
/** All that needs no answer of the server has been done. */
const settled = async () => {
  // The loader's promises aren't handed out, so there is nothing to await. Thirty microtask turns
  // outlast its chain of awaits, and no real time passes.
  for (let turn = 0; turn < 30; turn++) await Promise.resolve();
};

/**
 * Opens a conversation of agent `a` and starts the loader, so the first showing has already begun
 * when this returns.
 */
function open(threadId: string) {
  const server = answerByHand<Parameters<ChatWorld['calls']['agentsMessage']>, unknown>();
  const agentsMessage = server.call as ChatWorld['calls']['agentsMessage'];
  const conversation = createConversation('a', threadId);
  // Stand for the state of the edits: `areKnown` lets loading start, and `open` holds back
  // ordinary answers.
  const edits = { areKnown: true, open: false };
  const messages = new ThreadMessages({
    conversation,
    world: { ...chatWorld, calls: { ...chatWorld.calls, agentsMessage }, userId: () => 'mei' },
    request: new MessageRequest(),
    pending: {
      canStartMessageSync: () => edits.areKnown,
      // The epoch is checked by the real fence, so a test can make an answer stale by bumping it.
      canApplyOrdinaryMessageSync: (agentId, id, epoch) =>
        !edits.open && isThreadMessageSyncEpochCurrent(agentId, id, epoch),
    },
  });
  messages.start();
  const answer = async (page: readonly AgentMessage[]) => {
    // The server lists the newest first, while tests write pages as the screen shows them. The
    // copy keeps `reverse` from turning the caller's own array.
    server.answer({ data: { code: 1, data: { results: [...page].reverse() } } });
    await settled();
  };
  // Gives the ids and the loading mark in one string: "1 2" when done, and " (loading)", with its
  // leading space, for an empty screen that waits.
  const shown = () => {
    const state = conversation.getState();
    return `${state.messages.map(({ id }) => id).join(' ')}${state.isLoading ? ' (loading)' : ''}`;
  };
  return { server, conversation, edits, messages, answer, shown };
}

const cached = async () =>
  (await loadChatListFromCache('mei')).map(
    ({ threadTitle, isTopicThread, messages }) => `${threadTitle} ${isTopicThread}: ${messages.length}`,
  );
const listed = () =>
  useAgentsStore.getState().chatListData.map(({ threadId, results }) => [threadId, results.length]);

// Goes through the three sources in turn: the device cache, the server, and the messages that the
// store still holds.
test('the stored messages are there at once, and then those of the server', async () => {
  await updateThreadCache('a', 'plain', 'Shan', false, many(140), 'mei');
  const { server, conversation, answer, shown } = open('plain');
  // Reading the cache takes a few promise turns, so the very first moment is empty.
  expect(shown()).toBe(' (loading)');
  await settled();
  expect(conversation.getState()).toMatchObject({ isLoading: false, messages: { length: 140 } });
  // The limit grows with what is known: 140 stored rows ask for 140, so that nothing readable
  // before disappears for want of room.
  expect(server.asked[0]![1]).toMatchObject({ filter: { threadId: 'plain' }, pagination: { limit: 140 } });
  await answer(many(37));
  // 37 rows are fewer than the 140 asked for, which means that the beginning of the thread has
  // been reached.
  expect(conversation.getState()).toMatchObject({ hasMoreBefore: false, messages: { length: 37 } });
  expect([await cached(), listed()]).toEqual([['Shan false: 37'], [['plain', 37]]]);

  conversation.setState({ threadId: 'topic' });
  await settled();
  await answer(many(100));
  // Nothing was stored for this thread, so the ordinary page size was asked for, and 100 rows fill
  // it.
  expect(conversation.getState()).toMatchObject({ hasMoreBefore: true, messages: { length: 100 } });
  expect(await cached()).toContain('My day true: 100');
  // Only plain chats are put in the store's chat list; the topic thread went to the cache alone.
  expect(listed()).toEqual([['plain', 37]]);

  conversation.setState({ threadId: 'plain' });
  // No `settled` before this: the 37 rows come from the store in the same turn, without a loading
  // state.
  expect(conversation.getState()).toMatchObject({ isLoading: false, messages: { length: 37 } });
  await answer([]);
  expect([shown(), listed()]).toEqual(['', []]);
  // An empty page clears the screen and the store, but the loader returns before it writes the
  // cache.
  expect(await cached()).toContain('Shan false: 37');
});

test('an answer for a thread that people have left changes nothing', async () => {
  const { server, conversation, answer, shown } = open('plain');
  await settled();
  conversation.setState({ threadId: 'topic' });
  await settled();
  expect(server.asked[0]![2]?.cancelToken?.reason).toBe('线程已切换，取消旧线程消息请求');
  // Answers the older call, the one for `plain`. Its showing is over, so it neither writes rows
  // nor ends the loading of `topic`.
  await answer(rows('late'));
  expect(shown()).toBe(' (loading)');
  await answer(rows('right'));
  expect(shown()).toBe('right');
  expect(await cached()).toEqual(['My day true: 1']);
});

test('a question that is sent during the load stays, and so does what came with its answer', async () => {
  const { conversation, answer, shown } = open('plain');
  await settled();
  const sent = [{ clientId: 'local_user_1', text: 'Well?' }, createLoadingMessage('loading_1')];
  changeMessages(conversation, (messages) => [...messages, ...sent]);
  await answer(rows(1, 2));
  // The sent rows have no id of the server, and are therefore kept below the page.
  expect(conversation.getState().messages).toEqual([...rows(1, 2), ...sent]);

  conversation.setState({ threadId: 'topic' });
  await settled();
  // These rows do have server ids that the load didn't start with. The page of two is older than
  // the screen and is dropped whole; applied, it would remove the question and its answer.
  changeMessages(conversation, () => rows(1, 2, 'question', 'answer'));
  await answer(rows(1, 2));
  expect(shown()).toBe('1 2 question answer');
});

test('a question that is remembered and shown already stands there once', async () => {
  const sent: AgentMessage = { clientId: 'local_user_1', text: 'Well?' };
  await updateThreadCache('a', 'plain', 'Shan', false, [...rows(1), sent], 'mei');
  const { conversation } = open('plain');
  // Added before the cache has been read, so the stored copy comes second. The shared `clientId`
  // is what shows that the two are one question.
  changeMessages(conversation, (messages) => [...messages, sent]);
  await settled();
  expect(conversation.getState().messages).toEqual([...rows(1), sent]);
});

test('what the app remembers of a question that never left goes, also when a whole turn has overtaken the load', async () => {
  const lost: AgentMessage = { clientId: 'local_user_1', from: 'USER', text: 'Lost?' };
  await updateThreadCache('a', 'plain', 'Shan', false, [...rows(1), lost], 'mei');
  const { conversation, answer, shown } = open('plain');
  await settled();
  // Rows of the server that came during the load make its page outdated. The loader then only
  // removes the remembered row without a server id, and leaves the rest.
  changeMessages(conversation, (messages) => [...messages, ...rows('question', 'answer')]);
  await answer(rows(1));
  expect(shown()).toBe('1 question answer');
});

test('a load that somebody else has called off has ended', async () => {
  const { server, shown } = open('plain');
  await settled();
  expect(shown()).toBe(' (loading)');
  // A cancellation isn't logged as a failure, but as the showing itself isn't over, its loading
  // state must still end.
  server.fail({ code: 'CANCELLED', message: '' });
  await settled();
  expect(shown()).toBe('');
});

test('the first question of a new thread is all that there is', async () => {
  const { server, conversation, messages, shown } = open('');
  expect(shown()).toBe('');
  changeMessages(conversation, () => rows('local_1'));
  // Said before the id is set, since the loader reacts within `setState`.
  messages.expectNewThread('new');
  conversation.setState({ threadId: 'new' });
  await settled();
  expect([shown(), server.asked]).toEqual(['local_1', []]);
  // Otherwise it couldn't be edited: what was sent along might be among older messages.
  expect(conversation.getState().hasMoreBefore).toBe(false);
  // The announcement holds for one showing. `plain` is left before its cache has been read and
  // never reaches the server, so the single call is the one for `new`.
  conversation.setState({ threadId: 'plain' });
  conversation.setState({ threadId: 'new' });
  await settled();
  expect(server.asked).toHaveLength(1);
});

test('a new thread that takes the place of one which is being loaded waits for nothing', async () => {
  const { conversation, messages, shown } = open('plain');
  expect(shown()).toBe(' (loading)');
  messages.expectNewThread('new');
  conversation.setState({ threadId: 'new' });
  await settled();
  expect(shown()).toBe('');
});

test('a thread that opens with the answer to a question keeps both', async () => {
  const { server, conversation, shown } = open('');
  // A row made on this device that already names the thread tells the loader that the thread
  // opened through a question, so it asks for nothing.
  changeMessages(conversation, () => [{ id: 'local_1', threadId: 'plain' }]);
  conversation.setState({ threadId: 'plain' });
  await settled();
  expect([shown(), server.asked]).toEqual(['local_1', []]);
});

test('edits come first: those of before the start, those under way, and those that begin meanwhile', async () => {
  await updateThreadCache('a', 'plain', 'Shan', false, rows('old'), 'mei');
  const { server, conversation, edits, messages, answer, shown } = open('topic');
  await settled();
  edits.areKnown = false;
  // The edit flags aren't part of the conversation, so no subscription reports them and the loader
  // has to be told.
  messages.follow();
  expect(shown()).toBe(' (loading)');
  conversation.setState({ threadId: 'plain' });
  await settled();
  expect(server.asked).toHaveLength(1);

  edits.open = edits.areKnown = true;
  messages.follow();
  await settled();
  // While an edit is open the stored rows are shown and the server isn't asked: the one call is
  // still that for `topic`.
  expect([shown(), server.asked.length]).toEqual(['old', 1]);
  conversation.setState({ threadId: 'topic' });
  await settled();
  // Goes to the first call for `topic`, which was called off long ago; the next answer is for the
  // second one.
  await answer([]);
  await answer(rows('not stored'));
  // With an edit open and nothing stored, the server's rows are shown as a substitute, but they
  // aren't written to the cache.
  expect([shown(), await cached()]).toEqual(['not stored', ['Shan false: 1']]);
  conversation.setState({ threadId: 'plain' });
  await settled();

  edits.open = false;
  conversation.setState({ threadId: 'topic' });
  await settled();
  // An edit that begins during the load moves the epoch on, so the page asked for under the old
  // one may no longer be shown or stored.
  bumpThreadMessageSyncEpoch('a', 'topic');
  await answer(rows('before the edit'));
  expect(shown()).toBe('');
  expect(await cached()).toEqual(['Shan false: 1']);
});

test('without a network the stored messages stay, and the load ends', async () => {
  await updateThreadCache('a', 'plain', 'Shan', false, rows('old'), 'mei');
  const { server, conversation, shown } = open('plain');
  await settled();
  // The failure comes after the stored rows were shown, and takes nothing away from them.
  server.fail({ code: 'NETWORK_ERROR', message: '' });
  await settled();
  expect(shown()).toBe('old');
  conversation.setState({ threadId: 'topic' });
  await settled();
  server.fail({ code: 'NETWORK_ERROR', message: '' });
  await settled();
  expect(shown()).toBe('');
});

test('lists that look the same are told from those that do not', () => {
  const server = { id: '1', updatedAt: 'now', text: 'x' };
  const own: AgentMessage = { createdAt: 'now', from: 'AI', resource: { type: 'ASSET', id: '1' } };
  // Empty texts count the same as absent ones, and equal copies count as the same row.
  expect(areSameMessages([server, own], [{ ...server }, { ...own, text: '', content: '' }])).toBe(true);
  // Each pair differs in one respect that the screen would show or depend on, up to two wholly
  // different rows.
  for (const [one, two] of [
    [server, { ...server, updatedAt: 'later' }],
    [server, { ...server, loading: true }],
    [own, { ...own, resource: { type: 'ASSET' as const, id: '2' } }],
    [own, { ...own, content: 'x' }],
    [own, server],
  ] as const) {
    expect(areSameMessages([one], [two])).toBe(false);
  }
  expect(areSameMessages([server], [server, own])).toBe(false);
});
