import { updateThreadsForAgentInCache } from '@/core/storage/threadCache';
import type { ChatWorld } from '../ChatWorld';
import { findThread, putThreads } from '../threadLists';
import type { AgentThread } from '../types';
import { useAgentsStore } from '../useAgentsStore';

const MIN_PAGE = 20;
const SHOWN_FIELDS = ['updatedAt', 'status', 'title', 'traceId', 'stoppable'] as const;

/** Nobody hears of a thread that is as it was. */
export function upsertThread(agentId: string, thread: AgentThread, userId: string): void {
  if (!agentId) return;
  const known = findThread(agentId, thread.id);
  if (known && SHOWN_FIELDS.every((field) => known[field] === thread[field])) return;
  void putThreads(agentId, [thread], userId);
}

/** The agent's threads as the server lists them now. Never fails: the lists that are here do as well. */
export async function reloadThreads(world: ChatWorld, agentId: string): Promise<void> {
  const userId = world.userId();
  if (!agentId || !userId) return;
  const known = useAgentsStore.getState().threadsByAgentId[agentId]?.length ?? 0;
  try {
    const { data } = await world.calls.searchAgentThreads({
      filter: { agentId },
      pagination: { offset: 0, limit: Math.max(MIN_PAGE, known) },
      sort: [{ field: 'updatedAt', order: -1 }],
    });
    // Who has signed out meanwhile leaves nothing behind.
    if (!data?.results || world.userId() !== userId) return;
    const threads = data.results.filter((thread) => thread.agentId === agentId);
    useAgentsStore.getState().setThreadsForAgent(agentId, threads);
    await updateThreadsForAgentInCache({ agentId, threads }, userId);
  } catch {
    // The next list that is loaded brings them.
  }
}
