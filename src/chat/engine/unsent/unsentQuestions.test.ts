/*
 * Runs chat sessions against a scripted server and follows questions from the moment they are
 * asked, through closed screens, restarts, refusals, stops, deletions and a sign-out. `openApp`
 * gives a test one server for its sessions and holds back the creation of a thread until the test
 * answers it; the request that carries the question is then played through `server.stream`.
 * Sessions of a test also share the module-level stores, so what one leaves behind the next one
 * finds. Timers are faked, so a test lets time go by with `pass` before it looks at the outcome.
 */
import { noteServerTime } from '@/core/http/serverClock';
import { clearChatListCache } from '@/core/storage/chatListCache';
import { keyValue } from '@/platform/keyValue';
import type { Profile } from '@/profiles/types';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import { answerByHand } from '@/testing/answerByHand';
import type { ChatEntryIntent } from '../ChatEntryIntent';
import { ChatSession } from '../ChatSession';
import { canSendMessage } from '../edits/workGates';
import { pass } from '../testing/openEdits';
import { quietScreen, ScriptedChat } from '../testing/scriptedChat';
import type { AgentMessage } from '../types';
import { useAgentsStore } from '../useAgentsStore';
import { forgetUnsentQuestions, loadUnsentQuestions, unsentQuestions } from './unsentQuestions';

const ACCEPTED = { accepted: true, traceId: 'tr', stoppable: true };
const mei = { id: 'mei', nickname: 'Mei' } as Profile;

