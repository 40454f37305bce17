import type { Profile } from '@/profiles/types';
import { launchSession } from '@/testing/launchSession';
import { localBackend } from '@/testing/localBackend';

// What signed-in people do with their account, against the local back end.
const backend = localBackend();
let app: ReturnType<typeof launchSession>;

beforeEach(async () => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  const { password } = (await backend.post('/test/seed')).data;
  app = launchSession(backend.url);
  app.connectApiService();
  await app.checkAuthStatus();
  await app.signIn('password', { identifier: 'mei@example.com', password });
  jest.spyOn(app.router, 'replace');
});
afterEach(() => {
  app.stopRefreshing();
  if (app.ToastManager.current) app.ToastManager.hide(app.ToastManager.current);
  jest.restoreAllMocks();
});

const newestCode = async () => (await backend.get('/test/outbox')).data[0];
const isSignedIn = () => app.useAuthStore.getState().isAuthenticated;
const toast = () => app.ToastManager.current?.message;

describe('a deletion', () => {
  test('takes the right code, says goodbye, signs out, and forgets the profiles whatever happens', async () => {
    app.useProfilesByUserStore.getState().updateProfilesByUser([{ id: 'p' } as Profile]);
    expect(await app.beginDeletion('email')).toBe(true);
    const { accountType, account, onSubmit } = app.useVerifyCode.getState();
    expect([accountType, account]).toEqual(['email', 'mei@example.com']);
    const { to, code } = await newestCode();
    expect(to).toBe('mei@example.com');

    expect(await onSubmit('wrong')).toBe(false);
    expect(isSignedIn()).toBe(true);

    // A keychain that deletes nothing makes the sign-out fail.
    jest.spyOn(app.secureStore, 'remove').mockRejectedValue(new Error('locked'));
    const seen: unknown[] = [];
    jest.mocked(app.router.replace).mockImplementation((route) => void seen.push(route, isSignedIn()));
    expect(await onSubmit(code)).toBe(true);
    expect(seen).toEqual(['/me/settings/deleteAccountSuccess', true]);
    expect(isSignedIn()).toBe(false);
    expect(app.useProfilesByUserStore.getState().profilesByUser).toEqual([]);
  });

  test('says nothing but goodbye when its answer is lost', async () => {
    app.useBootstrapStore.setState({ preprocessingComplete: true });
    await app.beginDeletion('email');
    const { code } = await newestCode();
    await backend.post('/test/faults', { path: '/rest/users/account-deactivation-confirm', lost: true });
    expect(await app.useVerifyCode.getState().onSubmit(code)).toBe(true);
    expect(app.router.replace).toHaveBeenCalledTimes(1);
    expect(app.router.replace).toHaveBeenCalledWith('/me/settings/deleteAccountSuccess');
    expect(toast()).toBeUndefined();
  });

  test('is finished by the next start when the app ends in the middle, also before the user was known', async () => {
    const id = app.useUserStore.getState().userInfo!.id;
    await app.keyValue.set(`kept_for_${id}`, 'x');
    await app.beginDeletion('email');
    await app.useUserStore.getState().clearUserInfo();
    // As if it ended here: whatever comes after the sign-out no longer reaches the device.
    const removal = jest.spyOn(app.keyValue, 'removeMany').mockRejectedValue(new Error('gone'));
    const end = jest.spyOn(app.keyValue, 'remove').mockRejectedValue(new Error('gone'));
    expect(await app.useVerifyCode.getState().onSubmit((await newestCode()).code)).toBe(true);
    removal.mockRestore();
    end.mockRestore();
    expect(await app.keyValue.get(`kept_for_${id}`)).toBe('x');

    await app.checkAuthStatus();
    expect((await app.keyValue.keys()).filter((key) => /kept_for|deleted/.test(key))).toEqual([]);
  });

  test('is not taken for done because the server refuses an old access token', async () => {
    await app.beginDeletion('email');
    const { code } = await newestCode();
    await backend.post('/test/expire-access-tokens');
    const path = '/rest/users/account-deactivation-confirm';
    await backend.post('/test/faults', { path, status: 503, times: 1 });
    const { onSubmit } = app.useVerifyCode.getState();
    expect(await onSubmit(code)).toBe(false);
    expect(isSignedIn()).toBe(true);
    expect(await onSubmit(code)).toBe(true);
  });

  test('goes by the way that the account has, and says why no code comes', async () => {
    const { setUserInfo } = app.useUserStore.getState();
    const { userInfo } = app.useUserStore.getState();
    await setUserInfo({ ...userInfo!, phone: 'unknown' });
    expect(await app.beginDeletion('phone')).toBe(true);
    expect(await app.beginDeletion('phone')).toBe(false);
    expect(toast()).toMatch(/too frequently/);
    await expect(app.useVerifyCode.getState().onResend()).rejects.toMatchObject({ code: 429 });

    await backend.post('/test/faults', {
      path: '/rest/users/account-deactivation-request',
      code: 0,
      data: null,
    });
    expect(await app.beginDeletion('phone')).toBe(false);
    expect(toast()).toBe('Failed to get verification code');

    app.ToastManager.show('');
    await setUserInfo({ id: userInfo!.id });
    expect(await app.beginDeletion('phone')).toBe(false);
    expect(toast()).toBe('Failed to get verification code');
  });
});

