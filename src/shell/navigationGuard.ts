import { routerCore, type AppRouter, type LinkOptions, type RouterCore } from '@/platform/routerCore';
import type { Route } from '@/platform/router';

/**
 * Stands between the app and its router, and drops what arrives twice: a double tap, a tap during a transition, two
 * handlers of one event. Otherwise the same screen would stand in the stack twice, or two screens would close at once.
 */

const SAME_OPENING_MS = 700;
const SAME_CLOSING_MS = 450;
/** A screen that hasn't appeared by then won't: it may be asked for again. */
const ON_THE_WAY_MS = 4500;

const OPENING = ['push', 'navigate', 'replace', 'dismissTo'] as const;
const CLOSING = ['back', 'dismiss', 'dismissAll'] as const;

const guarded = new WeakSet<AppRouter>();

/** Once for a router: further calls change nothing. */
export function installNavigationGuard(core: RouterCore = routerCore): void {
  const { router } = core;
  if (guarded.has(router)) return;
  guarded.add(router);

  const nothing = { action: '', at: 0 };
  let last = nothing;
  let onTheWay: { keys: Set<string>; at: number } | null = null;

  // Either way: a clock that was set back must not close the way.
  const isWithin = (ms: number, at: number, now: number) => Math.abs(now - at) < ms;
  const isRepeated = (action: string, now: number, windowMs: number) => {
    if (onTheWay && !isWithin(ON_THE_WAY_MS, onTheWay.at, now)) onTheWay = null;
    return action === last.action && isWithin(windowMs, last.at, now);
  };

  for (const method of OPENING) {
    const open = router[method];
    router[method] = (href: Route, options?: LinkOptions) => {
      const now = Date.now();
      const target = core.resolve(href, options);
      const action = `${method}:${normalizeRouteKey(target)}`;
      const keys = keysOf(target);
      if (isRepeated(action, now, SAME_OPENING_MS)) return;
      if (intersect(keys, currentKeys(core)) || (onTheWay && intersect(keys, onTheWay.keys))) return;
      onTheWay = { keys, at: now };
      last = { action, at: now };
      return open(href, options);
    };
  }

  for (const method of CLOSING) {
    const close: (count?: number) => void = router[method];
    router[method] = (...args: [count?: number]) => {
      const now = Date.now();
      const action = `${method}:${textOf(args[0])}`;
      if (isRepeated(action, now, SAME_CLOSING_MS)) return;
      onTheWay = null;
      last = { action, at: now };
      return close(...args);
    };
  }

  core.onChange(function clearSettledRouteNavigation() {
    if (!onTheWay || !intersect(onTheWay.keys, currentKeys(core))) return;
    onTheWay = null;
    last = nothing;
  });
}

/** Two addresses of one place give the same key. `stripGroups` leaves out the groups, which no address needs. */
export function normalizeRouteKey(href: string, stripGroups = false): string {
  const [, path = '', query = '', fragment = ''] = /^([^?#]*)(?:\?([^#]*))?(#.*)?$/s.exec(href) ?? [];
  const segments = path.split('/').filter((segment) => segment !== '' && !/^\(.*\)$/.test(segment));
  const place = stripGroups ? `/${segments.join('/')}` : path.replace(/^(?!\/)/, '/');
  const pairs = [...new URLSearchParams(query)].sort(
    ([name, value], [otherName, otherValue]) =>
      name.localeCompare(otherName) || value.localeCompare(otherValue),
  );
  const search = new URLSearchParams(pairs).toString();
  return place + (search && `?${search}`) + fragment;
}

const keysOf = (href: string) => new Set([normalizeRouteKey(href), normalizeRouteKey(href, true)]);

/** None while there is no screen yet. */
function currentKeys(core: RouterCore): Set<string> {
  const { globalHref, pathnameWithParams, segments } = core.currentRoute();
  if (!globalHref) return new Set();
  const file = segments.filter((segment) => segment !== 'index').join('/');
  return keysOf(pathnameWithParams).add(normalizeRouteKey(`/${file}`));
}

const intersect = (some: Set<string>, others: Set<string>) => [...some].some((key) => others.has(key));

/** Screens hand on whatever event called them. */
function textOf(argument: unknown): string {
  if (typeof argument === 'string') return argument;
  try {
    return JSON.stringify(argument) ?? String(argument);
  } catch {
    return String(argument);
  }
}

/** Where the user is. Parameters are named without their values, which may be personal. */
export function getNavigationSnapshotForDiagnostics(core: RouterCore = routerCore) {
  try {
    const { pathname, pathnameWithParams, globalHref, segments, params } = core.currentRoute();
    const names = Object.keys(params);
    return {
      pathname: pathname || null,
      pathnameWithParams: stripRouteParams(pathnameWithParams),
      globalHref: stripRouteParams(globalHref),
      segments,
      params: names,
      hasParams: names.length > 0,
    };
  } catch (error) {
    return { error: error instanceof Error ? error.message : String(error) };
  }
}

const stripRouteParams = (href: string) => href.replace(/[?#].*$/s, '') || null;
