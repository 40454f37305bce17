import { keyValue } from '@/platform/keyValue';
import { SerialQueue } from '@/core/util/serialQueue';
import {
  hasBothIds,
  isSameThread,
  keyOfThread,
  newestFirst,
  toStoredText,
  type CachedMessage,
  type ChatListCacheItem,
  type ChatListCacheRecord,
  type FocusMap,
  type ThreadKey,
} from './chatListRecord';
import { belongsToAnother, type UserId } from './ownership';
import { CHAT_LIST_CACHE_KEY } from './StorageKeys';

export type { CachedMessage, ChatListCacheItem, FocusMap };

/**
 * The conversations that the user saw last, to be shown before the server answers. Screens write here side by side,
 * so each change waits for the one before it. Nothing here fails its caller: a cache that can't be used is logged.
 */
const changes = new SerialQueue();

/** Conversations, newest first, with their messages. `M` is what the same app stored. */
export async function loadChatListFromCache<M extends CachedMessage = CachedMessage>(
  userId?: UserId,
): Promise<readonly ChatListCacheItem<M>[]> {
  try {
    const record = await readRecord();
    if (record && belongsToAnother(record, userId)) {
      console.log('缓存用户ID不匹配，清空缓存');
      await changes.run(() => removeRecordOfAnother(userId));
      return [];
    }
    return (record?.items ?? []) as readonly ChatListCacheItem<M>[];
  } catch (error) {
    console.error('加载聊天列表缓存失败:', error);
    return [];
  }
}

export async function loadBaziFocusFromCache<F = unknown>(userId?: UserId) {
  const record = await readRecord().catch((error) => {
    console.error('加载聚焦状态失败:', error);
    return null;
  });
  const own = record && !belongsToAnother(record, userId) ? record : undefined;
  return {
    baziFocusByAgentId: (own?.baziFocusByAgentId ?? {}) as FocusMap<F>,
    baziFocusByThreadId: (own?.baziFocusByThreadId ?? {}) as FocusMap<F>,
  };
}

/** Replaces the list. The stored chart focus stays where none is given. */
export const saveChatListToCache = (
  items: readonly ChatListCacheItem[],
  userId?: UserId,
  baziFocusByAgentId?: FocusMap | null,
  baziFocusByThreadId?: FocusMap | null,
): Promise<void> =>
  change('保存聊天列表缓存失败:', async () => {
    const focus = { baziFocusByAgentId, baziFocusByThreadId };
    await writeItems(await readRecord(), items, userId, focus);
  });

export const saveBaziFocusToCache = (
  baziFocusByAgentId: FocusMap,
  baziFocusByThreadId: FocusMap,
  userId?: UserId,
): Promise<void> =>
  change('保存聚焦状态失败:', async () => {
    const record = await readRecord();
    const own = record && !belongsToAnother(record, userId) ? record : { items: [] };
    await writeRecord({
      ...own,
      timestamp: Date.now(),
      userId: userId || record?.userId,
      baziFocusByAgentId,
      baziFocusByThreadId,
    });
  });

export const clearChatListCache = (): Promise<void> =>
  change('清除聊天列表缓存失败:', () => keyValue.remove(CHAT_LIST_CACHE_KEY));

export const removeThreadFromChatListCache = (agentId: string, threadId: string, userId?: UserId) =>
  removeThreadsFromChatListCache([{ agentId, threadId }], userId);

export async function removeThreadsFromChatListCache(
  threads: readonly ThreadKey[],
  userId?: UserId,
): Promise<void> {
  const removed = threads.filter(hasBothIds);
  if (removed.length === 0) return;
  await changeItems('从聊天列表缓存中批量移除线程失败:', userId, (items) =>
    items.filter((item) => !removed.some(isSameThread(item))),
  );
}

/** An empty title keeps the old one. */
export async function updateThreadTitleInChatListCache(
  agentId: string,
  threadId: string,
  title: string,
  userId?: UserId,
): Promise<void> {
  const thread = { agentId, threadId };
  if (!hasBothIds(thread)) return;
  await changeItems('更新聊天列表缓存标题失败:', userId, (items) =>
    items.map((item) =>
      isSameThread(thread)(item) ? { ...item, threadTitle: title || item.threadTitle } : item,
    ),
  );
}

export type ThreadCacheEntry = Omit<ChatListCacheItem, 'latestMessage' | 'updatedAt'>;

/** Writes one conversation whole, unless `stillCurrent` says that it went stale while it waited for its turn. */
export const updateThreadCache = (
  agentId: string,
  threadId: string,
  threadTitle: string,
  isTopicThread: boolean,
  messages: readonly CachedMessage[],
  userId?: UserId,
  stillCurrent?: () => boolean,
): Promise<void> => {
  const entry = { agentId, threadId, threadTitle, isTopicThread, messages };
  return writeThreads('更新线程缓存失败:', [entry], userId, stillCurrent);
};

