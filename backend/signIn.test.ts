import { later, testClient } from './lib/testClient';

const MINUTE = 60_000;
const { now } = Date;
afterEach(() => {
  Date.now = now;
});

describe('codes', () => {
  it('creates the account at the first sign-in, and works once', async () => {
    const { post, receiveCode } = testClient();
    const code = await receiveCode('new@example.com', 'LOGIN');
    const signIn = () => post('/rest/users/login-email-code', { email: 'New@Example.com', code });
    expect(await signIn()).toMatchObject({ code: 1, data: { isNewUser: true, needSetPassword: true } });
    expect(await signIn()).toMatchObject({ code: 401 });
  });

  it('sends none without a fresh captcha, nor a second one within the pause', async () => {
    const { post } = testClient();
    const send = (captcha: string) =>
      post('/rest/users/send-email-code', { email: 'a@example.com', purpose: 'LOGIN', captcha });
    const ticket = async () => (await post('/captcha/tickets')).data.ticket;
    const used = await ticket();
    expect((await send('made-up')).code).toBe(422);
    expect((await send(used)).code).toBe(1);
    expect((await send(used)).code).toBe(422);
    expect(await send(await ticket())).toMatchObject({
      code: 429,
      errorMessage: 'VERIFICATION_CODE_TOO_FREQUENT',
    });
    later(MINUTE);
    expect((await send(await ticket())).code).toBe(1);

    // The trunk zero makes no second phone out of one.
    const sms = { phone: '+86013800000001', purpose: 'LOGIN', captcha: await ticket() };
    expect((await post('/rest/users/send-sms-code', sms)).code).toBe(400);
  });

  it('is void after ten different guesses, and after five minutes', async () => {
    const { post, receiveCode } = testClient();
    const email = 'a@example.com';
    const signIn = async (code: string) => (await post('/rest/users/login-email-code', { email, code })).code;

    const first = await receiveCode(email, 'LOGIN');
    // People press the button once more.
    for (let i = 0; i < 20; i++) await signIn('same');
    for (let i = 0; i < 8; i++) await signIn(`guess ${i}`);
    expect(await signIn(first)).toBe(1);

    later(MINUTE);
    const second = await receiveCode(email, 'LOGIN');
    for (let i = 0; i < 10; i++) await signIn(`guess ${i}`);
    expect(await signIn(second)).toBe(401);

    later(MINUTE);
    const third = await receiveCode(email, 'LOGIN');
    later(5 * MINUTE + 1);
    expect(await signIn(third)).toBe(401);
  });

  it.each([
    ['+4915112345678', 'login-sms-code', { phone: '+4915112345678' }, 400],
    ['a@blocked.example', 'login-email-code', { email: 'a@blocked.example' }, 422],
  ])('is checked before %s is turned away', async (to, path, address, refused) => {
    const { post, receiveCode } = testClient();
    const code = await receiveCode(to, 'LOGIN');
    expect((await post(`/rest/users/${path}`, { ...address, code: 'wrong' })).code).toBe(401);
    expect((await post(`/rest/users/${path}`, { ...address, code })).code).toBe(refused);
  });
});

describe('passwords', () => {
  it('locks after five wrong ones, also when a script sends them all at once', async () => {
    const { post } = testClient();
    const { password, people } = (await post('/test/seed')).data;
    const signIn = (text: string) =>
      post('/rest/users/login-password', { identifier: people.mei.email, password: text });

    const began = Date.now();
    const guesses = [...Array.from({ length: 8 }, (_, i) => `guess ${i}`), password];
    const answers = await Promise.all(guesses.map(signIn));
    expect(answers.map(({ code }) => code)).not.toContain(1);
    const refused = await signIn(password);
    expect(refused).toMatchObject({ code: 403, errorMessage: 'ACCOUNT_LOCKED' });
    const lockedAt = Date.parse(refused.errorData.lockedUntil) - 15 * MINUTE;
    expect(lockedAt).toBeGreaterThanOrEqual(began);
    expect(lockedAt).toBeLessThanOrEqual(Date.now());

    later(15 * MINUTE);
    expect((await signIn('one more wrong')).code).toBe(401);
    expect((await signIn(password)).code).toBe(1);
  });

  it('resets with a code, unlocks, and ends all sessions but the one that asked', async () => {
    const { post, receiveCode, signInByCode } = testClient();
    const { people } = (await post('/test/seed')).data;
    const identifier = people.mei.email;
    const newPassword = 'a new password';
    for (let i = 0; i < 5; i++)
      await post('/rest/users/login-password', { identifier, password: `guess ${i}` });
    const here = await signInByCode(identifier);
    later(MINUTE);
    const elsewhere = await signInByCode(identifier);

    const code = await receiveCode(identifier, 'RESET_PASSWORD');
    const reset = (body: object) =>
      post('/rest/users/reset-password', { identifier, newPassword, ...body }, here.accessToken);
    expect((await reset({ code: 'wrong' })).code).toBe(401);
    expect((await reset({ code, newPassword: 'short' })).code).toBe(400);
    expect((await reset({ code })).code).toBe(1);

    expect((await post('/rest/users/login-password', { identifier, password: newPassword })).code).toBe(1);
    expect((await post('/rest/users/me', {}, here.accessToken)).code).toBe(1);
    expect((await post('/rest/users/me', {}, elsewhere.accessToken)).code).toBe(401);
    expect((await post('/rest/users/exchange-token', elsewhere)).code).toBe(401);

    const stranger = 'nobody@example.com';
    const strangersCode = await receiveCode(stranger, 'RESET_PASSWORD');
    expect((await reset({ identifier: stranger, code: strangersCode })).code).toBe(422);
  });
});

