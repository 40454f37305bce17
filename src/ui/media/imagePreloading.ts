import { Asset } from 'expo-asset';
import { Image, type ImagePrefetchOptions } from 'expo-image';
import { Platform } from 'react-native';

/** Loads remote pictures ahead of their screens. */
export const prefetchAppImages = (
  addresses: string | string[],
  cachePolicy: ImagePrefetchOptions['cachePolicy'] = 'memory-disk',
) => Image.prefetch(addresses, cachePolicy);

/** Loads pictures of the app itself ahead of their screens. What isn't a local picture is passed over. */
export async function preloadAppLocalImages(images: readonly unknown[]): Promise<Asset[]> {
  const ids = new Set(images.filter(isLocalImage));
  return ids.size > 0 ? Asset.loadAsync([...ids]) : [];
}

/** Phones number the pictures that they bring along; browsers know them by a record with their address. */
const isLocalImage = (image: unknown): image is number =>
  Platform.OS === 'web' ? typeof image === 'object' && image !== null : typeof image === 'number';