test('what spends a code or creates something is sent once, also when the answer is lost', async () => {
  const count = async (): Promise<Record<string, number>> => (await backend.get('/test/calls')).data;
  const before = await count();
  // What looks whether something was made finds nothing.
  const looks = ['/rest/profiles/search', '/rest/assets/search', '/rest/agents/search-threads'];
  for (const path of looks) await backend.post('/test/faults', { path, data: { results: [] } });
  await backend.post('/test/faults', { path: '/rest/*', lost: true });
  const [phone, email, code, credential] = ['+8613900000001', 'new@example.com', '123456', 'x'];
  const extras = { returnRefreshToken: true, metadata: {} };
  const calls = [
    app.postSendSmsCodeResponse({ phone, purpose: 'LOGIN', captcha: credential }),
    app.postSendEmailCodeResponse({ email, purpose: 'LOGIN', captcha: credential }),
    app.postLoginSmsCodeResponse({ phone, code, ...extras }),
    app.postLoginEmailCodeResponse({ email, code, ...extras }),
    app.postLoginPasswordResponse({ identifier: email, password: credential, ...extras }),
    app.postLoginOauthResponse({ target: 'NAVER', credential, ...extras }),
    app.postResetPasswordResponse({ identifier: email, code, newPassword: credential }),
    app.postSetPasswordResponse({ password: credential }),
    app.postBindPhoneResponse({ phone, code }),
    app.postBindEmailResponse({ email, code }),
    app.accountDeactivationRequest({ usePhone: false }),
    app.accountDeactivationConfirm({ code }),
    app.createProfile({ gender: 1, solarTime: { year: 1990, month: 1, day: 1 } }),
    app.createRelationMatchAsset({ relationType: 'friend', profileIds: ['a', 'b'] }),
    app.createAgentThread('agent', { title: 'Why?' }),
    app.retryAsset('document'),
  ];
  const outcomes = await Promise.allSettled(calls);
  expect(outcomes.map(({ status }) => status)).toEqual(calls.map(() => 'rejected'));
  const sent = Object.entries(await count())
    .filter(([path]) => !looks.includes(path))
    .map(([path, times]) => times - (before[path] ?? 0));
  expect(sent.filter((times) => times > 0)).toEqual(calls.map(() => 1));
});

test('an address is bound with its own code, unless somebody else has it', async () => {
  const bind = async (target: Parameters<typeof app.bindAccount>[0], typed?: string) => {
    const captcha = (await backend.post('/captcha/tickets')).data.ticket;
    if (target.type === 'sms')
      await app.postSendSmsCodeResponse({ phone: target.value, purpose: 'BIND_PHONE', captcha });
    else await app.postSendEmailCodeResponse({ email: target.value, purpose: 'BIND_EMAIL', captcha });
    return app.bindAccount(target, typed ?? (await newestCode()).code);
  };
  const record = () => app.useUserStore.getState().userInfo;
  const before = record();
  expect(await bind({ type: 'sms', value: '+8613900000001' }, 'wrong')).toBe('bindCodeInvalid');
  expect(await bind({ type: 'email', value: 'jun@example.com' })).toBe('bindEmailFailed');
  expect(record()).toBe(before);
  expect(await bind({ type: 'email', value: 'new@example.com' })).toBeNull();
  expect(await bind({ type: 'sms', value: '+8613900000002' })).toBeNull();
  expect(record()).toMatchObject({ id: before?.id, email: 'new@example.com', phone: '+8613900000002' });
});
