import { getApiUrlForRequest } from '@/core/config/ApiConfig';
import { apiService } from '@/core/http/ApiService';
import type { CancelToken } from '@/core/http/cancelToken';
import { LOOKING, SENT_ONCE, settleSentOnce } from '@/core/http/sentOnce';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import { getAssetStatus } from '../assetGeneration';
import { NEWEST_FIRST, readAssetPage } from '../assetPages';
import type { Asset } from '../types';
import { searchAssets } from './assets';

/** The server has said no to what the user wanted of an asset. */
export class AssetActionError extends Error {
  override readonly name = 'AssetActionError';

  constructor(
    readonly code: number,
    message = `Asset action failed: ${code}`,
  ) {
    super(message);
  }
}

interface RetryAnswer {
  /** The asset is being made anew. */
  accepted?: boolean;
  retryCount?: number | null;
}

export const retryAsset = (id: string) =>
  settleSentOnce(
    `asset retry ${id}`,
    () => runAssetAction<RetryAnswer>('retry', id),
    () => findRetried(id),
  );

async function findRetried(id: string): Promise<RetryAnswer | undefined> {
  const asset = await queryAsset(id, undefined, LOOKING);
  if (!asset || getAssetStatus(asset) === 'FAILED') return undefined;
  return { accepted: true, retryCount: asset.retryCount };
}

/** How an asset is doing now; nothing when the server no longer has it. */
export async function queryAsset(
  id: string,
  cancelToken?: CancelToken,
  options?: RequestOptions,
): Promise<Asset | undefined> {
  const answer = await searchAssets(
    { includeAllStatuses: true, filter: { id }, pagination: { offset: 0, limit: 1 } },
    { cancelToken, retry: 0, cache: false, ...options },
  );
  return answer.data?.results?.[0];
}

/** One asset with its content, which lists don't bring; nothing when it is gone. */
export async function readAsset(id: string): Promise<Asset | undefined> {
  const only = { filter: { id: { $eq: id } }, pagination: { offset: 0, limit: 1 }, sort: NEWEST_FIRST };
  return readAssetPage(await searchAssets(only)).rows[0];
}

async function runAssetAction<T>(action: string, id: string): Promise<T> {
  const url = `${getApiUrlForRequest()}/rest/assets/${action}`;
  const refusals = { acceptCode: [400, 404, 429] };
  const options = { ...SENT_ONCE, cache: false, ...refusals };
  const { data } = await apiService.getHttpClient().post<ActionEnvelope<T>>(url, { id }, options);
  return unwrapAssetActionResponse(data);
}

/** These calls may explain a refusal in a field of their own. */
type ActionEnvelope<T> = Partial<ApiEnvelope<T | null>> & { msg?: string };

export function unwrapAssetActionResponse<T>(answer?: ActionEnvelope<T> | null): T {
  const isSuccess = [undefined, null, 0, 1].includes(answer?.code);
  if (isSuccess && answer?.data) return answer.data;
  throw new AssetActionError(answer?.code ?? -1, answer?.msg || undefined);
}
