import type { RelationMatchListAsset } from '@/matching/types';
import { launchSession } from '@/testing/launchSession';
import { localBackend } from '@/testing/localBackend';

// The server does what it is asked, and its answer is lost.
const backend = localBackend();
let app: ReturnType<typeof launchSession>;

beforeEach(async () => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await backend.post('/test/reset');
  app = launchSession(backend.url);
  app.connectApiService();
  await app.checkAuthStatus();
});
afterEach(() => {
  app.stopRefreshing();
  jest.restoreAllMocks();
});

const fault = (path: string, more: object) => backend.post('/test/faults', { path, times: 1, ...more });
const EMAIL = 'new@example.com';
const PERSON = { nickname: ' Lin ', gender: 1, solarTime: { year: 1990, month: 1, day: 1 } };

/** Each with the call that looks for it, and what people do until they press the button. */
const deeds: Record<string, [path: string, look: string, begin: () => Promise<() => Promise<unknown>>]> = {
  'a profile': ['/rest/profiles', '/rest/profiles/search', async () => () => app.createProfile(PERSON)],
  'a match': [
    '/rest/assets/create-relation-match-asset',
    '/rest/assets/search',
    async () => {
      const people = [await app.createProfile(PERSON), await app.createProfile({ ...PERSON, gender: 0 })];
      const participants = people.map(({ data }, index) => {
        return { profileId: data!.id, role: (['son', 'daughter'] as const)[index]! };
      });
      return () => app.createRelationMatchAsset({ relationType: 'family', participants });
    },
  ],
  'another try at a document': [
    '/rest/assets/retry',
    '/rest/assets/search',
    async () => {
      const { password } = (await backend.post('/test/seed')).data;
      await app.signIn('password', { identifier: 'mei@example.com', password });
      const failed = { includeAllStatuses: true, filter: { status: 'FAILED' } };
      const { accessToken } = app.useAuthStore.getState();
      const { results } = (await backend.post('/rest/assets/search', failed, accessToken!)).data;
      return () => app.retryAsset(results[0].id);
    },
  ],
  'a first password': [
    '/rest/users/set-password',
    '/rest/users/login-password',
    async () => {
      const bind = await beginBinding('sms', '+14155550123');
      await bind();
      // As older records have it.
      await app.useUserStore.getState().updateUserInfo({ phone: '14155550123' });
      return () => app.setPassword('long enough');
    },
  ],
  'another password': [
    '/rest/users/reset-password',
    '/rest/users/login-password',
    async () => {
      const code = await backend.receiveCode(EMAIL, 'RESET_PASSWORD');
      return () => app.resetPassword({ identifier: EMAIL, code, newPassword: 'long enough' });
    },
  ],
  'a phone number': ['/rest/users/bind-phone', '/rest/users/me', () => beginBinding('sms', '+8613900000001')],
  'an e-mail address': ['/rest/users/bind-email', '/rest/users/me', () => beginBinding('email', 'b@c.com')],
  'the end of an account': [
    '/rest/users/account-deactivation-confirm',
    '/rest/users/me',
    async () => {
      await app.beginDeletion('email');
      const { code } = (await backend.get('/test/outbox')).data[0];
      return async () => {
        if (!(await app.useVerifyCode.getState().onSubmit(code))) throw new Error('still there');
      };
    },
  ],
};

async function beginBinding(type: 'sms' | 'email', value: string) {
  const { accessToken } = app.useAuthStore.getState();
  const purpose = type === 'sms' ? 'BIND_PHONE' : 'BIND_EMAIL';
  const code = await backend.receiveCode(value, purpose, accessToken!);
  return async () => {
    const failure = await app.bindAccount({ type, value }, code);
    if (failure) throw new Error(failure);
  };
}

describe.each(Object.entries(deeds))('%s', (_name, [path, look, begin]) => {
  const times = async () => (await backend.get('/test/calls')).data[path];
  let press: () => Promise<unknown>;
  beforeEach(async () => {
    await app.signIn('emailCode', { email: EMAIL, code: await backend.receiveCode(EMAIL, 'LOGIN') });
    press = await begin();
    await fault(path, { lost: true });
  });

  test('counts as done', async () => {
    const before = (await times()) ?? 0;
    await press();
    expect(await times()).toBe(before + 1);
  });

  test('is looked for at the next try, while nobody can tell', async () => {
    const before = (await times()) ?? 0;
    await fault(look, { code: 500, times: 2 });
    for (let taps = 0; taps < 2; taps++) await expect(press()).rejects.toBeDefined();
    await press();
    expect(await times()).toBe(before + 1);
  });
});

test('what was there before is not taken for what was lost, and what is wanted twice is made twice', async () => {
  const { password } = (await backend.post('/test/seed')).data;
  await app.signIn('password', { identifier: 'mei@example.com', password });
  const matches = (await app.searchRelationshipMatches()).data?.results as RelationMatchListAsset[];
  const { relationType, participants } = matches.find(({ data }) => data.relationType === 'friend')!.data;
  const create = () =>
    app.createRelationMatchAsset({
      relationType,
      profileIds: participants.map(({ profileId }) => profileId),
    });
  const path = '/rest/assets/create-relation-match-asset';
  await fault(path, { code: 500 });
  await expect(create()).rejects.toMatchObject({ code: 500 });

  await fault(path, { lost: true });
  const found = await create();
  expect(found.data?.id).toEqual(expect.any(String));
  expect((await create()).data?.id).not.toBe(found.data?.id);
});

// Servers lock an account after a few wrong passwords.
test.each<[string, object, () => Promise<void>]>([
  [
    'reset-password',
    { code: 401 },
    () => app.resetPassword({ identifier: EMAIL, code: 'x', newPassword: 'long enough' }),
  ],
  ['set-password', { status: 401 }, () => app.setPassword('long enough')],
])('however often "%s" fails, its password is tried twice at most', async (call, refusal, save) => {
  await app.signIn('emailCode', { email: EMAIL, code: await backend.receiveCode(EMAIL, 'LOGIN') });
  await fault(`/rest/users/${call}`, { status: 503, times: 5 });
  await fault('/rest/users/login-password', { ...refusal, times: 9 });
  for (let taps = 0; taps < 5; taps++) await expect(save()).rejects.toMatchObject({ status: 503 });
  expect((await backend.get('/test/calls')).data['/rest/users/login-password']).toBe(2);
});
