import type { SingularConfig, SingularSdk } from '@/platform/singularSdk';
import { withConfiguration } from '@/testing/withConfiguration';

const production = {
  APP_ENV: 'production',
  APP_REGION: 'global',
  UMENG_CHANNEL_TYPE: 'google',
  SINGULAR_SDK_KEY: 'sdk-key-1',
  SINGULAR_SDK_SECRET: 'sdk-secret-1',
};
const SECRETS = ['sdk-key-1', 'sdk-secret-1', 'sdid-of-device', 'user-7', 'ref=friend', 'token'];

/** What the SDK is told, and what it would deliver. */
function createSdk() {
  const settings: [string, ...unknown[]][] = [];
  const told: unknown[][] = [];
  const config = new Proxy({} as SingularConfig, {
    get:
      (_target, name: string) =>
      (...values: unknown[]) => {
        settings.push([name, ...values]);
        return config;
      },
  });
  const sdk: SingularSdk = {
    SingularConfig: class {
      constructor(...keys: string[]) {
        settings.push(['keys', ...keys]);
        return config;
      }
    } as SingularSdk['SingularConfig'],
    Singular: {
      init: () => told.push(['init']),
      setCustomUserId: (id) => told.push(['user', id]),
      unsetCustomUserId: () => told.push(['no user']),
      eventWithArgs: (...event) => told.push(event),
    },
  };
  const deliver = (handler: string) => (value: unknown) => {
    const [, ...values] = settings.find(([name]) => name === handler) ?? [];
    (values.at(-1) as (value: unknown) => void)(value);
  };
  return {
    sdk,
    settings,
    told,
    deliverLink: deliver('withSingularLink'),
    deliverAttribution: deliver('withDeviceAttributionCallbackHandler'),
    deliverSdid: deliver('withCustomSdid'),
  };
}

function launch(extra: Record<string, unknown> = production, stored: Record<string, unknown> = {}) {
  const modules = withConfiguration(extra, () => ({
    ...jest.requireActual<typeof import('./SingularService')>('./SingularService'),
    ...jest.requireActual<typeof import('./DeepLinkCoordinator')>('./DeepLinkCoordinator'),
    ...jest.requireActual<typeof import('@/platform/keyValue')>('@/platform/keyValue'),
    ...jest.requireActual<typeof import('@/core/logs/TaggedLogger')>('@/core/logs/TaggedLogger'),
  }));
  for (const [key, record] of Object.entries(stored)) void modules.keyValue.set(key, JSON.stringify(record));
  const fake = createSdk();
  const native = {
    isAvailable: () => true,
    load: jest.fn(async (): Promise<SingularSdk | null> => fake.sdk),
  };
  const permission = { canAsk: () => false, ask: jest.fn(async () => {}) };
  const service = new modules.SingularService(native, permission);
  const logged = () => modules.getTaggedLogs().map(({ args }) => args[0]);
  const lastState = (): unknown =>
    modules
      .getTaggedLogs()
      .map(({ args }) => (JSON.parse(args[1] ?? '{}') as { nextState?: unknown }).nextState)
      .filter(Boolean)
      .at(-1);
  const readStored = async (key: string): Promise<unknown> =>
    JSON.parse((await modules.keyValue.get(key)) ?? 'null');
  return { ...modules, ...fake, native, permission, service, logged, lastState, readStored };
}

const ownerOf = (sdkKey = 'sdk-key-1') => ({ schemaVersion: 1, sdkKey, distributionChannel: 'google_play' });
const START = Date.parse('2026-03-01T08:00:00Z');
const at = (ms: number) => new Date(START + ms).toISOString();
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

