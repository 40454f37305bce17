import { withConfiguration } from '@/testing/withConfiguration';

const attribution = {
  APP_ENV: 'production',
  SINGULAR_SDK_KEY: 'key',
  SINGULAR_SDK_SECRET: 'secret',
  SINGULAR_LINK_DOMAIN: 'https://Go.Example.com/path',
};

const load = (extra: Record<string, string> = {}) =>
  withConfiguration(
    { APP_ENV: 'test', API_BASE_URL_DEFAULT: 'http://127.0.0.1:9', ...extra },
    () =>
      jest.requireActual<typeof import('./redirectSystemPath')>('./redirectSystemPath').redirectSystemPath,
  );

beforeEach(() => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

test.each([
  ['quilmarapp://oauth/google#id_token=a.b.c&state=s', null],
  ['QuilmarApp://oauth/naver/?code=1&state=s', null],
  ['/oauth/google?code=1', null],
  ['oauth/naver', null],
  ['quilmarapp://oauth/apple'],
  ['otherapp://oauth/google'],
  ['quilmarapp://oauth/google/extra'],
  ['quilmarapp://home'],
  ['quilmarapp://me/settings?next=/wx1'],
  ['wx1234://oauth?code=1'],
  ['https://go.example.com/abc'],
  ['/relationship/7?mode=ai'],
  ['http://['],
])('%s', (path, expected: string | null = path) => {
  const redirectSystemPath = load();
  expect(redirectSystemPath({ path, initial: true })).toBe(expected);
  expect(redirectSystemPath({ path, initial: false })).toBe(expected);
});

test('a link of the attribution service is left to its SDK, and opens the app where there is none', () => {
  const path = 'https://GO.example.com/abc?pid=1';
  const redirectSystemPath = load(attribution);
  const ask = (isPresent: boolean) =>
    redirectSystemPath({ path, initial: true }, { hasAttributionSdk: () => isPresent });
  expect(ask(true)).toBeNull();
  expect(ask(false)).toBe('/');

  const withoutKey = load({ ...attribution, SINGULAR_SDK_KEY: '' });
  expect(withoutKey({ path, initial: true }, { hasAttributionSdk: () => true })).toBe('/');
});

test('what WeChat sends goes to WeChat whole, also when that fails', () => {
  const handleCallback = jest.fn().mockReturnValueOnce(true).mockImplementation(() => {
    throw new Error('no SDK');
  }); // prettier-ignore
  const redirectSystemPath = load();
  const wechat = { handleCallback } as never;
  for (const path of [
    'https://any.example/wx1234/oauth?code=secret',
    'quilmarapp://host/wx1234?code=secret',
  ]) {
    expect(redirectSystemPath({ path, initial: false }, { wechat })).toBeNull();
    expect(handleCallback).toHaveBeenLastCalledWith(path);
  }
});

test('no code or token of a sign-in reaches the log', () => {
  const redirectSystemPath = load();
  for (const path of ['quilmarapp://oauth/google#id_token=secret', '/wx12/oauth?code=secret']) {
    redirectSystemPath({ path, initial: true });
  }
  const printed = [console.log, console.warn, console.error].flatMap(
    (print) => jest.mocked(print).mock.calls,
  );
  expect(JSON.stringify(printed)).toContain('oauth/google');
  expect(JSON.stringify(printed)).not.toContain('secret');
});
