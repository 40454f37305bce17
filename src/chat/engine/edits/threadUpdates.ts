import type { ChatWorld } from '../ChatWorld';
import { findThread, putThreads, storeThreads } from '../threadLists';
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

/** The agent's newest threads on the server: as many as the app has, and `more`. */
export async function searchThreadsOf(
  { calls }: ChatWorld,
  agentId: string,
  { tags, more = 0 }: { tags?: string; more?: number } = {},
): Promise<AgentThread[] | undefined> {
  const known = useAgentsStore.getState().threadsByAgentId[agentId]?.length ?? 0;
  const { data } = await calls.searchAgentThreads({
    filter: { agentId, ...(tags && { tags }) },
    pagination: { offset: 0, limit: Math.max(MIN_PAGE, known + more) },
    sort: [{ field: 'updatedAt', order: -1 }],
  });
  return data?.results?.filter((thread) => thread.agentId === agentId);
}

/** The agent's threads as the server lists them now. Never fails: the lists that are here do as well. */
export async function reloadThreads(world: ChatWorld, agentId: string): Promise<void> {
  const userId = world.userId();
  if (!agentId || !userId) return;
  try {
    const threads = await searchThreadsOf(world, agentId);
    // Who has signed out meanwhile leaves nothing behind.
    if (!threads || world.userId() !== userId) return;
    useAgentsStore.getState().setThreadsForAgent(agentId, threads);
    await storeThreads(agentId, userId);
  } catch {
    // The next list that is loaded brings them.
  }
}
