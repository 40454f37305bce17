import { extra, WebDomain } from '@/core/config/RuntimeConfig';
import { textOf } from '@/core/util/json';
import { parseLink } from './parseLink';

/**
 * Opens the links that the attribution SDK delivers, at the right moment: the latest one that came during the start as
 * soon as the splash screen gives way, later ones at once.
 */

export interface DeepLinkNavigator {
  push(route: string): void;
  replace(route: string): void;
}

interface DeepLinkNavigationEntry {
  /** Path and query. */
  route: string;
  /** The link was followed before the app was installed. */
  isDeferred: boolean;
  requiresAuthentication: boolean;
  receivedAt: number;
}

interface Readiness {
  /** Asked when a link is opened, which may be long after it came. */
  isAuthenticated: () => boolean;
  onAuthenticationRequired?: (route: string) => void;
}

const HOME_ROUTE = '/(home)/(tabs)';
const ALIASES: Record<string, string> = {
  '/': HOME_ROUTE,
  '/(home)': HOME_ROUTE,
  '/home': HOME_ROUTE,
  '/invite': '/me/invite',
};
const OPEN_AREAS = ['/home', '/onboarding'];
const PROTECTED_AREAS = ['/ai', '/me'];

const SAME_ROUTE_WINDOW_MS = 2000;
const DEFERRED_LINK_WINDOW_MS = 30_000;

let navigator: DeepLinkNavigator | null = null;
let readiness: (Readiness & { since: number }) | null = null;
let waiting: DeepLinkNavigationEntry | null = null;
let last = { route: '', at: 0 };

/** The wiring of the app hands in its router. */
export function registerDeepLinkNavigator(given: DeepLinkNavigator): void {
  navigator = given;
}

/** True when the link was opened, waits for the end of the start, or went to sign-in. */
export function queueSingularDeepLink(params: { deeplink?: unknown; isDeferred?: unknown }): boolean {
  const route = typeof params.deeplink === 'string' ? resolveDeepLinkRoute(params.deeplink) : null;
  if (route === null) return false;
  const entry = {
    route,
    isDeferred: params.isDeferred === true,
    requiresAuthentication: isWithin(PROTECTED_AREAS, route.split('?')[0] ?? ''),
    receivedAt: Date.now(),
  };
  if (!readiness) {
    waiting = entry;
    return true;
  }
  // Long after the start, it would pull the user away from what they are doing.
  if (entry.isDeferred && entry.receivedAt - readiness.since > DEFERRED_LINK_WINDOW_MS) return false;
  try {
    return navigate(entry, readiness, 'push');
  } catch (error) {
    console.warn('[Singular] 即时深链导航失败:', error);
    return false;
  }
}

/** The splash screen gives way. True when a waiting link has taken its place; otherwise the caller chooses the screen. */
export function markDeepLinkNavigationReady(given: Readiness): boolean {
  readiness = { ...given, since: Date.now() };
  if (!waiting) return false;
  try {
    const isOpened = navigate(waiting, readiness, 'replace');
    waiting = null;
    return isOpened;
  } catch (error) {
    console.warn('[Singular] 冷启动深链导航失败:', error);
    return false;
  }
}

function navigate(
  { route, requiresAuthentication }: DeepLinkNavigationEntry,
  { isAuthenticated, onAuthenticationRequired }: Readiness,
  how: 'push' | 'replace',
): boolean {
  const now = Date.now();
  // Either way: a clock that was set back must not lock a route.
  if (route === last.route && Math.abs(now - last.at) < SAME_ROUTE_WINDOW_MS) return false;
  last = { route, at: now };
  if (requiresAuthentication && !isAuthenticated()) {
    onAuthenticationRequired?.(route);
    return onAuthenticationRequired !== undefined;
  }
  if (!navigator) throw new Error('No navigator is registered');
  navigator[how](route);
  return true;
}

/** The route of a link into the app; `null` for any other. */
export function resolveDeepLinkRoute(link: string): string | null {
  const text = link.trim();
  let url: URL;
  try {
    url = parseLink(text);
  } catch {
    return null;
  }
  const { host, pathname, search } = url;
  const scheme = url.protocol.slice(0, -1);
  if (text.startsWith('/')) return normalizeRoute(pathname, search);
  if (scheme === 'http' || scheme === 'https') {
    return getAllowedWebHosts().includes(host) ? normalizeRoute(pathname, search) : null;
  }
  // Behind the app's own scheme, the route begins where others have their host.
  return scheme === getAppScheme() ? normalizeRoute(`${host}${pathname}`, search) : null;
}

function normalizeRoute(path: string, query: string): string | null {
  const tidied = `/${path}`.replace(/\/+/g, '/').replace(/(.)\/$/, '$1');
  const route = ALIASES[tidied] ?? tidied;
  const isKnown = route === HOME_ROUTE || isWithin([...OPEN_AREAS, ...PROTECTED_AREAS], route);
  return isKnown ? route + query : null;
}

const isWithin = (areas: string[], path: string) =>
  areas.some((area) => path === area || path.startsWith(`${area}/`));

function getAllowedWebHosts(): string[] {
  const domains = [extra?.ASSOCIATED_DOMAIN_1, extra?.ASSOCIATED_DOMAIN_2]
    .map((domain) => nameOf(domain).replace(/^applinks:/, ''))
    .filter((domain) => domain !== '');
  return WebDomain ? [WebDomain, `www.${WebDomain}`, ...domains] : domains;
}

/** Without the setting, no custom scheme opens anything. */
const getAppScheme = () => nameOf(extra?.DEEP_LINK_SCHEME).replace(/:$/, '');

const nameOf = (setting: unknown) => textOf(setting).trim().toLowerCase();
