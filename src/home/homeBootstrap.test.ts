/*
 * Checks what is loaded behind the splash screen for guests and for users, and how remembered
 * threads come back into the agents store. The stores and caches are real; the HTTP client answers
 * two paths and fails on the others, so the loading must also settle when sections fail. Each test
 * starts signed in as user u with an emptied agents store.
 */
import type { AgentThread } from '@/chat/engine/types';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { apiService } from '@/core/http/ApiService';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import { saveThreadsToCache } from '@/core/storage/threadCache';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import { useShortcutsStore } from './carousel/useShortcutsStore';
import { prewarmHomeData } from './homeBootstrap';
import { restoreHomeThreadCaches } from './homeThreads';

const texts = (en: string) => ({ en });
const banner = {
  imageUrl: 'https://files.example.com/a.webp',
  title: texts('A'),
  link: texts('/relationship'),
};
const config = { schemaVersion: 1, quickActions: [], featureCarousel: [banner], hotSkillGroups: [] };
const thread = (id: string, agentId: string): AgentThread => ({ id, agentId });
const shownThreads = () => useAgentsStore.getState().threadsByAgentId;

let asked: string[];
const client = apiService.getHttpClient();
beforeEach(async () => {
  jest.useFakeTimers({ now: Date.parse('2026-02-01') });
  for (const level of ['log', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  asked = [];
  const answer = async (path: string) => {
    asked.push(path.replace(/^https?:..[^/]+/, ''));
    if (path.endsWith('feature-config')) return { data: { code: 1, data: config } };
    if (path.endsWith('agents/search')) return { data: { code: 1, data: { results: [{ id: 'a' }] } } };
    // The path is noted before this, so a request that fails still counts as asked.
    throw new Error('out of reach');
  };
  jest.spyOn(client, 'get').mockImplementation(answer as never);
  jest.spyOn(client, 'post').mockImplementation(answer as never);
  await useAuthStore.getState().setIsAuthenticated(true);
  await useUserStore.getState().setUserInfo({ id: 'u' });
  useAgentsStore.getState().clearAllData();
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('the splash screen loads the day of a user, and for guests nothing that needs an account', async () => {
  await useAuthStore.getState().setIsAuthenticated(false);
  await prewarmHomeData('en');
  // An exact comparison: one request more for a guest would fail it.
  expect(asked).toEqual(['/rest/misc/home/feature-config']);
  expect(useShortcutsStore.getState()).toMatchObject({ shortcuts: [{}], isShortcutsLoading: false });

  asked = [];
  await useAuthStore.getState().setIsAuthenticated(true);
  await saveThreadsToCache({ threadsByAgentId: { a: [thread('t', 'a')] } }, 'u');
  // The day is asked for only with an id, a userId and a birth that isn't after today; 1990 lies
  // well before the faked 2026.
  const profile = {
    id: 'p',
    userId: 'u',
    nickname: '',
    gender: 1,
    solarTime: { year: 1990, month: 1, day: 1 },
  };
  await useMainProfileStore.getState().setMainProfile(profile);
  await prewarmHomeData('en');
  // The day is asked for although the profile could not be confirmed.
  expect(asked).toEqual(expect.arrayContaining(['/rest/agents/search', '/rest/profiles/get-daily']));
  // These come from the cache saved above, and show only because the search has answered with
  // agent a.
  expect(shownThreads()).toMatchObject({ a: [{ id: 't' }] });
});

describe('remembered threads', () => {
  const agents = ['a', 'b', 'c', 'd', 'e', 'f', 'g', 'h', 'i'];
  // One thread for each agent, and one for an agent that the store doesn't know.
  const threadsByAgentId = Object.fromEntries(
    [...agents, 'gone'].map((id) => [id, [thread(`of ${id}`, id)]]),
  );
  beforeEach(() => useAgentsStore.getState().updateListData(agents.map((id) => ({ id }))));

  test('show a few in each frame, those of known agents', async () => {
    // An agent with an empty list gets no entry in the store, unlike the eight others.
    await saveThreadsToCache({ threadsByAgentId: { ...threadsByAgentId, b: [] } }, 'u');
    const restoring = restoreHomeThreadCaches();
    // Nothing may show after 15 ms, while 32 ms in all must be enough for the eight agents.
    await jest.advanceTimersByTimeAsync(15);
    expect(shownThreads()).toEqual({});
    await jest.advanceTimersByTimeAsync(17);
    expect(await restoring).toBe(true);
    expect(Object.keys(shownThreads())).toEqual(agents.filter((id) => id !== 'b'));
    expect(useAgentsStore.getState().threadsLoadStatus).toBe('ready');
  });

  test('never show to another user, nor over what the server has just listed', async () => {
    // Saved without a user, so the threads can't be matched to the one signed in and stay hidden.
    await saveThreadsToCache({ threadsByAgentId });
    expect(await restoreHomeThreadCaches()).toBe(false);

    await saveThreadsToCache({ threadsByAgentId }, 'u');
    const overtaken = restoreHomeThreadCaches();
    // Five milliseconds let the restoring begin but not show anything yet, so the server's list
    // arrives in between.
    await jest.advanceTimersByTimeAsync(5);
    const listed = { a: [thread('new', 'a')] };
    useAgentsStore.getState().setThreadsForAgents(listed);
    await jest.advanceTimersByTimeAsync(50);
    // The whole map is compared: not even agents missing from the server's list may get their
    // remembered threads.
    expect([await overtaken, shownThreads()]).toEqual([false, listed]);

    const tooLate = restoreHomeThreadCaches();
    await jest.advanceTimersByTimeAsync(5);
    // The user changes while the restoring waits; it must give up and leave the store as it was.
    await useUserStore.getState().setUserInfo({ id: 'v' });
    await jest.advanceTimersByTimeAsync(50);
    expect([await tooLate, shownThreads()]).toEqual([false, listed]);
  });
});
