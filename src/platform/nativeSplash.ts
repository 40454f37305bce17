/** The picture that the phone itself shows while the app loads. Browsers and plain Node have none. */
export interface NativeSplash {
  /** From now on it stays until `hide`. */
  keep(): Promise<unknown>;
  hide(): Promise<void>;
}

export const nativeSplash: NativeSplash = { keep: async () => {}, hide: async () => {} };
