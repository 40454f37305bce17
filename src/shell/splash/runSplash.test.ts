import { withConfiguration } from '@/testing/withConfiguration';
import { readLaunchRoute, splashBefore } from './launchRoute';

const HOME = '/(home)/(tabs)';

beforeEach(() => {
  jest.useFakeTimers({ now: Date.parse('2026-02-01') });
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

const after = (ms: number) => jest.advanceTimersByTimeAsync(ms);

/** A start of the app that has come as far as the splash screen. The back end hangs. */
function launch() {
  const loaded = withConfiguration(
    { APP_ENV: 'test', API_BASE_URL_DEFAULT: 'http://127.0.0.1:9', DEEP_LINK_SCHEME: 'app' },
    () => ({
      ...jest.requireActual<typeof import('@/analytics/attribution/DeepLinkCoordinator')>(
        '@/analytics/attribution/DeepLinkCoordinator',
      ),
      ...jest.requireActual<typeof import('@/auth/useBootstrapStore')>('@/auth/useBootstrapStore'),
      ...jest.requireActual<typeof import('@/core/session/useAuthStore')>('@/core/session/useAuthStore'),
      ...jest.requireActual<typeof import('@/core/util/startupTiming')>('@/core/util/startupTiming'),
      ...jest.requireActual<typeof import('@/platform/keyValue')>('@/platform/keyValue'),
      ...jest.requireActual<typeof import('@/platform/router')>('@/platform/router'),
      ...jest.requireActual<typeof import('@/platform/transport')>('@/platform/transport'),
      ...jest.requireActual<typeof import('./runSplash')>('./runSplash'),
    }),
  );
  const { markAppStartupStarted, registerDeepLinkNavigator, router, runSplash, transport } = loaded;
  const shown: unknown[] = [];
  const replace = (route: unknown) => void shown.push(route);
  jest.spyOn(router, 'replace').mockImplementation(replace);
  registerDeepLinkNavigator({ push: replace, replace });
  jest.spyOn(transport, 'send').mockReturnValue(new Promise(() => {}));
  markAppStartupStarted();
  const begin = (launchRoute?: string) => runSplash({ language: () => 'en', launchRoute: () => launchRoute });
  const isStarted = () => loaded.useBootstrapStore.getState().preprocessingComplete;
  return { ...loaded, begin, shown, isStarted };
}

test('it stays for four seconds of the start, whatever the network does', async () => {
  const { begin, shown, isStarted, useAuthStore } = launch();
  await after(1000);
  begin();
  await useAuthStore.getState().initAuthState();
  await after(2999);
  expect([shown, isStarted()]).toEqual([[], false]);
  await after(1);
  expect([shown, isStarted()]).toEqual([[HOME], true]);
  await after(20_000);
  expect(shown).toEqual([HOME]);
});

test('after a slow start it only checks the sign-in, and goes on to where the app was opened', async () => {
  const { begin, shown, useAuthStore } = launch();
  await useAuthStore.getState().initAuthState();
  await after(5000);
  begin('/relationship/7?mode=ai');
  await after(0);
  expect(shown).toEqual(['/relationship/7?mode=ai']);
});

test('a sign-in that can’t be renewed holds it up for ten seconds, and stays', async () => {
  const { begin, shown, keyValue, useAuthStore } = launch();
  const claims = { sub: 'u', exp: Date.now() / 1000 - 60 };
  const accessToken = ['e30', Buffer.from(JSON.stringify(claims)).toString('base64url'), ''].join('.');
  await useAuthStore.getState().setTokens(accessToken, 'refresh', JSON.stringify(claims));
  await useAuthStore.getState().initAuthState();
  begin();
  await after(9999);
  expect(shown).toEqual([]);
  await after(1);
  expect([shown, useAuthStore.getState().isAuthenticated]).toEqual([[HOME], true]);

  const pending = (await keyValue.get('pending_auth_diagnostics_upload_v1')) ?? '{}';
  expect(JSON.parse(pending)).toMatchObject({
    reason: 'splash_preprocessing_timeout_continue',
    details: { authGateReady: false, userInfoElapsedMs: null },
  });
});

test('a link that came during the start goes first, by way of the sign-in where it needs one', async () => {
  const { begin, shown, queueSingularDeepLink, useAuthStore } = launch();
  await useAuthStore.getState().initAuthState();
  queueSingularDeepLink({ deeplink: 'app://me/invite?from=friend' });
  begin('/relationship');
  await after(4000);
  expect(shown).toEqual(['/(auth)/login']);
  expect(useAuthStore.getState().loginRedirectBackURL).toBe('/me/invite?from=friend');
});

test('a splash screen that has gone does nothing any more', async () => {
  const { begin, shown, isStarted, useAuthStore } = launch();
  const callOff = begin();
  await useAuthStore.getState().initAuthState();
  callOff();
  await after(20_000);
  expect([shown, isStarted()]).toEqual([[], false]);
});

test('the route of the launch comes back as it was, and leads nowhere else', () => {
  const asTheRouterReads = (text: string) => decodeURIComponent(text);
  for (const route of ['/me/invite', '/relationship/7?mode=ai&x=1%262', '/profiles#top']) {
    expect(readLaunchRoute(asTheRouterReads(splashBefore(route).params.next))).toBe(route);
  }
  for (const other of [
    undefined,
    '',
    ['/me'],
    'https://evil.example',
    '//evil.example',
    '/\\evil',
    '/splash',
  ]) {
    expect(readLaunchRoute(other)).toBeUndefined();
  }
});
