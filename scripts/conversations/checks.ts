// How things have to stand once all is well again.
import { canLocalStop, type ConversationState } from '../../src/chat/engine/Conversation';
import { getAgentMessageServerId, isUserText } from '../../src/chat/engine/edits/messageEdit';
import { canSendMessage } from '../../src/chat/engine/edits/workGates';
import { rowText } from '../../src/chat/engine/rows';
import type { AgentMessage } from '../../src/chat/engine/types';

type Rows = readonly AgentMessage[];

/** Somebody who looks at the chat wants to write at once. */
export function findHeldUp(state: ConversationState): string[] {
  const { reply, threadId, waitingInstructions, runningInstructions } = state;
  const signs = {
    'nothing can be sent': !canSendMessage(state),
    'a reply is under way': canLocalStop(state) || reply.streamKind !== null,
    'a reply can be stopped that is over': reply.showStop,
    'messages are being loaded': state.isLoading || state.isLoadingOlder,
    'the place of a reply is still there': state.messages.some(({ loading }) => loading),
    'a text is still being typed out': state.messages.some(({ isStreaming }) => isStreaming),
    'a question waits': state.waitingQuestion !== '',
    'a skill waits': waitingInstructions.some((task) => task.threadId === threadId),
    'a skill is shown as running':
      waitingInstructions.length === 0 && Object.keys(runningInstructions).length > 0,
  };
  return Object.entries(signs).flatMap(([sign, isSeen]) => (isSeen ? sign : []));
}

/** The device shows what the server has, in its order. Between it may only stand what says that it was never sent. */
export function compare(device: Rows, server: Rows): string[] {
  const isUnsent = (row: AgentMessage): boolean => {
    if (getAgentMessageServerId(row)) return false;
    if (row.from !== 'USER' || row.isUnsent) return row.localOnly === true;
    // People stand before the question that they go along with, which speaks for them.
    const next = row.resource && device[device.indexOf(row) + 1];
    return next?.from === 'USER' && isUnsent(next);
  };
  const shown = device.filter((row) => !isUnsent(row)).map(describe);
  const stored = server.map(describe);
  const failures: string[] = [];
  if (JSON.stringify(shown) !== JSON.stringify(stored)) {
    failures.push(
      `device and server differ:\n  device: ${shown.join('\n          ')}\n  server: ${stored.join('\n          ')}`,
    );
  }
  const isStored = (text: string) => server.some((row) => rowText(row).trim() === text);
  for (const row of device.filter(isUnsent)) {
    // People who go along may stand there without words.
    const text = rowText(row).trim();
    if (text && isStored(text) && text !== REPEATED)
      failures.push(`shown as unsent, but the server has it: ${text}`);
  }
  return failures;
}

/** At any moment: the end of a reply would put it right again. */
export function findDoubled(device: Rows): string[] {
  const asked = device.filter(isUserText).map(rowText).filter(isUnique);
  return asked.filter((text, index) => asked.indexOf(text) < index).map((text) => `shown twice: ${text}`);
}

export const REPEATED = 'Really?';

/** People ask no other question twice, but every run of a skill begins with the same words. */
const isUnique = (text: string) => /^(Question|Edited) \d+$/.test(text);

const describe = (row: AgentMessage) =>
  [
    getAgentMessageServerId(row).slice(0, 8) || 'no id',
    row.from,
    row.resource ? `${row.resource.type} ${row.resource.id}` : JSON.stringify(rowText(row).slice(0, 60)),
  ].join(' ');
