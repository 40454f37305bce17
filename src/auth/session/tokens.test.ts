import type { TransportRequest } from '@/platform/transport';
import { launchSession } from '@/testing/launchSession';

// The session through time: a clock that the test moves, and a network that answers at once.
const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
const USER = { id: 'u1' };
const LOGIN = '/(auth)/login';
const EXPIRED = 'Session expired. Please log in again.';

type Answer = { status?: number; body?: object } | 'offline';
let app: ReturnType<typeof launchSession>;
let answerExchange: () => Answer | Promise<Answer>;
/** Path, and how long after the start it was asked. */
let received: { path: string; at: number; token?: string }[];
let startedAt: number;

const tokenOf = (expiresInMs: number | null, serial = 'first') => {
  const part = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');
  const exp = expiresInMs === null ? undefined : Math.floor((Date.now() + expiresInMs) / 1000);
  return `${part({ alg: 'HS256' })}.${part({ sub: USER.id, exp, serial })}.signature`;
};
let serial = 0;
const newPair = (expiresInMs: number): Answer => ({
  body: {
    code: 1,
    data: { access_token: tokenOf(expiresInMs, String(++serial)), refresh_token: `r${serial}` },
  },
});

async function answer({ url, headers }: TransportRequest): Promise<Answer> {
  const path = new URL(url).pathname.replace('/rest/users/', '');
  received.push({ path, at: Date.now() - startedAt, token: headers.Authorization });
  if (path === 'exchange-token') return answerExchange();
  return { body: { code: 1, data: path === 'me' ? USER : {} } };
}

