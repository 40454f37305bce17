import { create } from 'zustand';
import { mergeUniqueById } from '@/core/util/mergeUniqueById';
import { searchAssets } from './api/assets';
import {
  buildAssetSearchPayload,
  DEFAULT_ASSET_QUERY,
  DEFAULT_ASSET_QUERY_KEY,
  getQueryKey,
  preserveThumbnailUrls,
  readAssetPage,
  resolveHasMore,
  type AssetPageState,
} from './assetPages';
import { newestOf, NO_PREVIEW, previewActions, writePreviewCache } from './assetPreview';
import type { Asset, AssetQuery } from './types';

interface AssetsState extends AssetPageState {
  /** Whose list this is. */
  ownerUserId: string | null;
  /** Since the list has had this owner. Conversations hide their cards. */
  deletedAssetIds: readonly string[];
  previewUserId: string | null;
  /** The newest three, whatever the list shows. */
  previewAssets: readonly Asset[];
  /** Of all assets of the user. */
  previewTotal: number;
  /** What was loaded for each query, by its key. */
  assetsCache: Readonly<Record<string, AssetPageState>>;
  /** A first page is on its way. */
  isLoading: boolean;
  isLoadingMore: boolean;
  isPreviewLoading: boolean;
  /** When a request for the preview last came to its end, well or badly, or a kept one was taken up. */
  previewRequestSettledAt: number;
  /** Requests for the preview that have failed since the last one that didn't. */
  previewFailures: number;
  pageSize: number;
  query: AssetQuery;
  /** 0: the next refresh of the preview asks the server. */
  previewLastUpdatedAt: number;
}

/** None of them fails its caller. Without a `userId` they go on for the user they have; with `null` they forget it. */
interface AssetsActions {
  /** Makes a query the current one and loads its first page. What it leaves out lets all assets through. */
  refreshAssets(options?: Partial<AssetQuery> & { userId?: string | null; pageSize?: number }): Promise<void>;
  /** Asks the server only when what is known is old. */
  refreshPreviewAssets(options?: { userId?: string | null; force?: boolean }): Promise<void>;
  /** Fills an empty preview with what is known. */
  hydratePreviewAssetsFromCache(options?: { userId?: string | null }): Promise<void>;
  invalidatePreviewAssets(): void;
  loadMoreAssets(options?: { pageSize?: number }): Promise<void>;
  /** Lays the given fields over every held copy of the asset. */
  updateAsset(asset: Asset): void;
  removeAssets(ids: readonly string[]): void;
  clearAssets(): void;
}

export type AssetsStore = AssetsState & AssetsActions;

const NOTHING_LOADED: AssetPageState = { assets: [], offset: 0, total: 0, hasMore: true, lastUpdatedAt: 0 };
const NO_LIST = {
  ...NOTHING_LOADED,
  ownerUserId: null,
  deletedAssetIds: [],
  assetsCache: {},
  isLoading: false,
  isLoadingMore: false,
};

/** Counts the first pages that were asked for: an answer to any but the newest request comes too late. */
let newestRequest = 0;

/**
 * The documents and pictures that agents have made for the signed-in user: the list, page by page, and a preview of the
 * newest. Each keeps the other fresh.
 */
