import { keyValue } from '@/platform/keyValue';
import { secureStore } from '@/platform/secureStore';
import { getTaggedLogs } from '@/core/logs/TaggedLogger';
import { runRefreshTokenSingleFlight, type TokenPair } from '@/core/session/AuthRefreshCoordinator';
import { registerSignOutSteps, SIGN_OUT_PLACES } from '@/core/session/signOutRegistry';
import { getToken } from '@/core/session/TokenStorage';
import { useAuthStore } from '@/core/session/useAuthStore';
import { ApiService } from './ApiService';
import { startTestServer, type Answer, type ReceivedRequest, type TestServer } from '@/testing/testServer';
import { withConfiguration } from '@/testing/withConfiguration';
import type { ApiError, RequestOptions } from './types';

const EXCHANGE = '/rest/users/exchange-token';
const ME = '/rest/users/me';
const unauthorized: Answer = { body: { code: 401 } };

/** A token that looks signed; `serial` tells them apart. */
const tokenOf = (serial: string, expiresIn = 3600) => {
  const part = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');
  const seconds = Math.floor(Date.now() / 1000);
  return `${part({ alg: 'HS256' })}.${part({ sub: '用户', exp: seconds + expiresIn, serial })}.signature`;
};
const oldToken = tokenOf('old');
const newToken = tokenOf('new');

let server: TestServer;
let service: ApiService;
/** What the back end does with each path; by default it takes the new token only. */
let answers: Record<string, (request: ReceivedRequest) => Answer | Promise<Answer>>;

beforeAll(async () => {
  server = await startTestServer((request) => {
    const answer = answers[request.path];
    return answer ? answer(request) : request.token === newToken ? {} : unauthorized;
  });
});
afterAll(() => server.close());

beforeEach(async () => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  answers = {
    [EXCHANGE]: async () => {
      await pause(10);
      return { body: { code: 1, data: { access_token: newToken, refresh_token: 'refresh-2' } } };
    },
  };
  service = new ApiService(server.url);
  await useAuthStore.getState().setTokens(oldToken, 'refresh-1', '{}');
  server.received.length = 0;
});
afterEach(async () => {
  const printed = [console.log, console.warn, console.error].map((print) => jest.mocked(print).mock.calls);
  const stored = await keyValue.getMany(await keyValue.keys());
  const everything = JSON.stringify([printed, stored, getTaggedLogs()]);
  for (const secret of [oldToken, newToken, 'refresh-1', 'refresh-2'])
    expect(everything).not.toContain(secret);
  jest.restoreAllMocks();
});

const pause = (ms = 0) => new Promise((resolve) => setTimeout(resolve, ms));
const ask = (path: string, options?: RequestOptions) =>
  service
    .getHttpClient()
    .post(path, {}, { retry: 0, ...options })
    .then(
      ({ status }) => status,
      ({ code, message }: ApiError) => code ?? message,
    );
const exchanges = () => server.pathsReceived().filter((path) => path === EXCHANGE).length;
const signedInWith = () => {
  const { accessToken, refreshToken, isAuthenticated } = useAuthStore.getState();
  return isAuthenticated ? [accessToken, refreshToken] : null;
};

