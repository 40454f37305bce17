import { getAgentMessageType } from '@/chat/engine/edits/messageEdit';
import { plainText } from '@/chat/engine/rows';
import type { AgentMessage } from '@/chat/engine/types';
import { getListKey } from './rowSignature';

/** A conversation as its list shows it. */
export interface SplitConversation {
  /** Names the turn; empty without one. */
  focusKey: string;
  /** The last question, with what was sent along, and all that came after it. */
  turn: readonly AgentMessage[];
  /** All that was before, newest first. */
  history: readonly AgentMessage[];
}

/**
 * Splits a conversation again and again while an answer grows. The history stays the same object as long as nothing in
 * it has changed, so that its rows needn't even be looked at.
 */
export function createConversationSplitter() {
  let history: readonly AgentMessage[] = [];
  let last = { focusKey: '', name: '', before: '' };
  return (messages: readonly AgentMessage[]): SplitConversation => {
    const start = findTurnStart(messages);
    const end = start < 0 ? messages.length : start;
    const isSame = history.length === end && history.every((row, index) => row === messages[end - 1 - index]);
    if (!isSame) history = messages.slice(0, end).reverse();
    if (start < 0) return { focusKey: '', turn: [], history };

    const name = turnKey(messages[start]);
    const before = getListKey(messages[start - 1]);
    // Older messages that were loaded change the count, and yet it is the same turn.
    const isSameTurn = history.length > 0 && name === last.name && before === last.before;
    const focusKey = isSameTurn ? last.focusKey : `${countQuestions(messages, start)}:${name}`;
    last = { focusKey, name, before };
    return { focusKey, turn: messages.slice(start), history };
  };
}

/** -1 where nobody has asked anything. */
function findTurnStart(messages: readonly AgentMessage[]): number {
  let start = messages.findLastIndex(isFromUser);
  if (start < 0) return start;
  const sendTime = sendTimeOf(messages[start]);
  const belongs = (row: AgentMessage | undefined) =>
    isFromUser(row) && (sendTime ? sendTimeOf(row) === sendTime : row?.type === 'RESOURCE');
  while (belongs(messages[start - 1])) start--;
  return start;
}

/** All rows of one send carry its time in their client ids: `local_user_<thread>_<time>_<number>_<random>`. */
function sendTimeOf(row: AgentMessage | undefined): string {
  const pieces = row?.clientId?.startsWith('local_user_') ? row.clientId.split('_') : [];
  const [time = '', number = ''] = pieces.slice(-3);
  return pieces.length >= 6 && /^\d+$/.test(time) && /^\d+$/.test(number) ? time : '';
}

const countQuestions = (messages: readonly AgentMessage[], last: number) =>
  messages.reduce((count, row, index) => (index <= last && isFromUser(row) ? count + 1 : count), 0);

/** The same before and after the server has given the row its id. */
function turnKey(row: AgentMessage | undefined): string {
  if (!row) return 'empty';
  const type = getAgentMessageType(row);
  if (type === 'RESOURCE') return [row.from, type, row.resource?.type, row.resource?.id].join('|');
  return [row.from, type, plainText(row)].join('|');
}

const isFromUser = (row: AgentMessage | undefined) => row?.from === 'USER';
