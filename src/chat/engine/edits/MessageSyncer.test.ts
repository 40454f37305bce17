/*
 * Checks how the messages of a simulated server are merged into the rows that a chat shows, and
 * how older pages and deletions work on the same rows. A test puts local rows into the
 * conversation, changes the server, and then syncs, scrolls or deletes; the result is read from
 * the conversation, from the loaded thread and from the cached chat list. Time is faked, so
 * delays, retries and the age of a question are decided by `pass`. Where a load and another action
 * overlap, the order in which they are begun and awaited is the point of the test.
 */
import { loadChatListFromCache } from '@/core/storage/chatListCache';
import { openChat, pass, signIn, stored, ThreadOnServer } from '../testing/openEdits';
import { loadedMessages } from '../threadLists';
import type { AgentMessage } from '../types';
import { useAgentsStore } from '../useAgentsStore';

const untouched = useAgentsStore.getState();
let server: ThreadOnServer;
let chat: ReturnType<typeof openChat>;

beforeEach(async () => {
  // Now is the moment of 'q8': rows dated 'q5' or 'q7' are already in the past, while one dated
  // 'q8' is brand new. The age of unsent questions counts from here.
  jest.useFakeTimers({ now: Date.parse(stored('q8').createdAt!) });
  for (const level of ['log', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  // The store is shared by all tests here. With `true` its state is replaced and not merged, so
  // keys that a test has added go too.
  useAgentsStore.setState(untouched, true);
  useAgentsStore.setState({ threadsByAgentId: { a: [{ id: 't', agentId: 'a' }] } });
  signIn();
  server = new ThreadOnServer();
  server.messages = ['q1', 'a2', 'q3', 'a4'].map((id) => stored(id));
  chat = openChat(server);
  await pass();
});
afterEach(() => {
  chat.leave();
  jest.useRealTimers();
});

const put = (...rows: AgentMessage[]) =>
  chat.conversation.setState(({ messages }) => ({ messages: [...messages, ...rows] }));
/**
 * The client id comes first, so a row that has taken over an id of the server still shows up under
 * the name it was made with.
 */
const names = () => chat.conversation.getState().messages.map(({ id, clientId }) => clientId ?? id);

test('the messages of the server take the places of the rows that were made for them', async () => {
  const before = chat.conversation.getState().messages;
  // Neither text equals the server's: 'q5 ' has a space too many, and 'a6 be' is the beginning of
  // 'a6 begins'. Both rows must still be recognised. The third repeats the words of 'q3' but is
  // dated much later, so it has to stay a question of its own.
  put(
    { clientId: 'local_user_1', from: 'USER', type: 'TEXT', text: 'q5 ', createdAt: stored('q5').createdAt },
    {
      clientId: 'local_streaming_1',
      from: 'AI',
      type: 'TEXT',
      text: 'a6 be',
      localOnly: true,
      isStreaming: true,
    },
    { clientId: 'local_user_2', from: 'USER', type: 'TEXT', text: 'q3', createdAt: stored('q7').createdAt },
  );
  server.messages.push(stored('q5'), stored('a6', 'a6 begins'));
  await chat.sync.updateMessagesFromServer('t');

  // The last question has been asked before, but this time the server doesn't have it yet.
  expect(names()).toEqual(['q1', 'a2', 'q3', 'a4', 'local_user_1', 'local_streaming_1', 'local_user_2']);
  const { messages } = chat.conversation.getState();
  expect(messages[5]).toMatchObject({ id: 'a6', text: 'a6 begins', isStreaming: false });
  // Rows that haven't changed must remain the same objects, not equal copies.
  expect(messages.slice(0, 4).every((row, index) => row === before[index])).toBe(true);
  expect(loadedMessages('a', 't').map(({ text }) => text)).toEqual([
    'q1',
    'a2',
    'q3',
    'a4',
    'q5',
    'a6 begins',
    'q3',
  ]);
  expect((await loadChatListFromCache('mei'))[0]?.messages).toHaveLength(7);

  await chat.sync.updateMessagesFromServer('t');
  // A sync that brings nothing new leaves even the array as it was, so nobody who compares by
  // identity sees a change.
  expect(chat.conversation.getState().messages).toBe(messages);
});

test('an answer that was stopped shows once, also where the server kept other words of it', async () => {
  const kept = { clientId: 'local_interrupted_1', from: 'AI', text: 'a6 begins', localOnly: true } as const;
  put(stored('q5'));
  server.messages.push(stored('q5'), stored('a6', 'a6 beg'));
  // The row that was kept has more words than the server's copy. The copy still wins, and the two
  // don't show side by side.
  await chat.sync.updateMessagesFromServer('t', { preservedMessages: [kept] });
  expect(chat.texts().slice(4)).toEqual(['q5', 'a6 beg']);

  server.messages.pop();
  chat.conversation.setState({ messages: [stored('q5')] });
  // Now the server has no answer at all: its five messages and the kept row make six.
  await chat.sync.updateMessagesFromServer('t', { authoritative: true, preservedMessages: [kept] });
  expect(chat.texts()).toHaveLength(6);
  expect(chat.texts()).toContain('a6 begins');
});

test('what was said last stays last, though the phone’s clock is behind the server’s', async () => {
  const early = { createdAt: stored('q2').createdAt };
  // Dated like 'q2', both rows would land among the first messages if dates alone decided. They
  // have no server id either, so their place at the end has to come from the order on the screen.
  put({ ...stored('q5'), ...early, id: undefined, clientId: 'local_user_1' });
  put({ ...stored('a6'), ...early, id: undefined, clientId: 'local_streaming_1', isStreaming: true });
  server.messages.push(stored('q5'));
  await chat.sync.updateMessagesFromServer('t');
  expect(chat.texts()).toEqual(['q1', 'a2', 'q3', 'a4', 'q5', 'a6']);
});

test('an answer that was still typed out below its copy of the server shows once', async () => {
  const typed = { clientId: 'local_streaming_1', from: 'AI', type: 'TEXT', text: 'a6 beg' } as const;
  server.messages.push(stored('q5'), stored('a6', 'a6 begins'));
  // The typed row stands below the finished answer and is dated later, so neither place nor date
  // gives it away as a copy; its text is the beginning of 'a6 begins'.
  put(stored('q5'), stored('a6', 'a6 begins'), { ...typed, createdAt: stored('a7').createdAt });
  await chat.sync.updateMessagesFromServer('t');
  expect(chat.texts().slice(4)).toEqual(['q5', 'a6 begins']);
});

test('a question that the server has passed over, or never got, is shown as unsent', async () => {
  const question = { from: 'USER', type: 'TEXT', createdAt: stored('q5').createdAt } as const;
  put({ ...question, clientId: 'local_user_1', text: 'lost' });
  // 'lost' is dated before 'q7'. As the server has something later but not this question, it is
  // marked unsent at once.
  server.messages.push(stored('q7'));
  await chat.sync.updateMessagesFromServer('t');
  const unsent = { localOnly: true, isInterrupted: true };
  const shown = () => chat.conversation.getState().messages.slice(4);
  expect(shown()).toMatchObject([{ text: 'lost', ...unsent }, { id: 'q7' }]);

  // Nothing on the server is later than this one, so it might still arrive and isn't marked yet.
  put({ ...question, clientId: 'local_user_2', text: 'cut off', createdAt: stored('q8').createdAt });
  await chat.sync.updateMessagesFromServer('t');
  expect(shown().at(-1)).not.toHaveProperty('localOnly');
  // Just over two minutes: now the question is too old to be still on its way.
  await pass(121_000);
  await chat.sync.updateMessagesFromServer('t');
  expect(shown().at(-1)).toMatchObject({ text: 'cut off', ...unsent });
});

test('an answer without messages takes nothing away, and yet a question that never arrived is shown as unsent', async () => {
  put({
    clientId: 'local_user_1',
    from: 'USER',
    type: 'TEXT',
    text: 'lost',
    createdAt: stored('q8').createdAt,
  });
  // An empty list is not taken as a sign that everything was deleted, though the age of the
  // question is still judged.
  server.messages = [];
  await pass(121_000);
  await chat.sync.updateMessagesFromServer('t');
  expect(names()).toEqual(['q1', 'a2', 'q3', 'a4', 'local_user_1']);
  const unsent = { localOnly: true, isInterrupted: true };
  expect(chat.conversation.getState().messages.at(-1)).toMatchObject(unsent);
});

test('a reply that is on its way keeps its place, and one for another thread or user is dropped', async () => {
  put({ id: 'loading_1', loading: true, from: 'AI' });
  chat.conversation.setState({ threadStatus: 'PROCESSING' });
  await chat.sync.updateMessagesFromServer('t');
  expect(names().at(-1)).toBe('loading_1');

  server.delayMs = 100;
  server.messages.push(stored('q5'));
  const late = chat.sync.updateMessagesFromServer('t');
  // The user changes while the answer is under way, so what arrives belongs to somebody else and
  // is dropped.
  signIn('li');
  await pass(100);
  await late;
  expect(names()).not.toContain('q5');
});

test('what another device has deleted goes here too; a reload that failed is tried again', async () => {
  // 'a2' and 'q3' are missing between messages that the server still has, which tells a deletion
  // from a list that merely starts later.
  server.messages = [stored('q1'), stored('a4'), stored('q5')];
  server.isOutOfReach = true;
  // The read fails, but this call doesn't reject: the sync tries again by itself, after 3 seconds
  // and then after 6 more. That makes three pages, and none follow once one has succeeded.
  await chat.sync.updateMessagesFromServer('t');
  await pass(3000);
  server.isOutOfReach = false;
  expect(names()).toEqual(['q1', 'a2', 'q3', 'a4']);
  await pass(6000);
  expect(names()).toEqual(['q1', 'a4', 'q5']);
  await pass(60_000);
  expect(server.pages).toHaveLength(3);
});

test('a whole thread comes page by page, or not at all', async () => {
  server.messages = Array.from({ length: 250 }, (_, index) => stored(`q${index}`));
  await chat.sync.updateMessagesFromServer('t', { authoritative: true });
  // Pages hold 100 messages, so 250 take three reads; the last brings 50.
  expect(server.pages).toEqual([0, 100, 200]);
  expect(chat.texts()).toHaveLength(250);

  const { agentsMessage } = server.world.calls;
  server.world.calls = {
    ...server.world.calls,
    // The offset is ignored here, so the second read repeats the first page. The load has to
    // reject instead of going on, and the 250 rows stay without 'q251'.
    agentsMessage: (agent, query) =>
      agentsMessage(agent, { ...query, pagination: { offset: 0, limit: 100 } }),
  };
  server.messages.push(stored('q251'));
  await expect(chat.sync.updateMessagesFromServer('t', { authoritative: true })).rejects.toThrow('Repeated');
  expect(chat.texts()).toHaveLength(250);
});

test('older messages come when the user nears the top, until there are no more', async () => {
  server.messages = Array.from({ length: 250 }, (_, index) => stored(`q${index + 1}`));
  chat.conversation.setState({ messages: server.messages.slice(150) });
  const reach = async (index: number) => {
    // Two rows are reported as visible, and the higher index decides. Indexes count from the
    // newest message, so 99 is the oldest of 100.
    chat.older.onViewableItemsChanged({ viewableItems: [{ index }, { index: index - 5 }] });
    await pass(100);
  };
  await reach(99);
  // Until the user has scrolled, reaching the oldest row loads nothing; the call above came too
  // early.
  chat.older.onScrollBegin();
  // The newest messages are still being loaded.
  const first = chat.request.begin('');
  await reach(99);
  // No reason means that the running request wasn't cancelled to make room for older messages.
  expect(first.reason).toBeUndefined();
  chat.request.end(first);
  // With 100 rows, index 96 is not near enough to the top, while 97 below is.
  await reach(96);
  expect(chat.texts()).toHaveLength(100);
  server.delayMs = 50;
  await reach(97);
  expect(chat.texts()).toHaveLength(200);
  // The last 50 arrive with this read. After that `hasMoreBefore` is false, so reaching 249 asks
  // for nothing and the count stays at two pages.
  await reach(199);
  await reach(249);
  expect(server.pages).toHaveLength(2);
  expect(chat.texts()).toEqual(server.messages.map(({ text }) => text));
  expect(chat.conversation.getState()).toMatchObject({ hasMoreBefore: false, isLoadingOlder: false });
});

test('a deletion names a message of the server; other rows only go from the screen', async () => {
  const request = { id: 'local_instruction_request_1', from: 'USER', text: 'a plan' } as const;
  // Both rows carry the same local id. The first is known to the server through `messageId` and is
  // deleted there as 'q5'; the second must survive that, so matching on the shared id would take
  // one row too many.
  put(
    { ...request, messageId: 'q5', createdAt: stored('q5').createdAt },
    { ...request, localOnly: true, text: 'unsent' },
  );
  server.messages.push(stored('q5', 'a plan'));
  const [, answer, , , confirmed, unsent] = chat.conversation.getState().messages;

  await chat.deletion.deleteMessage(answer!);
  // This row was picked before the first deletion reloaded the thread; `deleteMessage` looks for
  // its current version by row key.
  await chat.deletion.deleteMessage(confirmed!);
  expect(server.deletions).toMatchObject([{ id: 'a2' }, { id: 'q5' }]);
  expect(chat.texts()).toEqual(expect.arrayContaining(['q1', 'q3', 'a4', 'unsent']));
  await chat.deletion.deleteMessage(unsent!);
  expect(chat.texts()).toEqual(['q1', 'q3', 'a4']);
  expect(server.deletions).toHaveLength(2);
});

test('what was being loaded while the conversation was cleared stays away', async () => {
  server.delayMs = 100;
  const late = chat.sync.updateMessagesFromServer('t');
  await pass(50);
  // The load would answer at 100 ms and the clearing at 150. Beginning to clear already moves the
  // sync epoch on, so the earlier answer is passed over and can't fill the list again.
  const cleared = chat.deletion.deleteChange();
  await pass(100);
  await late;
  expect(await cleared).toBe(true);
  expect([chat.texts(), loadedMessages('a', 't')]).toEqual([[], []]);
  expect((await loadChatListFromCache('mei'))[0]?.messages).toEqual([]);

  // Without a thread id there is nothing to ask of the server: the rows go from the screen, and
  // the count of deletions stays at one.
  chat.conversation.setState({ threadId: '', messages: [stored('q1')] });
  expect(await chat.deletion.deleteChange()).toBe(true);
  expect(chat.texts()).toEqual([]);
  expect(server.deletions).toHaveLength(1);

  chat.conversation.setState({ threadId: 't', messages: [stored('q1')] });
  server.isOutOfReach = true;
  // Both have to run together: the answer waits for the faked clock, so awaiting the deletion
  // alone would hang. The failure reaches the caller, the rows stay, and `isDeleting` is reset all
  // the same.
  await expect(Promise.all([chat.deletion.deleteChange(), pass(100)])).rejects.toMatchObject({ status: 0 });
  expect([chat.texts(), chat.conversation.getState().isDeleting]).toEqual([['q1'], false]);
});

test('a match whose conversation was cleared is asked about anew, in the same thread', async () => {
  const { registerRelationshipMatchChatSession, setRelationshipMatchChatSessionThread } =
    useAgentsStore.getState();
  registerRelationshipMatchChatSession('visit');
  const other = { threadId: 'other', accepted: true };
  setRelationshipMatchChatSessionThread('visit', 'm', { threadId: 't', accepted: true });
  setRelationshipMatchChatSessionThread('visit', 'n', other);
  await chat.deletion.deleteChange();
  // The session keeps its thread and loses just `accepted`; the match in 'other' is untouched.
  expect(useAgentsStore.getState().relationshipMatchChatSessions).toEqual({
    visit: { m: { threadId: 't', accepted: false }, n: other },
  });
});

// `chat` is assigned in `beforeEach`, after this table is built, so each case reads it inside a
// function.
test.each([
  ['clearing', () => chat.deletion.deleteChange()],
  ['deletion', () => chat.deletion.deleteMessage(chat.conversation.getState().messages[0]!)],
])('a %s also takes away what another chat has opened with meanwhile', async (_name, begin) => {
  server.messages = [stored('q1')];
  chat.conversation.setState({ messages: server.messages });
  server.delayMs = 100;
  const done = begin();
  // Leaving doesn't stop the deletion. When it finishes, it also goes through the other open
  // conversations on the same thread, where it finds 'q1' in `next`.
  chat.leave();
  const next = openChat(server);
  const question = { clientId: 'local_user_1', from: 'USER', type: 'TEXT', text: 'new' } as const;
  next.conversation.setState({ messages: [stored('q1'), question] });
  // Clearing needs one answer of 100 ms; deleting a message is followed by a reload, which takes
  // another. The new question has no server id, so neither of them removes it.
  await pass(300);
  await done;
  expect(next.texts()).toEqual(['new']);
  next.leave();
});