describe('a refused access token', () => {
  test('is renewed once for ten requests, also when they hold every place of their queue', async () => {
    const paths = Array.from({ length: 10 }, (_, n) => `/${n}`);
    const queued = paths.map((path) => ask(path, { queueId: 'init_queue' }));
    expect(await Promise.all([...queued, ...paths.map((path) => ask(path))])).toEqual(Array(20).fill(200));
    expect(exchanges()).toBe(1);
    expect(signedInWith()).toEqual([newToken, 'refresh-2']);
    expect(await getToken()).toMatchObject({ accessToken: newToken, refreshToken: 'refresh-2' });
  });

  test('refused late, after the renewal, needs no other', async () => {
    answers['/late'] = async ({ token }) => {
      if (token === oldToken) await pause(50);
      return token === newToken ? {} : unauthorized;
    };
    expect(await Promise.all([ask('/late'), ask('/early')])).toEqual([200, 200]);
    expect(exchanges()).toBe(1);
  });

  test.each<[string, Answer, boolean, string]>([
    ['is refused', unauthorized, false, 'api_401_skip_auth_refresh'],
    ['fails with HTTP 401', { status: 401 }, false, 'api_401_refresh_failed'],
    ['gives no token', { body: { code: 1, data: {} } }, false, 'api_401_refresh_failed'],
    ['fails with HTTP 503', { status: 503 }, true, 'api_401_refresh_transient_failure'],
    ['gets lost', 'hang up', true, 'api_401_refresh_transient_failure'],
  ])('whose exchange %s', async (_, answer, staysSignedIn, reason) => {
    const version = useAuthStore.getState().authVersion;
    answers[EXCHANGE] = () => answer;
    expect(await Promise.all([ask('/a'), ask('/b'), ask('/c')])).toEqual([401, 401, 401]);
    expect(exchanges()).toBe(1);
    expect(signedInWith()).toEqual(staysSignedIn ? [oldToken, 'refresh-1'] : null);
    expect(useAuthStore.getState().authVersion).toBe(version + (staysSignedIn ? 0 : 1));
    await pause(5);
    expect(await keyValue.get('pending_auth_diagnostics_upload_v1')).toContain(`"reason":"${reason}"`);
  });

  test.each<[string, string, Answer, boolean]>([
    ['an endpoint that refuses everybody', '/closed', {}, true],
    ['a token that is dead', '/closed', unauthorized, false],
    ['a token check that gets no answer', '/closed', 'hang up', true],
    ['the user record itself', ME, unauthorized, false],
  ])('refused again: %s', async (_, path, verdict, staysSignedIn) => {
    answers['/closed'] = () => unauthorized;
    answers[ME] = () => verdict;
    expect(await ask(path)).toBe(401);
    expect(server.pathsReceived().filter((received) => received === path)).toHaveLength(2);
    expect(signedInWith()).toEqual(staysSignedIn ? [newToken, 'refresh-2'] : null);
  });

  test('is renewed for nobody who has given up: a cancelled request ends as one, not as refused', async () => {
    const { token, cancel } = service.getHttpClient().createCancelToken();
    let renew = (_answer: Answer) => {};
    answers[EXCHANGE] = () => new Promise((resolve) => (renew = resolve));
    const refused = ask('/refused', { cancelToken: token });
    while (exchanges() === 0) await pause();
    cancel('closed');
    renew({ body: { code: 1, data: { access_token: newToken, refresh_token: 'refresh-2' } } });
    expect(await refused).toBe('CANCELLED');
    expect(server.pathsReceived().filter((path) => path === '/refused')).toHaveLength(1);

    // The same before it was sent at all.
    const other = service.getHttpClient().createCancelToken();
    await useAuthStore.getState().setTokens(tokenOf('expired', -1), 'refresh-2', '{}');
    service.setAccessTokenFreshEnsurer(async () => {
      other.cancel('closed');
      return false;
    });
    expect(await ask('/x', { useAccessToken: true, cancelToken: other.token })).toBe('CANCELLED');
  });

  test('keeps the sign-in when the request fails in another way the second time', async () => {
    answers['/x'] = ({ token }) => (token === newToken ? { status: 400 } : unauthorized);
    expect(await ask('/x')).toBe(401);
    expect(signedInWith()).toEqual([newToken, 'refresh-2']);
  });

  test.each<[string, string | null, boolean, boolean]>([
    ['a newer one', newToken, false, true],
    ['the same one, still signed in', oldToken, true, false],
    ['the same one, signed out', oldToken, false, false],
    ['none', null, true, false],
  ])('without a refresh token, while the provider holds %s', async (_, held, isSignedIn, staysSignedIn) => {
    service.setAccessTokenGetter(async () => held);
    service.setLogtoAuthenticatedGetter(() => isSignedIn);
    await useAuthStore.getState().setTokens(oldToken, '', '{}');
    expect(await ask('/x')).toBe(staysSignedIn ? 200 : 401);
    expect(exchanges()).toBe(0);
    expect(signedInWith()).toEqual(staysSignedIn ? [newToken, ''] : null);
  });
});

