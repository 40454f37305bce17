/*
 * Drives the cache through a faked clock and a spied HTTP client. Each start() hands out the cache
 * together with the client and key-value store it works on, so a test can fill the store first,
 * decide what the server answers, and then load. The tests count requests to see when the cache
 * stays silent, and compare versions to see which configuration won.
 */
import { HOME_FEATURE_CONFIG_CACHE_KEY as KEY } from '@/core/storage/StorageKeys';
import { withConfiguration } from '@/testing/withConfiguration';

const MINUTE_MS = 60_000;
const document = (version: string) => ({
  schemaVersion: 1,
  version,
  updatedAt: '',
  quickActions: [],
  featureCarousel: [],
  hotSkillGroups: [],
});
const answer = (version: string) => ({ data: { code: 1, data: document(version) } }) as never;

/** As after a start of the app. */
function start() {
  // All three modules are required in one factory call, so the client spied on below is the one
  // the cache asks.
  const { apiService, keyValue, ...cache } = withConfiguration({}, () => ({
    ...jest.requireActual<typeof import('./homeFeatureConfigCache')>('./homeFeatureConfigCache'),
    ...jest.requireActual<typeof import('@/core/http/ApiService')>('@/core/http/ApiService'),
    ...jest.requireActual<typeof import('@/platform/keyValue')>('@/platform/keyValue'),
  }));
  const get = jest.spyOn(apiService.getHttpClient(), 'get');
  const load = async () => (await cache.loadHomeFeatureConfig())?.version;
  return { ...cache, keyValue, get, load };
}
/**
 * Moves the date only and fires no timers; the cache compares timestamps, so that is enough.
 */
const pass = (minutes: number) => jest.setSystemTime(Date.now() + minutes * MINUTE_MS);

beforeEach(() => {
  jest.useFakeTimers({ now: Date.parse('2026-02-01') });
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('the server is asked once an hour, and every five minutes while it fails', async () => {
  const { get, load } = start();
  get.mockRejectedValue({ code: 'NETWORK_ERROR' });
  // Two loads at once share one request, which is why the first count below is still 1.
  expect(await Promise.all([load(), load()])).toEqual([undefined, undefined]);
  const calls: number[] = [];
  // Minutes since the first request: 4, 5, 9, 10. The gap must be under five minutes to hold a
  // request back, so exactly 5 asks again, and 9 is only 4 after that.
  for (const minutes of [4, 1, 4, 1]) {
    pass(minutes);
    await load();
    calls.push(get.mock.calls.length);
  }
  expect(calls).toEqual([1, 2, 2, 3]);

  get.mockResolvedValue(answer('a'));
  pass(5);
  expect([await load(), await load(), get.mock.calls.length]).toEqual(['a', 'a', 4]);
  // Past the hour the snapshot is stale and a request goes out; it fails, and the old 'a' is still
  // the answer.
  pass(61);
  get.mockRejectedValue({ code: 'NETWORK_ERROR' });
  expect([await load(), get.mock.calls.length]).toEqual(['a', 5]);
});

test('the last configuration outlives the app, however old, but not a newer one', async () => {
  const app = start();
  const store = (minutes: number, data: object) =>
    app.keyValue.set(KEY, JSON.stringify({ timestamp: Date.now() - minutes * MINUTE_MS, data }));
  // 61 minutes is just too old to count as fresh, so the server is asked before the stored one is
  // used.
  await store(61, document('stored'));
  app.get.mockRejectedValueOnce({ code: 'NETWORK_ERROR' });
  expect(await app.load()).toBe('stored');

  const other = start();
  // The clock stands still, so this record and the refresh bear the same timestamp; the tie must
  // go to the refresh.
  await other.keyValue.set(KEY, JSON.stringify({ timestamp: Date.now(), data: document('stored') }));
  other.get.mockResolvedValueOnce(answer('new'));
  // The load doesn't wait for the refresh, and the refresh isn't undone by the load.
  const [refreshed] = await Promise.all([other.refreshHomeFeatureConfig(), other.load()]);
  expect([refreshed.version, other.getHomeFeatureConfigSnapshot()?.version]).toEqual(['new', 'new']);

  const third = start();
  // A record without its lists is refused on reading, and so is the empty answer below: nothing is
  // left to show.
  await third.keyValue.set(KEY, JSON.stringify({ timestamp: Date.now(), data: { schemaVersion: 1 } }));
  third.get.mockResolvedValueOnce({ data: { code: 1, data: {} } } as never);
  expect(await third.load()).toBeUndefined();
  await expect(third.refreshHomeFeatureConfig()).rejects.toBeDefined();
});
