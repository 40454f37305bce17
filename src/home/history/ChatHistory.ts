import { createStore } from 'zustand';
import { clearThreads, searchAgentThreads, updateAgentThread } from '@/chat/engine/api/agents';
import { storeThreads } from '@/chat/engine/threadLists';
import type { AgentMessage, AgentThread } from '@/chat/engine/types';
import { forgetThreads } from '@/chat/engine/unsent/unsentQuestions';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { assertCurrentAuthSession, currentAuthVersion } from '@/core/session/authSession';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import {
  loadChatListFromCache,
  removeThreadsFromChatListCache,
  updateThreadTitleInChatListCache,
  upsertThreadsToChatListCache,
  type ChatListCacheItem,
} from '@/core/storage/chatListCache';
import { newestFirst, type ChatHistoryRow } from './chatHistoryRows';

const REFRESH_GAP_MS = 20_000;
const PAGE_SIZE = 30;
const MOST_AT_ONCE = 200;

interface RefreshOptions {
  /** However short ago the last one was. */
  force?: boolean;
  /** Asks for as many threads as the device remembers … */
  useCacheCount?: boolean;
  /** … or, if those are more, as many as are loaded. */
  preserveLoadedCount?: boolean;
}

interface HistoryState {
  /** The conversations that the device remembers. */
  cached: readonly ChatListCacheItem<AgentMessage>[];
  isPulling: boolean;
  isLoadingMore: boolean;
}

type ThreadAddress = Pick<ChatHistoryRow, 'agent' | 'threadId'>;

/**
 * Keeps the lists of threads, which all screens share, in step with the back end while the history is open. The threads
 * of all agents come in one list, newest first, page by page.
 */
export class ChatHistory {
  readonly state = createStore<HistoryState>(() => ({ cached: [], isPulling: false, isLoadingMore: false }));
  /** Of the user's threads on the back end, once it has told. */
  private total: number | null = null;
  private hasMore = true;
  private nextOffset = 0;
  private lastRefresh = 0;
  private isRefreshing = false;
  private hasDragged = false;
  /** How often something was renamed or deleted here. */
  private changes = 0;

  /** A list shorter than its screen is at its end from the start: more comes only once the user wants it. */
  noteDrag(): void {
    this.hasDragged = true;
  }

  /** The history has come to the front, or has learned of more agents there. */
  async open(): Promise<void> {
    void this.readCached();
    await this.refresh({ useCacheCount: true });
  }

  async pull(): Promise<void> {
    if (!isSignedIn() || this.state.getState().isPulling) return;
    this.state.setState({ isPulling: true });
    await this.refresh({ preserveLoadedCount: true, force: true });
    await this.readCached();
    this.state.setState({ isPulling: false });
  }

  /** Loads the newest threads again. Never fails: what was there stays. */
  async refresh({ force, useCacheCount, preserveLoadedCount }: RefreshOptions = {}): Promise<void> {
    if (!isSignedIn() || this.isRefreshing) return;
    if (knownAgents().length === 0) return tell('error');
    const elapsed = Date.now() - this.lastRefresh;
    if (!force && elapsed >= 0 && elapsed < REFRESH_GAP_MS) return;
    this.isRefreshing = true;
    const authVersion = currentAuthVersion();
    tell('loading');
    try {
      const remembered = useCacheCount ? (await loadChatListFromCache(userId())).length : 0;
      const count = Math.max(remembered, preserveLoadedCount ? loadedCount() : 0);
      const limit = Math.min(MOST_AT_ONCE, Math.max(PAGE_SIZE, count));
      const { threads, total } = await this.ask(() => 0, limit);
      assertCurrentAuthSession(authVersion);

      this.total = total ?? (threads.length < limit ? threads.length : null);
      this.hasMore = this.total === null || threads.length < this.total;
      this.nextOffset = threads.length;
      const lists = knownAgents().map(({ id }): ThreadList => {
        return [id, newestFirst(threads.filter(({ agentId }) => agentId === id))];
      });
      await putThreads(
        lists.filter(([id, fresh]) => !isSameList(fresh, threadsOf(id))),
        authVersion,
      );
      this.lastRefresh = Date.now();
      tell('ready');
    } catch {
      // The next visit asks again.
      if (currentAuthVersion() === authVersion) tell('error');
    } finally {
      this.isRefreshing = false;
    }
  }