export const batchUpdateThreadCache = (
  entries: readonly ThreadCacheEntry[],
  userId?: UserId,
  accept?: (entry: ThreadCacheEntry) => boolean,
): Promise<void> => writeThreads('批量更新线程缓存失败:', entries, userId, accept);

const writeThreads = (
  failure: string,
  entries: readonly ThreadCacheEntry[],
  userId: UserId,
  accept: (entry: ThreadCacheEntry) => boolean = () => true,
) =>
  change(failure, async () => {
    const wanted = entries.filter(accept);
    if (wanted.length === 0) return;
    const record = await readRecord();
    // Asked again: a thread may have become busy during the read.
    const current = wanted.filter(accept);
    if (current.length === 0) return;

    const items = [...ownItems(record, userId)];
    let hasNews = false;
    for (const entry of current) {
      const latestMessage = entry.messages.at(-1) ?? null;
      const item = { ...entry, latestMessage, updatedAt: latestMessage?.updatedAt || now() };
      const index = items.findIndex(isSameThread(item));
      hasNews ||= JSON.stringify(items[index]) !== JSON.stringify(item);
      items.splice(index < 0 ? items.length : index, 1, item);
    }
    // Mostly a thread is opened as it was left, and the record of all of them is large.
    if (hasNews) await writeItems(record, newestFirst(items), userId);
  });

export type ThreadSummary = Omit<ThreadCacheEntry, 'messages'> & { readonly updatedAt?: string };

/** Takes in what the server's thread list says; messages that are known stay. */
export async function upsertThreadsToChatListCache(
  threads: readonly ThreadSummary[],
  userId?: UserId,
): Promise<void> {
  if (threads.length === 0) return;
  await changeItems('线程列表写入聊天缓存失败:', userId, (items) => {
    const byThread = new Map(items.map((item) => [keyOfThread(item), item]));
    for (const { agentId, threadId, threadTitle, isTopicThread, updatedAt } of threads.filter(hasBothIds)) {
      const known = byThread.get(keyOfThread({ agentId, threadId }));
      byThread.set(keyOfThread({ agentId, threadId }), {
        agentId,
        threadId,
        threadTitle: threadTitle || known?.threadTitle || '',
        isTopicThread,
        messages: known?.messages ?? [],
        latestMessage: known?.latestMessage ?? null,
        updatedAt: known?.updatedAt || updatedAt || now(),
      });
    }
    return newestFirst([...byThread.values()]);
  });
}

const now = () => new Date().toISOString();

const change = (failure: string, step: () => Promise<void>): Promise<void> =>
  changes.run(step).catch((error) => console.error(failure, error));

const changeItems = (
  failure: string,
  userId: UserId,
  edit: (items: readonly ChatListCacheItem[]) => readonly ChatListCacheItem[],
) =>
  change(failure, async () => {
    const record = await readRecord();
    await writeItems(record, edit(ownItems(record, userId)), userId);
  });

const ownItems = (record: ChatListCacheRecord | null, userId: UserId) =>
  (record && !belongsToAnother(record, userId) && record.items) || [];

/** `before` is the record as this step read it: no other change comes between. */
function writeItems(
  before: ChatListCacheRecord | null,
  items: readonly ChatListCacheItem[],
  userId: UserId,
  focus: { baziFocusByAgentId?: FocusMap | null; baziFocusByThreadId?: FocusMap | null } = {},
): Promise<void> {
  const own = before && !belongsToAnother(before, userId) ? before : undefined;
  return writeRecord({
    items,
    timestamp: Date.now(),
    userId: userId || undefined,
    baziFocusByAgentId: focus.baziFocusByAgentId ?? own?.baziFocusByAgentId,
    baziFocusByThreadId: focus.baziFocusByThreadId ?? own?.baziFocusByThreadId,
  });
}

const writeRecord = (record: ChatListCacheRecord) => keyValue.set(CHAT_LIST_CACHE_KEY, toStoredText(record));

let lastRead: { text: string; record: ChatListCacheRecord } | undefined;

/** Many screens read this large record as the app starts; an unchanged text is parsed once for all of them. */
async function readRecord(): Promise<ChatListCacheRecord | null> {
  const text = await keyValue.get(CHAT_LIST_CACHE_KEY);
  if (!text) lastRead = undefined;
  else if (lastRead?.text !== text) lastRead = { text, record: JSON.parse(text) as ChatListCacheRecord };
  return lastRead?.record ?? null;
}

async function removeRecordOfAnother(userId: UserId) {
  const record = await readRecord();
  // The new user's first write may have come in between.
  if (record && belongsToAnother(record, userId)) await keyValue.remove(CHAT_LIST_CACHE_KEY);
}
