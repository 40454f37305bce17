import { askForThread } from '../askForThread';
import type { ChatWorld } from '../ChatWorld';
import { setReply, type Conversation } from '../Conversation';
import { toResourcePart } from '../edits/messageEdit';
import { askForServerCopy } from '../edits/serverCopy';
import { canSendMessage } from '../edits/workGates';
import type { ChatScreenPort, MessageSync } from '../ports';
import { rowText } from '../rows';
import type { ChatSendOptions } from '../sending';
import type { AgentMessage, MessagePart } from '../types';
import { useAgentsStore } from '../useAgentsStore';
import { changeQuestion, findQuestion } from './unsentQuestions';

interface Parts {
  conversation: Conversation;
  world: ChatWorld;
  screen: Pick<ChatScreenPort, 'toast' | 'translate'>;
  sync: Pick<MessageSync, 'updateMessagesFromServer'>;
  ask(text: string, options: ChatSendOptions): Promise<boolean>;
}

/** Sends a question that didn't arrive exactly as it was, unless the thread shows that it did arrive. */
export class SendAgain {
  constructor(private readonly parts: Parts) {}

  readonly sendAgain = async (message: AgentMessage): Promise<void> => {
    const { conversation, world, screen, sync, ask } = this.parts;
    const question = findQuestion(message);
    if (!question || !canSendMessage(conversation.getState())) return;
    const { agentId, threadId } = conversation.getState();
    conversation.setState({ isSending: true });
    setReply(conversation, { thinking: 'loading' });
    try {
      const copy = await askForServerCopy(world, conversation, message);
      setReply(conversation, { thinking: 'end' });
      if (copy) return await sync.updateMessagesFromServer(threadId);
      if (threadId && !(await askForThread(world, agentId, threadId))) {
        // Deleted on another device. The question gets a thread of its own.
        changeQuestion(question, { threadId: '' });
        useAgentsStore.getState().addDeletedThreads([threadId]);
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
}

const toPart = (row: AgentMessage): MessagePart[] =>
  row.resource ? toResourcePart(row) : [{ type: 'TEXT', text: rowText(row) }];
