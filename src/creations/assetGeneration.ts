// What the status of an asset means.
import { recordOf } from '@/core/util/json';
import type { Asset, AssetStatus } from './types';

/** Assets themselves, and what a conversation tells of them. */
type Generated = Pick<Asset, 'status' | 'retryCount'>;

export const getAssetStatus = ({ status }: Generated): AssetStatus => status ?? 'SUCCESS';

export const canDeleteAsset = (asset: Generated): boolean => getAssetStatus(asset) !== 'PROCESSING';

/** Of the chosen ids those that are still listed and may go. */
export function getDeletableAssetIds(ids: readonly string[], assets: readonly Asset[]): string[] {
  const deletable = new Set(assets.filter(canDeleteAsset).map(({ id }) => id));
  return [...new Set(ids)].filter((id) => deletable.has(id));
}

/** In a conversation these stand as a card with their progress and a way to try again. */
export const isAssetRetryCard = ({ status, retryCount }: Generated): boolean =>
  status === 'FAILED' || (status === 'PROCESSING' && (retryCount ?? 0) > 0);

/** The text for a failed retry, in the namespace `chat`. */
export function getAssetRetryMessageKey(error: unknown): string {
  const { data, response, code, status } = recordOf(error);
  const reasons = [recordOf(data).code, recordOf(response).code, code, status];
  switch (Number(reasons.find((reason) => reason !== null && reason !== undefined))) {
    case 400:
    case 404:
      return 'instructionRetryCard.assetNotRetryable';
    case 429:
      return 'instructionRetryCard.maxRetryCount';
    default:
      return 'instructionRetryCard.retryUnavailable';
  }
}
