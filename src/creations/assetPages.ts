// How lists of assets are asked for, and how their pages come together.
import { escapeRegExp, type SearchQuery } from '@/core/http/search';
import { recordOf } from '@/core/util/json';
import { ASSET_SEARCH_INCLUDE_FIELDS, type AssetSearchQuery } from './api/assets';
import type { Asset, AssetQuery } from './types';

export const NEWEST_FIRST: AssetQuery['sort'] = [{ field: 'createdAt', order: -1 }];
export const DEFAULT_ASSET_QUERY: AssetQuery = { type: '', status: '', profileName: '', sort: NEWEST_FIRST };

/** What was loaded for one query. */
export interface AssetPageState {
  /** In the order of the server, none twice. */
  assets: readonly Asset[];
  /** How many rows of the server are used up: some may have been there twice. */
  offset: number;
  total: number;
  hasMore: boolean;
  /** 0 when something in it has changed since. */
  lastUpdatedAt: number;
}

/** Two queries with the same key are the same. */
export const getQueryKey = ({ type, status, profileName, sort }: AssetQuery): string =>
  JSON.stringify({ type, status, profileName, sort: sort.map(({ field, order }) => ({ field, order })) });

export const DEFAULT_ASSET_QUERY_KEY = getQueryKey(DEFAULT_ASSET_QUERY);

export function buildAssetSearchPayload(
  { type, status, profileName, sort }: AssetQuery,
  offset: number,
  limit: number,
): AssetSearchQuery {
  const filter: SearchQuery['filter'] = {
    ...(type && { type: { $eq: type } }),
    ...(status && { status }),
    ...(profileName && { 'data.profileName': { $regex: escapeRegExp(profileName) } }),
  };
  return {
    includeAllStatuses: true,
    ...(Object.keys(filter).length > 0 && { filter }),
    includeFields: [...ASSET_SEARCH_INCLUDE_FIELDS],
    pagination: { offset, limit },
    sort,
  };
}

/** The rows of an answer, and the server's count of all matches if it gave one. */
export function readAssetPage(answer: unknown): { rows: readonly Asset[]; total?: number } {
  // Some answers carry their results without an envelope.
  const { results, pagination } = { ...recordOf(answer), ...recordOf(recordOf(answer).data) };
  const { total } = recordOf(pagination);
  return {
    rows: Array.isArray(results) ? (results as Asset[]) : [],
    total: typeof total === 'number' ? total : undefined,
  };
}

export function resolveHasMore(loaded: number, pageSize: number, received: number, total?: number): boolean {
  if (received === 0) return false;
  return total === undefined ? received === pageSize : loaded < total;
}

/** Every answer signs the addresses of the thumbnails anew. A picture on the screen keeps its own while it is the same. */
export function preserveThumbnailUrls(previous: readonly Asset[], next: readonly Asset[]): readonly Asset[] {
  const known = new Map(previous.map((asset) => [asset.id, asset]));
  return next.map((asset) => {
    const { thumbnailUrl, thumbnailKey, updatedAt } = known.get(asset.id) ?? {};
    const isSame =
      (thumbnailKey && thumbnailKey === asset.thumbnailKey) || (updatedAt && updatedAt === asset.updatedAt);
    return thumbnailUrl && isSame ? { ...asset, thumbnailUrl } : asset;
  });
}
