import { Album, Asset, requestPermissionsAsync } from 'expo-media-library';
import type { PhotoLibrary } from './photoLibrary';

export const photoLibrary: PhotoLibrary = {
  async mayAdd() {
    const { status } = await requestPermissionsAsync(true, ['photo']);
    return status === 'granted';
  },
  add: async (uri) => void (await Asset.create(uri)),
  async addToAlbum(uri, album) {
    const item = await Asset.create(uri);
    await Album.create(album, [item], true);
    return item.getUri();
  },
};
