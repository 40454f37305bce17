import { keyValue } from '@/platform/keyValue';
import { withConfiguration } from '@/testing/withConfiguration';
import { RequestMetrics, type RequestMetric } from './requestMetrics';
import { startTestServer, type TestServer } from '@/testing/testServer';

let server: TestServer;
const secrets = ['s3cret', '778899', 'access-1', 'refresh-1', 'bearer-1', 'captcha-1'];

beforeAll(async () => {
  server = await startTestServer(({ path }) => ({
    status: path === '/fails' ? 400 : 200,
    body: {
      code: path === '/refused' ? 403 : 1,
      data: { accessToken: 'access-1', refresh_token: 'refresh-1' },
    },
  }));
});
afterAll(() => server.close());
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

const clientOf = (environment: string) =>
  withConfiguration({ APP_ENV: environment, API_BASE_URL_DEFAULT: server.url }, () => {
    const { HttpClient } = jest.requireActual<typeof import('./HttpClient')>('./HttpClient');
    const store = jest.requireActual<typeof import('@/platform/keyValue')>('@/platform/keyValue').keyValue;
    return { client: new HttpClient(server.url), store };
  });

/** What is stored under the key, as soon as it says this. */
async function storedWith(store: typeof keyValue, key: string, part: string): Promise<string> {
  for (;;) {
    const text = await store.get(key);
    if (text?.includes(part)) return text;
    await new Promise((resolve) => setTimeout(resolve));
  }
}

