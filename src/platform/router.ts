/** Changes the screen from code that belongs to none. Screens themselves use the hooks of `expo-router`, but for `dismissTo`. */
export interface Router {
  replace(route: Route): void;
  /** Back to where the user came from, if this screen is among those below; otherwise it takes the place of this one. */
  dismissTo(route: Route): void;
}

export type Route = string | { pathname: string; params?: Record<string, string> };

/** Plain Node has no screens: tests listen here. */
export const router: Router = { replace: () => {}, dismissTo: () => {} };
