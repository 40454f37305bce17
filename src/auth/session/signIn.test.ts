import { launchSession } from '@/testing/launchSession';
import { localBackend } from '@/testing/localBackend';

// The whole road of each sign-in, against the local back end.
const backend = localBackend();
let app: ReturnType<typeof launchSession>;
/** What must never be printed, or stored outside the keychain. */
let secrets: string[];
let people: Record<'mei' | 'jun' | 'minjun', { id: string }>;
let password: string;
let printed: jest.SpyInstance[];

beforeEach(async () => {
  printed = (['log', 'warn', 'error'] as const).map((level) =>
    jest.spyOn(console, level).mockImplementation(),
  );
  ({ password, people } = (await backend.post('/test/seed')).data);
  secrets = [password];
  const { url } = backend;
  app = launchSession(url, {
    OAUTH_GOOGLE_CLIENT_ID: ' ',
    GOOGLE_CLIENT_ID: ' local ',
    OAUTH_GOOGLE_AUTHORIZE_URL: `${url}/o/oauth2/v2/auth`,
    OAUTH_GOOGLE_REDIRECT_URI: `${url}/oauth/relay/google`,
    NAVER_CLIENT_ID: 'local',
    OAUTH_NAVER_AUTHORIZE_URL: `${url}/oauth2.0/authorize`,
  });
  jest.spyOn(app.router, 'replace');
  jest.spyOn(app.router, 'dismissTo');
  app.connectApiService();
  await app.checkAuthStatus();
});
afterEach(async () => {
  app.stopRefreshing();
  const { accessToken, refreshToken } = await app.getToken();
  const stored = await app.keyValue.getMany(await app.keyValue.keys());
  const everything = JSON.stringify([printed.map(({ mock }) => mock.calls), stored, app.getTaggedLogs()]);
  for (const secret of [...secrets, accessToken, refreshToken])
    if (secret) expect(everything).not.toContain(secret);
  jest.restoreAllMocks();
});

/** Over the network, so that what the app sends gets its turn while a test waits. */
const calls = async (name: string): Promise<number> =>
  (await (await fetch(`${backend.url}/test/calls`)).json()).data[`/rest/users/${name}`] ?? 0;

/** Has a code sent by the app, and reads it as the person who receives it. */
async function receiveCode(target: { phone: string } | { email: string }) {
  const captcha = (await backend.post('/captcha/tickets')).data.ticket;
  const body = { purpose: 'LOGIN' as const, captcha };
  const sent =
    'phone' in target
      ? await app.postSendSmsCodeResponse({ ...target, ...body })
      : await app.postSendEmailCodeResponse({ ...target, ...body });
  expect(sent).toMatchObject({ code: 1, data: { result: true } });
  const [{ code }] = (await backend.get('/test/outbox')).data;
  secrets.push(captcha, code);
  return code;
}

/** Plays the person at the page of Google or Naver. */
const choose = (person: string, change = (link: string) => link) =>
  jest.spyOn(app.authorizationBrowser, 'open').mockImplementation(async (page, returnPrefix) => {
    const form = new URLSearchParams({ person });
    const answer = await fetch(page, { method: 'POST', body: form, redirect: 'manual' });
    const { search, hash } = new URL(answer.headers.get('location') ?? '', backend.url);
    return { type: 'success', url: change(returnPrefix + search + hash) };
  });

const signedInUser = () => {
  const { isAuthenticated, accessToken } = app.useAuthStore.getState();
  return isAuthenticated && accessToken ? app.useUserStore.getState().userInfo : null;
};
const codeOf = (error: { code?: unknown; message: string }) => error.code ?? error.message;

