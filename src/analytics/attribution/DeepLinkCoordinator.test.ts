import { withConfiguration } from '@/testing/withConfiguration';

const load = (extra: Record<string, unknown> = {}) =>
  withConfiguration(
    {
      DEEP_LINK_SCHEME: ' QuilmarApp: ',
      WEB_DOMAIN: 'maker.test',
      ASSOCIATED_DOMAIN_1: ' AppLinks:Go.Maker.test ',
      ...extra,
    },
    () => jest.requireActual<typeof import('./DeepLinkCoordinator')>('./DeepLinkCoordinator'),
  );

test.each([
  ['quilmarapp://ai/home', '/ai/home'],
  ['quilmarapp://ai//home/?a=b#part', '/ai/home?a=b'],
  ['quilmarapp:///me', '/me'],
  ['quilmarapp://', '/(home)/(tabs)'],
  ['https://maker.test/invite', '/me/invite'],
  ['HTTP://WWW.Maker.test/home', '/(home)/(tabs)'],
  ['https://go.maker.test', '/(home)/(tabs)'],
  ['https://go.maker.test/?a=b', '/(home)/(tabs)?a=b'],
  [' /home/almanac ', '/home/almanac'],
  ['/onboarding', '/onboarding'],
  ['//elsewhere.test/me', '/me'],
  ['https://elsewhere.test/me', null],
  ['https://maker.test.elsewhere.test/me', null],
  ['https://maker.test/ME', null],
  ['https://maker.test/media', null],
  ['https://maker.test/home/../splash', null],
  ['other://ai/home', null],
  ['ai/home', null],
  ['', null],
])('link %p leads to %p', (link, route) => {
  expect(load().resolveDeepLinkRoute(link)).toBe(route);
});

test('without an app scheme, no custom scheme opens anything', () => {
  const { resolveDeepLinkRoute } = load({ DEEP_LINK_SCHEME: undefined });
  expect(resolveDeepLinkRoute('quilmarapp://ai/home')).toBeNull();
  expect(resolveDeepLinkRoute('/ai/home')).toBe('/ai/home');
});

describe('opening', () => {
  let coordinator: ReturnType<typeof load>;
  let opened: string[];
  let isAuthenticated: boolean;
  const open = (deeplink: unknown, isDeferred?: boolean) =>
    coordinator.queueSingularDeepLink({ deeplink, isDeferred });
  const endStart = () =>
    coordinator.markDeepLinkNavigationReady({
      isAuthenticated: () => isAuthenticated,
      onAuthenticationRequired: (route) => opened.push(`sign in, then ${route}`),
    });

  beforeEach(() => {
    jest.useFakeTimers();
    coordinator = load();
    opened = [];
    isAuthenticated = true;
    coordinator.registerDeepLinkNavigator({
      push: (route) => opened.push(`push ${route}`),
      replace: (route) => opened.push(`replace ${route}`),
    });
  });
  afterEach(() => jest.useRealTimers());

  test('the latest link of the start takes the place of the splash screen, whatever its age', () => {
    expect([open('/home/almanac'), open('/me', true), open('/nowhere'), open(7)]).toEqual([
      true,
      true,
      false,
      false,
    ]);
    jest.advanceTimersByTime(60_000);
    expect(endStart()).toBe(true);
    expect(opened).toEqual(['replace /me']);
    expect(endStart()).toBe(false);
  });

  test('who is signed out signs in first, and is asked when the link opens', () => {
    open('/me/invite');
    isAuthenticated = false;
    expect(endStart()).toBe(true);
    isAuthenticated = true;
    expect(open('/ai/home?a=b')).toBe(true);
    expect(opened).toEqual(['sign in, then /me/invite', 'push /ai/home?a=b']);

    isAuthenticated = false;
    coordinator.markDeepLinkNavigationReady({ isAuthenticated: () => false });
    expect([open('/ai'), open('/home/almanac')]).toEqual([false, true]);
  });

  test('the same route opens again only after two seconds, and deferred links for half a minute', () => {
    expect(endStart()).toBe(false);
    expect([open('/me'), open('/me')]).toEqual([true, false]);
    jest.advanceTimersByTime(1999);
    expect(open('/me')).toBe(false);
    jest.advanceTimersByTime(1);
    expect(open('/me')).toBe(true);
    jest.setSystemTime(Date.now() - 3_600_000);
    expect(open('/me')).toBe(true);
    jest.setSystemTime(Date.now() + 3_600_000);

    jest.advanceTimersByTime(28_000);
    expect(open('/ai', true)).toBe(true);
    jest.advanceTimersByTime(1);
    expect([open('/home/almanac', true), open('/home/almanac')]).toEqual([false, true]);
  });

  test('a router that fails costs the link, not the caller', () => {
    const warn = jest.spyOn(console, 'warn').mockImplementation();
    const fail = () => {
      throw new Error('not mounted');
    };
    coordinator.registerDeepLinkNavigator({ push: fail, replace: fail });
    open('/me');
    expect([endStart(), open('/ai')]).toEqual([false, false]);
    expect(warn.mock.calls.map(([text]) => text)).toEqual([
      '[Singular] 冷启动深链导航失败:',
      '[Singular] 即时深链导航失败:',
    ]);
    warn.mockRestore();
  });
});