describe('signing out', () => {
  const signOut = () => service.clearAuthState('sign_out:manual_me_page_logout');
  /** A refused request waits for a new token. */
  const renewalStarted = async () => {
    const printed = jest.mocked(console.warn).mock.calls;
    while (!JSON.stringify(printed).includes('api_401_start_refresh')) await pause();
  };

  test('ends what runs, waits and recovers, and sends nothing more of the old user', async () => {
    answers['/slow'] = () => 'silence';
    answers['/down'] = () => ({ status: 500 });
    answers[EXCHANGE] = () => 'silence';
    const client = service.getHttpClient();
    client.setQueueConcurrency('single', 1);
    const running = [
      ask('/slow'),
      ask('/slow', { queueId: 'single' }),
      ask('/down', { retry: 3, retryDelay: 60_000 }),
    ];
    const waiting = [ask('/queued', { queueId: 'single' }), ask('/queued', { queueId: 'single' })];
    const recovering = ask('/refused');
    while (exchanges() === 0) await pause();
    let answerGetter = (_token: string) => {};
    service.setAccessTokenGetter(() => new Promise((resolve) => (answerGetter = resolve)));
    const preparing = ask('/prepared', { useAccessToken: true });

    const sentBefore = server.received.length;
    await signOut();
    answerGetter(oldToken);
    await useAuthStore.getState().setTokens(newToken, 'refresh-9', '{}');
    expect(await Promise.all([...running, ...waiting, preparing])).toEqual(Array(6).fill('CANCELLED'));
    expect(await recovering).toBe(401);
    expect(server.received).toHaveLength(sentBefore);
    expect(signedInWith()).toEqual([newToken, 'refresh-9']);
    expect(await ask('/next')).toBe(200);
  });

  test('leaves no request in the development log, not even one that it ended', async () => {
    const { app, store } = withConfiguration(
      { APP_ENV: 'development', API_BASE_URL_DEFAULT: server.url },
      () => ({
        app: jest.requireActual<typeof import('./ApiService')>('./ApiService').apiService,
        store: jest.requireActual<typeof import('@/platform/keyValue')>('@/platform/keyValue').keyValue,
      }),
    );
    answers['/answered'] = () => ({});
    answers['/slow'] = () => 'silence';
    const client = app.getHttpClient();
    await client.post('/answered', { born: 1990 });
    const running = client.post('/slow', { born: 1990 }).catch(() => undefined);
    while (!server.pathsReceived().includes('/slow')) await pause();
    while (!(await store.get('api_logs'))?.includes('1990')) await pause();
    await app.clearAuthState('ensure_valid_token_failed');
    await running;
    expect((await store.get('api_logs')) ?? '').not.toContain('1990');
    expect(client.getLogs()).toEqual([]);
  });

  test('while a renewal is being prepared keeps the refresh token at home', async () => {
    let answerMetadata = (_metadata: Record<string, unknown>) => {};
    service.setAttributionMetadataGetter(() => new Promise((resolve) => (answerMetadata = resolve)));
    const refused = ask('/refused');
    await renewalStarted();
    await signOut();
    answerMetadata({});
    expect(await refused).toBe(401);
    expect(exchanges()).toBe(0);
  });

  test('outlives a renewal that ends later', async () => {
    let finish = (_pair: TokenPair) => {};
    void runRefreshTokenSingleFlight('refresh-1', () => new Promise((resolve) => (finish = resolve)));
    const refused = ask('/refused');
    await renewalStarted();
    await signOut();
    finish({ accessToken: newToken, refreshToken: 'refresh-2' });
    expect(await refused).toBe(401);
    expect(signedInWith()).toBeNull();
  });

  test('empties every room in order; a failure skips its own group, and that of the keychain comes last', async () => {
    const emptied: string[] = [];
    const steps = SIGN_OUT_PLACES.map((place) => [
      place,
      async () => {
        emptied.push(place);
        if (place === 'mainProfile') throw new Error('full');
      },
    ]);
    registerSignOutSteps(Object.fromEntries(steps));
    jest.spyOn(secureStore, 'remove').mockRejectedValueOnce(new Error('locked'));
    await expect(signOut()).rejects.toThrow('locked');
    expect(emptied.filter((place) => place !== 'assets')).toEqual([
      'attributionUser',
      'profileListCache',
      'unsentQuestions',
      'agents',
      'profilesByUser',
      'mainProfile',
      'screens',
    ]);
    expect(signedInWith()).toBeNull();
    expect(service.getHttpClient().defaultHeaders).not.toHaveProperty('Authorization');
  });
});