beforeEach(() => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  jest.useFakeTimers({ now: 1_800_000_000_000 });
  startedAt = Date.now();
  received = [];
  answerExchange = () => newPair(30 * DAY);
  app = launchSession('https://api.test');
  jest.spyOn(app.transport, 'send').mockImplementation(async (request) => {
    const given = await answer(request);
    if (given === 'offline') throw new app.TransportError('network', 'gone');
    const { status = 200, body = {} } = given;
    const text = async () => JSON.stringify(body);
    const headers = { 'content-type': 'application/json' };
    const bytes = async () => new ArrayBuffer(0);
    return { status, statusText: '', headers, text, bytes, stream: async () => {} };
  });
  jest.spyOn(app.router, 'replace');
  jest.spyOn(app.ToastManager, 'show');
  app.connectApiService();
  app.useBootstrapStore.getState().setPreprocessingComplete(true);
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const exchangeTimes = () => received.filter(({ path }) => path === 'exchange-token').map(({ at }) => at);
const isSignedIn = () => app.useAuthStore.getState().isAuthenticated;
const toasts = () => jest.mocked(app.ToastManager.show).mock.calls.map(([text]) => text);
/** A launch of the app that finds this token in the keychain. */
async function restore(accessToken: string, refreshToken = 'r0') {
  await app.saveToken(accessToken, refreshToken, JSON.stringify({ sub: USER.id }));
  await app.checkAuthStatus();
}

describe('a token is exchanged', () => {
  test('three minutes before it expires, however long that takes', async () => {
    await app.setToken(tokenOf(2 * DAY), 'r0');
    await pass(2 * DAY - 4 * MINUTE);
    expect(exchangeTimes()).toEqual([]);
    await pass(DAY);
    expect(exchangeTimes()).toEqual([2 * DAY - 3 * MINUTE]);
    expect(app.useAuthStore.getState().refreshToken).toBe(`r${serial}`);
    expect(received.at(-1)?.path).toBe('me');
  });

  test.each([
    ['at once when it has expired', -DAY, 0],
    ['after an hour when it tells no time', null, 57 * MINUTE],
  ])('%s', async (_, expiresInMs, at) => {
    await restore(tokenOf(expiresInMs));
    await pass(DAY / 2);
    expect(exchangeTimes()).toEqual([at]);
  });

  test('once for all who ask, and not kept when the user has left meanwhile', async () => {
    await app.setToken(tokenOf(DAY), 'r0');
    expect(await Promise.all([app.refreshToken(), app.refreshToken()])).toEqual([true, true]);
    expect(exchangeTimes()).toHaveLength(1);

    let finish = (_answer: Answer) => {};
    answerExchange = () => new Promise((resolve) => (finish = resolve));
    const late = app.refreshToken();
    await pass(0);
    await app.signOut();
    finish(newPair(DAY));
    expect(await late).toBe(false);
    expect(isSignedIn()).toBe(false);
    expect(await app.getToken()).toMatchObject({ accessToken: null, refreshToken: null });
    expect(app.router.replace).not.toHaveBeenCalled();
  });
});

describe('an exchange that fails', () => {
  test.each<Answer>(['offline', { status: 503 }, { body: { code: 503 } }])(
    'with %p is tried again for as long as it takes, and the user stays signed in',
    async (failure) => {
      answerExchange = () => failure;
      await restore(tokenOf(-1000));
      await pass(4 * MINUTE);
      expect(exchangeTimes()).toEqual([0, 3, 18, 78, 138, 198].map((seconds) => seconds * 1000));
      expect(toasts()).toHaveLength(5);
      expect(await app.ensureValidToken()).toBe(false);
      jest.setSystemTime(Date.now() + DAY);
      await pass(MINUTE);
      expect(isSignedIn()).toBe(true);

      answerExchange = () => newPair(30 * DAY);
      await pass(MINUTE);
      expect(await app.ensureValidToken()).toBe(true);
      const count = exchangeTimes().length;
      await pass(DAY);
      expect(exchangeTimes()).toHaveLength(count);
    },
  );

  test.each<[Answer, boolean, string[], string[]]>([
    [{ body: { code: 401 } }, true, [EXPIRED], [LOGIN]],
    [{ body: { code: 0 } }, true, [], [LOGIN]],
    [{ body: { code: 1, data: {} } }, true, [], [LOGIN]],
    [{ status: 401 }, true, [], [LOGIN]],
    [{ body: { code: 0 } }, false, [], []],
  ])('for good with %j ends the session (started: %p)', async (refusal, isStarted, texts, routes) => {
    app.useBootstrapStore.getState().setPreprocessingComplete(isStarted);
    answerExchange = () => refusal;
    await restore(tokenOf(MINUTE));
    await pass(DAY);
    expect(isSignedIn()).toBe(false);
    expect(exchangeTimes()).toEqual([0]);
    expect(toasts()).toEqual(texts);
    expect(jest.mocked(app.router.replace).mock.calls.flat()).toEqual(routes);
  });
});

test('a user record is kept when its own request has renewed the token', async () => {
  // While the splash screen stands, nobody else loads the record.
  app.useBootstrapStore.getState().setPreprocessingComplete(false);
  await restore(tokenOf(DAY));
  jest.setSystemTime(Date.now() + DAY);
  expect(await app.getUserInfo()).toEqual(USER);
  expect(exchangeTimes()).toHaveLength(1);
  expect(app.useUserStore.getState().userInfo).toEqual(USER);
});

test('a clock a month ahead costs no more than an exchange a minute', async () => {
  // Every token seems to have expired, though the back end takes it.
  answerExchange = () => newPair(-DAY);
  await app.checkAuthStatus();
  await app.setToken(tokenOf(-DAY), 'r0');
  await app.getUserInfo();
  expect(app.useUserStore.getState().userInfo).toEqual(USER);
  await pass(10 * MINUTE);
  for (let n = 0; n < 5; n++) await app.getUserInfo();
  expect(exchangeTimes().length).toBeLessThanOrEqual(12);
  expect(isSignedIn()).toBe(true);
});

describe('the check before requests', () => {
  test('knows nothing before the session is restored, and has nothing to do for a guest', async () => {
    expect(await app.ensureValidToken()).toBe(false);
    await app.checkAuthStatus();
    expect(await app.ensureValidToken()).toBe(true);
    expect(received).toEqual([]);
  });

  test('ends a session that has expired and has no refresh token, and says so', async () => {
    await restore(tokenOf(-DAY), '');
    expect(await app.ensureValidToken()).toBe(false);
    expect(isSignedIn()).toBe(false);
    expect(toasts()).toEqual([EXPIRED]);
    expect(app.router.replace).toHaveBeenCalledWith(LOGIN);
    // Of whatever the end has cut short.
    app.ToastManager.show('a complaint');
    expect(app.ToastManager.current?.message).toBe(EXPIRED);
    await pass(1000);
    app.ToastManager.show('something newer');
    expect(app.ToastManager.current?.message).toBe('something newer');
  });

  test('leads to the sign-in also when a session ends right after another', async () => {
    for (const count of [1, 2]) {
      await restore(tokenOf(-DAY), '');
      await app.ensureValidToken();
      expect(app.router.replace).toHaveBeenCalledTimes(count);
    }
    expect(toasts()).toEqual([EXPIRED, EXPIRED]);
  });

  test('ends no session because the keychain can’t be read for a moment', async () => {
    await restore(tokenOf(DAY));
    jest.spyOn(app.secureStore, 'get').mockRejectedValueOnce(new Error('locked'));
    expect(await app.ensureValidToken()).toBe(true);
    expect(isSignedIn()).toBe(true);
  });

  test('runs when the app comes back to the front, but not twice in five seconds', async () => {
    answerExchange = () => 'offline';
    await restore(tokenOf(-DAY));
    await pass(0);
    const stop = app.attendSession();
    const state = jest.spyOn(app.device, 'appState');
    const leaveAndReturn = async () => {
      for (const next of ['background', 'active']) {
        state.mockReturnValue(next);
        app.playAppStateChange();
      }
      await pass(300);
    };
    await leaveAndReturn();
    await leaveAndReturn();
    expect(exchangeTimes()).toEqual([0, 300]);
    stop();
    await pass(5000);
    const count = exchangeTimes().length;
    await leaveAndReturn();
    expect(exchangeTimes()).toHaveLength(count);
  });
});
