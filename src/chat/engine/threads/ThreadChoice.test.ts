/*
 * Checks which thread a question ends up in, and what is left behind when none can be had.
 * ThreadChoice runs with the real agents store and caches, while creation and search of threads
 * wait until a test answers them. That gap is where the tests act: they stop the send, open
 * another thread, change the user or send a second time. Afterwards they compare what was sent,
 * what was asked of the server, the listed threads and the state of the conversation.
 */
import { loadChatListFromCache } from '@/core/storage/chatListCache';
import { loadThreadsFromCache } from '@/core/storage/threadCache';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import { answerByHand } from '@/testing/answerByHand';
import type { ChatEntryIntent } from '../ChatEntryIntent';
import { chatWorld, type ChatWorld } from '../ChatWorld';
import { createConversation } from '../Conversation';
import type { ChatSendOptions } from '../sending';
import type { AgentThread } from '../types';
import { useAgentsStore } from '../useAgentsStore';
import { ThreadChoice } from './ThreadChoice';

/**
 * Put back before each test with replace on, so that no entry, thread or match session is left
 * from the test before.
 */
const untouched = useAgentsStore.getState();
const store = useAgentsStore.getState;
/**
 * Stands first in the list, so a question without a topic has to pass over it to reach the plain
 * thread.
 */
const topicThread: AgentThread = { id: 'topic', agentId: 'quilmar', tags: ['p0'], updatedAt: '2026-01-02' };
const plainThread: AgentThread = { id: 'plain', agentId: 'quilmar', updatedAt: '2026-01-01' };

beforeEach(() => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  useAgentsStore.setState(untouched, true);
  useAgentsStore.setState({
    listData: [{ id: 'quilmar', name: 'Ming' }],
    threadsByAgentId: { quilmar: [topicThread, plainThread] },
  });
  useProfilesDashboard.getState().clearAllData();
});

/**
 * Promise callbacks that are due run before setImmediate, so work that needs no further answer is
 * done by then.
 */
const settled = () => new Promise(setImmediate);

/** Chat screens that share a server. */
function openApp(entry: Partial<ChatEntryIntent> = {}) {
  // The entry goes into the store, and openScreen reads it there when a screen is made. A later
  // openApp therefore changes the entry for new screens of an earlier one too.
  store().updateAgentChatUserId({ id: 'quilmar', content: '', ...entry });
  const creation = answerByHand<Parameters<ChatWorld['calls']['createAgentThread']>, unknown>();
  const searched = answerByHand<unknown[], unknown>();
  // An object, so that a test can change the user while a request is on its way.
  const user = { id: 'mei' };
  const world = {
    ...chatWorld,
    userId: () => user.id,
    calls: {
      ...chatWorld.calls,
      createAgentThread: creation.call as ChatWorld['calls']['createAgentThread'],
      searchAgentThreads: searched.call as ChatWorld['calls']['searchAgentThreads'],
    },
  };
  const openScreen = (threadId = '') => {
    const conversation = createConversation('quilmar', threadId, store().agentChatUserId);
    conversation.setState({ isLoading: false });
    const sent: { text: string; threadId?: string; options?: ChatSendOptions }[] = [];
    const expected: string[] = [];
    const toasts: string[] = [];
    const choice = new ThreadChoice({
      conversation,
      world,
      engine: {
        stop: () => {},
        // push returns the new length, which is at least 1, so this engine accepts whatever it is
        // sent.
        send: async (text, id, options) => sent.push({ text, threadId: id, options }) > 0,
      },
      screen: {
        // Key and values in a row, as in 'agent:threadTitle Lin', let a test see both without the
        // real texts.
        translate: (key, values) => [key, ...Object.values(values ?? {})].join(' '),
        toast: (_, text) => void toasts.push(text),
        setText: () => {},
      },
      threadMessages: { expectNewThread: (id) => void expected.push(id) },
      polling: { stopPolling: () => {} },
    });
    return { conversation, choice, sent, expected, toasts };
  };
  // Later than the dates of the two listed threads: the tests expect the newest first, so a made
  // thread leads the list.
  const make = (id: string) => creation.answer({ code: 1, data: { id, updatedAt: '2026-02-01' } });
  return { creation, searched, user, openScreen, make };
}

const listed = () => store().threadsByAgentId.quilmar?.map(({ id }) => id);