test('the development log tells what happened, and no credential is in it', async () => {
  const printed: unknown[] = [];
  for (const level of ['log', 'warn', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation((...parts) => void printed.push(...parts));
  }
  const { client, store } = clientOf('development');
  client.setAuthToken('bearer-1');
  const body = {
    phone: '+86',
    code: '778899',
    newPassword: 's3cret',
    captcha: 'captcha-1',
    returnRefreshToken: true,
  };
  const options = { enableLog: true, retry: 0, headers: { Authorization: 'Bearer bearer-1' } };
  for (const path of ['/login', '/fails', '/refused'])
    await client.post(path, body, options).catch(() => undefined);

  const logs = client.getLogs();
  expect(logs).toMatchObject([
    {
      url: '/login',
      method: 'POST',
      status: 200,
      level: 'info',
      data: { phone: '+86', returnRefreshToken: true },
    },
    { url: '/fails', status: 400, level: 'error', error: { status: 400, config: { url: '/fails' } } },
    { url: '/refused', status: 200, response: { code: 403 } },
  ]);
  expect(JSON.parse(await storedWith(store, 'api_logs', '/refused'))).toHaveLength(3);
  const everything = JSON.stringify([logs, printed, await store.getMany(await store.keys())]);
  expect(everything).toContain(`[HTTP POST] ${server.url}/fails 400`);
  expect(secrets.filter((secret) => everything.includes(secret))).toEqual([]);
});

test('large bodies leave the device room for its other records', async () => {
  jest.spyOn(console, 'log').mockImplementation();
  const { client, store } = clientOf('development');
  for (let n = 1; n <= 5; n++) await client.post('/large', { n, text: 'x'.repeat(300_000) });
  const stored = await storedWith(store, 'api_logs', '"n":5');
  expect(stored.length).toBeLessThan(1_000_000);
  expect(JSON.parse(stored).map(({ data }: { data: { n: number } }) => data.n)).toEqual([3, 4, 5]);
});

test('other builds keep no log, but measure; an answer may be remembered without its sign-in', async () => {
  const { client, store } = clientOf('production');
  const options = { cache: true, headers: { Authorization: 'Bearer bearer-1' } };
  const first = await client.get('/cached', {}, options);
  expect(await client.get('/cached', {}, options)).toEqual(first);
  await client.get('/unmeasured', {}, { enableMetrics: false });
  expect(server.pathsReceived().filter((path) => path === '/cached')).toHaveLength(1);
  expect(client.getLogs()).toEqual([]);
  expect(client.getMetrics().map(({ url }) => url)).toEqual(['/cached']);
  await storedWith(store, 'api_metrics', '/cached');
  expect((await store.keys()).sort()).toEqual(['api_cache_GET_/cached_{}_{}', 'api_metrics']);
  expect(await store.get('api_cache_GET_/cached_{}_{}')).not.toContain('bearer-1');
  await client.clearCache();
  await client.get('/cached', {}, options);
  expect(server.pathsReceived().filter((path) => path === '/cached')).toHaveLength(2);
});

describe('metrics', () => {
  const metric = (n: number, more?: Partial<RequestMetric>): RequestMetric => {
    return { id: `${n}`, url: `/${n}`, method: 'GET', startTime: n, duration: n, status: 200, ...more };
  };

  test('the newest hundred stay, those of an earlier run included', async () => {
    await keyValue.set('api_metrics', JSON.stringify(Array.from({ length: 99 }, (_, n) => metric(n + 1))));
    const metrics = new RequestMetrics();
    const loading = metrics.initMetrics();
    metrics.addMetric(metric(100, { status: 0 }));
    await loading;
    metrics.addMetric(metric(101, { status: 500, firstByte: 8 }));
    const kept = metrics.getMetrics();
    expect([kept.length, kept[0]?.id, kept.at(-1)?.id]).toEqual([100, '101', '2']);
    expect(JSON.parse(await storedWith(keyValue, 'api_metrics', '/101'))).toHaveLength(100);
    expect(metrics.getMetrics(5, '/10').map(({ id }) => id)).toEqual(['101', '100', '10']);
    expect(metrics.getMetricsStats()).toMatchObject({
      totalRequests: 100,
      successRequests: 98,
      minDuration: 2,
      p95Duration: 97,
      p99Duration: 101,
      avgFirstByte: 8,
      avgContentTransfer: 0,
      errorRate: 0.02,
      timeoutRate: 0.01,
    });
    const lines = metrics.exportMetricsToCSV().split('\n');
    expect(lines).toHaveLength(101);
    expect(lines.at(-2)).toBe('100,/100,GET,,1970-01-01T00:00:00.100Z,,100,,,,,,');
    await metrics.clearMetrics();
    expect(metrics.getMetricsStats()).toMatchObject({ totalRequests: 0, p95Duration: 0, errorRate: 0 });
    expect(metrics.exportMetricsToCSV()).toBe('No metrics data available');
  });

  test('are written together, and once cleared come back with no client, request or reading under way', async () => {
    jest.useFakeTimers({ now: 1000 });
    const { keyValue: store, ...loaded } = withConfiguration({}, () => ({
      ...jest.requireActual<typeof import('./requestMetrics')>('./requestMetrics'),
      ...jest.requireActual<typeof import('@/platform/keyValue')>('@/platform/keyValue'),
    }));
    const [metrics, ofAnotherClient] = [new loaded.RequestMetrics(), new loaded.RequestMetrics()];
    await store.set('api_metrics', JSON.stringify([metric(1)]));
    const write = jest.spyOn(store, 'set');
    const loading = metrics.initMetrics();
    metrics.addMetric(metric(2));
    await ofAnotherClient.clearMetrics();
    await loading;
    metrics.addMetric(metric(3));
    await jest.runAllTimersAsync();
    expect(await store.keys()).toEqual([]);

    metrics.addMetric(metric(1001));
    ofAnotherClient.addMetric(metric(1002));
    await jest.runAllTimersAsync();
    expect(write.mock.calls).toEqual([['api_metrics', JSON.stringify([metric(1001), metric(1002)])]]);
  });

  test.each([
    [3000, 0],
    [3500, 1],
    [5200, 2],
  ])('a request of %p ms gives %p warnings', (duration, warnings) => {
    const warn = jest.spyOn(console, 'warn').mockImplementation();
    new RequestMetrics().addMetric(metric(1, { duration }));
    expect(warn).toHaveBeenCalledTimes(warnings);
  });
});