// The stores and the storage belong to the module, not to a test, so they are emptied here. The
// timers are faked first, since the server's time is noted from `new Date()`: both clocks then
// start out equal, and only the tests about clocks move them apart.
beforeEach(async () => {
  jest.useFakeTimers();
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  noteServerTime(new Date().toISOString());
  useAgentsStore.getState().clearAllData();
  await forgetUnsentQuestions();
  await clearChatListCache();
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

function openApp() {
  const server = new ScriptedChat();
  const creation = answerByHand<unknown[], unknown>();
  // The call is replaced inside the `calls` that the sessions are given as part of the world, so
  // this has to happen before a chat is opened.
  Object.assign(server.world.calls, { createAgentThread: creation.call });
  const openChat = (entry: Partial<ChatEntryIntent> = {}) => {
    const session = new ChatSession({
      entry: { id: 'quilmar', content: '', ...entry },
      screen: quietScreen,
      world: server.world,
      onSignInNeeded: () => {},
      threadTitleProfileName: () => '',
    });
    // Loading rows are left out, so indexes such as `rows()[1]` in the tests count only the
    // others. A person who goes along is a row of their own in front of the question: for "Well?"
    // about Mei, index 0 is the person and index 1 the words.
    const rows = () => session.conversation.getState().messages.filter(({ loading }) => !loading);
    /** What isn't sent stands in brackets. */
    const shown = () =>
      rows().map((row) => (row.isUnsent ? `(${row.text})` : (row.text ?? row.resource?.id)));
    return { session, rows, shown };
  };
  return {
    server,
    openChat,
    makeThread: () => creation.answer({ code: 1, data: { id: 't' } }),
    failThread: () => creation.fail({ code: 'NETWORK_ERROR' }),
  };
}

/** What is stored outlives the app, and nothing else does. */
async function restart() {
  // What is still being written gets time to reach the storage before the state is thrown away.
  // The `true` replaces the whole state instead of merging into it; otherwise something held only
  // in memory could survive and hide that it was never stored.
  await pass();
  unsentQuestions.setState(unsentQuestions.getInitialState(), true);
  await loadUnsentQuestions('user');
}

const date = { year: 2027, month: 1, day: 1 };
const relationshipMatch = {
  entrySessionId: 'visit',
  assetId: 'match',
  title: '',
  relationType: '',
  participants: [],
  prompt: '',
  threadTitle: '',
};

// The screen closes while the thread is still being created, so the request can only go out after
// the session is disposed of. It has to carry the same parts that the screen showed, in the same
// order; a part without text is compared by the id of its resource, as "match" is.
test.each<[string, Partial<ChatEntryIntent>, string[]]>([
  ['a plain chat', { newChat: true }, ['Well?']],
  ['a chart', { newChat: true, source: 'profile' }, ['Well?']],
  ['a match', { newChat: true, source: 'relationship_match', relationshipMatch }, ['match', 'Well?']],
])('what was first asked in %s arrives also when its screen closes at once', async (_case, entry, parts) => {
  useProfilesDashboard.getState().updateProfileUserId(mei);
  const { server, openChat, makeThread } = openApp();
  const { session, shown } = openChat(entry);
  void session.handleSend('Well?');
  expect(shown()).toEqual(parts);
  session.dispose();
  await pass(300);
  makeThread();
  await pass();
  const { messages } = server.stream.body as { messages: { text?: string; resource?: { id: string } }[] };
  expect(messages.map(({ text, resource }) => text ?? resource?.id)).toEqual(parts);
  expect(server.stream.isClosed).toBe(false);

  // Acceptance is the turning point. Before it the stream must stay open though no screen is left,
  // or the question could be lost; after it nobody needs the stream, and the stored question has
  // to go so that it isn't offered again.
  server.stream.say(ACCEPTED);
  await pass();
  expect([server.stream.isClosed, unsentQuestions.getState().questions]).toEqual([true, []]);
});

test('so does the reading of a day, which nobody asks for twice by coming back too soon', async () => {
  const { server, openChat, makeThread } = openApp();
  const dailyGuidance = { profileId: 'mei', date, prompt: 'My day?', threadTitle: '' };
  const entry = { newChat: true, source: 'daily_guidance', content: 'My day?', dailyGuidance } as const;
  const first = openChat(entry);
  first.session.entry.takeRequests();
  await pass();
  first.session.dispose();
  // The same entry is opened again while the thread of the first visit is still being created. The
  // question is already there, without brackets because it is on its way, and `takeRequests` must
  // not ask it a second time.
  const second = openChat(entry);
  second.session.entry.takeRequests();
  await pass();
  expect(second.shown()).toEqual(['mei', 'My day?']);
  makeThread();
  await pass();
  server.stream.say(ACCEPTED);
  // The two seconds leave room for a second request to show up, which would make the number of
  // streams 2.
  await pass(2000);
  expect(server.streams).toHaveLength(1);
  expect(second.session.conversation.getState().threadId).toBe('t');
  second.session.dispose();
});

test('so does the form of a skill', async () => {
  const { server, openChat, makeThread } = openApp();
  const { session } = openChat({ newChat: true });
  // An instruction has no words to show as a row, so the request itself is checked for its name
  // and data. There is no pause before the session is disposed of: the instruction has to be taken
  // over in the same tick.
  void session.queue.generateInstruction({ resourceId: 'name', instructionData: { family: 'Lin' } });
  session.dispose();
  makeThread();
  await pass();
  expect(server.stream.body).toMatchObject({ instruction: 'name', data: { family: 'Lin' } });
  server.stream.say(ACCEPTED);
  await pass();
  expect(server.stream.isClosed).toBe(true);
});

test('without a network the form of a skill waits for the next screen', async () => {
  const { server, openChat, failThread, makeThread } = openApp();
  const first = openChat({ newChat: true });
  void first.session.queue.generateInstruction({ resourceId: 'name', instructionData: { family: 'Lin' } });
  first.session.dispose();
  failThread();
  await pass();
  expect(server.streams).toEqual([]);

  // Opening the chat is all it takes here: nothing calls `generateInstruction` again. The failed
  // creation is tried anew, which is why `makeThread` has something to answer. An unsent question,
  // by contrast, waits for `sendAgain`.
  const { session } = openChat({ newChat: true });
  await pass();
  makeThread();
  await pass();
  expect(server.stream.body).toMatchObject({ instruction: 'name', data: { family: 'Lin' } });
  expect(session.conversation.getState().waitingInstructions).toEqual([]);
  server.stream.say(ACCEPTED);
  session.dispose();
});

test('a question that was refused says so wherever its chat is opened, and is sent again as it was', async () => {
  const { server, openChat } = openApp();
  server.threads = [{ id: 't', agentId: 'quilmar' }];
  const first = openChat({ threadId: 't' });
  await pass();
  first.session.conversation.setState({ selectedProfiles: [mei] });
  void first.session.handleSend('Well?', { analyticsSkillId: 'child-name' });
  await pass();
  // Kept from the first request, because `server.stream` stands for the second one later on. The
  // two bodies have to be equal in full, though after `restart` only the storage can tell what the
  // first one held.
  const { body } = server.stream;
  server.stream.fail(503);
  await pass();
  expect(first.shown()).toEqual(['mei', '(Well?)']);
  first.session.dispose();
  await restart();

  const { session, rows, shown } = openChat({ threadId: 't' });
  await pass();
  expect(shown()).toEqual(['mei', '(Well?)']);
  // Index 1 is the question; the person stands at index 0. Sending the question again takes the
  // person along, without a second row for them.
  void session.sendAgain(rows()[1]!);
  await pass();
  expect(server.streams).toHaveLength(2);
  expect(server.stream.body).toEqual(body);
  expect(shown()).toEqual(['mei', 'Well?']);
  server.stream.say(ACCEPTED);
  await pass();
  expect(unsentQuestions.getState().questions).toEqual([]);
  session.dispose();
});

test('who was to go along with an unsent question stays with it, though they have gone with the next one', async () => {
  const { server, openChat } = openApp();
  const { session, shown } = openChat({ threadId: 't' });
  await pass();
  const ask = (text: string) => {
    session.conversation.setState({ selectedProfiles: [mei] });
    void session.handleSend(text);
    return pass();
  };
  await ask('What?');
  server.stream.fail(503);
  await pass(1000);
  await ask('Well?');
  const [question] = stored();
  // The undefined text overrides the "Well?" that the spread of the question brings along, so that
  // this row is a person and nothing else.
  const person = { type: 'RESOURCE', text: undefined, resource: { type: 'PROFILE', id: 'mei' } } as const;
  // Mei was to go with both questions, but the server has her only once, in front of "Well?". If
  // that message were taken for the row of "What?", the unsent question would lose its person, and
  // the list would no longer show her twice.
  server.messages = [{ ...question!, ...person, id: 'p' }, question!];
  server.stream.say({ ...ACCEPTED, done: true });
  await pass(5000);
  expect(shown()).toEqual(['mei', '(What?)', 'mei', 'Well?']);
  session.dispose();
});

test('questions to a thread that was deleted on another device get one of their own when one is sent again', async () => {
  const { server, openChat, makeThread } = openApp();
  const dailyGuidance = { profileId: 'mei', date, prompt: '', threadTitle: '' };
  const { session, rows, shown } = openChat({
    threadId: 'deleted',
    source: 'daily_guidance',
    dailyGuidance,
  });
  await pass();
  for (const text of ['My day?', 'Well?', 'What?']) {
    void session.handleSend(text);
    await pass();
    server.stream.fail(404);
    await pass(1000);
  }
  expect(shown()).toEqual(['mei', '(My day?)', '(Well?)', '(What?)']);
  // Index 2 is "Well?", after the person and "My day?". The question sent again moves to the end,
  // behind "What?", which stays unsent.
  void session.sendAgain(rows()[2]!);
  await pass();
  makeThread();
  await pass();
  expect([server.stream.body, shown()]).toMatchObject([
    { threadId: 't' },
    ['mei', '(My day?)', '(What?)', 'Well?'],
  ]);
  server.stream.say(ACCEPTED);
  await pass();
  // The two that weren't sent again move to the new thread as well; left with the deleted one,
  // they would belong to no chat that can be opened. The empty object stands for the person in
  // front of "My day?", since the number of rows has to match too.
  expect(unsentQuestions.getState().questions).toMatchObject([
    { threadId: 't', rows: [{}, { text: 'My day?' }] },
    { threadId: 't', rows: [{ text: 'What?' }] },
  ]);
  session.dispose();
});

test.each([
  ['behind', 600_000],
  ['ahead of', -600_000],
])('it keeps its place, though the phone’s clock is %s the server’s', async (_case, lead) => {
  // Shows why the phone's own time can't decide the order. With a lead of 600,000 ms "Hello" is
  // stamped ten minutes after the phone's now, so a question asked two seconds later would stand
  // above it. With −600,000 ms "Later" is stamped almost ten minutes before the question and would
  // stand above that instead. Both come out right only when the question is placed by the server's
  // time.
  const { server, openChat } = openApp();
  const say = (id: string): AgentMessage => {
    const createdAt = new Date(Date.now() + lead).toISOString();
    return { id, threadId: 't', from: 'AI', text: id, createdAt };
  };
  noteServerTime(say('').createdAt);
  server.threads = [{ id: 't', agentId: 'quilmar' }];
  server.messages = [say('Hello')];
  const first = openChat({ threadId: 't' });
  await pass(2000);
  void first.session.handleSend('Well?');
  await pass();
  server.stream.fail(503);
  await pass(2000);
  expect(first.shown()).toEqual(['Hello', '(Well?)']);
  server.messages = [...server.messages, say('Later')];
  await pass(100_000);
  expect(first.shown()).toEqual(['Hello', '(Well?)', 'Later']);
  first.session.dispose();

  const openAnew = async () => {
    const { session, shown } = openChat({ threadId: 't' });
    await pass();
    expect(shown()).toEqual(['Hello', '(Well?)', 'Later']);
    session.dispose();
  };
  // The first visit may use what was cached, the second has to do with the server and the stored
  // question alone. The place must not depend on which of them the messages came from.
  await openAnew();
  await clearChatListCache();
  useAgentsStore.getState().clearAllData();
  await openAnew();
});

test('a question that the thread has after all is never sent again, though the phone’s clock is ahead', async () => {
  const { server, openChat } = openApp();
  // By the phone's clock the message is 600 s older than the question, and `findArrived` allows
  // for only 300 s. The two are recognized as one only if the time of the question is reckoned by
  // the server's clock.
  const createdAt = new Date(Date.now() - 600_000).toISOString();
  noteServerTime(createdAt);
  server.threads = [{ id: 't', agentId: 'quilmar' }];
  const { session, rows, shown } = openChat({ threadId: 't' });
  await pass();
  void session.handleSend('Well?');
  await pass();
  server.stream.fail(504);
  await pass();
  // A 504 doesn't tell whether the question got through. Here it did, so `sendAgain` has to look
  // into the thread first: the number of streams stays at 1 and the row loses its brackets.
  server.messages = [{ id: 'q', threadId: 't', from: 'USER', type: 'TEXT', text: 'Well?', createdAt }];
  void session.sendAgain(rows()[0]!);
  await pass();
  expect([shown(), server.streams.length]).toEqual([['Well?'], 1]);
  session.dispose();
});

test('a stop while the thread is asked for an unsent question leaves it unsent, and lets people ask on', async () => {
  const { server, openChat } = openApp();
  const { session, rows, shown } = openChat({ threadId: 't' });
  await pass();
  void session.handleSend('Well?');
  await pass();
  server.stream.fail(503);
  await pass();
  // Slowed down only now, so that the first loading isn't affected. `sendAgain` then waits 2000 ms
  // for the thread, and the stop comes after 1000 ms, in the middle of it.
  answerLate(server);
  void session.sendAgain(rows()[0]!);
  await pass(1000);
  session.stop();
  await pass();
  void session.handleSend('What?');
  // Long enough for the late answer to come in. It must not set off the stopped question after
  // all, so the second stream is that of "What?".
  await pass(5000);
  expect(server.streams.map(({ body }) => body)).toMatchObject([
    { messages: [{ text: 'Well?' }] },
    { messages: [{ text: 'What?' }] },
  ]);
  expect(shown()).toEqual(['(Well?)', 'What?']);
  server.stream.say(ACCEPTED);
  session.dispose();
});

test('without a network a first question waits where it was asked, until it is deleted', async () => {
  const { openChat, failThread } = openApp();
  const first = openChat({ newChat: true });
  void first.session.handleSend('Well?');
  failThread();
  await pass();
  expect(first.shown()).toEqual(['(Well?)']);
  first.session.dispose();
  await restart();

  // Opened without a thread and without asking for a new chat: a question that has no thread yet
  // is found all the same.
  const second = openChat();
  expect(second.shown()).toEqual(['(Well?)']);
  await second.session.deletion.deleteMessage(second.rows()[0]!);
  second.session.dispose();
  // Restarting once more shows that the deletion has reached the storage, and not just the list on
  // the screen.
  await restart();
  const third = openChat();
  expect(third.shown()).toEqual([]);
  third.session.dispose();
});

test.each<[string, Partial<ChatEntryIntent>]>([
  ['', {}],
  [' about a chart', { source: 'profile' }],
])(
  'a conversation%s that is left for a new one keeps its unsent question for the next visit',
  async (_case, topic) => {
    useProfilesDashboard.getState().updateProfileUserId(mei);
    const { openChat, failThread } = openApp();
    const first = openChat({ newChat: true, ...topic });
    void first.session.handleSend('Well?');
    failThread();
    await pass();
    expect(first.session.leaveForNewChat()).toBe(true);
    // The entry for the new chat is read from the store after `leaveForNewChat`. The new session
    // opens before the old one is disposed of, so for a moment both are there, and the old
    // question must not slip into the new list.
    const second = openChat(useAgentsStore.getState().agentChatUserId);
    first.session.dispose();
    await pass();
    expect(second.shown()).toEqual([]);
    void second.session.handleSend('What?');
    failThread();
    await pass();
    expect(second.shown()).toEqual(['(What?)']);
    second.session.dispose();

    // A later visit brings both together, in the order in which they were asked, though they come
    // from two conversations.
    const third = openChat({ newChat: true, ...topic });
    expect(third.shown()).toEqual(['(Well?)', '(What?)']);
    third.session.dispose();
  },
);

test('who asks the same about somebody else has asked two questions, which both stay', async () => {
  const { openChat, failThread } = openApp();
  const { session, shown } = openChat({ newChat: true });
  const ask = async (id: string) => {
    session.conversation.setState({ selectedProfiles: [{ ...mei, id }] });
    void session.handleSend('Well?');
    failThread();
    await pass();
  };
  await ask('mei');
  await ask('jun');
  expect(shown()).toEqual(['mei', '(Well?)', 'jun', '(Well?)']);
  // The same words about the same person add nothing to the list. The first two differ only in the
  // id of the profile, which is enough to keep them apart.
  await ask('jun');
  expect(shown()).toEqual(['mei', '(Well?)', 'jun', '(Well?)']);
  session.dispose();
});

test('nothing of it is left after a sign-out, and nobody goes on sending', async () => {
  const { server, openChat, makeThread } = openApp();
  const { session } = openChat({ newChat: true });
  void session.handleSend('A secret?');
  session.dispose();
  await pass();
  // Reads the whole storage whatever the keys are, so that a copy left under another key would be
  // noticed. Within this test the name hides the `stored` of the module.
  const stored = async () => JSON.stringify(await keyValue.getMany(await keyValue.keys()));
  // Without this check the last one would also pass if the question had never been stored.
  expect(await stored()).toContain('A secret?');
  server.userId = '';
  await forgetUnsentQuestions();
  // The thread is made only after the sign-out. The sending that waited for it must find that its
  // user is gone and stop there.
  makeThread();
  await pass();
  expect(server.streams).toEqual([]);
  expect(await stored()).not.toContain('A secret?');
});

/** The server has taken the question of a moment ago. */
const stored = (): AgentMessage[] => [
  { id: 'q', threadId: 't', from: 'USER', type: 'TEXT', text: 'Well?', createdAt: new Date().toISOString() },
];

/** Until the server has it. */
async function askInThread({ server, openChat }: ReturnType<typeof openApp>) {
  const chat = openChat({ threadId: 't' });
  await pass();
  void chat.session.handleSend('Well?');
  await pass();
  // The acceptance names no message, so the row on the screen doesn't learn the id "q" from it.
  // When the messages are loaded, the two have to be recognized as the same, or the question would
  // stand there twice.
  server.stream.say(ACCEPTED);
  server.messages = stored();
  return chat;
}

test('a question that comes with the late messages of its thread stands there once', async () => {
  const app = openApp();
  // Has to come before the chat is opened, so that the first loading is the slow one and its
  // answer arrives after the question was asked.
  answerLate(app.server);
  const { session, shown } = await askInThread(app);
  await pass(2000);
  expect(shown()).toEqual(['Well?']);
  session.dispose();
});

test('so does one that comes with the older messages, where the newest couldn’t be loaded', async () => {
  const app = openApp();
  // Only the first call fails. The spy then falls through to the scripted server, so the question
  // comes in with `loadOlderMessages`.
  jest.spyOn(app.server.world.calls, 'agentsMessage').mockRejectedValueOnce(new Error('no network'));
  const { session, shown } = await askInThread(app);
  await session.history.loadOlderMessages();
  expect(shown()).toEqual(['Well?']);
  session.dispose();
});

test('who deletes an unsent question while the messages are being loaded gets to see them all the same', async () => {
  const { server, openChat } = openApp();
  server.messages = stored();
  const first = openChat({ threadId: 't' });
  await pass();
  void first.session.handleSend('What?');
  await pass();
  server.stream.fail(503);
  await pass();
  first.session.dispose();

  answerLate(server);
  server.messages = [...server.messages, { ...server.messages[0]!, id: 'r', from: 'AI', text: 'Well.' }];
  const { session, rows, shown } = openChat({ threadId: 't' });
  await pass();
  expect(shown()).toEqual(['Well?', '(What?)']);
  // The loading begun on opening still has more than a second to go. Deleting a row meanwhile must
  // not make its answer count as outdated, or "Well." would be missing.
  void session.deletion.deleteMessage(rows()[1]!);
  await pass(5000);
  expect(shown()).toEqual(['Well?', 'Well.']);
  session.dispose();
});

test.each([
  ['was refused', (app: ReturnType<typeof openApp>) => app.server.stream.fail(503)],
  ['was stopped', (_app: unknown, stop: () => void) => stop()],
])('who deletes a question that %s can ask on at once, though the server is silent', async (_case, end) => {
  const app = openApp();
  const { session, rows, shown } = app.openChat({ threadId: 't' });
  await pass();
  void session.handleSend('Well?');
  await pass();
  // `stop` is handed over without its session, so it has to work when called as a bare function.
  end(app, session.stop);
  await pass();
  jest.spyOn(app.server.world.calls, 'agentsMessage').mockReturnValue(new Promise(() => {}));
  // Neither awaited nor followed by a `pass`: reading the messages hangs for good from here on,
  // and both the row and the block on sending have to be gone in the same tick.
  void session.deletion.deleteMessage(rows()[0]!);
  expect([shown(), canSendMessage(session.conversation.getState())]).toEqual([[], true]);
  session.dispose();
});

/**
 * Stops before the server has accepted anything, so the device can't know whether the question got
 * through. Tests settle that by hand, by putting the message into `server.messages` or leaving it
 * out.
 */
async function askAndStop(session: ChatSession, text = 'Well?') {
  void session.handleSend(text);
  await pass();
  session.stop();
  await pass();
}

/** Has the server delete what it is told to. */
function allowDeletions(server: ScriptedChat) {
  // Takes away one message per call, so the number of calls tells how many were deleted. A call
  // without an id removes nothing here, since the messages of the script have ids.
  const deletions = jest.fn(async ({ id }: { id?: string }) => {
    server.messages = server.messages.filter((message) => message.id !== id);
    return { code: 1, data: { result: true } };
  });
  Object.assign(server.world.calls, { clearAgentMessages: deletions });
  server.threads = [{ id: 't', agentId: 'quilmar' }];
  return deletions;
}

test('a question that was deleted on its way stays away when it arrives, unless it was asked again', async () => {
  const { server, openChat } = openApp();
  const deletions = allowDeletions(server);
  const { session, rows, shown } = openChat({ threadId: 't' });
  await pass();
  const askAndDelete = async () => {
    await askAndStop(session);
    await session.deletion.deleteMessage(rows()[0]!);
  };
  await askAndDelete();
  // The question turns up after its deletion, together with a reply. Both have to go, which makes
  // two calls, one for "q" and one for "r".
  server.messages = [...stored(), { ...stored()[0]!, id: 'r', from: 'AI', text: 'Well.' }];
  await pass(100_000);
  expect([shown(), server.messages]).toEqual([[], []]);
  expect(deletions).toHaveBeenCalledTimes(2);

  await askAndDelete();
  // Asking again takes the deletion back. The message that arrives next counts as the new
  // question, even in another session, so it stays and the calls remain at 2.
  void session.handleSend('Well?');
  await pass();
  session.dispose();
  const next = openChat({ threadId: 't' });
  server.messages = stored();
  await pass(100_000);
  expect(next.shown()).toEqual(['Well?']);
  expect(deletions).toHaveBeenCalledTimes(2);
  next.session.dispose();
});

test('a question that was stopped is also deleted where the server has it, but not another that says the same', async () => {
  const { server, openChat } = openApp();
  const deletions = allowDeletions(server);
  const { session, rows, shown } = openChat({ threadId: 't' });
  await pass();
  await askAndStop(session);
  server.messages = stored();
  void session.deletion.deleteMessage(rows()[0]!);
  await pass();
  expect([shown(), server.messages]).toEqual([[], []]);

  // Asked twice, but the server has only one of them. After one is deleted, the single message
  // stands for the one that remains: deleting it too would raise the calls to 2 and leave the list
  // empty.
  await askAndStop(session);
  await askAndStop(session);
  server.messages = stored();
  void session.deletion.deleteMessage(rows()[0]!);
  await pass(100_000);
  expect(shown()).toEqual(['Well?']);
  expect(deletions).toHaveBeenCalledTimes(1);
  session.dispose();
});

test('who deletes an unsent question that has arrived while its menu was open deletes it on the server', async () => {
  const { server, openChat } = openApp();
  allowDeletions(server);
  const { session, rows, shown } = openChat({ threadId: 't' });
  await pass();
  void session.handleSend('Well?');
  await pass();
  server.stream.fail(504);
  await pass();
  // Taken before the question arrives, as an open menu would hold it. By the time of the deletion
  // this row is out of date, and the message "q" has to be found from it.
  const [question] = rows();
  server.messages = stored();
  await pass(100_000);
  await session.deletion.deleteMessage(question!);
  expect([shown(), server.messages]).toEqual([[], []]);
  session.dispose();
});

test('several of them stay away, also when they arrive together while something else is deleted', async () => {
  const { server, openChat } = openApp();
  allowDeletions(server);
  const [message] = stored();
  server.messages = [{ ...message!, id: 'e', text: 'Earlier?' }];
  const { session, rows, shown } = openChat({ threadId: 't' });
  await pass();
  // "Earlier?" stays at index 0, and each question is deleted before the next one is asked, so the
  // new one is at index 1 both times.
  for (const text of ['Well?', 'What?']) {
    await askAndStop(session, text);
    await session.deletion.deleteMessage(rows()[1]!);
  }
  server.messages = [...server.messages, ...stored(), { ...message!, id: 'w', text: 'What?' }];
  await session.deletion.deleteMessage(rows()[0]!);
  await pass(2000);
  expect([shown(), server.messages]).toEqual([[], []]);
  session.dispose();
});

// A minute is within the 300 s that `findArrived` allows for, so in the first case the time alone
// wouldn't rule the older question out. A day is far beyond it.
test.each([
  ['was stopped without a network', false, 60_000],
  ['was refused', true, 86_400_000],
])('a question that %s takes along no older one that couldn’t be loaded', async (_case, isOnline, age) => {
  const { server, openChat } = openApp();
  allowDeletions(server);
  const question = { ...stored()[0]!, createdAt: new Date(Date.now() - age).toISOString() };
  const older: AgentMessage[] = [question, { ...question, id: 'r', from: 'AI', text: 'Well.' }];
  server.messages = older;
  const reads = jest.spyOn(server.world.calls, 'agentsMessage').mockRejectedValue(new Error('no network'));
  const { session, rows } = openChat({ threadId: 't' });
  await pass();
  void session.handleSend('Well?');
  await pass();
  // In the refused case messages can be read again before the deletion, which therefore meets the
  // older question with the same words. In the stopped case they can be read only afterwards, when
  // a deletion still waiting for its question might take the older one for it.
  if (isOnline) {
    server.stream.fail(503);
    reads.mockRestore();
  } else session.stop();
  await pass();
  await session.deletion.deleteMessage(rows()[0]!);
  reads.mockRestore();
  await pass(100_000);
  expect(server.messages).toEqual(older);
  session.dispose();
});

test('what is asked in a chat above, while the conversation is being cleared, is no part of what goes', async () => {
  const { server, openChat } = openApp();
  const clearing = answerByHand<unknown[], unknown>();
  Object.assign(server.world.calls, { clearAgentMessages: clearing.call });
  const below = openChat({ threadId: 't' });
  await pass();
  // Held open until `clearing` is answered. The question from above is asked and refused in
  // between, so clearing may take only what was there when it began; the unsent question then
  // shows in both sessions.
  void below.session.clear();
  const above = openChat({ threadId: 't' });
  await pass();
  void above.session.handleSend('Well?');
  await pass();
  server.stream.fail(503);
  clearing.answer({ code: 1, data: { result: true } });
  await pass();
  expect([below.shown(), above.shown()]).toEqual([['(Well?)'], ['(Well?)']]);
  above.session.dispose();
  below.session.dispose();
});

test('a first question that is deleted before there is a thread is never sent', async () => {
  const { server, openChat, makeThread } = openApp();
  const first = openChat({ newChat: true });
  void first.session.handleSend('Well?');
  first.session.dispose();
  // The second session finds the question while it is still waiting for its thread. Deleting it
  // there has to reach the sending that the first session began, which would otherwise go on once
  // the thread is made.
  const { session, rows, shown } = openChat();
  await session.deletion.deleteMessage(rows()[0]!);
  makeThread();
  await pass();
  expect([shown(), server.streams]).toEqual([[], []]);
  session.dispose();
});

test('where only its words are deleted, the person who would have gone along stands there as not sent', async () => {
  const { openChat, makeThread } = openApp();
  const first = openChat({ newChat: true });
  first.session.conversation.setState({ selectedProfiles: [mei] });
  void first.session.handleSend('Well?');
  first.session.dispose();
  const { session, rows } = openChat();
  await session.deletion.deleteMessage(rows()[1]!);
  makeThread();
  await pass();
  // The rows are compared directly, because `shown` would put the missing text of an unsent person
  // in brackets and not their id.
  expect(rows()).toMatchObject([{ resource: { id: 'mei' }, isUnsent: true }]);
  session.dispose();
});

function answerLate({ world: { calls } }: ScriptedChat) {
  // The real call is taken before the spy replaces it; looked up later, it would be the spy
  // calling itself. It runs only after the wait, so the answer holds what the server has two
  // seconds after being asked, not what it had at the time.
  const { agentsMessage } = calls;
  jest.spyOn(calls, 'agentsMessage').mockImplementation(async (...asked) => {
    await new Promise((resolve) => setTimeout(resolve, 2000));
    return agentsMessage(...asked);
  });
}
