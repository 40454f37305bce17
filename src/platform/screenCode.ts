/**
 * A browser fetches the code of most screens only when one of them opens, and would show nothing meanwhile. Here it is
 * fetched ahead. Phones, and the development server, have all code at hand. Neither operation fails.
 */
export interface ScreenCode {
  /** Of one screen, with the layouts around it. */
  fetch(route: string): Promise<void>;
  /** Of all screens, one after the other. */
  fetchAll(): Promise<void>;
}

export const screenCode: ScreenCode = { fetch: async () => {}, fetchAll: async () => {} };
