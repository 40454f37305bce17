import type { AppRouter, RouteInfo, RouterCore } from '@/platform/routerCore';
import {
  getNavigationSnapshotForDiagnostics,
  installNavigationGuard,
  normalizeRouteKey,
} from './navigationGuard';

const CHAT = '/ai/reports/agentChat';

let router: AppRouter;
let core: RouterCore;
/** What reached the router behind the guard. */
let calls: string[];
let route: RouteInfo;
let settle: () => void;

beforeEach(() => {
  jest.useFakeTimers({ now: 1_000_000 });
  calls = [];
  const note =
    (name: string) =>
    (...args: unknown[]) =>
      void calls.push([name, ...args.filter((arg) => arg !== undefined)].join(' '));
  router = {
    push: note('push'),
    navigate: note('navigate'),
    replace: note('replace'),
    dismissTo: note('dismissTo'),
    back: note('back'),
    dismiss: note('dismiss'),
    dismissAll: note('dismissAll'),
  };
  core = {
    router,
    currentRoute: () => route,
    resolve: (href) => (typeof href === 'string' ? href : href.pathname),
    onChange(listener) {
      settle = listener;
      return () => {};
    },
    startAnew: () => {},
  };
  installNavigationGuard(core);
  show('/', ['(home)', '(tabs)']);
});
afterEach(() => jest.useRealTimers());

function show(
  pathnameWithParams: string,
  segments = pathnameWithParams.replace(/\?.*/, '').slice(1).split('/'),
) {
  const [pathname = '', query] = pathnameWithParams.split('?');
  const params = Object.fromEntries(new URLSearchParams(query));
  route = { pathname, pathnameWithParams, globalHref: pathnameWithParams, segments, params };
  settle();
}

const after = (ms: number) => jest.advanceTimersByTime(ms);

test('a screen that is on its way is not opened again', () => {
  router.push(CHAT);
  after(100);
  router.push(CHAT);
  after(700);
  router.navigate(CHAT);
  expect(calls).toEqual([`push ${CHAT}`]);

  after(3800); // It never came.
  router.push(CHAT);
  expect(calls).toHaveLength(2);
});

test('a screen that is shown is not opened again, however it is addressed', () => {
  show('/relationship/7?mode=ai&from=home', ['relationship', '[id]']);
  router.push('relationship/7?from=home&mode=ai');
  router.push('/relationship/7?mode=ai&from=chat');
  expect(calls).toEqual(['push /relationship/7?mode=ai&from=chat']);

  show('/', ['(home)', '(tabs)']);
  router.replace('/(home)/(tabs)');
  router.push('/');
  expect(calls).toHaveLength(1);
});

test('the way back after a detour is free', () => {
  router.push('/me');
  router.push(CHAT);
  router.push('/me');
  expect(calls).toHaveLength(3);

  show('/me');
  router.back();
  show('/', ['(home)', '(tabs)']);
  router.push('/me');
  expect(calls.slice(3)).toEqual(['back', 'push /me']);
});

test('two backs at once are one; different ways to close a screen are not', () => {
  router.back();
  after(449);
  router.back();
  router.dismiss(1);
  router.dismiss(2);
  expect(calls).toEqual(['back', 'dismiss 1', 'dismiss 2']);
  after(450);
  router.dismiss(2);
  expect(calls).toHaveLength(4);
});

test('a clock that was set back closes no way', () => {
  for (const press of [() => router.back(), () => router.push(CHAT)]) {
    for (const time of [1_000_000, 0]) {
      jest.setSystemTime(time);
      press();
    }
  }
  expect(calls).toHaveLength(4);
});

test('before the first screen only repeats are dropped, and a second installation changes nothing', () => {
  route = { ...route, globalHref: '' };
  installNavigationGuard(core);
  router.replace('/');
  router.replace('/');
  settle();
  after(1000);
  router.replace('/');
  expect(calls).toEqual(['replace /']);
});

test.each([
  ['home?b=2&a=1#top', false, '/home?a=1&b=2#top'],
  ['/home?a=2&a=1', false, '/home?a=1&a=2'],
  ['/(home)/(tabs)', false, '/(home)/(tabs)'],
  ['/(home)/(tabs)', true, '/'],
  ['/(auth)/login?x=%E4%BD%A0#a?b', true, '/login?x=%E4%BD%A0#a?b'],
  ['', false, '/'],
])('the key of "%s" (without groups: %s)', (href, stripGroups, key) => {
  expect(normalizeRouteKey(href, stripGroups)).toBe(key);
});

test('diagnostics learn where the user is, but no value of a parameter', () => {
  show('/ai/reports/dashboard?from=onboarding');
  expect(getNavigationSnapshotForDiagnostics(core)).toEqual({
    pathname: '/ai/reports/dashboard',
    pathnameWithParams: '/ai/reports/dashboard',
    globalHref: '/ai/reports/dashboard',
    segments: ['ai', 'reports', 'dashboard'],
    params: ['from'],
    hasParams: true,
  });
  const broken = { ...core, currentRoute: () => { throw new Error('no router'); } }; // prettier-ignore
  expect(getNavigationSnapshotForDiagnostics(broken)).toEqual({ error: 'no router' });
});
