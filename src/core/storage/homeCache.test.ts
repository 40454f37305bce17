import { keyValue } from '@/platform/keyValue';
import {
  getHomeAgentsCacheKey,
  getHomeDailyCacheKey,
  isCacheFresh,
  readTimedCache,
  writeTimedCache,
} from './homeCache';

afterEach(() => jest.useRealTimers());

test('a timed record comes back with the time of its last write; anything else counts as none', async () => {
  jest.useFakeTimers({ now: 5000 });
  await writeTimedCache('k', 'first');
  jest.setSystemTime(6000);
  await writeTimedCache('k', { a: 1 });
  expect(await readTimedCache('k')).toEqual({ timestamp: 6000, data: { a: 1 } });
  await writeTimedCache('k', undefined);
  expect(await readTimedCache('k')).toEqual({ timestamp: 6000 });

  for (const text of ['', '{', 'null', '[1]', '{"timestamp":"6000"}']) {
    await keyValue.set('k', text);
    expect(await readTimedCache('k')).toBeNull();
    expect(await keyValue.get('k')).toBe(text);
  }
  expect([isCacheFresh(5000, 1000), isCacheFresh(4999, 1000), isCacheFresh(9999, 0)]).toEqual([
    true,
    false,
    true,
  ]);
});

test('composite keys', () => {
  expect([getHomeAgentsCacheKey(''), getHomeAgentsCacheKey('en')]).toEqual([
    'home_agents_cache:default',
    'home_agents_cache:en',
  ]);
  expect(getHomeDailyCacheKey({ userId: 'u1', profileId: 'p9', dateKey: '2025-03-07' })).toBe(
    'home_daily_cache:u1:p9:2025-03-07:default',
  );
});
