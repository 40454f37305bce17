import type { UmengModule } from '@/platform/umeng';
import { withConfiguration } from '@/testing/withConfiguration';

const KEYS = { iosAppKey: 'ios-key', androidAppKey: 'android-key', channel: '' };

let printed: Record<'log' | 'warn' | 'error', jest.SpyInstance>;
beforeEach(() => {
  const silence = (level: 'log' | 'warn' | 'error') => jest.spyOn(console, level).mockImplementation();
  printed = { log: silence('log'), warn: silence('warn'), error: silence('error') };
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

/** The service of a build, above a native module that writes down what it is told. */
function launch({ env = 'production', os = 'android', hasModule = true } = {}) {
  const loaded = withConfiguration({ APP_ENV: env, ANDROID_APP_VERSION: '2.5' }, () => {
    const { device } = jest.requireActual<typeof import('@/platform/device')>('@/platform/device');
    jest.spyOn(device, 'os').mockReturnValue({ name: os, version: '34' });
    return {
      ...jest.requireActual<typeof import('./TrackingService')>('./TrackingService'),
      ...jest.requireActual<typeof import('./UMAnalytics')>('./UMAnalytics'),
      ...jest.requireActual<typeof import('@/core/session/useUserStore')>('@/core/session/useUserStore'),
    };
  });
  const told: unknown[][] = [];
  const module = new Proxy({} as UmengModule, {
    get: (own, name: keyof UmengModule) =>
      own[name] ?? ((...values: unknown[]) => void told.push([name, ...values])),
  });
  const umeng = new loaded.UmengSDK(() => (hasModule ? module : null));
  const service = new loaded.TrackingService(umeng);
  const events = () => told.filter(([call]) => call === 'onEventWithAttributes').map(([, ...event]) => event);
  return { ...loaded, service, module, told, events };
}

test('events wait for the start with the values of their moment, and arrive once and in order', async () => {
  const { service, useUserStore, told, events } = launch();
  service.trackEvent('HOME_VIEW', { page: '/index' });
  expect(printed.warn).toHaveBeenCalledWith('TrackingService: 友盟统计未初始化');

  service.beginStartupBuffering();
  const list = [1, { b: 2 }];
  service.trackEvent('ME_MEMORY_TOGGLE', { page: '/me/settings/memory', disabled: false, none: null, list });
  list.push(3);
  useUserStore.setState({ userInfo: { id: 'user-1' } });
  service.trackPageStart('me');
  service.trackEvent('HOME_VIEW', { a: { b: 1, c: { d: 'x' }, e: {} } });
  expect(told).toEqual([]);
  const starting = service.init(KEYS);
  service.trackEvent('DISCOVER_VIEW');
  expect(await starting).toBe(true);
  service.trackEvent('LOGIN_VIEW', { sort: '' });

  const common = {
    'device_info.platform': 'android',
    'device_info.os_version': '34',
    'device_info.app_version': '2.5',
  };
  expect(told.slice(0, 5).map(([call]) => call)).toEqual([
    'setLogEnabled',
    'setEncryptEnabled',
    'initWithAppKey',
    'onEventWithAttributes',
    'onPageStart',
  ]);
  expect(told[2]).toEqual(['initWithAppKey', 'android-key', '']);
  expect(events()).toEqual([
    ['ME_MEMORY_TOGGLE', { ...common, page: '/me/settings/memory', disabled: false, list: [1, { b: 2 }] }],
    ['HOME_VIEW', { ...common, uid: 'user-1', 'a.b': 1, 'a.c.d': 'x' }],
    ['DISCOVER_VIEW', { ...common, uid: 'user-1' }],
    ['LOGIN_VIEW', { ...common, uid: 'user-1', sort: '' }],
  ]);
  expect(JSON.stringify(Object.values(printed).map(({ mock }) => mock.calls))).not.toContain('user-1');
});

test('a long start keeps the first hundred events and makes nothing of the rest', async () => {
  const { service, events } = launch();
  const read = jest.fn(() => 'x');
  service.beginStartupBuffering();
  for (let index = 0; index < 120; index++)
    service.trackEvent(
      'HOME_VIEW',
      Object.defineProperty({ index }, 'text', { get: read, enumerable: true }),
    );
  await service.init(KEYS);
  expect(events().map(([, attributes]) => (attributes as { index: number }).index)).toEqual(
    Array.from({ length: 100 }, (_, index) => index),
  );
  expect(read).toHaveBeenCalledTimes(100);
});

test.each([
  ['for development', { env: 'development' }],
  ['without the native module', { hasModule: false }],
])('a build %s drops every event before anything is made of it', async (_build, build) => {
  const { service, told } = launch(build);
  const read = jest.fn();
  const properties = Object.defineProperty({}, 'page', { get: read, enumerable: true });
  service.beginStartupBuffering();
  service.trackEvent('HOME_VIEW', properties);
  expect(await service.init(KEYS)).toBe(false);
  service.trackEvent('HOME_VIEW', properties);
  service.trackPageView('/index', properties);
  service.trackUserSignOut();
  expect(await service.getDeviceId()).toBeNull();
  expect(read).not.toHaveBeenCalled();
  expect(told).toEqual([]);
});

test('without a key for its own platform the service stays idle, and forgets what has waited', async () => {
  const { service, told } = launch();
  service.beginStartupBuffering();
  service.trackEvent('HOME_VIEW');
  expect(await service.init({ ...KEYS, androidAppKey: '' })).toBe(false);
  service.trackEvent('HOME_VIEW');
  expect(told).toEqual([]);
});

test('an iPhone reports as one, with its own key', async () => {
  const { service, told, events } = launch({ os: 'ios' });
  await service.init({ ...KEYS, androidAppKey: '', channel: 'store' });
  service.trackEvent('HOME_VIEW');
  expect(told[2]).toEqual(['initWithAppKey', 'ios-key', 'store']);
  expect(events()).toEqual([['HOME_VIEW', expect.objectContaining({ 'device_info.platform': 'ios' })]]);
});

const faults: [string, () => Promise<never>][] = [
  [
    'throws',
    () => {
      throw new Error('native');
    },
  ],
  ['rejects', () => Promise.reject(new Error('native'))],
  ['never answers', () => new Promise(() => {})],
];

test.each(faults)('a native call that %s costs its own event only', async (_fault, fail) => {
  jest.useFakeTimers();
  const { service, module, events } = launch();
  service.beginStartupBuffering();
  module.onPageStart = fail;
  service.trackPageStart('waiting');
  service.trackEvent('HOME_VIEW');
  await service.init(KEYS);
  service.trackPageStart('direct');
  service.trackEvent('LOGIN_VIEW');
  module.getDeviceId = fail;
  const id = service.getDeviceId();
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await id).toBeNull();
  expect(events().map(([name]) => name)).toEqual(['HOME_VIEW', 'LOGIN_VIEW']);
});

test.each(faults)('a native start that %s leaves the service idle', async (_fault, fail) => {
  jest.useFakeTimers();
  const { service, module, events } = launch();
  service.beginStartupBuffering();
  service.trackEvent('HOME_VIEW');
  module.initWithAppKey = fail;
  const started = service.init(KEYS);
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await started).toBe(false);
  service.trackEvent('HOME_VIEW');
  expect(events()).toEqual([]);
});

test('an event that can not be read is dropped alone', async () => {
  const { service, events } = launch();
  await service.init(KEYS);
  const endless: Record<string, unknown> = {};
  endless.self = endless;
  service.trackEvent('HOME_VIEW', endless);
  service.trackPageView('/index', { source: 'x' });
  expect(printed.error).toHaveBeenCalledWith('TrackingService: 事件统计失败', expect.any(Error));
  expect(events()).toEqual([
    [
      'PAGE_VIEW',
      { page: '/index', source: 'x', device_info: expect.objectContaining({ os_version: '34' }) },
    ],
  ]);
});
