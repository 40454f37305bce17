/*
 * Tests how an agent is chosen for a skill and how the bundle is renewed and restored, with the
 * HTTP client's get and post mocked and the clock under control. The helper `serve` sets both
 * answers, get for the configuration and post for the agents. The tests then compare what a call
 * returns with the snapshot, the timed caches and the agents store.
 */
import type { Agent } from '@/chat/engine/types';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { apiService } from '@/core/http/ApiService';
import { getHomeAgentsCacheKey, readTimedCache, writeTimedCache } from '@/core/storage/homeCache';
import {
  HOME_FEATURE_CONFIG_CACHE_KEY,
  HOME_RECOMMENDATION_BUNDLE_CACHE_KEY,
} from '@/core/storage/StorageKeys';
import {
  findRecommendedSkillAgent,
  getHomeRecommendationSnapshot,
  refreshHomeRecommendationBundle as refresh,
  restoreHomeRecommendationBundle as restore,
} from './homeRecommendationBundle';

/**
 * Offers one skill through its skill list and another through a fast operator, so both ways are
 * covered. Its id marks the main agent, which yields to others unless the skill names it.
 */
const main: Agent = {
  id: 'quilmar',
  quilmarSkills: ['dream'],
  fastOperators: [{ type: 'QUILMAR_SKILL', quilmarSkillId: 'name' }],
};
const expert: Agent = { id: 'expert', fastOperators: [{ type: 'QUILMAR_SKILL', quilmarSkillId: 'dream' }] };
const second: Agent = { id: 'second', quilmarSkills: ['dream'] };

/** A configuration that recommends these skills. */
function recommending(...skillIds: string[]) {
  const imageUrl = 'https://files.example.com/a.webp';
  const items = skillIds.map((skillId) => ({ skillId, title: { en: skillId }, subtitle: {}, imageUrl }));
  const hotSkillGroups = [{ title: { en: 'Popular' }, items }];
  return { schemaVersion: 1, quickActions: [], featureCarousel: [], hotSkillGroups };
}
const recommended = (bundle: Awaited<ReturnType<typeof restore>>) =>
  bundle?.groups.flatMap(({ items }) => items.map(({ quilmarSkillId }) => quilmarSkillId));

const client = apiService.getHttpClient();
let get: jest.SpyInstance;
let post: jest.SpyInstance;
const serve = (config: object, agents: unknown) => {
  get.mockResolvedValue({ data: { code: 1, data: config } });
  post.mockResolvedValue({ data: { code: 1, data: { results: agents } } });
};

