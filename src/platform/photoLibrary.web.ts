import { fileAt } from './pageFiles';
import type { PhotoLibrary } from './photoLibrary';
import { saveFile } from './webSharing.web';

/** Browsers have none. What would go there is saved among the downloads. */
export const photoLibrary: PhotoLibrary = {
  mayAdd: async () => true,
  add: async (uri) => saveFile(fileAt(uri)),
  async addToAlbum(uri) {
    saveFile(fileAt(uri));
    return uri;
  },
};
