/** Hears when the device is in a network again. Plain Node doesn't tell. */
export interface NetworkReturn {
  listen(onReturn: () => void): () => void;
  /** The device knows that it is in no network: nothing can leave it. */
  isAwaited(): Promise<boolean>;
}

export const networkReturn: NetworkReturn = { listen: () => () => {}, isAwaited: async () => false };
