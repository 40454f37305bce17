import {
  isThreadMessageReplacementActive,
  getThreadMessageSyncEpoch,
  isThreadMessageSyncEpochCurrent,
} from '@/chat/engine/messageSyncFence';
import { loadNewestMessages } from '@/chat/engine/newestMessages';
import { searchAgentThreads } from '@/chat/engine/api/agents';
import { agentName, isPlainThread, putThreadMessages } from '@/chat/engine/threadLists';
import type { AgentThread } from '@/chat/engine/types';
import { loadUnsentQuestions } from '@/chat/engine/unsent/unsentQuestions';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { API_QUEUE_CONFIG } from '@/core/config/ApiConfig';
import { logFailure } from '@/core/logs/logFailure';
import { useUserStore } from '@/core/session/useUserStore';
import { batchUpdateThreadCache, loadChatListFromCache } from '@/core/storage/chatListCache';
import { loadThreadsFromCache, saveThreadsToCache } from '@/core/storage/threadCache';
import { inGroups } from '@/core/util/inGroups';

/**
 * Loads the user's conversations after the start, once for each user: first as the device remembers them, then as the
 * server lists them. Afterwards it fetches the messages of the one that will most likely be opened first.
 */

const THREADS_PAGE = 20;
const PREFETCH_DELAY_MS = 1600;
const PREFETCHED_MESSAGES = 30;
const onInitQueue = { queueId: API_QUEUE_CONFIG.INIT_QUEUE_ID };

/** What decides whether there is something to load. Whenever any of it changes, `bootstrapThreads` is to be called. */
export interface ThreadBootstrapState {
  /** The splash screen has finished the start. */
  preprocessingComplete: boolean;
  isAuthenticated: boolean;
  /** A sign-in or sign-out is under way. */
  isAuthLoading: boolean;
  userId?: string;
  hasAgents: boolean;
  isListLoading: boolean;
}

// Shared by all home screens: after a sign-in a second one may stand above the first.
let inFlight: { userId: string } | null = null;
let completedFor = '';

/** Answers a function that calls off what it began. */
export function bootstrapThreads(state: ThreadBootstrapState): void | (() => void) {
  const { threadsLoadStatus: status, setThreadsLoadStatus: setStatus } = useAgentsStore.getState();
  const { userId } = state;
  if (!state.isAuthenticated) {
    completedFor = '';
    inFlight = null;
    return setStatus('idle');
  }
  if (!state.preprocessingComplete) return setStatus('loading');
  if (!userId) return setStatus(state.isAuthLoading ? 'loading' : 'error');
  if (!state.hasAgents) return setStatus(state.isListLoading ? 'loading' : 'error');
  if (userId === completedFor && status === 'ready') return;
  if (inFlight?.userId === userId) {
    if (status === 'idle') setStatus('loading');
    return;
  }
  if (status !== 'ready') setStatus('loading');

  let isCancelled = false;
  const run = { userId };
  const unregister = () => {
    if (inFlight === run) inFlight = null;
  };
  inFlight = run;
  const isCurrent = () => !isCancelled && useUserStore.getState().userInfo?.id === userId;
  void loadThreads(userId, isCurrent).then(unregister);
  return () => {
    isCancelled = true;
    unregister();
  };
}

/** Answers what the work answers, unless its outcome comes too late for this user: then the whole run ends. */
type WhileCurrent = <T>(work: Promise<T>) => Promise<T>;
class Outdated extends Error {}

/** Never fails. */
async function loadThreads(userId: string, isCurrent: () => boolean): Promise<void> {
  const whileCurrent: WhileCurrent = (work) =>
    work.finally(() => {
      if (!isCurrent()) throw new Outdated();
    });
  try {
    await whileCurrent(loadUnsentQuestions(userId));
    const conversations = await whileCurrent(loadChatListFromCache(userId));
    const threads = await loadThreadList(userId, whileCurrent);
    const isKnown = (thread: AgentThread) =>
      conversations.some(
        ({ agentId, threadId, messages }) =>
          agentId === thread.agentId && threadId === thread.id && messages.length > 0,
      );
    const next = threads.find((thread) => isMainThread(thread) && !isKnown(thread));
    if (next) await prefetchMessages(next, userId, whileCurrent);
  } catch (error) {
    if (error instanceof Outdated) return;
    logFailure('初始化线程列表失败:', error);
    const { threadsLoadStatus, setThreadsLoadStatus } = useAgentsStore.getState();
    if (threadsLoadStatus !== 'ready') setThreadsLoadStatus('error');
  }
}

