import { utf8Length } from '@/core/util/utf8';

/** One conversation as the device remembers it. */
export interface ChatListCacheItem<M extends CachedMessage = CachedMessage> {
  readonly agentId: string;
  readonly threadId: string;
  readonly threadTitle: string;
  /** Not the agent's plain daily chat. */
  readonly isTopicThread: boolean;
  /** Oldest first. Empty also where a large cache had to make room. */
  readonly messages: readonly M[];
  readonly latestMessage: M | null;
  /** ISO 8601 */
  readonly updatedAt: string;
}

/** Messages are stored as they come; only their time is read here. */
export interface CachedMessage {
  readonly updatedAt?: string;
}

/** Chart focus of the agents store, by agent or thread id. Never read here. */
export type FocusMap<F = unknown> = Readonly<Record<string, F>>;

export interface ChatListCacheRecord {
  readonly items?: readonly ChatListCacheItem[];
  readonly timestamp: number;
  readonly userId?: string;
  readonly baziFocusByAgentId?: FocusMap;
  readonly baziFocusByThreadId?: FocusMap;
}

export type ThreadKey = Pick<ChatListCacheItem, 'agentId' | 'threadId'>;

export const isSameThread = (a: ThreadKey) => (b: ThreadKey) =>
  a.agentId === b.agentId && a.threadId === b.threadId;

export const keyOfThread = ({ agentId, threadId }: ThreadKey) => `${agentId}:${threadId}`;

export const hasBothIds = ({ agentId, threadId }: ThreadKey) => Boolean(agentId && threadId);

/** Newest first. What has no readable time stays where it is. */
export const newestFirst = (items: readonly ChatListCacheItem[]): ChatListCacheItem[] =>
  [...items].sort((a, b) => Date.parse(b.updatedAt) - Date.parse(a.updatedAt) || 0);

// Android reads no stored value above 2 MB, and a browser holds a few for all records together. Past the limit a good
// part is cleared at once, so that not every later write has to make room again.
const MAX_BYTES = 1_500_000;
const BYTES_AFTER_CLEARING = 1_200_000;

/**
 * The record's text, kept small enough to be read again: the oldest conversations give up their messages first, which
 * the server still has, then the last one that lists show. No conversation is dropped.
 */
export function toStoredText(record: ChatListCacheRecord): string {
  const text = JSON.stringify(record);
  let excess = utf8Length(text) - BYTES_AFTER_CLEARING;
  if (excess <= MAX_BYTES - BYTES_AFTER_CLEARING) return text;

  const smaller = new Map<ChatListCacheItem, ChatListCacheItem>();
  const oldestFirst = newestFirst(record.items ?? []).reverse();
  for (const emptied of [{ messages: [] }, { latestMessage: null }]) {
    for (const item of oldestFirst) {
      if (excess <= 0) break;
      const before = smaller.get(item) ?? item;
      const after = { ...before, ...emptied };
      excess -= utf8Length(JSON.stringify(before)) - utf8Length(JSON.stringify(after));
      smaller.set(item, after);
    }
  }
  return JSON.stringify({ ...record, items: record.items?.map((item) => smaller.get(item) ?? item) });
}
