// How things have to stand once all is well again.
import { canLocalStop, type ConversationState } from '../../src/chat/engine/Conversation';
import { getAgentMessageServerId } from '../../src/chat/engine/edits/messageEdit';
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

/**
 * The device shows what the server has, in its order. Only what never reached the server may stand between it, while the
 * chat that it was written in stays open.
 */
export function compare(device: Rows, server: Rows, isFresh: boolean): string[] {
  const isUnsent = (row: AgentMessage) => !isFresh && Boolean(row.localOnly) && !getAgentMessageServerId(row);
  const shown = device.filter((row) => !isUnsent(row)).map(describe);
  const stored = server.map(describe);
  const failures: string[] = [];
  if (JSON.stringify(shown) !== JSON.stringify(stored)) {
    failures.push(
      `device and server differ:\n  device: ${shown.join('\n          ')}\n  server: ${stored.join('\n          ')}`,
    );
  }
  const count = (rows: Rows, text: string) => rows.filter((row) => rowText(row).trim() === text).length;
  for (const row of device.filter(isUnsent)) {
    const text = rowText(row).trim();
    if (count(server, text) > 0 && count(device, text) > count(server, text) && text !== REPEATED) {
      failures.push(`shown as unsent, but the server has it: ${text}`);
    }
  }
  return failures;
}

export const REPEATED = 'Really?';

const describe = (row: AgentMessage) =>
  [
    getAgentMessageServerId(row).slice(0, 8) || 'no id',
    row.from,
    row.resource ? `${row.resource.type} ${row.resource.id}` : JSON.stringify(rowText(row).slice(0, 60)),
  ].join(' ');
