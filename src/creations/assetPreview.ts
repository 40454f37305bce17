// The newest three assets of the user, which the drawer shows: kept on the device, so that they are there at once.
import type { StoreApi } from 'zustand';
import { getHomeAssetPreviewCacheKey, readTimedCache, writeTimedCache } from '@/core/storage/homeCache';
import { searchAssets } from './api/assets';
import {
  buildAssetSearchPayload,
  DEFAULT_ASSET_QUERY,
  DEFAULT_ASSET_QUERY_KEY,
  getQueryKey,
  preserveThumbnailUrls,
  readAssetPage,
  type AssetPageState,
} from './assetPages';
import type { Asset } from './types';
import type { AssetsStore } from './useAssetsStore';

export const PREVIEW_SIZE = 3;
const FRESH_MS = 30_000;

export const NO_PREVIEW = {
  previewUserId: null,
  previewAssets: [],
  previewTotal: 0,
  isPreviewLoading: false,
  previewLastUpdatedAt: 0,
  previewRequestSettledAt: 0,
  previewFailures: 0,
};

type Preview = Pick<
  AssetsStore,
  'previewAssets' | 'previewTotal' | 'previewLastUpdatedAt' | 'previewRequestSettledAt'
>;
interface StoredPreview {
  assets?: readonly Asset[];
  total?: number;
}

export const previewActions = (
  set: StoreApi<AssetsStore>['setState'],
  get: StoreApi<AssetsStore>['getState'],
): Pick<
  AssetsStore,
  'refreshPreviewAssets' | 'hydratePreviewAssetsFromCache' | 'invalidatePreviewAssets'
> => ({
  async refreshPreviewAssets({ userId = get().previewUserId, force = false } = {}) {
    if (!userId) return set(NO_PREVIEW);
    await get().hydratePreviewAssetsFromCache({ userId });
    const { previewUserId, isPreviewLoading, previewLastUpdatedAt } = get();
    if (previewUserId !== userId || isPreviewLoading) return;
    // The clock of the device may have been put back.
    if (!force && Math.abs(Date.now() - previewLastUpdatedAt) < FRESH_MS) return;

    set({ isPreviewLoading: true });
    const query = buildAssetSearchPayload(DEFAULT_ASSET_QUERY, 0, PREVIEW_SIZE);
    const answer = await searchAssets(query).catch(() => undefined);
    if (get().previewUserId !== userId) return;
    const now = Date.now();
    if (!answer) {
      set(({ previewFailures }) => ({
        isPreviewLoading: false,
        previewRequestSettledAt: now,
        previewFailures: previewFailures + 1,
      }));
      return;
    }
    const { rows, total } = readAssetPage(answer);
    set((state) => {
      // Something may have been deleted while the answer was on its way.
      const assets = rows.filter(({ id }) => !state.deletedAssetIds.includes(id));
      const previewTotal = total ?? Math.max(state.previewTotal, rows.length);
      return {
        ...previewOf({ assets, total: previewTotal, lastUpdatedAt: now }, state.previewAssets),
        isPreviewLoading: false,
        previewFailures: 0,
        ...(previewTotal === 0 && withoutAnyAssets(state, now)),
      };
    });
    writePreviewCache(get());
  },

  async hydratePreviewAssetsFromCache({ userId = get().previewUserId } = {}) {
    if (!userId) return;
    const listed = previewFromList(get(), userId);
    if (get().previewUserId !== userId) set({ ...NO_PREVIEW, ...listed, previewUserId: userId });
    else if (get().previewAssets.length === 0) set({ ...listed });

    // Whatever the server has said since is newer than the record on the device.
    const isUnknown = () =>
      get().previewUserId === userId &&
      get().previewAssets.length === 0 &&
      get().previewRequestSettledAt === 0;
    if (!isUnknown()) return;
    const key = getHomeAssetPreviewCacheKey(userId);
    const stored = await readTimedCache<StoredPreview>(key).catch(() => null);
    const { assets, total } = stored?.data ?? {};
    if (!stored || !Array.isArray(assets) || !isUnknown()) return;
    set(previewOf({ assets, total: total ?? assets.length, lastUpdatedAt: stored.timestamp }));
  },

  invalidatePreviewAssets: () => set({ previewLastUpdatedAt: 0 }),
});

/** The first page of the whole list begins with the preview. */
export const newestOf = (
  page: Pick<AssetPageState, 'assets' | 'total' | 'lastUpdatedAt'>,
  { previewAssets }: Pick<AssetsStore, 'previewAssets'>,
  previewUserId: string,
): Partial<AssetsStore> => ({ ...previewOf(page, previewAssets), previewUserId, previewFailures: 0 });

/** Begins to keep the preview on the device. It is only a copy: nobody waits for it, or misses it. */
export function writePreviewCache({ previewUserId, previewAssets, previewTotal }: AssetsStore): void {
  if (!previewUserId) return;
  // An asset that was followed while it was made has its whole content with it.
  const assets = previewAssets.map(({ appScreen: _, widget: __, ...asset }) => asset);
  const stored: StoredPreview = { assets, total: previewTotal };
  writeTimedCache(getHomeAssetPreviewCacheKey(previewUserId), stored).catch(() => undefined);
}

function previewOf(
  { assets, total, lastUpdatedAt }: Pick<AssetPageState, 'assets' | 'total' | 'lastUpdatedAt'>,
  shown: readonly Asset[] = [],
): Preview {
  return {
    previewAssets: preserveThumbnailUrls(shown, assets.slice(0, PREVIEW_SIZE)),
    previewTotal: total,
    previewLastUpdatedAt: lastUpdatedAt,
    previewRequestSettledAt: lastUpdatedAt,
  };
}

function previewFromList(state: AssetsStore, userId: string): Preview | undefined {
  if (state.ownerUserId !== userId) return undefined;
  const cached = state.assetsCache[DEFAULT_ASSET_QUERY_KEY];
  const isShown = getQueryKey(state.query) === DEFAULT_ASSET_QUERY_KEY;
  const known = cached?.assets.length ? cached : isShown ? state : undefined;
  if (!known?.assets.length) return undefined;
  return previewOf({ ...known, lastUpdatedAt: known.lastUpdatedAt || state.lastUpdatedAt || Date.now() });
}

/** The user has nothing at all: the list that was loaded before doesn't know yet. */
function withoutAnyAssets({ assetsCache, query }: AssetsStore, now: number): Partial<AssetsStore> {
  const empty: AssetPageState = { assets: [], offset: 0, total: 0, hasMore: false, lastUpdatedAt: now };
  return {
    assetsCache: { ...assetsCache, [DEFAULT_ASSET_QUERY_KEY]: empty },
    ...(getQueryKey(query) === DEFAULT_ASSET_QUERY_KEY && empty),
  };
}
