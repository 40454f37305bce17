import type { RequestOptions } from '@/core/http/types';
import { agentsMessage } from './api/agents';
import type { AgentMessage } from './types';

/** The last messages of a thread, oldest first: the order in which the chat shows and keeps them. */
export async function loadNewestMessages(
  { agentId, threadId }: { agentId: string; threadId: string },
  limit: number,
  options?: RequestOptions,
): Promise<AgentMessage[]> {
  const query = {
    filter: { threadId },
    sort: [{ field: 'createdAt', order: -1 as const }],
    pagination: { offset: 0, limit },
  };
  const { data: answer } = await agentsMessage({ agentId }, query, options);
  return [...(answer.data?.results ?? [])].reverse();
}
