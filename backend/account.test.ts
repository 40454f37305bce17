import { later, testClient } from './lib/testClient';

const { now } = Date;
afterEach(() => {
  Date.now = now;
});

it('sets a password for an account without one, and never replaces it', async () => {
  const { post, signInByCode } = testClient();
  const identifier = 'new@example.com';
  const { accessToken } = await signInByCode(identifier);
  const set = async (password: string) =>
    (await post('/rest/users/set-password', { password }, accessToken)).code;
  const signIn = async (password: string) =>
    (await post('/rest/users/login-password', { identifier, password })).code;
  expect([await set('the first one'), await set('a thief’s one')]).toEqual([1, 409]);
  expect([await signIn('a thief’s one'), await signIn('the first one')]).toEqual([401, 1]);
});

it('binds a phone number that is free, and answers with the whole record', async () => {
  const { post, receiveCode, signInByCode } = testClient();
  await post('/test/seed');
  const { accessToken } = await signInByCode('jun@example.com');
  const bind = (phone: string, code: string) => post('/rest/users/bind-phone', { phone, code }, accessToken);

  const taken = '+8613800000001';
  expect((await bind(taken, 'wrong')).code).toBe(422);
  expect((await bind(taken, await receiveCode(taken, 'BIND_PHONE', accessToken))).code).toBe(409);
  const free = '+8613800000002';
  await expect(receiveCode(free, 'BIND_PHONE')).rejects.toThrow('Sign in first');
  expect(await bind(free, await receiveCode(free, 'BIND_PHONE', accessToken))).toMatchObject({
    code: 1,
    data: { phone: free, email: 'jun@example.com' },
  });
});

it('deletes an account with its code; the address may then sign up again', async () => {
  const { post, get, signInByCode } = testClient();
  const email = 'a@example.com';
  const session = await signInByCode(email);
  const old = (await post('/rest/users/me', {}, session.accessToken)).data;
  const ask = (usePhone: boolean) =>
    post('/rest/users/account-deactivation-request', { usePhone }, session.accessToken);
  const confirm = (body: object) =>
    post('/rest/users/account-deactivation-confirm', body, session.accessToken);

  expect((await ask(true)).code).toBe(422);
  expect((await ask(false)).code).toBe(1);
  expect((await ask(false)).code).toBe(429);
  expect((await confirm({})).code).toBe(422);
  const [{ code }] = (await get(`/test/outbox?to=${email}`)).data;
  expect((await confirm({ usePhone: false, code })).code).toBe(1);
  expect((await post('/rest/users/me', {}, session.accessToken)).code).toBe(401);
  expect((await post('/rest/users/logout', session, session.accessToken)).code).toBe(1);
  expect((await get('/test/stored/refreshTokens')).data).toEqual([]);

  later(60_000);
  const again = await signInByCode(email);
  expect(again.isNewUser).toBe(true);
  expect((await post('/rest/users/me', {}, again.accessToken)).data.id).not.toBe(old.id);
});

it('deletes an account without any address at once', async () => {
  const { app, post } = testClient();
  const page = '/oauth2.0/authorize?redirect_uri=x';
  const answer = await app.request(page, {
    method: 'POST',
    body: new URLSearchParams({ person: 'naver-minjun' }),
  });
  const code = new URL(answer.headers.get('location')!, 'http://localhost').searchParams.get('code');
  const credential = JSON.stringify({ code, redirectUri: 'x' });
  const { accessToken } = (await post('/rest/users/login-oauth', { target: 'NAVER', credential })).data;
  expect((await post('/rest/users/account-deactivation-confirm', {}, accessToken)).code).toBe(1);
  expect((await post('/rest/users/me', {}, accessToken)).code).toBe(401);
});

it('takes one invitation, however its code is typed', async () => {
  const { post, signInByCode } = testClient();
  const { people } = (await post('/test/seed')).data;
  const { accessToken } = await signInByCode('new@example.com');
  const me = (await post('/rest/users/me', {}, accessToken)).data;
  const accept = async (inviteCode: string) =>
    (await post('/rest/users/accept-invite', { inviteCode }, accessToken)).code;

  expect(await accept('no such code')).toBe(400);
  expect(await accept(me.inviteCode)).toBe(400);
  expect(await accept([...people.mei.inviteCode.toLowerCase()].join(' '))).toBe(1);
  // The app repeats a call whose answer was lost.
  expect(await accept(people.mei.inviteCode)).toBe(1);
  expect(await accept(people.jun.inviteCode)).toBe(409);
  const inviter = await signInByCode(people.mei.email);
  const { invitedUserIds } = (await post('/rest/users/me', {}, inviter.accessToken)).data;
  expect(invitedUserIds).toEqual([people.jun.id, me.id]);
});

it('takes the invitation of the link that brought a new person, and only theirs', async () => {
  const { post, receiveCode } = testClient();
  const { people } = (await post('/test/seed')).data;
  const signIn = async (email: string, metadata: object) => {
    const code = await receiveCode(email, 'LOGIN');
    const { accessToken } = (await post('/rest/users/login-email-code', { email, code, metadata })).data;
    return (await post('/rest/users/me', {}, accessToken)).data;
  };
  const link = `https://site.test?inviteCode=${people.mei.inviteCode}`;
  const parameters = JSON.stringify({ inviteCode: people.jun.inviteCode });

  for (const [email, metadata, inviter] of [
    ['one@example.com', { singular_deepLink_deeplink: link }, people.mei.id],
    ['two@example.com', { singular_deepLink_urlParameters: parameters }, people.jun.id],
    [
      'none@example.com',
      { singular_deepLink_deeplink: 'https://site.test', singular_deepLink_urlParameters: '{' },
      '',
    ],
    // She had her account before.
    [people.mei.email, { singular_deepLink_urlParameters: parameters }, ''],
  ]) {
    expect((await signIn(email, metadata)).invitedBy).toBe(inviter);
  }
});
