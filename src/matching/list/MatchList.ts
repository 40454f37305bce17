// The user's matches, page by page, and the deletion of one. Answers that come after the user has gone on to something
// else change nothing.
import { createStore } from 'zustand/vanilla';
import { isCancellation } from '@/core/http/cancelToken';
import { logFailure } from '@/core/logs/logFailure';
import { LatestRun } from '@/core/util/LatestRun';
import { mergeUniqueById } from '@/core/util/mergeUniqueById';
import { deleteAssets, hasDeleted } from '@/creations/api/assets';
import { useAssetsStore } from '@/creations/useAssetsStore';
import i18n from '@/i18n/i18n';
import ToastManager from '@/ui/overlay/ToastManager';
import { searchRelationshipMatches } from '../api/relationshipMatch';
import { isRelationMatchListAsset } from '../matchRecord';
import { RELATION_TYPES, type RelationMatchListAsset, type RelationMatchType } from '../types';

export const RELATION_LIST_FILTERS = ['all', ...RELATION_TYPES] as const;

type LoadReason = 'initial' | 'refresh' | 'more';

interface MatchListState {
  filter: 'all' | RelationMatchType;
  /** By the time of creation: -1 begins with the newest. */
  order: 1 | -1;
  matches: readonly RelationMatchListAsset[];
  /** How many the server has of this kind. */
  total: number;
  loading: LoadReason | undefined;
  hasFailed: boolean;
  /** The user is asked whether this one shall go. */
  pendingDeletion: RelationMatchListAsset | undefined;
  isDeleting: boolean;
}

const PAGE_SIZE = 10;
/** Neither the cards nor the chat need what is heavy. */
const HEAVY_FIELDS = ['appScreen', 'aiText', 'assetKey', 'thumbnailKey', 'thumbnailUrl', 'assetUrl'];

export class MatchList {
  readonly state = createStore<MatchListState>()(() => ({
    filter: 'all',
    order: -1,
    matches: [],
    total: 0,
    loading: 'initial',
    hasFailed: false,
    pendingDeletion: undefined,
    isDeleting: false,
  }));
  private readonly runs = new LatestRun();
  /** What the shown matches were asked for. */
  private shown = '';

  /** Another kind or order. What is shown stays until the answer is there. */
  choose(choice: Partial<Pick<MatchListState, 'filter' | 'order'>>): void {
    const { filter, order } = this.state.getState();
    const wanted = { filter, order, ...choice };
    if (wanted.filter === filter && wanted.order === order) return;
    this.state.setState(wanted);
    void this.load();
  }

  async load(reason: LoadReason = 'initial'): Promise<void> {
    const isCurrent = this.runs.begin();
    const { filter, order, matches } = this.state.getState();
    const choice = `${filter} ${order}`;
    const offset = reason === 'more' ? matches.length : 0;
    this.state.setState({ loading: reason });
    try {
      const { data } = await searchRelationshipMatches({
        ...(filter !== 'all' && { filter: { 'data.relationType': filter } }),
        excludeFields: HEAVY_FIELDS,
        pagination: { offset, limit: PAGE_SIZE },
        sort: [{ field: 'createdAt', order }],
      });
      if (!isCurrent()) return;
      this.take(data?.results ?? [], offset, data?.pagination?.total);
      this.shown = choice;
    } catch (error) {
      if (!isCurrent()) return;
      logFailure('[relationship] Failed to load matches:', error);
      this.state.setState({ hasFailed: true, loading: undefined });
      // Under another choice the matches of the last one would pass for its own.
      if (this.shown !== choice) this.state.setState({ matches: [], total: 0 });
    }
  }

  loadMore(): void {
    const { loading, matches, total } = this.state.getState();
    if (!loading && matches.length < total) void this.load('more');
  }

  /** Whatever is still on its way comes too late. */
  leave(): void {
    this.runs.end();
  }

  askToDelete(match: RelationMatchListAsset | undefined): void {
    if (!this.state.getState().isDeleting) this.state.setState({ pendingDeletion: match });
  }

  /** Goes on to its end, wherever the user is by then. */
  async deletePending(): Promise<void> {
    const { pendingDeletion, isDeleting } = this.state.getState();
    if (!pendingDeletion || isDeleting) return;
    this.state.setState({ isDeleting: true });
    const { id } = pendingDeletion;
    let outcome: string | undefined = 'deleteSuccess';
    try {
      if (!hasDeleted(await deleteAssets({ filter: { id } }))) {
        throw new Error('delete_relationship_match_failed');
      }
      this.state.setState(({ matches, total }) => ({
        matches: matches.filter((match) => match.id !== id),
        total: Math.max(0, total - 1),
      }));
      useAssetsStore.getState().removeAssets([id]);
      const { loading } = this.state.getState();
      // A page that is on its way may still hold the match.
      if (loading) void this.load(loading);
    } catch (error) {
      logFailure('[relationship] Failed to delete match:', error);
      // A sign-out ends everything without a word.
      outcome = isCancellation(error) ? undefined : 'deleteError';
    }
    this.state.setState({ isDeleting: false, pendingDeletion: undefined });
    if (outcome) ToastManager.show(i18n.t(`relationship_match:states.${outcome}`));
  }

  private take(results: readonly unknown[], offset: number, total: number | undefined): void {
    const found = results.filter(isRelationMatchListAsset);
    // A deletion may have shortened the list meanwhile.
    const held = offset === 0 ? [] : this.state.getState().matches;
    const matches = mergeUniqueById(held, found);
    this.state.setState({ matches, total: total ?? matches.length, hasFailed: false, loading: undefined });
  }
}
