import { keyValue } from '@/platform/keyValue';
import {
  clearThreadsCache,
  loadThreadsFromCache,
  saveThreadsToCache,
  updateThreadsForAgentInCache,
} from './threadCache';

const KEY = 'threads_cache';

beforeEach(async () => {
  for (const level of ['log', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await clearThreadsCache();
});
afterEach(() => jest.restoreAllMocks());

const load = async (userId?: string) => (await loadThreadsFromCache(userId))?.threadsByAgentId;

test('overlapping updates of several agents all arrive', async () => {
  await saveThreadsToCache({ threadsByAgentId: { a: [{ id: '1' }] } }, 'A');
  await Promise.all(
    ['b', 'c', 'd'].map((agentId) =>
      updateThreadsForAgentInCache({ agentId, threads: [{ id: agentId }] }, 'A'),
    ),
  );
  await updateThreadsForAgentInCache({ agentId: 'a' }, 'A');
  expect(await load('A')).toEqual({ a: [{ id: '1' }], b: [{ id: 'b' }], c: [{ id: 'c' }], d: [{ id: 'd' }] });
  expect(await load('B')).toBeUndefined();
  expect(await keyValue.get(KEY)).toBeNull();
});

test('daily threads of earlier versions are merged in behind the others', async () => {
  const [t1, t2, again] = [{ id: '1', title: 'current' }, { id: '2' }, { id: '1', title: 'old' }];
  const record = {
    threadsByAgentId: { a: [t1, { title: 'no id' }], b: [{ title: 'untouched' }] },
    dailyThreadsByAgentId: { a: [again, t2], b: [], c: [t2] },
    timestamp: 7,
  };
  await keyValue.set(KEY, JSON.stringify(record));
  expect(await loadThreadsFromCache('A')).toEqual({
    threadsByAgentId: { a: [t1, t2], b: [{ title: 'untouched' }], c: [t2] },
    timestamp: 7,
    userId: undefined,
  });
});

test('of long lists the newest threads of all agents stay, as many as a phone can read again', async () => {
  const at = (id: string, minute: number) => ({ id, updatedAt: new Date(minute * 60_000).toISOString() });
  const many = Array.from({ length: 300 }, (_, index) => at(`a${index}`, 1000 - index));
  const [newest, oldest] = [at('newest', 2000), at('oldest', 1)];
  await saveThreadsToCache({ threadsByAgentId: { a: many, b: [newest, oldest] } }, 'A');
  expect(await load('A')).toEqual({ a: many.slice(0, 199), b: [newest] });

  const wordy = many.map((thread) => ({ ...thread, title: '長'.repeat(5000) }));
  await saveThreadsToCache({ threadsByAgentId: { a: wordy } }, 'A');
  expect(Buffer.byteLength((await keyValue.get(KEY)) ?? '')).toBeLessThan(2_000_000);
  expect((await load('A'))?.a?.[0]).toEqual(wordy[0]);
});

test('an update replaces a damaged record, but none that merely could not be read', async () => {
  await keyValue.set(KEY, '[');
  expect(await loadThreadsFromCache()).toBeNull();
  await updateThreadsForAgentInCache({ agentId: 'a', threads: [{ id: '1' }] });
  expect(await load()).toEqual({ a: [{ id: '1' }] });

  jest.spyOn(keyValue, 'get').mockRejectedValueOnce(new Error('busy'));
  await updateThreadsForAgentInCache({ agentId: 'b', threads: [{ id: '2' }] });
  expect(console.error).toHaveBeenLastCalledWith('更新单个 agent 线程缓存失败:', expect.any(Error));
  expect(await load()).toEqual({ a: [{ id: '1' }] });
});