/** Fills the agents store, and answers the threads of the known agents as the server lists them. */
async function loadThreadList(userId: string, whileCurrent: WhileCurrent): Promise<readonly AgentThread[]> {
  const { listData: agents, setThreadsForAgents, setThreadsLoadStatus } = useAgentsStore.getState();
  const stored = await whileCurrent(loadThreadsFromCache<AgentThread>(userId));
  // Records of early versions name no user.
  const cached = stored?.userId === userId ? newestFirst(stored.threadsByAgentId) : {};
  const shown: ThreadsByAgent = {};
  await whileCurrent(
    inGroups(agents, ({ id }) => {
      if (cached[id]?.length) shown[id] = cached[id];
    }),
  );
  if (Object.keys(shown).length > 0) {
    setThreadsForAgents(shown);
    setThreadsLoadStatus('ready');
  }

  const answer = await whileCurrent(
    searchAgentThreads(
      {
        pagination: { offset: 0, limit: Math.max(THREADS_PAGE, Object.values(cached).flat().length) },
        sort: [{ field: 'updatedAt', order: -1 }],
      },
      onInitQueue,
    ),
  );
  if (!answer.data?.results) throw new Error('The answer holds no threads');

  const isListed = new Set(agents.map(({ id }) => id));
  const threads = answer.data.results.filter(({ agentId }) => isListed.has(agentId));
  const listed: ThreadsByAgent = {};
  await whileCurrent(
    inGroups(agents, ({ id }) => {
      listed[id] = threads.filter(({ agentId }) => agentId === id);
    }),
  );
  setThreadsForAgents(listed);
  setThreadsLoadStatus('ready');
  completedFor = userId;
  // As they are shown: a deleted one may still have been in the answer.
  const { threadsByAgentId } = useAgentsStore.getState();
  await whileCurrent(saveThreadsToCache({ threadsByAgentId: { ...cached, ...threadsByAgentId } }, userId));
  return threads;
}

type ThreadsByAgent = Record<string, readonly AgentThread[]>;

const newestFirst = (threadsByAgentId: Readonly<ThreadsByAgent>): ThreadsByAgent =>
  Object.fromEntries(
    Object.entries(threadsByAgentId).map(([agentId, threads]) => [
      agentId,
      Array.isArray(threads) ? [...threads].sort((a, b) => timeOf(b) - timeOf(a)) : [],
    ]),
  );

const timeOf = ({ updatedAt }: AgentThread) => Date.parse(updatedAt ?? '') || 0;

const pause = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** The agent's plain chat: the newest of its threads that is about no topic. */
function isMainThread({ id, agentId }: AgentThread): boolean {
  const threads = useAgentsStore.getState().threadsByAgentId[agentId];
  return threads?.find(isPlainThread)?.id === id;
}

/** What an edit in the chat does to the thread meanwhile is newer than what comes in here. */
async function prefetchMessages(
  { id: threadId, agentId, title }: AgentThread,
  userId: string,
  whileCurrent: WhileCurrent,
): Promise<void> {
  await whileCurrent(pause(PREFETCH_DELAY_MS));
  const epoch = getThreadMessageSyncEpoch(agentId, threadId);
  const isUntouched = () =>
    !isThreadMessageReplacementActive(agentId, threadId) &&
    isThreadMessageSyncEpochCurrent(agentId, threadId, epoch);
  if (!isUntouched()) return;

  const messages = await whileCurrent(
    loadNewestMessages({ agentId, threadId }, PREFETCHED_MESSAGES, onInitQueue).catch((error: unknown) => {
      logFailure('请求失败:', error);
      return [];
    }),
  );
  if (messages.length === 0 || !isUntouched()) return;

  const conversation = {
    agentId,
    threadId,
    threadTitle: agentName(agentId) || title || '',
    isTopicThread: false,
    messages,
  };
  await whileCurrent(batchUpdateThreadCache([conversation], userId, isUntouched));
  if (!isUntouched()) return;

  putThreadMessages(agentId, threadId, messages);
}
