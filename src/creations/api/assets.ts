import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { getApiUrlForRequest } from '@/core/config/ApiConfig';
import { apiService } from '@/core/http/ApiService';
import type { SearchQuery, SearchResultPage } from '@/core/http/search';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import type { Asset } from '../types';

/** All that a list shows. The content of an asset comes when it is opened. */
export const ASSET_SEARCH_INCLUDE_FIELDS: readonly string[] = [
  'id',
  'name',
  'type',
  'status',
  'retryCount',
  'updatedAt',
  'thumbnailKey',
  'thumbnailUrl',
  'data.relationType',
];

export interface AssetSearchQuery extends SearchQuery {
  /** Also those that aren't finished. */
  includeAllStatuses?: boolean;
}

export type AssetSearchAnswer = ApiEnvelope<Partial<SearchResultPage<Asset>> | null>;

/** Analytics learn from every answer which assets have arrived. */
export async function searchAssets(
  query: AssetSearchQuery,
  options?: RequestOptions,
): Promise<AssetSearchAnswer> {
  const answer = await post<AssetSearchAnswer['data']>('assets/search', query, options);
  const results = answer.data?.results;
  if (answer.code === 1 && Array.isArray(results)) void firebaseAnalytics.observeSkillAssetResults(results);
  return answer;
}

/** A name may come in several languages. */
export interface AssetTypeName {
  type: string;
  name?: string | Readonly<Record<string, string>> | null;
}

export const getAssetConfig = (options?: RequestOptions) =>
  post<{ assetTypes?: AssetTypeName[] } | null>('assets/get-config', {}, options);

/** Whether they are gone: `hasDeleted` reads it from the answer. */
export const deleteAssets = (
  body: { filter: { id: string | { $in: readonly string[] } } },
  options?: RequestOptions,
) => post<{ result?: boolean } | null>('assets/delete', body, { enableLog: true, ...options });

/** A server that says that nothing was deleted means it, whatever the code of its answer. */
export const hasDeleted = ({ code, data }: Awaited<ReturnType<typeof deleteAssets>>): boolean =>
  data?.result ?? code === 1;

export const getShortcuts = (options?: RequestOptions) =>
  post<unknown>('files/app-shortcuts/get-all', {}, options);

async function post<T>(path: string, body: object, options?: RequestOptions): Promise<ApiEnvelope<T>> {
  const url = `${getApiUrlForRequest()}/rest/${path}`;
  return (await apiService.getHttpClient().post<ApiEnvelope<T>>(url, body, options)).data;
}
