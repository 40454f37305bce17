import { keyValue } from '@/platform/keyValue';
import { foremostThatFit } from '@/core/util/newestThatFit';
import { SerialQueue } from '@/core/util/serialQueue';
import { belongsToAnother, type UserId } from './ownership';
import { THREADS_CACHE_KEY } from './StorageKeys';

/** A conversation as the server lists it. No more of it is read here. */
export interface CachedThread {
  readonly id?: string;
  readonly updatedAt?: string;
}

export type ThreadsByAgent<T extends CachedThread = CachedThread> = Readonly<Record<string, readonly T[]>>;

export interface ThreadsCacheSnapshot<T extends CachedThread = CachedThread> {
  threadsByAgentId: ThreadsByAgent<T>;
  timestamp: number;
  /** Whose threads these are, for callers who must be certain. */
  userId?: string;
}

type StoredThreads = Partial<ThreadsCacheSnapshot> & {
  /** Written by earlier versions of the app. */
  dailyThreadsByAgentId?: ThreadsByAgent;
};

/** The server has the others. Each look into the past would make the record longer, and the next start slower. */
const MOST_THREADS = 200;

/** The threads of each agent, kept for the next start. Changes wait for one another; nothing here fails its caller. */
const changes = new SerialQueue();

/** `T` is what the same app stored. */
export async function loadThreadsFromCache<T extends CachedThread = CachedThread>(
  userId?: UserId,
): Promise<ThreadsCacheSnapshot<T> | null> {
  try {
    return (await changes.run(() => readSnapshot(userId))) as ThreadsCacheSnapshot<T> | null;
  } catch (error) {
    console.error('加载主题线程缓存失败:', error);
    return null;
  }
}

export const saveThreadsToCache = (
  { threadsByAgentId }: { threadsByAgentId?: ThreadsByAgent },
  userId?: UserId,
): Promise<void> => change('保存主题线程缓存失败:', () => write(threadsByAgentId ?? {}, userId));

export const clearThreadsCache = (): Promise<void> =>
  change('清除主题线程缓存失败:', () => keyValue.remove(THREADS_CACHE_KEY));

export async function updateThreadsForAgentInCache(
  { agentId, threads }: { agentId: string; threads?: readonly CachedThread[] },
  userId?: UserId,
): Promise<void> {
  if (!agentId) return;
  await change('更新单个 agent 线程缓存失败:', async () => {
    const stored = await readSnapshot(userId).catch((error: unknown) => {
      // A damaged record is replaced; one that can't be read now may hold the other agents' threads.
      if (error instanceof SyntaxError) return null;
      throw error;
    });
    await write({ ...stored?.threadsByAgentId, ...(threads && { [agentId]: threads }) }, userId);
  });
}

const change = (failure: string, step: () => Promise<void>): Promise<void> =>
  changes.run(step).catch((error) => console.error(failure, error));

function write(threadsByAgentId: ThreadsByAgent, userId: UserId): Promise<void> {
  const snapshot: ThreadsCacheSnapshot = {
    threadsByAgentId: newestOf(threadsByAgentId),
    timestamp: Date.now(),
    userId: userId || undefined,
  };
  return keyValue.set(THREADS_CACHE_KEY, JSON.stringify(snapshot));
}

function newestOf(threadsByAgentId: ThreadsByAgent): ThreadsByAgent {
  const newestFirst = Object.values(threadsByAgentId)
    .flat()
    .sort((a, b) => timeOf(b) - timeOf(a));
  const kept = new Set(foremostThatFit(newestFirst, MOST_THREADS));
  return Object.fromEntries(
    Object.entries(threadsByAgentId).map(([agentId, threads]) => [
      agentId,
      threads.filter((thread) => kept.has(thread)),
    ]),
  );
}

const timeOf = ({ updatedAt }: CachedThread) => Date.parse(updatedAt ?? '') || 0;

async function readSnapshot(userId: UserId): Promise<ThreadsCacheSnapshot | null> {
  const text = await keyValue.get(THREADS_CACHE_KEY);
  if (!text) return null;
  const stored = JSON.parse(text) as StoredThreads;
  if (belongsToAnother(stored, userId)) {
    console.log('缓存用户ID不匹配，清空缓存');
    await keyValue.remove(THREADS_CACHE_KEY);
    return null;
  }
  return {
    threadsByAgentId: withDailyThreads(stored),
    timestamp: stored.timestamp ?? Date.now(),
    userId: stored.userId,
  };
}

function withDailyThreads({
  threadsByAgentId = {},
  dailyThreadsByAgentId = {},
}: StoredThreads): ThreadsByAgent {
  const merged = { ...threadsByAgentId };
  for (const [agentId, daily] of Object.entries(dailyThreadsByAgentId)) {
    if (daily.length === 0) continue;
    const byId = new Map<string, CachedThread>();
    for (const thread of [...(merged[agentId] ?? []), ...daily]) {
      if (thread.id && !byId.has(thread.id)) byId.set(thread.id, thread);
    }
    merged[agentId] = [...byId.values()];
  }
  return merged;
}
