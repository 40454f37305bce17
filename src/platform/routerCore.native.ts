import { router } from 'expo-router';
// Not part of the router's public face, and so read in this file alone: look here after an update of the package.
import { routeInfoSubscribe } from 'expo-router/build/global-state/routeInfoCache';
import { store } from 'expo-router/build/global-state/store';
import { resolveHref, resolveHrefStringWithSegments } from 'expo-router/build/link/href';
import type { RouterCore } from './routerCore';

export const routerCore: RouterCore = {
  router,
  currentRoute() {
    const { unstable_globalHref, pathname, pathnameWithParams, segments, params } = store.getRouteInfo();
    return { pathname, pathnameWithParams, globalHref: unstable_globalHref, segments, params };
  },
  resolve: (href, options) => resolveHrefStringWithSegments(resolveHref(href), store.getRouteInfo(), options),
  onChange: routeInfoSubscribe,
};
