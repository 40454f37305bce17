/** Hands addresses to the system: web pages, store apps, other apps. */
export interface Links {
  canOpen(url: string): Promise<boolean>;
  /** Fails when nothing opened. */
  open(url: string): Promise<void>;
}

export const links: Links = {
  canOpen: async () => false,
  open: async (url) => {
    throw new Error(`Nothing here opens ${url}`);
  },
};
