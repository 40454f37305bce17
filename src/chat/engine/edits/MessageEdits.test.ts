/*
 * Takes edits of a question through chats that share one simulated server and a faked clock, and
 * checks when the thread is locked, which messages it shows and what stays in storage. A test
 * reports the progress of `notice` to `edits`, changes what the server holds or whether it can be
 * reached, and moves time on with `pass`, since the retries hang on timers. Server and list of
 * screens are new for each test, but key-value storage outlives a chat, so the clean-up matters as
 * much as the set-up.
 */
import { useAuthStore } from '@/core/session/useAuthStore';
import { keyValue } from '@/platform/keyValue';
import { openChat, pass, signIn, stored, ThreadOnServer } from '../testing/openEdits';

const MINUTE = 60_000;
const STORED = 'agent_chat_message_replacements_v1_mei';
const notice = {
  agentId: 'a',
  threadId: 't',
  replaceMessageId: 'q3',
  replacementTransactionId: 'edit',
  expectedText: 'new',
};

let server: ThreadOnServer;
let screens: ReturnType<typeof openChat>[];
const open = async () => {
  const chat = openChat(server);
  screens.push(chat);
  // Stored edits are read asynchronously, so a chat is handed out after that read. A test that
  // cares about the moment before it calls `openChat` itself.
  await pass();
  return chat;
};

