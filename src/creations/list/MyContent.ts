// What the screen of all documents and pictures lists, and what can be done to them there.
import { createStore } from 'zustand/vanilla';
import { isCancellation } from '@/core/http/cancelToken';
import { logFailure } from '@/core/logs/logFailure';
import i18n from '@/i18n/i18n';
import ToastManager from '@/ui/overlay/ToastManager';
import { deleteAssets, hasDeleted } from '../api/assets';
import { canDeleteAsset, getAssetStatus, getDeletableAssetIds } from '../assetGeneration';
import { getQueryKey } from '../assetPages';
import type { Asset } from '../types';
import { useAssetsStore } from '../useAssetsStore';
import { NO_FILTERS, queryOf, type AssetFilters } from './queries';

const SEARCH_DELAY_MS = 500;

interface MyContentState extends AssetFilters {
  /** As it stands in the field; it becomes the `profileName` after a moment. */
  searchText: string;
  /** The one that is open. */
  sheet: 'sort' | 'status' | 'asset' | null;
  /** Whose progress the sheet shows, until it has gone from the screen. */
  sheetAsset: Asset | null;
  /** Assets are ticked to be deleted. */
  isDeleting: boolean;
  selectedIds: readonly string[];
  /** The user is asked whether these may go. */
  doomedIds: readonly string[] | null;
  isDeletionRunning: boolean;
}

const AT_REST = { sheet: null, isDeleting: false, selectedIds: [], doomedIds: null } as const;

export class MyContent {
  readonly state = createStore<MyContentState>()(() => ({
    ...NO_FILTERS,
    ...AT_REST,
    searchText: '',
    sheetAsset: null,
    isDeletionRunning: false,
  }));
  /** Only while the screen is in front. */
  private userId: string | undefined;
  private pendingSearch: ReturnType<typeof setTimeout> | undefined;

  /** For each time the screen comes to the front: it begins anew. The answer is for its going. */
  open(userId: string): () => void {
    this.userId = userId;
    this.state.setState({ ...NO_FILTERS, ...AT_REST, searchText: '' });
    this.load();
    return () => {
      this.userId = undefined;
      clearTimeout(this.pendingSearch);
      this.state.setState({ sheet: null, doomedIds: null });
    };
  }

  readonly load = (): void => {
    const { userId } = this;
    if (userId) {
      void useAssetsStore.getState().refreshAssets({ ...queryOf(this.state.getState()), userId });
    }
  };

  filter(changes: Partial<AssetFilters>): void {
    const before = this.state.getState();
    this.state.setState(changes);
    if (getQueryKey(queryOf(before)) === getQueryKey(queryOf(this.state.getState()))) return;
    this.stopDeleting();
    this.load();
  }

  /** For every edit of the field. */
  readonly search = (searchText: string): void => {
    clearTimeout(this.pendingSearch);
    this.state.setState({ searchText });
    const profileName = searchText.trim();
    if (profileName === '') this.filter({ profileName });
    else this.pendingSearch = setTimeout(() => this.filter({ profileName }), SEARCH_DELAY_MS);
  };

  readonly searchNow = (): void => {
    clearTimeout(this.pendingSearch);
    const profileName = this.state.getState().searchText.trim();
    this.state.setState({ searchText: profileName });
    this.filter({ profileName });
  };

  // The sheets

  openSheet(sheet: 'sort' | 'status'): void {
    this.state.setState({ sheet });
  }

  readonly openProgress = (sheetAsset: Asset): void => this.state.setState({ sheet: 'asset', sheetAsset });

  readonly closeSheet = (): void => this.state.setState({ sheet: null });

  /** The sheet has gone. By then another card may have been pressed. */
  readonly forgetProgress = (): void =>
    this.state.setState(({ sheet, sheetAsset }) => ({ sheetAsset: sheet === 'asset' ? sheetAsset : null }));

  /** Takes up what was learnt of an asset that was being made. */
  readonly takeChange = (asset: Asset): void => {
    const { assets, removeAssets, updateAsset } = useAssetsStore.getState();
    if (!this.isOwner()) return;
    if (asset.status === 'DELETED') return removeAssets([asset.id]);
    const { sheetAsset, status } = this.state.getState();
    if (sheetAsset?.id === asset.id) this.state.setState({ sheetAsset: { ...sheetAsset, ...asset } });
    const held = assets.find(({ id }) => id === asset.id);
    updateAsset(asset);
    // It no longer belongs into a list of that status.
    if (status && held && getAssetStatus(held) !== getAssetStatus(asset)) this.load();
  };

  // Deleting

  readonly startDeleting = (): void => this.state.setState({ isDeleting: true });

  readonly stopDeleting = (): void => this.state.setState({ isDeleting: false, selectedIds: [] });

  readonly toggle = ({ id }: Asset): void =>
    this.state.setState(({ selectedIds }) => ({
      selectedIds: selectedIds.includes(id) ? selectedIds.filter((one) => one !== id) : [...selectedIds, id],
    }));

  /** Begins the deleting with this asset, or adds it. */
  readonly select = ({ id }: Asset): void =>
    this.state.setState(({ selectedIds }) => ({
      isDeleting: true,
      selectedIds: [...new Set([...selectedIds, id])],
    }));

  selectAll(isSelected: boolean): void {
    const deletable = this.owned().filter(canDeleteAsset);
    this.state.setState({ selectedIds: isSelected ? deletable.map(({ id }) => id) : [] });
  }

  readonly askToDelete = (doomedIds: readonly string[]): void => this.state.setState({ doomedIds });

  readonly askToDeleteOne = (asset: Asset): void => {
    if (this.isOwner() && canDeleteAsset(asset)) this.askToDelete([asset.id]);
  };

  readonly keepAll = (): void => this.state.setState({ doomedIds: null });

  /** After a failure everything stays as it is, to try again. */
  readonly deleteThem = async (): Promise<void> => {
    const { doomedIds, isDeletionRunning } = this.state.getState();
    if (!doomedIds || isDeletionRunning) return;
    // Some may be in the making again, or gone.
    const ids = getDeletableAssetIds(doomedIds, this.owned());
    this.keepAll();
    if (ids.length === 0) return this.stopDeleting();

    const { ownerUserId, removeAssets } = useAssetsStore.getState();
    this.state.setState({ isDeletionRunning: true });
    try {
      const answer = await deleteAssets({ filter: { id: { $in: ids } } });
      if (!hasDeleted(answer)) throw new Error('The assets were not deleted');
      if (useAssetsStore.getState().ownerUserId !== ownerUserId) return;
      removeAssets(ids);
      this.load();
      const tickedSince = getDeletableAssetIds(this.state.getState().selectedIds, this.owned());
      if (tickedSince.length === 0) this.stopDeleting();
      ToastManager.show(i18n.t('global:info.deleteSuccess'));
    } catch (error) {
      if (isCancellation(error)) return;
      logFailure('[asset] deleteAssets failed:', error);
      ToastManager.show(i18n.t('global:error.deleteFail'));
    } finally {
      this.state.setState({ isDeletionRunning: false });
    }
  };

  /** What is listed, if it belongs to whoever is looking. */
  private owned(): readonly Asset[] {
    return this.isOwner() ? useAssetsStore.getState().assets : [];
  }

  private isOwner(): boolean {
    return this.userId !== undefined && useAssetsStore.getState().ownerUserId === this.userId;
  }
}