describe('signing in', () => {
  test('by SMS, a new person is asked for a password', async () => {
    const code = await receiveCode({ phone: '138 0013 8000' });
    expect(await app.signIn('sms', { phone: '+8613800138000', code })).toEqual({ needSetPassword: true });
    expect(signedInUser()).toMatchObject({ phone: '+8613800138000' });
    expect(app.router.replace).toHaveBeenCalledWith('/(auth)/setPassword');
    expect((await app.getToken()).accessToken).toBe(app.useAuthStore.getState().accessToken);
  });

  test('by e-mail code or password, a known person comes back to where they were', async () => {
    const code = await receiveCode({ email: 'mei@example.com' });
    await app.useAuthStore.getState().setLoginRedirectBackURL('/me/invite');
    expect(await app.signIn('emailCode', { email: 'mei@example.com', code })).toEqual({
      needSetPassword: false,
    });
    expect(signedInUser()).toMatchObject({ id: people.mei.id });
    expect(app.router.dismissTo).toHaveBeenLastCalledWith('/me/invite');

    await app.signOut();
    await app.useAuthStore.getState().setLoginRedirectBackURL('');
    await app.signIn('password', { identifier: '13800000001', password });
    expect(signedInUser()).toMatchObject({ id: people.mei.id });
    expect(app.router.dismissTo).toHaveBeenLastCalledWith('/(home)/(tabs)');
  });

  test('through Google and Naver, with an onboarding to be gone on with', async () => {
    const born = { dateKind: 'solar', year: 1990, month: 1, day: 1, location: '杭州' } as const;
    app.useOnboardingProfileDraftStore.getState().setDraft({ ...born, nickname: 'Ana', gender: '女' });
    await app.useAuthStore.getState().setLoginRedirectBackURL('/me/invite');
    choose('google-ana');
    await app.signIn();
    expect(signedInUser()).toMatchObject({ email: 'ana@example.com' });
    const dashboard = { pathname: '/ai/reports/dashboard', params: { from: 'onboarding' } };
    expect(app.router.dismissTo).toHaveBeenLastCalledWith(dashboard);

    await app.signOut();
    choose('naver-minjun');
    await app.signIn('naver');
    expect(signedInUser()).toMatchObject({ id: people.minjun.id });
  });

  test.each<[string, () => Promise<unknown>, unknown]>([
    [
      'a wrong password',
      () => app.signIn('password', { identifier: 'mei@example.com', password: 'no' }),
      401,
    ],
    [
      'no password',
      () => app.signIn('password', { identifier: 'mei@example.com', password: '' }),
      'password_login_invalid_params',
    ],
    ['a wrong number', () => app.signIn('sms', { phone: '+86123', code: '1' }), 'Invalid phone number'],
    [
      'an unconfirmed Google address',
      () => {
        choose('google-ben');
        return app.signIn('google');
      },
      401,
    ],
    ['a closed provider page', () => app.signIn('naver'), 'oauth_cancelled_or_failed:cancel'],
    [
      'the answer to another request',
      () => {
        choose('naver-seoyeon', (link) => link.replace(/state=[^&]*/, 'state=old'));
        return app.signIn('naver');
      },
      'naver_state_mismatch',
    ],
    ['no Apple service', () => app.signIn('apple'), 'apple_sign_in_not_available'],
  ])('fails with %s', async (_, attempt, expected) => {
    expect(await attempt().catch(codeOf)).toBe(expected);
    expect(signedInUser()).toBeNull();
    expect(app.router.dismissTo).not.toHaveBeenCalled();
    expect(app.useAuthActivity.getState().running).toBe(0);
  });

  test('is none with a token that nobody can read', async () => {
    await backend.post('/test/faults', {
      path: '/rest/users/login-password',
      data: { accessToken: 'garbage' },
    });
    const attempt = app.signIn('password', { identifier: 'mei@example.com', password });
    expect(await attempt.catch(codeOf)).toBe('password_login_session_not_stored');
    expect(signedInUser()).toBeNull();
    expect(app.router.dismissTo).not.toHaveBeenCalled();
  });

  test.each(['login-password', 'me'])('is none when the user signs out during %s', async (path) => {
    await backend.post('/test/faults', { path: `/rest/users/${path}`, silent: true });
    const attempt = app.signIn('password', { identifier: 'mei@example.com', password }).catch(codeOf);
    while ((await calls(path)) === 0);
    await app.signOut();
    expect(await attempt).toBe(path === 'me' ? 'password_login_session_not_stored' : 'CANCELLED');
    expect(signedInUser()).toBeNull();
    expect(await app.getToken()).toMatchObject({ accessToken: null, refreshToken: null });
    expect(app.router.dismissTo).not.toHaveBeenCalled();
  });
});