// What was loaded stays as long as the app runs, apart for each language: so every test has a language of its own.
beforeEach(() => {
  // Both `fetchedAt` and the gap between refreshes come from Date.now(), so the exact times below
  // need a fixed start.
  jest.useFakeTimers({ now: Date.parse('2026-02-01') });
  [get, post] = [jest.spyOn(client, 'get'), jest.spyOn(client, 'post')];
  jest.spyOn(console, 'log').mockImplementation();
  // Restoring the mocks undoes neither a replaced locale getter nor a filled store, so both are
  // set again before each test.
  apiService.setLocaleGetter(() => 'en');
  useAgentsStore.getState().updateListData([]);
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

// The columns are skill, named agent, agents on offer and expected id. "elsewhere" matches nobody,
// so the first agent other than the main one is taken, and nobody offers "tea".
test.each([
  ['dream', '', [main, expert, second], 'expert'],
  ['dream', 'second', [main, expert, second], 'second'],
  ['dream', 'elsewhere', [main, second], 'second'],
  ['name', '', [expert, main], 'quilmar'],
  ['tea', '', [expert, main], undefined],
])('%s, by preference of "%s"', (quilmarSkillId, agentId, agents, id) => {
  expect(findRecommendedSkillAgent({ quilmarSkillId, agentId }, agents)?.id).toBe(id);
});

test('skills and agents are renewed together, and not more than once a minute', async () => {
  serve(recommending('dream'), [main, expert]);
  // The second call starts while the first is under way and joins it, even though it is forced.
  // Hence the single get and post below.
  const [first, shared] = await Promise.all([refresh('en'), refresh('en', { force: true })]);
  expect(recommended(first)).toEqual(['dream']);
  expect([shared, await refresh('en'), getHomeRecommendationSnapshot('en')]).toEqual([first, first, first]);
  expect([get.mock.calls.length, post.mock.calls.length]).toEqual([1, 1]);
  expect(useAgentsStore.getState().listData).toEqual([main, expert]);
  expect((await readTimedCache(getHomeAgentsCacheKey('en')))?.data).toEqual([main, expert]);

  // Nobody offers "tea", and one such skill is enough to reject the whole bundle. Without force
  // the known bundle would come back and nothing would be requested.
  serve(recommending('dream', 'tea'), [main]);
  await expect(refresh('en', { force: true })).rejects.toThrow('no matching agents');
  serve(recommending(), null);
  await expect(refresh('en', { force: true })).rejects.toThrow('Invalid home agents response');
  expect(getHomeRecommendationSnapshot('en')).toBe(first);
  expect(useAgentsStore.getState().listData).toEqual([main, expert]);

  // The failed attempts count as starts too, so the minute runs from them. At exactly 60,000 ms
  // the gap is over, because the comparison is strict.
  jest.advanceTimersByTime(60_000);
  serve(recommending('name'), [main]);
  expect(recommended(await refresh('en'))).toEqual(['name']);
});

test('agents in a language that the user has left stay out of the app’s list', async () => {
  serve(recommending('dream'), [main]);
  let answerLate = (_: unknown) => {};
  // Replaces the agents' answer from `serve` with one that waits for `answerLate`.
  post.mockReturnValue(new Promise((answer) => (answerLate = answer)));
  const late = refresh('ja');
  // Lets pending promises run, so the locale is read as "en" before the getter changes. Changed
  // sooner, both readings could be "ko", and the late agents would be installed.
  await jest.advanceTimersByTimeAsync(0);
  apiService.setLocaleGetter(() => 'ko');
  useAgentsStore.getState().updateListData([expert]);
  answerLate({ data: { code: 1, data: { results: [main] } } });
  expect(recommended(await late)).toEqual(['dream']);
  expect(useAgentsStore.getState().listData).toEqual([expert]);
});

test('a start without a network makes do with what the sections have stored apart', async () => {
  expect(await restore('vi')).toBeNull();
  await writeTimedCache(HOME_FEATURE_CONFIG_CACHE_KEY, recommending('dream'));
  // Makes the configuration a second older than the agents. The expected `fetchedAt` then shows
  // that the older of the two times is taken.
  jest.advanceTimersByTime(1000);
  // With an empty agent list nobody can run "dream", so nothing is composed for "ko".
  await writeTimedCache(getHomeAgentsCacheKey('ko'), []);
  await writeTimedCache(getHomeAgentsCacheKey('vi'), [main]);
  expect(await restore('ko')).toBeNull();

  const composed = await restore('vi');
  expect(recommended(composed)).toEqual(['dream']);
  expect(composed?.fetchedAt).toBe(Date.parse('2026-02-01'));
  expect((await readTimedCache(`${HOME_RECOMMENDATION_BUNDLE_CACHE_KEY}:vi`))?.data).toEqual(composed);

  // Only a whole bundle is stored for this language here, and its agents differ from the composed
  // ones, which shows where the result comes from.
  await writeTimedCache(`${HOME_RECOMMENDATION_BUNDLE_CACHE_KEY}:zh_cn`, {
    ...composed,
    agents: [expert, main],
  });
  expect((await restore('zh_cn'))?.agents).toEqual([expert, main]);
  expect([get.mock.calls, post.mock.calls]).toEqual([[], []]);
});
