import { askForThread } from '../askForThread';
import type { ChatWorld } from '../ChatWorld';
import { setReply, type Conversation } from '../Conversation';
import { toResourcePart } from '../edits/messageEdit';
import { askForServerCopy } from '../edits/serverCopy';
import { canSendMessage } from '../edits/workGates';
import type { ChatScreenPort, MessageSync } from '../ports';
import { rowText } from '../rows';
import type { ChatSendOptions } from '../sending';
import { topicOf, topicTag } from '../threads/topic';
import type { AgentMessage, MessagePart } from '../types';
import { useAgentsStore } from '../useAgentsStore';
import { changeQuestion, findQuestion, unsentQuestions } from './unsentQuestions';

interface Parts {
  conversation: Conversation;
  world: ChatWorld;
  screen: Pick<ChatScreenPort, 'toast' | 'translate'>;
  sync: Pick<MessageSync, 'updateMessagesFromServer'>;
  ask(text: string, options: ChatSendOptions): Promise<boolean>;
}

/** Sends a question that didn't arrive exactly as it was, unless the thread shows that it did arrive. */
export class SendAgain {
  /** The user's stop, while the thread is being asked. Afterwards the question is on its way like any other. */
  stopLooking = () => {};

  constructor(private readonly parts: Parts) {}

  readonly sendAgain = async (message: AgentMessage): Promise<void> => {
    const { conversation, screen, sync, ask } = this.parts;
    if (!findQuestion(message) || !canSendMessage(conversation.getState())) return;
    const { threadId } = conversation.getState();
    conversation.setState({ isSending: true });
    setReply(conversation, { thinking: 'loading' });
    try {
      const stop = new Promise<undefined>((resolve) => (this.stopLooking = () => resolve(undefined)));
      const found = await Promise.race([this.look(message), stop]);
      setReply(conversation, { thinking: 'end' });
      // Another screen may have shown that it has arrived, or have deleted it.
      const question = findQuestion(message);
      if (!found || !question) return;
      // Nobody has to wait for the reload.
      if (found.hasArrived) return void sync.updateMessagesFromServer(threadId).catch(() => {});
      if (found.isThreadGone) {
        // Deleted on another device. What couldn't be sent there gets a thread of its own, once nothing shows the old one.
        useAgentsStore.getState().addDeletedThreads([threadId]);
        const topic = topicTag(topicOf(conversation.getState().entry));
        for (const one of unsentQuestions.getState().questions)
          if (one.threadId === threadId) changeQuestion(one, { threadId: '', topic });
      }
      const { rows, skillId } = question;
      await ask(rows.at(-1)?.resource ? '' : rowText(message), {
        messages: rows.flatMap(toPart),
        replaceLocalClientIds: rows.flatMap(({ clientId }) => clientId || []),
        ...(skillId && { analyticsSkillId: skillId }),
      });
    } catch {
      setReply(conversation, { thinking: 'end' });
      screen.toast('error', screen.translate('agent:agentchat.generateFailedPleaseRetry'));
    } finally {
      conversation.setState({ isSending: false });
    }
  };

  private async look(message: AgentMessage) {
    const { conversation, world } = this.parts;
    const { agentId, threadId } = conversation.getState();
    const hasArrived = (await askForServerCopy(world, conversation, message)) !== undefined;
    const mayBeGone = threadId !== '' && !hasArrived;
    return { hasArrived, isThreadGone: mayBeGone && !(await askForThread(world, agentId, threadId)) };
  }
}

const toPart = (row: AgentMessage): MessagePart[] =>
  row.resource ? toResourcePart(row) : [{ type: 'TEXT', text: rowText(row) }];