  /** The end of the list has come near. */
  async loadMore(): Promise<void> {
    const isComplete = !this.hasMore || (this.total !== null && loadedCount() >= this.total);
    if (!isSignedIn() || this.state.getState().isLoadingMore || !this.hasDragged || isComplete) return;
    this.state.setState({ isLoadingMore: true });
    const authVersion = currentAuthVersion();
    try {
      const { offset, threads, total } = await this.ask(() => this.nextOffset || loadedCount(), PAGE_SIZE);
      const loaded = loadedCount();
      assertCurrentAuthSession(authVersion);

      if (threads.length === 0) {
        this.total = loaded;
        this.hasMore = false;
        this.nextOffset = offset + PAGE_SIZE;
        return;
      }
      if (total !== undefined) this.total = total;
      else if (threads.length < PAGE_SIZE) this.total = loaded + threads.length;
      this.hasMore = total === undefined ? threads.length === PAGE_SIZE : offset + threads.length < total;
      this.nextOffset = offset + threads.length;
      await addThreads(threads, authVersion);
    } catch {
      // Scrolling on asks again.
    } finally {
      this.state.setState({ isLoadingMore: false });
    }
  }

  /** Fails when the back end doesn't take the title; with the code 409 while the agent is replying. */
  async rename({ agent, threadId }: ThreadAddress, title: string): Promise<void> {
    const authVersion = currentAuthVersion();
    const answer = await updateAgentThread({ agentId: agent.id, threadId }, { title });
    if (answer.code !== 1) throw answer;
    assertCurrentAuthSession(authVersion);
    this.changes++;
    const rename = (thread: AgentThread) => (thread.id === threadId ? { ...thread, title } : thread);
    await putThreads([[agent.id, threadsOf(agent.id).map(rename)]], authVersion);
    await updateThreadTitleInChatListCache(agent.id, threadId, title, userId());
    await this.readCached();
  }

  /** Whether they are gone. Fails when the back end can't be reached. */
  async remove(rows: readonly ThreadAddress[]): Promise<boolean> {
    const doomed = rows.filter(({ agent, threadId }) => agent.id && threadId);
    // An empty selection must never reach a call that deletes.
    if (doomed.length === 0) return false;
    const authVersion = currentAuthVersion();
    const { data } = await clearThreads({ id: { $in: doomed.map(({ threadId }) => threadId) } });
    if (data?.result !== true) return false;
    assertCurrentAuthSession(authVersion);
    this.changes++;

    // The list of the back end has moved up by as many: the next page would skip that many threads.
    this.nextOffset = Math.max(0, this.nextOffset - doomed.length);
    if (this.total !== null) this.total = Math.max(0, this.total - doomed.length);

    const isDoomed = (agentId: string | undefined, id: string | undefined) =>
      doomed.some(({ agent, threadId }) => agent.id === agentId && threadId === id);
    const { chatListData, updateChatListData, addDeletedThreads } = useAgentsStore.getState();
    addDeletedThreads(doomed.map(({ threadId }) => threadId));
    forgetThreads(isDoomed);
    updateChatListData(chatListData.filter(({ id, threadId }) => !isDoomed(id, threadId)));
    const kept = [...new Set(doomed.map(({ agent }) => agent.id))].map((agentId): ThreadList => {
      return [agentId, threadsOf(agentId).filter(({ id }) => !isDoomed(agentId, id))];
    });
    await Promise.all([
      putThreads(kept, authVersion),
      removeThreadsFromChatListCache(
        doomed.map(({ agent, threadId }) => ({ agentId: agent.id, threadId })),
        userId(),
      ),
    ]);
    if (loadedCount() === 0 && this.total !== 0) {
      // All that were loaded have gone, and more are left: nobody may read that there are none.
      this.lastRefresh = 0;
      useAgentsStore.getState().setThreadsLoadStatus('loading');
      void this.refresh();
    }
    return true;
  }

