import { Asset } from 'expo-asset';
import { Image, type ImagePrefetchOptions } from 'expo-image';

/** Loads remote pictures ahead of their screens. */
export const prefetchAppImages = (
  addresses: string | string[],
  cachePolicy: ImagePrefetchOptions['cachePolicy'] = 'memory-disk',
) => Image.prefetch(addresses, cachePolicy);

/** Loads pictures of the app itself ahead of their screens. What isn't a local picture is passed over. */
export async function preloadAppLocalImages(images: readonly unknown[]): Promise<Asset[]> {
  const ids = new Set(images.filter((image) => typeof image === 'number'));
  return ids.size > 0 ? Asset.loadAsync([...ids]) : [];
}
