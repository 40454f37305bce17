import { withConfiguration } from '@/testing/withConfiguration';

const load = (extra: Record<string, string>) =>
  withConfiguration({ APP_ENV: 'test', APP_REGION: 'cn', ...extra }, () => ({
    ...jest.requireActual<typeof import('./OAuthService')>('./OAuthService'),
    ...jest.requireActual<typeof import('@/platform/appleSignIn')>('@/platform/appleSignIn'),
    ...jest.requireActual<typeof import('@/platform/authorizationBrowser')>(
      '@/platform/authorizationBrowser',
    ),
  }));
const settings = {
  GOOGLE_CLIENT_ID: 'g-id',
  OAUTH_GOOGLE_AUTHORIZE_URL: 'https://google.test/o/oauth2/v2/auth',
  OAUTH_GOOGLE_REDIRECT_URI: 'https://relay.test/google',
  EXPO_PUBLIC_NAVER_CLIENT_ID: 'n-id',
  OAUTH_NAVER_AUTHORIZE_URL: 'https://naver.test/oauth2.0/authorize',
};

test('each provider is asked in its own way, and answers into the app', async () => {
  const service = load(settings);
  const visits: [string, string][] = [];
  let answer = (_state: string) => '';
  jest.spyOn(service.authorizationBrowser, 'open').mockImplementation(async (url, returnPrefix) => {
    visits.push([url, returnPrefix]);
    return { type: 'success', url: returnPrefix + answer(new URL(url).searchParams.get('state') ?? '') };
  });

  answer = (state) => `?state=${state}#id_token=a.b.c`;
  expect(await service.signInWithGoogle()).toEqual({ target: 'GOOGLE', credential: 'a.b.c' });
  answer = () => '?id_token=a.b.c&state=old';
  await expect(service.signInWithGoogle()).rejects.toThrow('google_state_mismatch');
  answer = () => '#error=access_denied';
  await expect(service.signInWithGoogle()).rejects.toThrow('google_id_token_missing');
  const random = /^\d{13}_[0-9a-z]{10}$/;
  const [page, returnPrefix] = visits[0] ?? [''];
  expect(returnPrefix).toBe('quilmarapp://oauth/google');
  expect(page).toMatch(
    /^https:\/\/google\.test\/o\/oauth2\/v2\/auth\?client_id=g-id&redirect_uri=https%3A%2F%2Frelay/,
  );
  expect(Object.fromEntries(new URL(page).searchParams)).toEqual({
    client_id: 'g-id',
    redirect_uri: 'https://relay.test/google',
    response_type: 'id_token',
    scope: 'openid email profile',
    nonce: expect.stringMatching(random),
    state: expect.stringMatching(random),
    prompt: 'select_account',
  });

  answer = (state) => `?code=abc&state=${state}`;
  const { credential } = await service.signInWithNaver();
  const redirectUri = 'quilmarapp://oauth/naver';
  const state = new URL(visits.at(-1)?.[0] ?? '').searchParams.get('state');
  expect(credential).toBe(JSON.stringify({ code: 'abc', state, redirectUri }));
});

test('without a client id no browser opens; Apple needs its own service and a token', async () => {
  const service = load({ OAUTH_GOOGLE_CLIENT_ID: ' ' });
  const open = jest.spyOn(service.authorizationBrowser, 'open');
  await expect(service.signInWithGoogle()).rejects.toThrow(
    'missing_google_client_id: set OAUTH_GOOGLE_CLIENT_ID in .env.test.cn',
  );
  expect(open).not.toHaveBeenCalled();

  await expect(service.signInWithApple()).rejects.toThrow('apple_sign_in_not_available');
  jest.spyOn(service.appleSignIn, 'isAvailable').mockResolvedValue(true);
  const dialog = jest.spyOn(service.appleSignIn, 'signIn').mockResolvedValue({ identityToken: 'a.b.c' });
  expect(await service.signInWithApple()).toEqual({ target: 'APPLE', credential: 'a.b.c' });
  dialog.mockResolvedValue({ identityToken: null });
  await expect(service.signInWithApple()).rejects.toThrow('apple_id_token_missing');
});
