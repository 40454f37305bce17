import type { ChatWorld } from './ChatWorld';
import type { AgentThread } from './types';

/** The thread as the server has it at this moment. */
export async function askForThread(
  { calls }: Pick<ChatWorld, 'calls'>,
  agentId: string,
  threadId: string,
): Promise<AgentThread | undefined> {
  const { data } = await calls.searchAgentThreads({
    filter: { agentId, id: { $eq: threadId } },
    pagination: { offset: 0, limit: 1 },
    sort: [{ field: 'updatedAt', order: -1 }],
  });
  return data?.results?.find(({ id }) => id === threadId);
}
