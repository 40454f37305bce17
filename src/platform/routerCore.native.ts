import { router } from 'expo-router';
// Not part of the router's public face, and so read in this file alone: look here after an update of the package.
import { routeInfoSubscribe } from 'expo-router/build/global-state/routeInfoCache';
import { store } from 'expo-router/build/global-state/store';
import { resolveHref, resolveHrefStringWithSegments } from 'expo-router/build/link/href';
import { CommonActions } from 'expo-router/react-navigation';
import type { RouterCore } from './routerCore';

export const routerCore: RouterCore = {
  router,
  currentRoute() {
    const { unstable_globalHref, pathname, pathnameWithParams, segments, params } = store.getRouteInfo();
    return { pathname, pathnameWithParams, globalHref: unstable_globalHref, segments, params };
  },
  resolve: (href, options) => resolveHrefStringWithSegments(resolveHref(href), store.getRouteInfo(), options),
  onChange: routeInfoSubscribe,
  startAnew(staying) {
    const navigation = store.navigationRef.current;
    // The router's own navigator lies around that of the app.
    const app = navigation?.getRootState()?.routes[0]?.state;
    if (app?.stale !== false) return;
    const routes = [{ name: '(home)' }, ...app.routes.slice(-1).filter(({ name }) => staying.includes(name))];
    const state = { ...app, routes, index: routes.length - 1 };
    navigation?.dispatch({ ...CommonActions.reset(state), target: app.key });
  },
};
