/** Hears when the device is in a network again. Phones and plain Node don't tell. */
export interface NetworkReturn {
  listen(onReturn: () => void): () => void;
}

export const networkReturn: NetworkReturn = { listen: () => () => {} };
