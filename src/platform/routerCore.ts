import type { Route } from './router';

/** What the shell needs of the router, part of which the router keeps to itself. */
export interface RouterCore {
  /** The one router of the app. Every screen gets this very object, so a method replaced here is replaced for all. */
  router: AppRouter;
  currentRoute(): RouteInfo;
  /** The address that a call would go to, with relative paths resolved against the current route. */
  resolve(href: Route, options?: LinkOptions): string;
  /** Answers with how to stop listening. */
  onChange(listener: () => void): () => void;
  /** Closes all screens and opens home. The one in front stays over it if it is among these. */
  startAnew(staying: readonly string[]): void;
}

export interface AppRouter {
  push(href: Route, options?: LinkOptions): void;
  navigate(href: Route, options?: LinkOptions): void;
  replace(href: Route, options?: LinkOptions): void;
  dismissTo(href: Route, options?: LinkOptions): void;
  back(): void;
  dismiss(count?: number): void;
  dismissAll(): void;
}

export interface LinkOptions {
  /** Whether "./there" starts from the current route as from a folder. */
  relativeToDirectory?: boolean;
}

export interface RouteInfo {
  pathname: string;
  pathnameWithParams: string;
  /** Empty while there is no screen yet. */
  globalHref: string;
  /** The folders and files of the route: groups such as "(home)" stay, and so does "[id]". */
  segments: readonly string[];
  params: Readonly<Record<string, unknown>>;
}

const stay = () => {};

/** Plain Node has no screens. */
export const routerCore: RouterCore = {
  router: {
    push: stay,
    navigate: stay,
    replace: stay,
    dismissTo: stay,
    back: stay,
    dismiss: stay,
    dismissAll: stay,
  },
  currentRoute: () => ({ pathname: '/', pathnameWithParams: '/', globalHref: '', segments: [], params: {} }),
  resolve: (href) => (typeof href === 'string' ? href : href.pathname),
  onChange: () => stay,
  startAnew: stay,
};
