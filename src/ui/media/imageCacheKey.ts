import type { ImageProps, ImageSource } from 'expo-image';
import { encodePercent } from '@/core/util/percentEncoding';

/**
 * The name under which a picture is cached: whose it is, what it shows, and last a version that changes only when the
 * picture does ("user:42:avatar:1740800000"). Parts that are missing are left out.
 */
export const buildAppImageCacheKey = (...parts: (string | number | null | undefined)[]) =>
  parts
    .filter((part) => part !== null && part !== undefined && part !== '')
    .map((part) => encodePercent(String(part).trim()))
    .join(':');

/** An image address without what changes from call to call, such as a signature. */
export function getStableImageCacheKeyPart(address: string | null | undefined) {
  if (!address) return '';
  return address.split(/[?#]/)[0] || address;
}

type Source = ImageProps['source'];

/** Has remote pictures cached under the key. Local ones, and pictures without a key, stay as they are. */
export function withCacheKey(source: Source, cacheKey: string | undefined): Source {
  if (!cacheKey || !source) return source;
  if (Array.isArray(source)) return source.map((each: string | ImageSource) => keyed(each, cacheKey));
  if (typeof source === 'string' || (typeof source === 'object' && 'uri' in source)) {
    return keyed(source, cacheKey);
  }
  return source;
}

const keyed = (source: string | ImageSource, cacheKey: string): ImageSource =>
  typeof source === 'string' ? { uri: source, cacheKey } : { ...source, cacheKey };
