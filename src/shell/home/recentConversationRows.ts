import type { Agent, AgentMessage, AgentThread } from '@/chat/engine/types';
import type { ThreadMessageList } from '@/chat/engine/useAgentsStore';
import type { ChatListCacheItem } from '@/core/storage/chatListCache';
import { keyOfThread } from '@/core/storage/chatListRecord';

export interface RecentConversation {
  agent: Agent;
  threadId: string;
  title: string;
}

interface Known {
  agents: readonly Agent[];
  threadsByAgentId: Readonly<Record<string, readonly AgentThread[]>>;
  /** As the device remembers them. */
  cached: readonly ChatListCacheItem<AgentMessage>[];
  /** The messages of this run of the app. */
  loaded: readonly ThreadMessageList[];
}

const MOST = 10;

/** The conversations in which something was said last, newest first. */
export function recentConversations({
  agents,
  threadsByAgentId,
  cached,
  loaded,
}: Known): RecentConversation[] {
  const cachedByThread = new Map(cached.map((item) => [keyOfThread(item), item]));
  const loadedByThread = new Map(
    loaded.map((list) => [keyOfThread({ agentId: list.id, threadId: list.threadId }), list]),
  );

  const timeOf = (agent: Agent, thread: AgentThread) => {
    const key = keyOfThread({ agentId: agent.id, threadId: thread.id });
    const item = cachedByThread.get(key);
    const latestMessage =
      item?.messages?.at(-1) ?? item?.latestMessage ?? loadedByThread.get(key)?.results.at(-1);
    return Date.parse(latestMessage?.updatedAt ?? item?.updatedAt ?? thread.updatedAt ?? '') || 0;
  };

  return agents
    .flatMap((agent) =>
      (threadsByAgentId[agent.id] ?? []).map((thread) => ({ agent, thread, time: timeOf(agent, thread) })),
    )
    .sort((a, b) => b.time - a.time)
    .slice(0, MOST)
    .map(({ agent, thread }) => ({
      agent,
      threadId: thread.id,
      title: thread.title || agent.name || '',
    }));
}