describe('staying signed in', () => {
  it('exchanges a refresh token, which works until the new one is used, in case the answer was lost', async () => {
    const { post, signInByCode } = testClient();
    const first = await signInByCode('a@example.com');
    const exchange = (refreshToken: string) => post('/rest/users/exchange-token', { refreshToken });
    const second = (await exchange(first.refreshToken)).data;
    expect(second.accessToken).not.toBe(first.accessToken);
    later(24 * 60 * MINUTE);
    const again = (await exchange(first.refreshToken)).data;
    expect((await exchange(again.refreshToken)).code).toBe(1);
    expect((await exchange(first.refreshToken)).code).toBe(401);
    // Another tab may live on it.
    expect((await exchange(second.refreshToken)).code).toBe(1);
  });

  it('refuses access tokens whose time is over, and all of a session that has ended', async () => {
    const { post, signInByCode } = testClient();
    const { refreshToken } = await signInByCode('a@example.com');
    const renew = async () =>
      (await post('/rest/users/exchange-token', { refreshToken, expiresInSeconds: 600 })).data.accessToken;
    const me = async (accessToken: string) => (await post('/rest/users/me', {}, accessToken)).code;

    let accessToken = await renew();
    expect(await me(accessToken)).toBe(1);
    await post('/test/expire-access-tokens');
    expect(await me(accessToken)).toBe(401);

    accessToken = await renew();
    const back = later(10 * MINUTE);
    expect(await me(accessToken)).toBe(401);
    back();

    expect(await me(accessToken)).toBe(1);
    await post('/rest/users/logout', { refreshToken });
    expect(await me(accessToken)).toBe(401);
    expect((await post('/rest/users/exchange-token', { refreshToken })).code).toBe(401);
  });
});

describe('providers', () => {
  const redirectUri = 'http://somewhere.example/';

  /** Chooses a person on the provider's page and returns what the app would get. */
  async function choose({ app }: ReturnType<typeof testClient>, path: string, person: string) {
    const query = new URLSearchParams({ redirect_uri: redirectUri, state: 's 1', client_id: 'local' });
    const answer = await app.request(`${path}?${query}`, {
      method: 'POST',
      body: new URLSearchParams({ person }),
    });
    const [relay, parameters] = answer.headers.get('location')!.split(/[?#]/);
    return { relay, ...Object.fromEntries(new URLSearchParams(parameters)) } as Record<string, string>;
  }

  it('signs in with Google, unless the address is not verified', async () => {
    const client = testClient();
    const google = (person: string) => choose(client, '/o/oauth2/v2/auth', person);
    const signIn = (credential = '') =>
      client.post('/rest/users/login-oauth', { target: 'GOOGLE', credential });

    const ana = await google('google-ana');
    expect(ana).toMatchObject({ relay: '/oauth/relay/google', state: 's 1' });
    expect((await signIn(ana.id_token)).data).toMatchObject({ isNewUser: true, needSetPassword: false });
    expect((await signIn(ana.id_token)).data).toMatchObject({ isNewUser: false });
    expect((await signIn((await google('google-ben')).id_token)).code).toBe(401);
    expect(
      (await client.post('/rest/users/login-oauth', { target: 'APPLE', credential: ana.id_token })).code,
    ).toBe(401);
    expect(await google('')).toMatchObject({ error: 'access_denied' });
  });

  it('signs in with a code of Naver once, for the address that it was made for', async () => {
    const client = testClient();
    const signIn = (code = '', uri = redirectUri) =>
      client.post('/rest/users/login-oauth', {
        target: 'NAVER',
        credential: JSON.stringify({ code, state: 's 1', redirectUri: uri }),
      });
    const { code } = await choose(client, '/oauth2.0/authorize', 'naver-seoyeon');
    expect((await signIn(code)).code).toBe(1);
    expect((await signIn(code)).code).toBe(401);
    const other = await choose(client, '/oauth2.0/authorize', 'naver-seoyeon');
    expect((await signIn(other.code, 'http://elsewhere.example/')).code).toBe(401);
  });
});