describe('a request', () => {
  beforeEach(() => useAuthStore.getState().setTokens(newToken, 'refresh', '{}'));
  const headersOf = async (options?: RequestOptions) => {
    await ask('/x', options);
    return server.received.at(-1)?.headers;
  };

  test('carries sign-in, language and time; what the caller said holds, but for the time', async () => {
    service.setLocaleGetter(async () => 'zh-TW');
    expect(await headersOf()).toMatchObject({
      authorization: `Bearer ${newToken}`,
      'x-locale': 'zh-TW',
      'x-time': expect.stringMatching(/^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d[+-]\d\d:\d\d$/),
      'x-timezone': Intl.DateTimeFormat().resolvedOptions().timeZone,
    });
    service.setLocaleGetter(() => '');
    answers['/x'] = () => ({});
    const headers = { Authorization: 'Basic own', 'X-Time': 'noon', 'X-Timezone': 'Asia/Seoul' };
    const sent = await headersOf({ headers });
    expect(sent).toMatchObject({ authorization: 'Basic own', 'x-timezone': 'Asia/Seoul' });
    expect(sent?.['x-time']).not.toBe('noon');
    expect(sent).not.toHaveProperty('x-locale');
    expect(await service.getCurrentLocale()).toBeNull();
  });

  test('that is sent again with a new token keeps the language in which it was asked', async () => {
    await useAuthStore.getState().setTokens(oldToken, 'refresh', '{}');
    service.setLocaleGetter(() => 'en');
    const exchange = answers[EXCHANGE]!;
    answers[EXCHANGE] = (request) => {
      service.setLocaleGetter(() => 'ja');
      return exchange(request);
    };
    expect(await headersOf()).toMatchObject({ authorization: `Bearer ${newToken}`, 'x-locale': 'en' });
    expect(await headersOf()).toMatchObject({ 'x-locale': 'ja' });
  });

  test('that needs a sign-in fails without one, and waits for a fresh token', async () => {
    const expired = tokenOf('expired', -1);
    await useAuthStore.getState().setTokens(expired, 'refresh', '{}');
    answers['/x'] = () => ({});
    expect(await headersOf()).toMatchObject({ authorization: `Bearer ${expired}` });

    server.received.length = 0;
    service.setAccessTokenFreshEnsurer(async () => false);
    expect(await ask('/x', { useAccessToken: true })).toBe('AUTH_RECOVERY_PENDING');
    expect(server.received).toEqual([]);
    service.setAccessTokenFreshEnsurer(async () => {
      await useAuthStore.getState().setTokens(newToken, 'refresh', '{}');
      return true;
    });
    expect(await headersOf({ useAccessToken: true })).toMatchObject({ authorization: `Bearer ${newToken}` });

    await service.clearAuthState('sign_out');
    expect(await ask('/x', { requireAccessToken: true })).toBe('AUTHENTICATION_REQUIRED');
    expect(await headersOf({ useAccessToken: true })).not.toHaveProperty('authorization');
  });
});