export const useAssetsStore = create<AssetsStore>()((set, get) => ({
  ...NO_LIST,
  ...NO_PREVIEW,
  pageSize: 50,
  query: DEFAULT_ASSET_QUERY,

  async refreshAssets({ pageSize = get().pageSize, userId = get().ownerUserId, ...options } = {}) {
    if (!userId) return set(NO_LIST);
    if (userId !== get().ownerUserId) set({ ...NO_LIST, ownerUserId: userId });

    const query = { ...DEFAULT_ASSET_QUERY, ...options };
    const key = getQueryKey(query);
    const request = ++newestRequest;
    const isCurrent = () => request === newestRequest && get().ownerUserId === userId;
    const known = get().assetsCache[key] ?? NOTHING_LOADED;
    set({ ...known, query, pageSize, isLoading: true, isLoadingMore: false });
    try {
      const { rows, total } = readAssetPage(await searchAssets(buildAssetSearchPayload(query, 0, pageSize)));
      if (!isCurrent()) return;
      const page: AssetPageState = {
        assets: preserveThumbnailUrls(get().assets, mergeUniqueById([], rows)),
        offset: rows.length,
        total: total ?? rows.length,
        hasMore: resolveHasMore(rows.length, pageSize, rows.length, total),
        lastUpdatedAt: Date.now(),
      };
      set((state) => ({
        ...page,
        assetsCache: { ...state.assetsCache, [key]: page },
        isLoading: false,
        ...(key === DEFAULT_ASSET_QUERY_KEY && newestOf(page, state, userId)),
      }));
      if (key === DEFAULT_ASSET_QUERY_KEY) writePreviewCache(get());
    } catch {
      // What was known stays on the screen.
      if (isCurrent()) set({ isLoading: false });
    }
  },

  async loadMoreAssets({ pageSize = get().pageSize } = {}) {
    const { isLoading, isLoadingMore, hasMore, query, offset, ownerUserId } = get();
    if (isLoading || isLoadingMore || !hasMore || !ownerUserId) return;
    const request = newestRequest;
    const isCurrent = () => request === newestRequest && get().ownerUserId === ownerUserId;
    set({ pageSize, isLoadingMore: true });
    try {
      const answer = await searchAssets(buildAssetSearchPayload(query, offset, pageSize));
      if (!isCurrent()) return;
      const { rows, total } = readAssetPage(answer);
      const held = get();
      // Assets that were made meanwhile push others onto the next page.
      const assets = mergeUniqueById(held.assets, rows);
      const used = held.offset + rows.length;
      const page: AssetPageState = {
        assets,
        offset: used,
        total: total ?? held.total,
        // A page that brings nothing new would be asked for again and again.
        hasMore: assets.length > held.assets.length && resolveHasMore(used, pageSize, rows.length, total),
        lastUpdatedAt: Date.now(),
      };
      const assetsCache = { ...held.assetsCache, [getQueryKey(query)]: page };
      set({ ...page, assetsCache, isLoadingMore: false });
    } catch {
      if (isCurrent()) set({ isLoadingMore: false });
    }
  },

  ...previewActions(set, get),

  updateAsset(asset) {
    const update = (assets: readonly Asset[]) =>
      assets.map((held) => (held.id === asset.id ? { ...held, ...asset } : held));
    set(({ assets, previewAssets, assetsCache }) => ({
      assets: update(assets),
      previewAssets: update(previewAssets),
      assetsCache: mapPages(assetsCache, (page) => ({
        ...page,
        assets: update(page.assets),
        lastUpdatedAt: 0,
      })),
      previewLastUpdatedAt: 0,
    }));
  },

  removeAssets(ids) {
    const gone = new Set(ids);
    const now = Date.now();
    const without = <Page extends Pick<AssetPageState, 'assets' | 'offset' | 'total'>>(page: Page) => {
      const assets = page.assets.filter(({ id }) => !gone.has(id));
      const removed = page.assets.length - assets.length;
      const { offset, total } = page;
      return { assets, offset: Math.max(0, offset - removed), total: Math.max(0, total - removed) };
    };
    set((state) => ({
      ...without(state),
      assetsCache: mapPages(state.assetsCache, (page) => ({
        ...page,
        ...without(page),
        lastUpdatedAt: now,
      })),
      deletedAssetIds: [...new Set([...state.deletedAssetIds, ...gone])],
      lastUpdatedAt: now,
      previewAssets: state.previewAssets.filter(({ id }) => !gone.has(id)),
      previewTotal: Math.max(0, state.previewTotal - gone.size),
      previewLastUpdatedAt: now,
      previewRequestSettledAt: now,
    }));
    writePreviewCache(get());
  },

  clearAssets: () => set({ ...NO_LIST, ...NO_PREVIEW, query: DEFAULT_ASSET_QUERY }),
}));

const mapPages = (
  pages: AssetsState['assetsCache'],
  change: (page: AssetPageState) => AssetPageState,
): AssetsState['assetsCache'] =>
  Object.fromEntries(Object.entries(pages).map(([key, page]) => [key, change(page)]));
