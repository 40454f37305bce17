import { bumpThreadMessageSyncEpoch } from '@/chat/engine/messageSyncFence';
import type { AgentMessage, AgentThread } from '@/chat/engine/types';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { apiService } from '@/core/http/ApiService';
import { useUserStore } from '@/core/session/useUserStore';
import { clearChatListCache, loadChatListFromCache, updateThreadCache } from '@/core/storage/chatListCache';
import { clearThreadsCache, loadThreadsFromCache, saveThreadsToCache } from '@/core/storage/threadCache';
import { bootstrapThreads, type ThreadBootstrapState } from './threadBootstrap';

const SIGNED_IN: ThreadBootstrapState = {
  preprocessingComplete: true,
  isAuthenticated: true,
  isAuthLoading: false,
  userId: 'u',
  hasAgents: true,
  isListLoading: false,
};
const SIGNED_OUT = { ...SIGNED_IN, isAuthenticated: false, userId: undefined };

const thread = (id: string, agentId: string, day: number, tags: string[] = []): AgentThread => ({
  id,
  agentId,
  tags,
  title: `title of ${id}`,
  updatedAt: `2026-01-${String(day).padStart(2, '0')}T00:00:00Z`,
});

/** What the back end holds, newest first; `null` while it is out of reach. */
let threads: AgentThread[] | null;
let messages: AgentMessage[];
let requests: { path: string; query: { pagination: { limit: number }; filter?: object } }[];

const store = () => useAgentsStore.getState();
const status = () => store().threadsLoadStatus;
const shown = () =>
  Object.fromEntries(
    Object.entries(store().threadsByAgentId).map(([id, list]) => [id, list.map((t) => t.id).join()]),
  );
const start = (state = SIGNED_IN) => bootstrapThreads(state);
const after = (ms: number) => jest.advanceTimersByTimeAsync(ms);

beforeEach(async () => {
  jest.useFakeTimers({ now: Date.parse('2026-02-01') });
  for (const level of ['log', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  threads = [];
  messages = [];
  requests = [];
  jest.spyOn(apiService.getHttpClient(), 'post').mockImplementation(async (path, query) => {
    requests.push({ path, query } as (typeof requests)[number]);
    await new Promise((answer) => setTimeout(answer, 100));
    if (!threads) throw new Error('out of reach');
    const results = path.endsWith('search-threads') ? threads : messages;
    return { data: { code: 1, data: { results } } } as never;
  });
  await useUserStore.getState().setUserInfo({ id: 'u' });
  store().updateListData(['a', 'b', 'c', 'd', 'e'].map((id) => ({ id, name: `agent ${id}` })));
});
afterEach(async () => {
  start(SIGNED_OUT);
  store().clearAllData();
  await useUserStore.getState().clearUserInfo();
  await clearThreadsCache();
  await clearChatListCache();
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('remembered threads show at once, and the server has the last word', async () => {
  const remembered = Array.from({ length: 22 }, (_, i) => thread(`a${i}`, 'a', i + 1));
  const gone = [thread('g', 'gone', 1)];
  await saveThreadsToCache({ threadsByAgentId: { a: remembered, e: [thread('e1', 'e', 1)], gone } }, 'u');
  threads = [thread('a30', 'a', 30), thread('b1', 'b', 20), thread('a0', 'a', 1)];

  start();
  expect(status()).toBe('loading');
  await after(50);
  expect(status()).toBe('ready');
  expect(shown()).toEqual({ a: remembered.map(({ id }) => id).reverse().join(), e: 'e1' }); // prettier-ignore
  expect(requests[0]).toMatchObject({
    path: '/rest/agents/search-threads',
    query: { pagination: { limit: 24 } },
  });

  await after(200);
  expect(shown()).toEqual({ a: 'a30,a0', b: 'b1', c: '', d: '', e: '' });
  const cache = await loadThreadsFromCache('u');
  expect(cache?.threadsByAgentId).toMatchObject({ a: [{ id: 'a30' }, { id: 'a0' }], e: [], gone });

  start();
  await after(5000);
  expect(requests.filter(({ path }) => path.endsWith('search-threads'))).toHaveLength(1);
});

test('without network remembered threads stay; without them the next occasion tries again', async () => {
  threads = null;
  start()?.();
  start();
  await after(500);
  expect(status()).toBe('error');

  await saveThreadsToCache({ threadsByAgentId: { a: [thread('a1', 'a', 1)] } }, 'u');
  start();
  await after(500);
  expect([status(), shown()]).toEqual(['ready', { a: 'a1' }]);

  threads = [thread('a2', 'a', 2)];
  start();
  await after(500);
  expect(shown().a).toBe('a2');
});

test.each([
  [{ ...SIGNED_IN, preprocessingComplete: false }, 'loading'],
  [{ ...SIGNED_IN, userId: undefined, isAuthLoading: true }, 'loading'],
  [{ ...SIGNED_IN, userId: undefined }, 'error'],
  [{ ...SIGNED_IN, hasAgents: false, isListLoading: true }, 'loading'],
  [{ ...SIGNED_IN, hasAgents: false }, 'error'],
  [SIGNED_OUT, 'idle'],
])('nothing is asked for while something is missing (%#)', async (state, expected) => {
  start(state);
  await after(5000);
  expect([status(), requests]).toEqual([expected, []]);
});

describe('the conversation that will most likely be opened', () => {
  const topic = thread('topic', 'a', 9, ['love']);
  const known = thread('known', 'b', 8);
  const main = thread('main', 'a', 7);
  const older = thread('older', 'a', 6);
  const message = (id: string) => ({ id, updatedAt: main.updatedAt });

  beforeEach(async () => {
    await updateThreadCache('b', 'known', 'b', false, [message('old')], 'u');
    threads = [topic, known, main, older];
    messages = [message('newest'), message('before')];
  });
  const loadedMessages = async () => ({
    cache: (await loadChatListFromCache('u')).find(({ threadId }) => threadId === 'main')?.messages,
    store: store().chatListData.find(({ threadId }) => threadId === 'main')?.results,
  });

  test('is loaded a little later, its newest messages in their order', async () => {
    start();
    await after(1500);
    expect(requests).toHaveLength(1);
    await after(1000);
    expect(requests.slice(1)).toMatchObject([
      {
        path: '/rest/agents/a/messages/search',
        query: { filter: { threadId: 'main' }, pagination: { limit: 30 } },
      },
    ]);
    const inOrder = [{ id: 'before' }, { id: 'newest' }];
    expect(await loadedMessages()).toMatchObject({ cache: inOrder, store: inOrder });
  });

  test('is left alone when the user edits it meanwhile', async () => {
    start();
    await after(1750);
    expect(requests).toHaveLength(2);
    bumpThreadMessageSyncEpoch('a', 'main');
    await after(1000);
    expect(await loadedMessages()).toEqual({});
  });
});

test('what was loaded for one user never reaches the next', async () => {
  threads = [thread('secret', 'a', 1)];
  start();
  await after(50);
  await useUserStore.getState().setUserInfo({ id: 'v' });
  await after(5000);
  expect([shown(), await loadThreadsFromCache('v')]).toEqual([{}, null]);

  start({ ...SIGNED_IN, userId: 'v' });
  await after(5000);
  expect(shown().a).toBe('secret');
});
