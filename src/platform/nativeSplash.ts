/** The picture that is there before the app is: a phone shows it by itself, a browser finds it in the page. */
export interface NativeSplash {
  /** From now on it stays until `hide`. */
  keep(): Promise<unknown>;
  hide(): Promise<void>;
}

export const nativeSplash: NativeSplash = { keep: async () => {}, hide: async () => {} };
