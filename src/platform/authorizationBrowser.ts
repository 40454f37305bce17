/** Shows a provider's sign-in page and comes back with the address to which that page sends the person at the end. */
export interface AuthorizationBrowser {
  /**
   * Ends once an address that begins with `returnPrefix` is reached; private to this one sign-in where the system
   * offers that. In a browser this has to be called while the press of a button is being handled.
   */
  open(url: string, returnPrefix: string): Promise<AuthorizationResult>;
  /** Takes up an answer that reached the app while nobody was waiting for it. */
  completePending(): void;
}

export interface AuthorizationResult {
  /** "success", or how it ended without an answer: "cancel", "dismiss" and the like. */
  type: string;
  url?: string;
}

/** Plain Node shows no pages: tests play the person who signs in. */
export const authorizationBrowser: AuthorizationBrowser = {
  open: async () => ({ type: 'cancel' }),
  completePending: () => {},
};
