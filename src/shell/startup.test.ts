import { withConfiguration } from '@/testing/withConfiguration';
import type { PrivacyDecision } from './privacy/privacyAgreement';

beforeEach(() => {
  jest.useFakeTimers({ now: Date.parse('2026-02-01') });
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

const after = (ms: number) => jest.advanceTimersByTimeAsync(ms);

/** A build for a store, with the steps of its initialisation written down as they begin. */
function launch({ channel = 'google', env = 'test' } = {}) {
  const { apps, ...loaded } = withConfiguration(
    { APP_ENV: env, API_BASE_URL_DEFAULT: 'http://127.0.0.1:9', UMENG_CHANNEL_TYPE: channel },
    () => ({
      ...jest.requireActual<typeof import('@/platform/keyValue')>('@/platform/keyValue'),
      ...jest.requireActual<typeof import('@/platform/nativeSplash')>('@/platform/nativeSplash'),
      ...jest.requireActual<typeof import('@/platform/transport')>('@/platform/transport'),
      ...jest.requireActual<typeof import('@/core/session/useAuthStore')>('@/core/session/useAuthStore'),
      ...jest.requireActual<typeof import('@/chat/engine/useAgentsStore')>('@/chat/engine/useAgentsStore'),
      ...jest.requireActual<typeof import('@/profiles/useMainProfileStore')>(
        '@/profiles/useMainProfileStore',
      ),
      wechat:
        jest.requireActual<typeof import('@/auth/WechatSocialPlugin')>('@/auth/WechatSocialPlugin').default,
      singular: jest.requireActual<typeof import('@/analytics/attribution/SingularService')>(
        '@/analytics/attribution/SingularService',
      ).default,
      apps: jest.requireActual<typeof import('./startup')>('./startup'),
    }),
  );
  const {
    keyValue,
    nativeSplash,
    transport,
    wechat,
    singular,
    useAuthStore,
    useAgentsStore,
    useMainProfileStore,
  } = loaded;
  const steps: string[] = [];
  const note = <T extends object, K extends keyof T & string>(owner: T, method: K) => {
    const original = owner[method] as unknown as (...args: unknown[]) => unknown;
    const spy = jest.spyOn(owner as Record<string, (...args: unknown[]) => unknown>, method);
    return spy.mockImplementation((...args) => (steps.push(method), original.apply(owner, args)));
  };
  const stages = {
    singular: note(singular, 'initialize'),
    auth: note(useAuthStore.getState(), 'initAuthState'),
    focus: note(useAgentsStore.getState(), 'initBaziFocus'),
    profile: note(useMainProfileStore.getState(), 'initMainProfile'),
  };
  const wechatCheck = jest.spyOn(wechat, 'isAvailable');
  const hideSplash = jest.spyOn(nativeSplash, 'hide');
  /** What was uploaded, and who asked for it. */
  const uploads: string[] = [];
  jest.spyOn(transport, 'send').mockImplementation(async ({ body }) => {
    const { reason, diagnostics } = JSON.parse(String(body));
    uploads.push(`${reason} by ${diagnostics.trigger}`);
    return { status: 200, text: async () => '{"code":1}' } as never;
  });
  const start = (decidePrivacy?: () => Promise<PrivacyDecision>) => {
    const app = apps.createAppStart({ decidePrivacy });
    app.begin();
    return { ...app, progress: () => Object.values(app.useProgress.getState()) };
  };
  const accepted = () => keyValue.get('privacy_agreement_accepted');
  return { start, steps, stages, uploads, accepted, wechatCheck, hideSplash };
}

const ALL_STEPS = ['initialize', 'initAuthState', 'initBaziFocus', 'initMainProfile'];

test('where no agreement is needed, the app initialises step by step and shows its screens', async () => {
  const { start, steps, accepted, wechatCheck, hideSplash } = launch();
  const { progress } = start();
  expect([progress(), steps]).toEqual([[null, false], []]);
  await after(0);
  expect([progress(), steps]).toEqual([[true, true], ALL_STEPS]);
  expect(hideSplash).toHaveBeenCalled();
  expect(await accepted()).toBe('true');
  expect(wechatCheck).not.toHaveBeenCalled();
  await after(1100);
  expect(wechatCheck).toHaveBeenCalledTimes(1);
});

test('where one is needed, nothing begins before it, and then begins once', async () => {
  const { start, steps, accepted, hideSplash } = launch({ channel: 'huawei' });
  const { progress, handleAcceptPrivacyAgreement } = start();
  await after(20_000);
  expect([progress(), steps, await accepted()]).toEqual([[false, false], [], null]);
  expect(hideSplash).toHaveBeenCalled();

  handleAcceptPrivacyAgreement();
  handleAcceptPrivacyAgreement();
  await after(0);
  expect([progress(), steps, await accepted()]).toEqual([[true, true], ALL_STEPS, 'true']);
});

test('a decision that takes too long is made without it, and its late answer changes nothing', async () => {
  const { start, accepted } = launch({ channel: 'huawei' });
  const late: PrivacyDecision = { required: false, reason: 'previously_accepted', language: 'en' };
  const { progress } = start(() => new Promise((answer) => setTimeout(() => answer(late), 6000)));
  await after(4999);
  expect(progress()).toEqual([null, false]);
  await after(2000);
  expect([progress(), await accepted()]).toEqual([[false, false], null]);
});

test('a step that hangs holds up the screens for five seconds, and we hear of it', async () => {
  const { start, steps, stages, uploads } = launch();
  let finish = () => {};
  stages.auth.mockImplementation(() => new Promise<void>((done) => (finish = done)));
  const { progress } = start();
  await after(4900);
  expect(progress()).toEqual([true, false]);
  await after(100);
  expect(progress()).toEqual([true, true]);
  await after(2999);
  expect(uploads).toEqual([]);
  await after(1);
  expect(uploads).toEqual(['app_crash:root_layout_initialization_timeout by root_layout_app_initialized']);
  finish();
  await after(0);
  expect(steps).toEqual(['initialize', 'initBaziFocus', 'initMainProfile']);
});

test('a step that fails ends the initialisation, not the start', async () => {
  const { start, steps, stages, uploads, wechatCheck } = launch();
  stages.focus.mockImplementation(() => Promise.reject(new Error('disk')));
  const { progress } = start();
  await after(50);
  expect([progress(), steps]).toEqual([
    [true, true],
    ['initialize', 'initAuthState'],
  ]);
  const source = 'root_layout_initialization_failed';
  expect(uploads).toEqual([`app_crash:${source} by ${source}`]);
  await after(20_000);
  expect(wechatCheck).not.toHaveBeenCalled();
});
