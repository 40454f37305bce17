import { getAgentMessageServerId } from '../edits/messageEdit';
import { isSameLocalAndServerMessage, saidAt, withWholeQuestions } from '../edits/messageRows';
import { rowTime, type Rows } from '../rows';
import type { AgentMessage } from '../types';

/** Clocks differ by minutes. */
const CLOCK_SLACK_MS = 300_000;

/**
 * The message of the server that a row of the device has become. People ask the same thing twice: what the device knew
 * before, what is much older, and what another row has become can't be it.
 */
export function findArrived(
  row: AgentMessage,
  messages: Rows,
  isKnown: (id: string) => boolean = () => false,
): AgentMessage | undefined {
  const askedAt = saidAt(row);
  return messages.findLast((message) => {
    const id = getAgentMessageServerId(message);
    if (!id || message.clientId || isKnown(id)) return false;
    const isNew = (rowTime(message) ?? askedAt) >= askedAt - CLOCK_SLACK_MS;
    return isNew && isSameLocalAndServerMessage(row, message);
  });
}

/** The same for questions with what has come of them so far: a reply stands after its own question. */
export function findArrivals(
  rows: Rows,
  messages: Rows,
  isKnown?: (id: string) => boolean,
): Map<AgentMessage, AgentMessage> {
  const copies = new Map<AgentMessage, AgentMessage>();
  let after: Rows = [];
  for (const row of rows) {
    const copy = row.from === 'USER' ? findArrived(row, messages, isKnown) : findReply(row, after);
    if (!copy) continue;
    copies.set(row, copy);
    after = messages.slice(messages.indexOf(copy) + 1);
  }
  return withWholeQuestions(rows, copies);
}

const findReply = (row: AgentMessage, messages: Rows) =>
  row.loading ? undefined : messages.find((message) => isSameLocalAndServerMessage(row, message));
