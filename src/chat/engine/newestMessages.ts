import type { RequestOptions } from '@/core/http/types';
import { agentsMessage, type MessageSearchQuery } from './api/agents';
import type { AgentMessage } from './types';

interface Range {
  limit: number;
  /** Counted from the newest message. */
  offset?: number;
  /** Only messages from before this time. */
  before?: string;
  /** Finds also what was written a moment ago. */
  preferPrimary?: true;
}

/** The server answers newest first. */
export const newestMessages = (
  threadId: string,
  { limit, offset = 0, before, preferPrimary }: Range,
): MessageSearchQuery => ({
  ...(preferPrimary && { preferPrimary }),
  filter: { ...(before && { createdAt: { $lt: before } }), threadId },
  sort: [{ field: 'createdAt', order: -1 }],
  pagination: { offset, limit },
});

/** The last messages of a thread, oldest first: the order in which the chat shows and keeps them. */
export async function loadNewestMessages(
  { agentId, threadId }: { agentId: string; threadId: string },
  limit: number,
  options?: RequestOptions,
  search: typeof agentsMessage = agentsMessage,
): Promise<AgentMessage[]> {
  const { data: answer } = await search({ agentId }, newestMessages(threadId, { limit }), options);
  return [...(answer.data?.results ?? [])].reverse();
}
