/** Puts files among the user's own pictures. */
export interface PhotoLibrary {
  /** May ask the user. */
  mayAdd(): Promise<boolean>;
  add(uri: string): Promise<void>;
  /** The same, and moves the item into a new album. Answers with the item's address. */
  addToAlbum(uri: string, album: string): Promise<string>;
}

export const photoLibrary: PhotoLibrary = {
  mayAdd: async () => false,
  add: async () => {},
  addToAlbum: async (uri) => uri,
};
