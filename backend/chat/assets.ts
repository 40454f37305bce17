// The documents that agents make in conversations, as messages carry them.
import type { MessageResource } from '../../src/chat/engine/types';
import { assetsOf, changeAsset, type StoredAsset } from '../assets';
import type { Store } from '../lib/store';
import type { Message } from './threads';

export function settleAsset(store: Store, asset: StoredAsset, status: 'SUCCESS' | 'FAILED'): void {
  changeAsset(asset, { status, retryable: status === 'FAILED' });
  store.save();
}

/** What is still being made has nothing to show. */
export function assetResource(asset: StoredAsset): MessageResource {
  const { id, status, retryCount, retryable, widget, data } = asset;
  const state = { type: 'ASSET', id, status, retryCount, retryable: retryable ?? false } as const;
  return status === 'SUCCESS' ? { ...state, widget, data: data ?? undefined } : state;
}

/** An asset may have failed, or been made again, since the agent spoke of it. */
export function withPresentAssets(store: Store, userId: string, told: Message[]): Message[] {
  const assets = new Map(assetsOf(store, userId).map((asset) => [asset.id, asset]));
  return told.map((message) => {
    const asset = message.from === 'AI' ? assets.get(message.resource?.id ?? '') : undefined;
    return asset ? { ...message, resource: assetResource(asset) } : message;
  });
}

/** As much of a match that somebody sends along as its card shows. */
export function matchDataOf(store: Store, userId: string, assetId: string): MessageResource['data'] {
  const match = assetsOf(store, userId).find(({ id, type }) => id === assetId && type === 'RELATION_MATCH');
  if (!match?.data) return undefined;
  const { assetType, title, relationType, participants } = match.data;
  return { assetType, title, relationType, participants };
}
