import type { AgentThread } from '@/chat/engine/types';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import { loadChatListFromCache } from '@/core/storage/chatListCache';
import { loadThreadsFromCache } from '@/core/storage/threadCache';
import { inGroups } from '@/core/util/inGroups';

/**
 * Shows the threads of the known agents as the device remembers them, so that the home screen begins with the user's
 * conversations. Answers whether there were any.
 */
export async function restoreHomeThreadCaches(
  userId = useUserStore.getState().userInfo?.id,
): Promise<boolean> {
  const isCurrent = () =>
    useAuthStore.getState().isAuthenticated && useUserStore.getState().userInfo?.id === userId;
  if (!userId || !isCurrent()) return false;

  const [stored] = await Promise.all([
    loadThreadsFromCache<AgentThread>(userId),
    // Read ahead: the home screen and the drawer look into it as they open.
    loadChatListFromCache(userId),
  ]);
  // Records of early versions name no user.
  if (!isCurrent() || stored?.userId !== userId) return false;

  const { listData, threadsByAgentId, setThreadsForAgents, setThreadsLoadStatus } = useAgentsStore.getState();
  const known = new Set(listData.map(({ id }) => id));
  const remembered = Object.entries(stored.threadsByAgentId).filter(
    ([agentId, threads]) => known.has(agentId) && Array.isArray(threads) && threads.length > 0,
  );
  const restored: Record<string, readonly AgentThread[]> = {};
  await inGroups(remembered, ([agentId, threads]) => {
    restored[agentId] = threads;
  });
  // What the server has listed meanwhile is newer.
  const isOvertaken = useAgentsStore.getState().threadsByAgentId !== threadsByAgentId;
  if (remembered.length === 0 || isOvertaken || !isCurrent()) return false;
  setThreadsForAgents(restored);
  setThreadsLoadStatus('ready');
  return true;
}
