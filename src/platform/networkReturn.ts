/** Hears when the device is in a network again. Plain Node doesn't tell. */
export interface NetworkReturn {
  listen(onReturn: () => void): () => void;
}

export const networkReturn: NetworkReturn = { listen: () => () => {} };
