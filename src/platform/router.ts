/** Changes the screen from code that belongs to none. Screens themselves use the hooks of `expo-router`. */
export interface Router {
  replace(route: Route): void;
}

export type Route = string | { pathname: string; params?: Record<string, string> };

/** Plain Node has no screens: tests listen here. */
export const router: Router = { replace: () => {} };
