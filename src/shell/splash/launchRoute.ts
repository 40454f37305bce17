/**
 * The app may be opened anywhere: by a link, or by a reload in the browser. The start still leads through the splash
 * screen, which keeps the route as a parameter (so that another reload finds it too) and goes on there.
 */
export const splashBefore = (route: string) => ({
  pathname: '/splash',
  // The router decodes parameters twice.
  params: { next: route.replaceAll('%', '%25') },
});

/** Anybody can write such an address: it leads to screens of this app, and never back to the splash screen. */
export const readLaunchRoute = (next?: string | string[]): string | undefined =>
  typeof next === 'string' && /^\/(?![/\\]|splash\b)/.test(next) ? next : undefined;
