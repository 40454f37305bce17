import type { ImageRequireSource } from 'react-native';
import { buildAppImageCacheKey, getStableImageCacheKeyPart } from '@/ui/media/imageCacheKey';
import { ASSET_COVERS } from '@/ui/theme/Images';
import type { Asset } from './types';

/** The picture of a tile: a cover that comes with the app, else the asset's own, if it has one. */
export function getAssetThumbnailSource(asset: Asset): ImageRequireSource | { uri: string } | undefined {
  const { type, name, data, thumbnailUrl } = asset;
  if (type === 'ANNUAL_REPORT' && name?.includes('2027')) return ASSET_COVERS.ANNUAL_REPORT_2027;
  const covers: Partial<Record<string, ImageRequireSource>> = ASSET_COVERS.RELATION_MATCH;
  const relation = data?.relationType;
  if (type === 'RELATION_MATCH' && typeof relation === 'string' && Object.hasOwn(covers, relation)) {
    return covers[relation];
  }
  return thumbnailUrl ? { uri: thumbnailUrl } : undefined;
}

/** Stays the same while the picture does, though its address is signed anew with every answer. */
export const thumbnailCacheKey = (
  userId: string | null | undefined,
  { id, thumbnailKey, updatedAt, thumbnailUrl }: Asset,
): string | undefined =>
  thumbnailUrl
    ? buildAppImageCacheKey(
        'user',
        userId,
        'asset-thumbnail',
        id,
        thumbnailKey || updatedAt || getStableImageCacheKeyPart(thumbnailUrl),
      )
    : undefined;
