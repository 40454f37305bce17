/*
 * Reads a thread's messages from the server in pages and hands them on oldest first. The full load
 * asks for one page after another, moving the offset on by what has arrived, until a page comes
 * back short. It yields the complete thread, nothing when the caller has lost interest, or an
 * error, but never a partial list.
 */
import type { CancelToken } from '@/core/http/cancelToken';
import type { ChatWorld } from '../ChatWorld';
import { newestMessages } from '../newestMessages';
import type { AgentMessage } from '../types';
import { getAgentMessageServerId } from './messageEdit';

export const MESSAGE_PAGE = 100;
const MAX_PAGES = 100;

interface Thread {
  agentId: string;
  threadId: string;
}

/**
 * The limit stays out of the callers' hands, since `loadAllMessages` takes a page shorter than
 * `MESSAGE_PAGE` for the last.
 */
type PageOptions = Omit<Parameters<typeof newestMessages>[1], 'limit'> & { cancelToken?: CancelToken };

/** Oldest first. */
export async function loadMessagePage(
  { calls }: ChatWorld,
  { agentId, threadId }: Thread,
  { cancelToken, ...range }: PageOptions,
): Promise<AgentMessage[]> {
  const query = newestMessages(threadId, { ...range, limit: MESSAGE_PAGE });
  const { data: answer } = await calls.agentsMessage({ agentId }, query, cancelToken && { cancelToken });
  if (!Array.isArray(answer.data?.results)) throw new Error('The answer holds no messages');
  return [...answer.data.results].reverse();
}

/** The whole thread, oldest first. Nothing when it is no longer wanted. */
export async function loadAllMessages(
  world: ChatWorld,
  thread: Thread,
  isWanted: () => boolean,
): Promise<AgentMessage[] | undefined> {
  const pages: AgentMessage[][] = [];
  const seen = new Set<string>();
  let offset = 0;
  while (pages.length < MAX_PAGES) {
    const page = await loadMessagePage(world, thread, { preferPrimary: true, offset });
    if (!isWanted()) return undefined;
    const signature = page.map(signatureOf).join('|');
    // A full page seen before means that the offset isn't moving the window on, and going on would
    // only pile up duplicates.
    if (page.length > 0 && seen.has(signature)) {
      throw new Error('Repeated message page while synchronizing replacement');
    }
    seen.add(signature);
    pages.unshift(page);
    // With 250 messages the offsets are 0, 100 and 200, and the third page of 50 ends the loop.
    // With exactly 200, an empty third page does.
    if (page.length < MESSAGE_PAGE) return pages.flat();
    offset += page.length;
  }
  throw new Error('Message pagination limit reached while synchronizing replacement');
}

const signatureOf = (message: AgentMessage): string =>
  getAgentMessageServerId(message) ||
  [message.createdAt, message.updatedAt, message.from, message.type].map((part) => part ?? '').join(':');
