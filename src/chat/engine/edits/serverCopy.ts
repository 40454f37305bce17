import type { ChatWorld } from '../ChatWorld';
import type { Conversation } from '../Conversation';
import type { AgentMessage } from '../types';
import { findArrived } from '../unsent/arrivals';
import { getAgentMessageServerId } from './messageEdit';
import { loadMessagePage } from './messagePages';
import { findServerCopies } from './messageRows';
import { getMessageRowKey } from './rowStates';

/**
 * Asks whether the server has a row that was made here: right after a stop or a failure nobody knows that yet. Nothing when
 * it lacks the row, or can't be asked.
 */
export const findServerCopy = (
  ...asked: Parameters<typeof askForServerCopy>
): Promise<AgentMessage | undefined> => askForServerCopy(...asked).catch(() => undefined);

/** Fails when the server can't be asked. */
export async function askForServerCopy(
  world: ChatWorld,
  conversation: Conversation,
  message: AgentMessage,
): Promise<AgentMessage | undefined> {
  const { agentId, threadId, messages } = conversation.getState();
  const key = getMessageRowKey(message);
  const row = messages.find((other) => getMessageRowKey(other) === key);
  // A reload may have been quicker than the user.
  if (!row || getAgentMessageServerId(row)) return row;
  if (!threadId) return undefined;
  const server = await loadMessagePage(world, { agentId, threadId }, { preferPrimary: true });
  // People ask the same thing twice, and the other row may be the one that arrived.
  const isOther = (id: string) => messages.some((other) => getAgentMessageServerId(other) === id);
  if (row.from === 'USER') return findArrived(row, server, isOther);
  const copy = findServerCopies(messages, server).get(row);
  return isOther(getAgentMessageServerId(copy)) ? undefined : copy;
}
