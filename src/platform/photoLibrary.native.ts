import { Album, Asset, requestPermissionsAsync } from 'expo-media-library';
import type { PhotoLibrary } from './photoLibrary';

export const photoLibrary: PhotoLibrary = {
  async mayAdd() {
    // Without a list of media: whoever only adds reads none, and Expo Go refuses to be asked for pictures.
    const { status } = await requestPermissionsAsync(true);
    return status === 'granted';
  },
  add: async (uri) => void (await Asset.create(uri)),
  async addToAlbum(uri, album) {
    const item = await Asset.create(uri);
    await Album.create(album, [item], true);
    return item.getUri();
  },
};