test('a question goes to the open thread, else to the plain one, and to a new one after "new chat"', async () => {
  const { creation, openScreen, make } = openApp();
  const { conversation, choice, sent, expected } = openScreen();
  expect(await choice.handleSend('One')).toBe(true);
  // From here the plain thread, which took 'One', no longer counts, and a thread has to be made.
  choice.createDailyChat();
  const sending = choice.handleSend('Two', { replaceLocalClientIds: ['', 'local_1'], analyticsSkillId: 's' });
  // Checked before the server has answered: the wait for a thread already shows as loading.
  expect(conversation.getState()).toMatchObject({
    isLoading: true,
    reply: { thinking: 'loading' },
  });
  // 'Two' still waits for its thread, so this one is refused and leaves no trace in what was sent.
  expect(await choice.handleSend('Twice')).toBe(false);
  make('new');
  expect(await sending).toBe(true);
  // The conversation now has the thread 'new', so this needs no second creation.
  await choice.handleSend('Three');
  expect(creation.asked).toMatchObject([['quilmar', { title: 'agent:dailyChat' }, {}]]);
  // The empty id among the local ones is dropped, and options that hold nothing are left out.
  expect(sent).toEqual([
    { text: 'One', threadId: 'plain', options: {} },
    { text: 'Two', threadId: 'new', options: { replaceLocalClientIds: ['local_1'], analyticsSkillId: 's' } },
    { text: 'Three', threadId: 'new', options: {} },
  ]);
  expect(conversation.getState()).toMatchObject({
    threadId: 'new',
    isLoading: false,
    reply: { thinking: 'end' },
  });
  expect([expected, listed()]).toEqual([['new'], ['new', 'topic', 'plain']]);
  expect((await loadThreadsFromCache('mei'))?.threadsByAgentId.quilmar).toHaveLength(3);
  expect(await loadChatListFromCache('mei')).toMatchObject([{ threadTitle: 'Ming', isTopicThread: false }]);
});

test('a stop before there is a thread ends the send, and the next one is not affected', async () => {
  const { creation, openScreen, make } = openApp();
  const { conversation, choice, sent, toasts } = openScreen();
  choice.createDailyChat();
  const sending = choice.handleSend('One');
  choice.cancelPendingSendPreparation();
  expect(creation.asked[0]![2]?.cancelToken?.reason).toBe('用户暂停发送');
  // The answer comes in spite of the stop, and its thread is neither used nor listed.
  make('too late');
  expect(await sending).toBe(false);
  // No toast either: a user who has stopped the send needn't be told that it failed.
  expect([sent, toasts, listed()]).toEqual([[], [], ['topic', 'plain']]);
  expect(conversation.getState()).toMatchObject({
    threadId: '',
    isLoading: false,
    reply: { thinking: 'end' },
  });
  // Still a new chat, as no thread was set in between, and with a token of its own that nobody has
  // cancelled.
  const next = choice.handleSend('Two');
  make('new');
  expect([await next, conversation.getState().threadId]).toEqual([true, 'new']);
});

test('a conversation that has got its thread meanwhile stays there', async () => {
  const { openScreen, make } = openApp();
  const { conversation, choice, sent, expected } = openScreen();
  choice.createDailyChat();
  const sending = choice.handleSend('One');
  // Another thread is opened while the creation is under way. The question follows it, and 'late'
  // is not announced as a new thread.
  conversation.setState({ threadId: 'first' });
  make('late');
  await sending;
  expect([conversation.getState().threadId, sent[0]?.threadId, expected]).toEqual(['first', 'first', []]);
});

test('the reading of a day has a thread of its own, and takes the person along', async () => {
  const date = { year: 2025, month: 3, day: 7 };
  const dailyGuidance = { profileId: 'p', date, prompt: '', threadTitle: ' My day ' };
  const { creation, openScreen, make } = openApp({ source: 'daily_guidance', dailyGuidance });
  const { choice, sent } = openScreen();
  const sending = choice.handleSend('Read it');
  make('day');
  await sending;
  // One tag for the person's day and one for the person. Month 3 and day 7 are padded to 03-07.
  const tags = ['daily_guidance_p_2025-03-07', 'daily_guidance_p'];
  const resources = [
    { type: 'PROFILE', id: 'p' },
    { type: 'DAILY_GUIDANCE', id: 'p', date },
  ];
  expect(creation.asked[0]).toMatchObject(['quilmar', { title: 'My day', tags, resources }, {}]);
  expect(sent[0]).toMatchObject({
    threadId: 'day',
    options: {
      messages: [
        { type: 'RESOURCE', resource: { type: 'PROFILE', id: 'p' } },
        { type: 'TEXT', text: 'Read it' },
      ],
    },
  });

  // Called for the entry alone: the screens below still belong to the first app. A month of 0
  // makes no date, so no thread can be made.
  openApp({ source: 'daily_guidance', dailyGuidance: { ...dailyGuidance, date: { ...date, month: 0 } } });
  const dateless = openScreen();
  expect(await dateless.choice.handleSend('Read it')).toBe(false);
  expect(dateless.toasts).toEqual(['agent:dailyGuidance.startFailed']);
  // A screen with an open thread sends there, whatever the entry says, so the unusable date does
  // no harm.
  expect(await openScreen('open').choice.handleSend('Read it')).toBe(true);
  expect(creation.asked).toHaveLength(1);
});

