import { updateThreadCache } from '@/core/storage/chatListCache';
import type { ChatWorld } from '../ChatWorld';
import { changeMessages, type Conversation } from '../Conversation';
import { forgetMatchQuestion } from '../entry/shownEntry';
import { bumpThreadMessageSyncEpoch, isThreadMessageReplacementActive } from '../messageSyncFence';
import type { MessageSync } from '../ports';
import type { Rows } from '../rows';
import { putThreadMessages, threadHeading, loadedMessages } from '../threadLists';
import type { MessageRequest } from '../threads/MessageRequest';
import type { AgentMessage } from '../types';
import { forgetRows, isOwnQuestion, rowsInThread, withdraw } from '../unsent/unsentQuestions';
import { getAgentMessageServerId } from './messageEdit';
import { getMessageRowKey } from './rowStates';
import { findServerCopy } from './serverCopy';
import { canDeleteMessage } from './workGates';

interface Parts {
  conversation: Conversation;
  world: ChatWorld;
  sync: Pick<MessageSync, 'updateMessagesFromServer'>;
  /** Shared with whatever else loads messages of this conversation. */
  request: MessageRequest;
}

/** Of all open chats. The thread may be shown anew before the server has answered. */
const conversations = new Set<Conversation>();

/** Takes messages away, here and on the server. What was being loaded meanwhile must not bring them back. */
export class MessageDeletion {
  constructor(private readonly parts: Parts) {
    conversations.add(parts.conversation);
  }

  /** A deletion that is under way goes on. */
  dispose(): void {
    conversations.delete(this.parts.conversation);
  }

  /** With `others` of the server, if need be. Never fails: a message that the server keeps stays. */
  deleteMessage = async (given: AgentMessage, others: Rows = []): Promise<void> => {
    const { conversation, world, sync } = this.parts;
    const state = conversation.getState();
    const { agentId, threadId } = state;
    // While the menu was open the server may have shown that it has the message.
    const key = getMessageRowKey(given);
    const message = state.messages.find((row) => getMessageRowKey(row) === key) ?? given;
    if (!canDeleteMessage(state) || isThreadMessageReplacementActive(agentId, threadId)) return;
    if (message.loading || !threadId || isOwnQuestion(message)) {
      // It may still arrive, or be answered in a thread that is shown only with the end of the reply.
      withdraw(message, state.messages);
      this.remove(message);
      return void sync.updateMessagesFromServer(threadId).catch(() => {});
    }

    try {
      await this.fenced(agentId, threadId, async () => {
        const id = getAgentMessageServerId(message) || (await this.removeHereFirst(message));
        // Without an id the server would delete the whole thread.
        if (!id) return false;
        const more = others.flatMap((other) => getAgentMessageServerId(other) || []);
        for (const one of [id, ...more]) {
          const selector = { agentId, threadId: { $in: [threadId] }, id: one };
          const { code, data } = await world.calls.clearAgentMessages(selector);
          if (code !== 1 || data?.result !== true) return false;
        }
        this.remove(message);
        await sync.updateMessagesFromServer(threadId, {
          authoritative: true,
          agentIdOverride: agentId,
          activateThread: false,
          // Read with the answer: what never reached the server is nowhere else, and may go meanwhile.
          get preservedMessages() {
            return conversation.getState().messages.filter(({ localOnly }) => localOnly);
          },
        });
        return true;
      });
    } catch {
      // The message is still there for another try.
    }
  };

  /**
   * A reply that was stopped goes at once. Answers the id under which the server has it all the same: nothing may be asked
   * before that is known, since the next reply may begin with the same words.
   */
  private async removeHereFirst(message: AgentMessage): Promise<string> {
    const copy = findServerCopy(this.parts.world, this.parts.conversation, message);
    this.remove(message);
    return getAgentMessageServerId(await copy);
  }

  /** Empties the conversation, and answers whether it did. Fails where the server can't be asked. */
  deleteChange = async (): Promise<boolean> => {
    const { conversation, world, request } = this.parts;
    const { agentId, threadId, messages } = conversation.getState();
    // What is asked meanwhile, in a chat above this one, belongs to the conversation that is left.
    const cleared = [...messages, ...rowsInThread(threadId)];
    let isDeleted = true;
    if (agentId && threadId) {
      request.cancel('清空对话，取消之前的请求');
      isDeleted = await this.fenced(agentId, threadId, async () => {
        const { code, data } = await world.calls.clearAgentMessages({
          agentId,
          threadId: { $in: [threadId] },
        });
        return code === 1 && data?.result === true;
      });
    }
    if (isDeleted) this.empty(agentId, threadId, cleared);
    return isDeleted;
  };

  private async fenced(agentId: string, threadId: string, work: () => Promise<boolean>): Promise<boolean> {
    const { conversation, sync } = this.parts;
    let isDone = false;
    conversation.setState({ isDeleting: true });
    bumpThreadMessageSyncEpoch(agentId, threadId);
    try {
      return (isDone = await work());
    } finally {
      bumpThreadMessageSyncEpoch(agentId, threadId);
      conversation.setState({ isDeleting: false });
      // What was loaded meanwhile has been passed over, and a message may have gone too soon.
      if (!isDone) sync.updateMessagesFromServer(threadId).catch(() => {});
    }
  }

  private remove(message: AgentMessage): void {
    const { agentId, threadId } = this.parts.conversation.getState();
    const key = getMessageRowKey(message);
    const id = getAgentMessageServerId(message);
    forgetRows([message.clientId]);
    const isThis = (row: AgentMessage) =>
      row === message ||
      (key !== '' && getMessageRowKey(row) === key) ||
      (id !== '' && (row.id === id || row.messageId === id));
    const without = (rows: Rows) => (rows.some(isThis) ? rows.filter((row) => !isThis(row)) : rows);
    this.changeShown(agentId, threadId, without);
    const stored = loadedMessages(agentId, threadId);
    const left = without(stored);
    if (left !== stored) putThreadMessages(agentId, threadId, left);
  }

  private empty(agentId: string, threadId: string, cleared: Rows): void {
    const { conversation, world } = this.parts;
    const shown = conversation.getState();
    forgetRows(cleared.map(({ clientId }) => clientId));
    for (const row of cleared) withdraw(row, cleared);
    if (shown.agentId === agentId && shown.threadId === threadId) {
      const ids = new Set(shown.messages.flatMap((row) => getAgentMessageServerId(row) || []));
      this.changeShown(agentId, threadId, (rows) =>
        rows.filter((row) => !ids.has(getAgentMessageServerId(row))),
      );
      conversation.setState({ messages: [], hasMoreBefore: false, questions: [] });
    }
    if (!threadId) return;
    putThreadMessages(agentId, threadId, []);
    forgetMatchQuestion(threadId);
    const { threadTitle, isTopicThread } = threadHeading(agentId, threadId);
    void updateThreadCache(agentId, threadId, threadTitle, isTopicThread, [], world.userId());
  }

  private changeShown(agentId: string, threadId: string, change: (rows: Rows) => Rows): void {
    for (const conversation of new Set([this.parts.conversation, ...conversations])) {
      const shown = conversation.getState();
      if (shown.agentId === agentId && shown.threadId === threadId) changeMessages(conversation, change);
    }
  }
}