beforeEach(() => {
  jest.useFakeTimers();
  for (const level of ['log', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  signIn();
  server = new ThreadOnServer();
  server.messages = ['q1', 'a2', 'q3', 'a4', 'q5', 'a6'].map((id) => stored(id));
  screens = [];
});
afterEach(async () => {
  // Nothing of a test may stay fenced off: the screens leave, and one more settles what they have left.
  for (const chat of screens) chat.leave();
  // A record left here would be restored by the next test and lock 't' from its start.
  await keyValue.remove(STORED);
  jest.useRealTimers();
});

/**
 * The id alone can't settle an edit: the question comes back as 'q3' in one case and as 'q8' in
 * the other, with the same new text.
 */
const edited = {
  'keeps the id of the question': [stored('q3', 'new'), stored('a7')],
  'makes a new message of the question': [stored('q8', 'new'), stored('a9')],
};

test.each(Object.entries(edited))('an edit is settled where the server %s', async (_mode, turn) => {
  const chat = await open();
  await chat.edits.onReplaceStarted(notice);
  expect(chat.isLocked()).toBe(true);
  chat.edits.onReplaceUncertain(notice);
  expect(chat.toasts).toEqual(['agent:tool.editPending']);

  // The pause doubles after a read that doesn't show the edit: reads fall at 3, 9, 21 and 45
  // seconds, which makes the four pages below.
  await pass(3000 + 6000 + 12_000 + 24_000);
  expect(chat.texts()).toHaveLength(6);
  expect(server.pages).toHaveLength(4);

  server.messages = [stored('q1'), stored('a2'), ...turn];
  // Doubling would make the fifth pause 48 seconds, but it is capped at 30: after 29 the thread is
  // still locked, and one second more settles it.
  await pass(29_000);
  expect(chat.isLocked()).toBe(true);
  expect(chat.onSettled).not.toHaveBeenCalled();
  await pass(1000);
  expect(chat.texts()).toEqual(['q1', 'a2', 'new', turn[1]!.text]);
  // More of the answer may be on its way.
  expect(chat.onSettled).toHaveBeenCalledTimes(1);
  expect(chat.isLocked()).toBe(false);
  expect(await keyValue.get(STORED)).toBeNull();
});

test('an edit that the server never took is given up after ten minutes, but not while it is at work', async () => {
  const chat = await open();
  await chat.edits.onReplaceStarted(notice);
  chat.edits.onReplaceAccepted(notice);
  chat.conversation.setState({ messages: [stored('q1'), stored('a2'), stored('q3', 'new')] });
  server.status = 'PROCESSING';
  // Twelve minutes are past the limit of ten, yet while the server is processing there is neither
  // an unlock nor a toast.
  await pass(12 * MINUTE);
  expect([chat.isLocked(), chat.toasts]).toEqual([true, []]);

  server.status = 'IDLE';
  await pass(MINUTE);
  expect(chat.toasts).toEqual(['agent:tool.editFailed']);
  expect(chat.texts()).toEqual(['q1', 'a2', 'q3', 'a4', 'q5', 'a6']);
  expect(chat.isLocked()).toBe(false);
});

test('an edited question that never got its answer is no failed edit', async () => {
  const chat = await open();
  await chat.edits.onReplaceStarted(notice);
  server.messages = [stored('q1'), stored('a2'), stored('q3', 'new')];
  // Past the limit again, but the server holds 'q3' with the new words. That shows the edit was
  // taken, so the wait ends without an error.
  await pass(11 * MINUTE);
  expect([chat.isLocked(), chat.toasts, chat.texts()]).toEqual([false, [], ['q1', 'a2', 'new']]);
});

test('after a failed edit the old messages come back, however long the network takes', async () => {
  const chat = await open();
  await chat.edits.onReplaceStarted(notice);
  chat.edits.onReplaceAccepted(notice);
  chat.conversation.setState({ messages: [stored('q3', 'new')] });
  server.isOutOfReach = true;
  // `definitive` is what starts the taking back: without it `onReplaceFailed` stops after the
  // toast.
  chat.edits.onReplaceFailed({ ...notice, accepted: true, definitive: true });
  await pass(5 * MINUTE);
  expect(chat.isLocked()).toBe(true);
  server.isOutOfReach = false;
  await pass(30_000);
  expect([chat.isLocked(), chat.texts()[2]]).toEqual([false, 'q3']);
});

test('an edit that failed after the server had taken it may still show up', async () => {
  const chat = await open();
  await chat.edits.onReplaceStarted(notice);
  chat.edits.onReplaceAccepted(notice);
  chat.edits.onReplaceFailed({ ...notice, accepted: true, definitive: true });
  // `onSettled` is called for `accepted` failures once `takeBack` is through, so the promises have
  // to run first.
  await pass();
  expect([chat.isLocked(), chat.onSettled.mock.calls.length]).toEqual([false, 1]);
});

test('any reload of the thread settles the edit, and an older one that is still under way changes nothing', async () => {
  const chat = await open();
  server.delayMs = 1000;
  const late = chat.sync.updateMessagesFromServer('t');
  await chat.edits.onReplaceStarted(notice);
  chat.edits.onReplaceAccepted(notice);
  const shown = [stored('q1'), stored('a2'), stored('q3', 'new')];
  chat.conversation.setState({ messages: shown });
  await pass(1000);
  await late;
  // The late read began before the edit, so its answer is dropped. `toBe` asks for the same array:
  // not even an equal list may have taken its place.
  expect(chat.conversation.getState().messages).toBe(shown);

  server.messages = [...shown, stored('a7')];
  void chat.sync.updateMessagesFromServer('t');
  // Two seconds have passed since the edit began, and the settling's own first read is due at
  // three: the reload alone has settled it.
  await pass(1000);
  expect([chat.isLocked(), chat.texts()]).toEqual([false, ['q1', 'a2', 'new', 'a7']]);
});

test('an edit outlives the app', async () => {
  const before = await open();
  await before.edits.onReplaceStarted(notice);
  before.leave();
  await expect(before.edits.onReplaceStarted(notice)).rejects.toThrow();

  const chat = openChat(server);
  screens.push(chat);
  // Asked before `pass`: until the stored edits are back, a sync could load messages without
  // knowing of this one. Afterwards it may start although the thread is locked, since a reload can
  // settle the edit.
  expect(chat.pending.canStartMessageSync()).toBe(false);
  await pass();
  expect([chat.pending.canStartMessageSync(), chat.isLocked()]).toEqual([true, true]);
  server.messages = [stored('q1'), stored('a2'), stored('q3', 'new'), stored('a7')];
  await pass(3000);
  expect([chat.isLocked(), chat.texts()]).toEqual([false, ['q1', 'a2', 'new', 'a7']]);
});

test('of two screens on one thread one settles the edit; the other takes over when that one goes', async () => {
  const below = await open();
  const above = await open();
  await above.edits.onReplaceStarted(notice);
  expect(below.isLocked()).toBe(true);
  await expect(
    below.edits.onReplaceStarted({ ...notice, replacementTransactionId: 'other' }),
  ).rejects.toThrow('already active');

  const third = await open();
  await pass(1000 + 2000);
  expect(third.pending.canStartMessageSync()).toBe(false);
  third.leave();

  above.leave();
  await pass();
  // `below` didn't start this edit, yet it does the reading from now on and finds the new words
  // after three seconds.
  server.messages = [stored('q3', 'new'), stored('a7')];
  await pass(3000);
  expect([below.isLocked(), below.texts()]).toEqual([false, ['new', 'a7']]);
});

test('an edit that was left behind is settled from another conversation, too: a chat above that one waits for it', async () => {
  const below = await open();
  await below.edits.onReplaceStarted(notice);
  // The list of 'other' is empty and has to stay so: the messages that settle 't' must not land in
  // a thread they don't belong to.
  below.conversation.setState({ threadId: 'other', messages: [] });
  const above = await open();
  expect(above.pending.canStartMessageSync()).toBe(false);
  server.messages = [stored('q3', 'new'), stored('a7')];
  await pass(MINUTE);
  expect([above.pending.canStartMessageSync(), above.isLocked(), below.texts()]).toEqual([true, false, []]);
});

test('each user finds their own edits, and damaged ones stop nobody', async () => {
  const chat = await open();
  await chat.edits.onReplaceStarted(notice);
  useAuthStore.setState({ isAuthenticated: false });
  expect([chat.isLocked(), chat.pending.canStartMessageSync()]).toEqual([false, true]);

  await keyValue.set('agent_chat_message_replacements_v1_li', '{"no":"list"}');
  signIn('li');
  expect(chat.pending.canStartMessageSync()).toBe(false);
  await pass();
  expect([chat.isLocked(), chat.pending.canStartMessageSync()]).toEqual([false, true]);
  // Another try would find the same unreadable value, so it is replaced by an empty list, which
  // leaves no entry under the key.
  expect(await keyValue.get('agent_chat_message_replacements_v1_li')).toBeNull();

  const [record] = JSON.parse((await keyValue.get(STORED))!) as object[];
  const damaged = [
    null,
    { ...record, threadId: 'x', state: 'odd' },
    { ...record, threadId: 'y', expectedText: ' ' },
  ];
  // Bad entries are dropped singly and don't spoil the rest. Of the two good records for 't' the
  // first one counts, so 'second' is passed over.
  await keyValue.set(STORED, JSON.stringify([...damaged, record, { ...record, transactionId: 'second' }]));
  signIn('mei');
  await pass();
  expect(chat.pending.of('t')).toEqual(record);
  expect([chat.pending.of('x'), chat.pending.of('y')]).toEqual([undefined, undefined]);
});
