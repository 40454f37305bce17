import { createStore } from 'zustand/vanilla';
import { getFeeds, likeFeed, unlikeFeed } from '@/chat/engine/api/agents';
import type { AgentFeedItem } from '@/chat/engine/types';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { logFailure } from '@/core/logs/logFailure';
import { LatestRun } from '@/core/util/LatestRun';
import { mergeUniqueById } from '@/core/util/mergeUniqueById';

const PAGE_SIZE = 100;

/**
 * The posts of the agents, for one visit to their screen. They themselves stay in `useAgentsStore`, so that the next
 * visit begins with them.
 */
export class AgentFeed {
  readonly state = createStore(() => ({ isLoading: true, isRefreshing: false, hasFailed: false }));
  /** A new one begins with each sign-in and sign-out; what was asked for before comes too late. */
  private readonly visits = new LatestRun();
  private isCurrent = this.visits.begin();
  private isSignedIn = false;
  private isLoadingMore = false;
  private readonly changing = new Set<string>();
  /** How many likes were given or taken back. */
  private likes = 0;

  async open(isSignedIn: boolean): Promise<void> {
    const isCurrent = (this.isCurrent = this.visits.begin());
    this.isSignedIn = isSignedIn;
    this.isLoadingMore = false;
    this.state.setState({ isLoading: isSignedIn, isRefreshing: false, hasFailed: false });
    if (!isSignedIn) {
      useAgentsStore.getState().updateFeedNum({ limit: PAGE_SIZE, offset: 0, total: 0 });
      return show([]);
    }
    try {
      const posts = await this.requestNewest(PAGE_SIZE, isCurrent);
      if (isCurrent()) show(posts);
    } catch (error) {
      if (!isCurrent()) return;
      logFailure('Error fetching feeds:', error);
      this.state.setState({ hasFailed: true });
    }
    if (isCurrent()) this.state.setState({ isLoading: false });
  }

  leave(): void {
    this.visits.end();
  }

  /** All pages that were loaded come back in one. */
  refresh = async (): Promise<void> => {
    const { isCurrent } = this;
    if (!this.isSignedIn) return;
    this.state.setState({ isRefreshing: true });
    const limit = PAGE_SIZE * (useAgentsStore.getState().feedNum.offset + 1);
    const posts = await this.requestNewest(limit, isCurrent).catch(() => []);
    if (!isCurrent()) return;
    // Of a post that both have, the new version.
    show(mergeUniqueById(posts, shown()));
    this.state.setState({ isRefreshing: false });
  };

  loadMore = async (): Promise<void> => {
    const { isLoading, isRefreshing } = this.state.getState();
    if (!this.isSignedIn || isLoading || isRefreshing || this.isLoadingMore || isComplete()) return;
    const { isCurrent } = this;
    this.isLoadingMore = true;
    await this.appendNextPage(isCurrent).catch(() => undefined);
    if (isCurrent()) this.isLoadingMore = false;
  };

  /** Nothing changes before the server has agreed. */
  toggleLike = async (id: string): Promise<void> => {
    const post = shown().find((one) => one.id === id);
    if (!post || this.changing.has(id)) return;
    this.changing.add(id);
    const liked = !post.liked;
    const { data } = await (liked ? likeFeed : unlikeFeed)({ id }).catch(() => ({ data: undefined }));
    this.changing.delete(id);
    if (data?.code !== 1) return;
    this.likes++;
    const likeCount = Math.max(0, (post.likeCount ?? 0) + (liked ? 1 : -1));
    show(shown().map((one) => (one.id === id ? { ...one, liked, likeCount } : one)));
  };

  /** Posts that were on their way during a like would undo it, and are asked for again. */
  private async requestNewest(limit: number, isCurrent: () => boolean): Promise<readonly AgentFeedItem[]> {
    for (;;) {
      const { likes } = this;
      const posts = await requestPage({ offset: 0, limit }, isCurrent);
      if (likes === this.likes || !isCurrent()) return posts;
    }
  }

  /** After a refresh the count of pages begins anew: pages that are already here are passed over. */
  private async appendNextPage(isCurrent: () => boolean): Promise<void> {
    for (let offset = useAgentsStore.getState().feedNum.offset + 1; isCurrent(); offset++) {
      const posts = await requestPage({ offset, limit: PAGE_SIZE }, isCurrent);
      if (!isCurrent() || posts.length === 0) return;
      const before = shown();
      const all = mergeUniqueById(before, posts);
      if (all.length > before.length) return show(all);
      const { total } = useAgentsStore.getState().feedNum;
      if (isComplete() || (offset + 1) * PAGE_SIZE >= total) return;
    }
  }
}

const shown = () => useAgentsStore.getState().feedList;
const show = (posts: readonly AgentFeedItem[]) => useAgentsStore.getState().updateFeedList(posts);

function isComplete(): boolean {
  const { total } = useAgentsStore.getState().feedNum;
  return total > 0 && shown().length >= total;
}

/** `offset` counts pages, in the question as in the answer. */
async function requestPage(
  pagination: { offset: number; limit: number },
  isCurrent: () => boolean,
): Promise<readonly AgentFeedItem[]> {
  const { data: body } = await getFeeds({ pagination });
  if (isCurrent() && body.data?.pagination) useAgentsStore.getState().updateFeedNum(body.data.pagination);
  return body.data?.results ?? body.data?.reports ?? [];
}
