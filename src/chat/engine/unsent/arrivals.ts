import { getAgentMessageServerId } from '../edits/messageEdit';
import { findServerCopies, isSameLocalAndServerMessage } from '../edits/messageRows';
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
  const askedAt = rowTime(row) ?? 0;
  return messages.findLast((message) => {
    const id = getAgentMessageServerId(message);
    if (!id || message.clientId || isKnown(id)) return false;
    const isNew = (rowTime(message) ?? askedAt) >= askedAt - CLOCK_SLACK_MS;
    return isNew && isSameLocalAndServerMessage(row, message);
  });
}

/** The same for questions with what has come of them so far. */
export function findArrivals(
  rows: Rows,
  messages: Rows,
  isKnown?: (id: string) => boolean,
): Map<AgentMessage, AgentMessage> {
  const questions = rows.filter(({ from }) => from === 'USER');
  const copies = new Map(
    questions.flatMap((row) => {
      const copy = findArrived(row, messages, isKnown);
      return copy ? [[row, copy] as const] : [];
    }),
  );
  const end = messages.findLastIndex((message) => [...copies.values()].includes(message));
  const replies = end < 0 ? [] : rows.filter((row) => row.from === 'AI' && !row.loading);
  return new Map([...copies, ...findServerCopies(replies, messages.slice(end + 1))]);
}