const relationshipMatch = {
  entrySessionId: 'visit',
  assetId: 'm',
  title: 'Mei × Lin',
  relationType: 'friends',
  participants: [],
  prompt: '',
  threadTitle: '',
};

test('two screens that ask about one match get one thread, and the visit remembers it', async () => {
  const { creation, openScreen, make } = openApp({ source: 'relationship_match', relationshipMatch });
  // The visit has to be known under its entrySessionId for the check of its sessions below.
  store().registerRelationshipMatchChatSession('visit');
  const [one, two] = [openScreen(), openScreen()];
  const sending = [one.choice.handleSend('Well?'), two.choice.handleSend('Well?')];
  // Both screens get as far as waiting before the one answer comes, and that answer has to serve
  // both.
  await settled();
  make('match');
  expect(await Promise.all(sending)).toEqual([true, true]);
  expect(creation.asked).toMatchObject([['quilmar', { title: 'Mei × Lin', tags: ['relation_match_m'] }, {}]]);
  expect(two.conversation.getState().threadId).toBe('match');
  expect(two.sent[0]).toMatchObject({ threadId: 'match', options: { messages: { length: 2 } } });
  // Kept first with accepted false, before the question is sent, and then with true once the
  // engine has taken it.
  expect(store().relationshipMatchChatSessions).toEqual({
    visit: { m: { threadId: 'match', accepted: true } },
  });
  expect(store().agentChatUserId).toMatchObject({ threadId: 'match', newChat: false, source: undefined });
});

test('the other conversations stay when a profile gets its thread', async () => {
  useProfilesDashboard.getState().updateProfileUserId({ id: 'p', nickname: 'Lin' });
  const { creation, searched, openScreen, make } = openApp({ source: 'profile' });
  const { choice } = openScreen();
  const sending = choice.handleSend('Well?');
  make('lin');
  await sending;
  expect(creation.asked[0]![1]).toMatchObject({ title: 'agent:threadTitle Lin', tags: ['p'] });
  const older = { id: 'older', agentId: 'quilmar', tags: ['p'], updatedAt: '2026-01-01T12:00' };
  // The search answers with the new thread again and an older one, but without 'topic' and
  // 'plain'. These have to stay, and 'lin' must not be listed twice.
  searched.answer({ data: { results: [{ ...store().threadsByAgentId.quilmar![0]! }, older] } });
  await settled();
  // By date: 'older' is from noon of January 1, between 'topic' of January 2 and 'plain' of
  // January 1.
  expect(listed()).toEqual(['lin', 'topic', 'older', 'plain']);
});

test('without a thread nothing is sent, and people are told', async () => {
  const { creation, user, openScreen, make } = openApp();
  const { conversation, choice, sent, toasts } = openScreen();
  // A failed request, an answer without a thread, and a thread that arrives when somebody else is
  // logged in.
  for (const answer of [
    () => creation.fail({ code: 'NETWORK_ERROR', message: '' }),
    () => creation.answer({ code: 1, data: null }),
    () => {
      user.id = 'somebody else';
      make('of mei');
    },
  ]) {
    // Without this the plain thread would take the question, and no creation would be asked for.
    choice.createDailyChat();
    const sending = choice.handleSend('Well?');
    answer();
    expect(await sending).toBe(false);
  }
  expect([sent, toasts.length, listed()]).toEqual([[], 3, ['topic', 'plain']]);
  expect(toasts[0]).toBe('agent:agentchat.generateFailedPleaseRetry');
  expect(conversation.getState()).toMatchObject({ threadId: '', isLoading: false });
});