let app: ReturnType<typeof launch>;
beforeEach(() => {
  jest.useFakeTimers({ now: START });
  for (const level of ['log', 'warn'] as const) jest.spyOn(console, level).mockImplementation();
});
afterEach(() => {
  const printed = JSON.stringify([jest.mocked(console.log).mock.calls, jest.mocked(console.warn).mock.calls]);
  for (const secret of SECRETS) expect(printed).not.toContain(secret);
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test.each([
  ['singular_init_skipped_disabled', { ...production, APP_ENV: 'development' }, true],
  ['singular_init_skipped_disabled', { ...production, SINGULAR_ENABLED: 'off' }, true],
  ['singular_init_skipped_unsupported_package', { ...production, UMENG_CHANNEL_TYPE: 'huawei' }, true],
  ['singular_init_skipped_native_unavailable', production, false],
])('%s: nothing is loaded or sent', async (message, extra, hasNativeHalf) => {
  app = launch(extra);
  app.native.isAvailable = () => hasNativeHalf;
  expect(await app.service.initialize()).toBe(false);
  app.service.setUserId('user-7');
  app.service.trackLogin('sms');
  app.service.trackSignUp('user-7', 'sms');
  expect(await app.service.getAttributionMetadata()).toEqual({});
  expect(app.logged()).toContain(message);
  expect(app.native.load).not.toHaveBeenCalled();
  expect(app.told).toEqual([]);
});

test('two callers share one start, which configures the SDK by the build', async () => {
  app = launch({ ...production, SINGULAR_LIMIT_DATA_SHARING: 'true', SINGULAR_DDL_TIMEOUT_SECONDS: '30' });
  expect(await Promise.all([app.service.initialize(), app.service.initialize()])).toEqual([true, true]);
  expect(await app.service.initialize()).toBe(true);
  expect(app.told).toEqual([['init']]);
  const handler = expect.any(Function) as unknown;
  expect(app.settings).toEqual([
    ['keys', 'sdk-key-1', 'sdk-secret-1'],
    ['withSingularLink', handler],
    ['withDeviceAttributionCallbackHandler', handler],
    ['withCustomSdid', undefined, undefined, handler],
    ['withLimitDataSharing', true],
    ['withGlobalProperty', 'distribution_channel', 'google_play', true],
    ['withGlobalProperty', 'app_region', 'global', true],
    ['withDDLTimeoutInSec', 30],
  ]);
});

test('an SDK that throws, is missing or never answers fails the start, and the next call tries again', async () => {
  app = launch();
  app.native.load.mockRejectedValueOnce(new Error('broken')).mockResolvedValueOnce(null);
  expect([await app.service.initialize(), await app.service.initialize()]).toEqual([false, false]);
  app.native.load.mockReturnValueOnce(new Promise(() => {}));
  const stalled = app.service.initialize();
  await pass(1000);
  expect(await stalled).toBe(false);
  expect(await app.service.initialize()).toBe(true);
});

test('a metadata request waits for both values at most once, and what arrives ends the wait', async () => {
  app = launch();
  await app.service.initialize();
  const settled = jest.fn();

  const first = app.service.getAttributionMetadata();
  void first.then(settled);
  void app.service.getAttributionMetadata().then(settled);
  await pass(200);
  app.deliverSdid({ sdid: ' sdid-of-device ' });
  await pass(1299);
  expect(settled).not.toHaveBeenCalled();
  await pass(1);
  expect(settled).toHaveBeenCalledTimes(2);
  expect(await first).toEqual({ singular: { distributionChannel: 'google_play', sdid: 'sdid-of-device' } });

  // Nobody waits for the attribution again, until it has come after all.
  void app.service.getAttributionMetadata().then(settled);
  await pass(0);
  expect(settled).toHaveBeenCalledTimes(3);
  app.deliverAttribution({ network: 'Ads' });
  expect(await app.service.getAttributionMetadata()).toMatchObject({
    singular: { attribution: { network: 'Ads', receivedAt: at(1500) } },
  });
  app.deliverSdid('x'.repeat(257));
  expect(await app.readStored('singular_sdid')).toEqual({ sdkKey: 'sdk-key-1', sdid: 'sdid-of-device' });
});

describe('the source of the install', () => {
  const organic = { network: ' Organic ' };

  test.each([
    ['nothing', undefined, 'unconfirmed_timeout', 'timeout'],
    ['an attribution that shows nothing', { network: 'unattributed' }, 'unconfirmed_timeout', 'timeout'],
    ['an organic install', organic, 'confirmed_non_singular', 'organic_attribution'],
    ['a network', { network: 'Ads' }, 'confirmed_singular', 'device_attribution'],
    ['a campaign', { ...organic, campaign: 'c' }, 'confirmed_singular', 'device_attribution'],
  ])('%s', async (_what, attribution, status, evidence) => {
    app = launch();
    await app.service.initialize();
    expect(app.lastState()).toEqual({ status: 'resolving' });
    if (attribution) app.deliverAttribution(attribution);
    await pass(1500);
    expect(app.lastState()).toMatchObject({ status, evidence });
  });

  test('a late link confirms it, is kept and opened, and outweighs an organic attribution', async () => {
    app = launch();
    const push = jest.fn();
    app.registerDeepLinkNavigator({ push, replace: push });
    app.markDeepLinkNavigationReady({ isAuthenticated: () => true });
    await app.service.initialize();
    await pass(3000);
    app.deliverLink({ deeplink: '/me/invite?ref=friend&token=t', isDeferred: true, urlParameters: { a: 1 } });
    app.deliverAttribution(organic);
    app.deliverLink(null);
    await pass(0);

    expect(push.mock.calls).toEqual([['/me/invite?ref=friend&token=t']]);
    expect(app.lastState()).toEqual({
      status: 'confirmed_singular',
      evidence: 'deep_link',
      resolvedAt: at(3000),
    });
    expect(await app.readStored('singular_deep_link')).toEqual({
      ...ownerOf(),
      value: {
        deeplink: '/me/invite?ref=friend',
        isDeferred: true,
        urlParameters: '{"a":"1"}',
        receivedAt: at(3000),
      },
    });
  });

  test.each([
    [undefined, { status: 'not_started' }],
    [organic, { status: 'confirmed_non_singular', evidence: 'organic_attribution' }],
    [{ network: 'Ads' }, { status: 'confirmed_singular', evidence: 'device_attribution' }],
  ])('a link from the future is dropped; with %p beside it', async (attribution, state) => {
    app = launch(production, {
      singular_device_attribution: attribution && {
        ...ownerOf(),
        value: { ...attribution, receivedAt: at(0) },
      },
      singular_deep_link: { ...ownerOf(), value: { deeplink: '/me', receivedAt: at(0) } },
    });
    await app.service.initialize();
    expect(app.lastState()).toMatchObject({ status: 'confirmed_singular', evidence: 'stored_deep_link' });
    jest.setSystemTime(START - 310_000);
    const request = app.service.getAttributionMetadata();
    await pass(1500);
    expect((await request).singular).not.toHaveProperty('deepLink');
    expect(app.lastState()).toMatchObject(state);
  });
});

describe('stored records', () => {
  const stored = (owner: object) => ({
    singular_sdid: { ...owner, sdid: 'sdid-of-device' },
    singular_device_attribution: { ...owner, value: { network: 'Ads', receivedAt: at(-1) } },
    singular_deep_link: { ...owner, value: { deeplink: '/me', receivedAt: at(-1) } },
  });

  test('count from the start, without opening the link again', async () => {
    app = launch(production, stored(ownerOf()));
    await app.service.initialize();
    expect(await app.service.getAttributionMetadata()).toEqual({
      singular: {
        distributionChannel: 'google_play',
        sdid: 'sdid-of-device',
        attribution: { network: 'Ads', receivedAt: at(-1) },
        deepLink: { deeplink: '/me', isDeferred: false, receivedAt: at(-1) },
      },
    });
    expect(app.markDeepLinkNavigationReady({ isAuthenticated: () => true })).toBe(false);
  });

  test('of another SDK key are left alone; a link that no longer counts is removed', async () => {
    app = launch(production, stored(ownerOf('another key')));
    await app.service.initialize();
    await pass(1500);
    expect(app.lastState()).toMatchObject({ status: 'unconfirmed_timeout' });
    expect(await app.keyValue.keys()).toContain('singular_deep_link');

    const fromTheFuture = { deeplink: '/me', receivedAt: at(3_600_000) };
    app = launch(production, { singular_deep_link: { ...ownerOf(), value: fromTheFuture } });
    await app.service.initialize();
    expect(await app.keyValue.keys()).not.toContain('singular_deep_link');
  });

  test('that are slow hold the start up for 300 ms, and give way to what came meanwhile', async () => {
    app = launch(production, stored(ownerOf()));
    const read = app.keyValue.get.bind(app.keyValue);
    jest.spyOn(app.keyValue, 'get').mockImplementation(async (key) => {
      const text = await read(key);
      await new Promise((resolve) => setTimeout(resolve, 1000));
      return text;
    });
    const started = app.service.initialize();
    await pass(300);
    expect(await started).toBe(true);
    app.deliverLink({ deeplink: '/home/almanac' });
    await pass(700);
    expect(await app.service.getAttributionMetadata()).toMatchObject({
      singular: {
        sdid: 'sdid-of-device',
        attribution: { network: 'Ads' },
        deepLink: { deeplink: '/home/almanac' },
      },
    });
  });
});

test('the user is bound, registered once and let go, while the install stays known', async () => {
  app = launch();
  await app.service.initialize();
  app.deliverSdid('sdid-of-device');
  app.deliverAttribution({ network: 'Ads' });
  const fail = jest.spyOn(app.sdk.Singular, 'eventWithArgs').mockImplementationOnce(() => {
    throw new Error('refused');
  });
  app.service.trackSignUp('user-7', 'google');
  expect(fail).toHaveBeenCalled();
  app.told.length = 0;

  app.service.trackSignUp(' user-7 ', 'google');
  app.service.trackSignUp('user-7', 'google');
  app.service.setUserId(' ');
  app.service.trackLogin('google');
  await app.service.clearUserScopedMetadata();
  app.service.unsetUserId();
  expect(app.told).toEqual([
    ['user', 'user-7'],
    ['sng_complete_registration', { sng_attr_registration_method: 'google' }],
    ['sng_login', { login_method: 'google' }],
    ['no user'],
  ]);
  expect(await app.service.getAttributionMetadata()).toMatchObject({
    singular: { sdid: 'sdid-of-device', attribution: { network: 'Ads' } },
  });
});

test('where the system asks about tracking, the SDK waits for the answer', async () => {
  app = launch();
  app.permission.canAsk = () => true;
  await app.service.requestTrackingAuthorization();
  expect(app.permission.ask).not.toHaveBeenCalled();
  expect(app.logged()).toContain('singular_att_request_skipped');

  await app.service.initialize();
  expect(app.settings.at(-1)).toEqual(['withWaitForTrackingAuthorizationWithTimeoutInterval', 300]);
  app.permission.ask.mockRejectedValueOnce(new Error('refused'));
  await app.service.requestTrackingAuthorization();
  expect(app.permission.ask).toHaveBeenCalledTimes(1);
});
