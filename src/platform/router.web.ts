import { router as native } from './router.native';
import type { Route, Router } from './router';
import { routerCore } from './routerCore';

/** Until the browser has moved, another call would move it further. */
let isTravelling = false;
window.addEventListener('popstate', () => {
  isTravelling = false;
});

export const router: Router = {
  ...native,
  dismissTo(route) {
    const steps = stepsBackTo(route);
    // The router would leave entries behind, and the browser's back button would show the same screen again.
    if (steps === 0) native.dismissTo(route);
    else if (!isTravelling) {
      isTravelling = true;
      history.go(-steps);
    }
  },
};

/** 0 when the route isn't among the entries before this one. */
function stepsBackTo(route: Route): number {
  const [path = '', ...query] = routerCore.resolve(route).split('?');
  const address = [path.replace(/\/\([^/]*\)/g, '') || '/', ...query].join('?');
  const { href } = new URL(address, location.href);
  const here = window.navigation?.currentEntry?.index ?? 0;
  const before = window.navigation?.entries().slice(0, here) ?? [];
  const there = before.findLastIndex(({ url, sameDocument }) => sameDocument && url === href);
  return there < 0 ? 0 : here - there;
}