describe('signing out', () => {
  test('comes before a sign-in that takes the place of another', async () => {
    await app.signIn('password', { identifier: 'mei@example.com', password });
    const { refreshToken } = app.useAuthStore.getState();
    const forget = jest.fn();
    app.registerSignOutSteps({ mainProfile: forget });
    const code = await receiveCode({ email: 'jun@example.com' });
    await app.signIn('emailCode', { email: 'jun@example.com', code });
    expect(signedInUser()).toMatchObject({ id: people.jun.id });
    expect(forget).toHaveBeenCalledTimes(1);
    while ((await calls('logout')) === 0);
    expect(await backend.post('/rest/users/exchange-token', { refreshToken })).toMatchObject({ code: 401 });
  });

  test('is over before the next user is stored', async () => {
    await app.signIn('password', { identifier: 'mei@example.com', password });
    let finish = () => {};
    const hasBegun = new Promise<void>((begin) =>
      app.registerSignOutSteps({
        mainProfile: () => {
          begin();
          return new Promise((resolve) => (finish = resolve));
        },
      }),
    );
    const code = await receiveCode({ email: 'jun@example.com' });
    const leaving = app.signOut();
    const coming = app.signIn('emailCode', { email: 'jun@example.com', code });
    await hasBegun;
    while ((await calls('login-email-code')) === 0);
    // Storing them would take a moment.
    await new Promise((resolve) => setTimeout(resolve, 50));
    expect((await app.getToken()).accessToken).toBeNull();
    finish();
    await Promise.all([leaving, coming]);
    expect(signedInUser()).toMatchObject({ id: people.jun.id });
  });

  test('twice at once tells the server once, which ends the session there', async () => {
    await app.signIn('password', { identifier: 'mei@example.com', password });
    const { refreshToken } = app.useAuthStore.getState();
    await Promise.all([app.signOut('manual_me_page_logout'), app.signOut('splash_auth_gate_failed')]);
    expect([signedInUser(), app.useUserStore.getState().userInfo]).toEqual([null, null]);
    while ((await calls('logout')) === 0);
    expect(await backend.post('/rest/users/exchange-token', { refreshToken })).toMatchObject({ code: 401 });
    await app.signOut();
    expect(await calls('logout')).toBe(1);
  });
});

test('the diagnostics tell the road of a session', async () => {
  const events = () =>
    app.getTaggedLogs(['AuthDiagnostics']).map(({ message }) => String(JSON.parse(message).event));
  await app.signIn('password', { identifier: 'mei@example.com', password });
  await app.ensureValidToken();
  await app.refreshToken();
  await app.signOut('manual_me_page_logout');
  expect(events()).toEqual([
    'auth_check_status_start',
    'auth_check_status_not_authenticated',
    'auth_set_token_success',
    'auth_get_user_info_start',
    'auth_get_user_info_success',
    'auth_ensure_valid_token_start',
    'auth_ensure_valid_token_valid',
    'auth_context_refresh_token_start',
    'auth_set_token_success',
    'auth_context_refresh_token_success',
    'auth_sign_out_start',
    'auth_sign_out_completed',
  ]);
});

test('a user record that holds nobody leaves the known one in place', async () => {
  await app.signIn('password', { identifier: 'mei@example.com', password });
  await backend.post('/test/faults', { path: '/rest/users/me', data: {} });
  expect(await app.getUserInfo()).toMatchObject({ id: people.mei.id });
  expect(signedInUser()).toMatchObject({ id: people.mei.id });
});
