// Every conversation as the history shows it: what the lists of threads say, and what was written last.
import { rowText, withoutMarks } from '@/chat/engine/rows';
import type { Agent, AgentMessage, AgentThread } from '@/chat/engine/types';
import type { ThreadMessageList } from '@/chat/engine/useAgentsStore';
import type { ChatListCacheItem } from '@/core/storage/chatListCache';
import { keyOfThread } from '@/core/storage/chatListRecord';

export interface ChatHistoryRow {
  agent: Agent;
  threadId: string;
  threadTitle: string;
  isTopicThread: boolean;
  latestMessage: AgentMessage | null;
  /** ISO 8601 */
  updatedAt: string;
}

interface Known {
  agents: readonly Agent[];
  threadsByAgentId: Readonly<Record<string, readonly AgentThread[]>>;
  /** Conversations that the device remembers. */
  cached: readonly ChatListCacheItem<AgentMessage>[];
  /** Messages that this run of the app has loaded. */
  loaded: readonly ThreadMessageList[];
}

/** Newest first. Threads of agents that the app doesn't know stay away. */
export function buildChatHistoryRows({
  agents,
  threadsByAgentId,
  cached,
  loaded,
}: Known): readonly ChatHistoryRow[] {
  const cachedByThread = new Map(cached.map((item) => [keyOfThread(item), item]));
  const loadedByThread = new Map(
    loaded.map(({ id, threadId, results }) => [keyOfThread({ agentId: id, threadId }), results]),
  );
  const rows = agents.flatMap((agent) =>
    (threadsByAgentId[agent.id] ?? []).flatMap((thread): ChatHistoryRow[] => {
      if (!thread.id) return [];
      const key = keyOfThread({ agentId: agent.id, threadId: thread.id });
      const item = cachedByThread.get(key);
      const latestMessage =
        item?.messages.at(-1) || item?.latestMessage || loadedByThread.get(key)?.at(-1) || null;
      return [
        {
          agent,
          threadId: thread.id,
          threadTitle: thread.title || agent.name || '',
          isTopicThread: Boolean(thread.tags?.length),
          latestMessage,
          updatedAt: latestMessage?.updatedAt || item?.updatedAt || thread.updatedAt || '',
        },
      ];
    }),
  );
  return newestFirst(rows);
}

/** The beginning of what was written last, without the marks of its layout. */
export function messagePreview({ latestMessage }: ChatHistoryRow): string {
  return latestMessage ? withoutMarks(rowText(latestMessage), 300) : '';
}

export const newestFirst = <T extends { updatedAt?: string }>(entries: readonly T[]): T[] => {
  const timed = entries.map((entry) => ({ entry, time: Date.parse(entry.updatedAt ?? '') || 0 }));
  return timed.sort((a, b) => b.time - a.time).map(({ entry }) => entry);
};