  /** A page that was on its way during a change would undo it, and is asked for again. */
  private async ask(offsetOf: () => number, limit: number) {
    for (;;) {
      const { changes } = this;
      const offset = offsetOf();
      const page = await searchThreads(offset, limit);
      if (changes === this.changes) await rememberThreads(page.threads);
      if (changes === this.changes) return { ...page, offset };
    }
  }

  private async readCached(): Promise<void> {
    const user = userId();
    if (!isSignedIn() || !user) return;
    const cached = await loadChatListFromCache<AgentMessage>(user);
    if (userId() === user) this.state.setState({ cached });
  }
}

const isSignedIn = () => useAuthStore.getState().isAuthenticated;
const userId = () => useUserStore.getState().userInfo?.id;
const knownAgents = () => useAgentsStore.getState().listData;
const threadsOf = (agentId: string) => useAgentsStore.getState().threadsByAgentId[agentId] ?? [];

/** For all who show conversations. Once there are some, nobody needs to hear of more attempts. */
function tell(status: 'loading' | 'ready' | 'error'): void {
  const { threadsLoadStatus, setThreadsLoadStatus } = useAgentsStore.getState();
  if (threadsLoadStatus !== 'ready') setThreadsLoadStatus(status);
}

/** Threads of agents that the app doesn't know count too: the back end counts them. */
const loadedCount = () =>
  Object.values(useAgentsStore.getState().threadsByAgentId).reduce((sum, { length }) => sum + length, 0);

async function searchThreads(offset: number, limit: number) {
  const { data } = await searchAgentThreads({
    pagination: { offset, limit },
    sort: [{ field: 'updatedAt', order: -1 }],
  });
  const total: unknown = data?.pagination?.total;
  return { threads: data?.results ?? [], total: typeof total === 'number' ? total : undefined };
}

/** Tells the device's list of conversations what the back end knows of them. */
async function rememberThreads(threads: readonly AgentThread[]): Promise<void> {
  const agents = new Map(knownAgents().map((agent) => [agent.id, agent]));
  const entries = threads
    .filter(({ agentId }) => agents.has(agentId))
    .map(({ agentId, id, title, tags, updatedAt }) => ({
      agentId,
      threadId: id,
      threadTitle: title || agents.get(agentId)?.name || '',
      isTopicThread: Boolean(tags?.length),
      updatedAt,
    }));
  if (entries.length > 0) await upsertThreadsToChatListCache(entries, userId());
}

async function addThreads(threads: readonly AgentThread[], authVersion: number): Promise<void> {
  const lists = knownAgents().flatMap(({ id }): ThreadList[] => {
    const fresh = threads.filter(({ agentId }) => agentId === id);
    if (fresh.length === 0) return [];
    const merged = new Map([...threadsOf(id), ...fresh].map((thread) => [thread.id, thread]));
    return [[id, newestFirst([...merged.values()].filter((thread) => thread.id))]];
  });
  await putThreads(lists, authVersion);
}

type ThreadList = [agentId: string, threads: readonly AgentThread[]];

/** Shows them all at once. While the device writes them down they may change again, and the user may sign out. */
async function putThreads(lists: readonly ThreadList[], authVersion: number): Promise<void> {
  useAgentsStore.getState().setThreadsForAgents(Object.fromEntries(lists));
  for (const [agentId] of lists) {
    assertCurrentAuthSession(authVersion);
    await storeThreads(agentId, userId());
  }
}

/** A rename leaves the time of a thread alone. */
const SHOWN = ['id', 'updatedAt', 'status', 'traceId', 'stoppable', 'title'] as const;

const isSameList = (fresh: readonly AgentThread[], known: readonly AgentThread[]): boolean =>
  fresh.length === known.length &&
  fresh.every((thread, index) => {
    const other = known[index]!;
    return SHOWN.every((field) => thread[field] === other[field]) && `${thread.tags}` === `${other.tags}`;
  });
