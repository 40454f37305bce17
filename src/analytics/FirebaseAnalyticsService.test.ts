import type { FirebaseAnalytics } from '@/platform/firebaseAnalytics';
import { keyValue } from '@/platform/keyValue';
import { FirebaseAnalyticsService } from './FirebaseAnalyticsService';

let warn: jest.SpyInstance;

beforeEach(async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'log').mockImplementation();
  warn = jest.spyOn(console, 'warn').mockImplementation();
  await keyValue.removeMany(await keyValue.keys());
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

/** A service above a native half that writes down what it is told. */
function launch(loadSdk?: (analytics: FirebaseAnalytics) => Promise<FirebaseAnalytics | null>) {
  const told: unknown[][] = [];
  const analytics: FirebaseAnalytics = {
    setAnalyticsCollectionEnabled: async (enabled) => void told.push(['collect', enabled]),
    setUserId: async (id) => void told.push(['user', id]),
    logEvent: async (...event) => void told.push(event),
    getAppInstanceId: async () => ' instance-1 ',
  };
  const service = new FirebaseAnalyticsService(async () => (loadSdk ? loadSdk(analytics) : analytics));
  return { service, analytics, told, names: () => told.map(([name]) => name) };
}

test('events before the start are lost, events during and after it arrive once and in order', async () => {
  let finishLoading = () => {};
  const { service, told } = launch(
    (analytics) => new Promise((resolve) => (finishLoading = () => resolve(analytics))),
  );
  const onCollection = jest.fn();
  service.subscribeCollection(onCollection);
  await service.trackLogin('before');
  expect(await service.getAppInstanceId()).toBeNull();

  const started = service.initialize();
  const during = [service.trackSignUp('user-1', 'sms'), service.trackLogin('sms')];
  expect(service.initialize()).toBe(started);
  await jest.advanceTimersByTimeAsync(100);
  expect(told).toEqual([]);
  expect(service.getCollectionReady()).toBe(false);

  finishLoading();
  expect(await started).toBe(true);
  await Promise.all(during);
  await service.setUserId(undefined);
  expect(told).toEqual([
    ['collect', true],
    ['user', 'user-1'],
    ['sign_up', { method: 'sms' }],
    ['login', { method: 'sms' }],
    ['user', null],
  ]);
  expect(onCollection).toHaveBeenCalledTimes(1);
  expect(await service.getAppInstanceId()).toBe('instance-1');
});

test.each<[string, () => Promise<void>]>([
  [
    'throws',
    () => {
      throw new Error('native');
    },
  ],
  ['rejects', () => Promise.reject(new Error('native'))],
  ['never answers', () => new Promise(() => {})],
])('a native call that %s costs its own event only', async (_fault, fail) => {
  const { service, analytics, names } = launch();
  await service.initialize();
  jest.spyOn(analytics, 'logEvent').mockImplementationOnce(fail);
  const lost = service.trackLogin('sms');
  const next = service.trackShare('link', 'system', 'unconfirmed');
  await jest.advanceTimersByTimeAsync(10_000);
  await expect(Promise.all([lost, next])).resolves.toBeDefined();
  expect(names()).toEqual(['collect', 'share']);
  expect(warn).toHaveBeenCalledTimes(1);
});

test.each<[string, () => Promise<null>]>([
  ['no Firebase', async () => null],
  ['a Firebase that fails to load', () => Promise.reject(new Error('native'))],
  ['a Firebase that never loads', () => new Promise(() => {})],
])('a build with %s makes nothing of an event', async (_build, loadSdk) => {
  const { service, told } = launch(loadSdk);
  const onCollection = jest.fn();
  service.subscribeCollection(onCollection);
  const started = service.initialize();
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await started).toBe(false);

  const readParams = jest.fn();
  const params = Object.defineProperty({}, 'feature', { get: readParams });
  await service.trackCoreEvent('feature_entry_click', params);
  expect(service.beginReportRequest('p1', ['LOVE'])).toHaveLength(1);
  await service.observeReportResults([{ type: 'LOVE' }], 'p1');
  expect(await service.getAppInstanceId()).toBeNull();
  expect([readParams, onCollection].flatMap((spy) => spy.mock.calls)).toEqual([]);
  expect(told).toEqual([]);
  expect(await keyValue.keys()).toEqual([]);
});

test('an instance id that takes more than a second is none, and is not asked for afterwards', async () => {
  const { service, analytics } = launch(
    (loaded) => new Promise((resolve) => setTimeout(() => resolve(loaded), 3000)),
  );
  const ask = jest.spyOn(analytics, 'getAppInstanceId');
  void service.initialize();
  const id = service.getAppInstanceId();
  await jest.advanceTimersByTimeAsync(1000);
  expect(await id).toBeNull();
  await jest.advanceTimersByTimeAsync(5000);
  expect(ask).not.toHaveBeenCalled();
});

test('a first event follows its core event once in the life of an installation', async () => {
  const first = launch();
  void first.service.initialize();
  const store = jest.spyOn(keyValue, 'set').mockRejectedValueOnce(new Error('full'));
  await first.service.trackCoreEvent('chart_create_success', { duration_ms: 5 });
  await first.service.trackCoreEvent('chart_create_success');
  expect(first.told.slice(1)).toEqual([
    ['chart_create_success', expect.objectContaining({ duration_ms: 5 })],
    ['first_chart_create_success', expect.objectContaining({ duration_ms: 5, first_scope: 'app_install' })],
    ['chart_create_success', expect.not.objectContaining({ first_scope: 'app_install' })],
  ]);
  // The first attempt to remember it failed; the second event made up for it.
  expect(store).toHaveBeenCalledTimes(2);

  const restarted = launch();
  void restarted.service.initialize();
  await restarted.service.trackCoreEvent('chart_create_success');
  expect(restarted.names()).toEqual(['collect', 'chart_create_success']);
});

test('a screen view is logged when the route changes, under the name of the screen', async () => {
  const { service, told } = launch();
  void service.initialize();
  const long = `ai/${'x'.repeat(120)}`;
  const routes = [
    '(home)/(tabs)',
    '(home)/(tabs)/index',
    '(auth)/login',
    '(home)/(tabs)',
    'relationship/[id]',
  ];
  for (const route of [...routes, 'some/where', long]) void service.trackScreen(route);
  await service.trackScreen(long);
  const views = told.slice(1).map(([event, params]) => {
    const { screen_name, screen_class } = params as Record<string, string>;
    expect([event, screen_class]).toEqual(['screen_view', screen_name]);
    return screen_name;
  });
  const cut = `/${long}`.slice(0, 100);
  expect(views).toEqual(['首页', '登录', '首页', '关系合盘详情', '/some/where', cut]);
});

test('an opened document tells how long it took', async () => {
  const { service, told } = launch();
  void service.initialize();
  await service.trackAssetDetailRender(-5, 'load_end');
  expect(told[1]).toEqual([
    'asset_detail_render',
    { content_type: 'html_document', duration_ms: 0, ready_source: 'load_end', render_outcome: 'ready' },
  ]);
});
