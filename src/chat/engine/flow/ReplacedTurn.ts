import type { Conversation } from '../Conversation';
import { buildMessageEditPlan, getAgentMessageServerId, type MessageEditPlan } from '../edits/messageEdit';
import type { ChatScreenPort, MessageReplacements } from '../ports';
import type { Rows } from '../rows';
import {
  createLoadingMessage,
  type ChatSendFailure,
  type ChatSendOptions,
  type ReplacementNotice,
} from '../sending';
import { changeThreadMessages } from '../threadLists';

interface Parts {
  conversation: Conversation;
  screen: Pick<ChatScreenPort, 'stickToBottom' | 'animateNextLayout'>;
  replacements: MessageReplacements;
}

/** A send that takes the place of an earlier question and of all that came after it. */
export type EditOptions = ChatSendOptions & { replaceMessageId: string };

export const isEdit = (options: ChatSendOptions): options is EditOptions => Boolean(options.replaceMessageId);

/**
 * The edited question on its way. The conversation stays as it is until the server has taken the edit: until then, all
 * that would vanish may still be needed.
 */
export class ReplacedTurn {
  private pending?: { notice: ReplacementNotice; plan: MessageEditPlan };

  constructor(private readonly parts: Parts) {}

  /** Answers what calls the edit off. Failing refuses the send. */
  async begin(text: string, threadId: string, options: EditOptions): Promise<() => void> {
    const { agentId, messages } = this.parts.conversation.getState();
    if (!findQuestion(messages, options)) throw new Error('Message edit target is no longer available');
    const plan = planEdit(messages, text, options);
    if (!plan) throw new Error('Message edit target is invalid');

    const { replaceMessageId } = options;
    const replacementTransactionId = transactionIdOf(threadId, options);
    const notice = { agentId, threadId, replaceMessageId, replacementTransactionId, expectedText: text };
    const edit = { notice, plan };
    const forget = () => {
      if (this.pending === edit) this.pending = undefined;
    };
    this.pending = edit;
    try {
      await this.parts.replacements.onReplaceStarted(notice);
    } catch (error) {
      forget();
      throw error;
    }
    return forget;
  }

  /** Shows the edited question, and the place of its reply. */
  accept(text: string, threadId: string, options: EditOptions): void {
    const edit = this.take(threadId, options);
    if (!edit) return;
    const { conversation, screen, replacements } = this.parts;
    if (!replacements.onReplaceAccepted({ ...edit.notice, expectedText: text })) return;

    const { agentId, threadId: editedThreadId } = edit.notice;
    const shown = conversation.getState();
    const isShown = shown.agentId === agentId && shown.threadId === editedThreadId;
    const { optimisticMessages } = planEdit(shown.messages, text, options) ?? edit.plan;
    if (isShown) {
      screen.stickToBottom();
      screen.animateNextLayout();
      conversation.setState({ messages: [...optimisticMessages, createLoadingMessage()], questions: [] });
    }
    changeThreadMessages(agentId, editedThreadId, () =>
      optimisticMessages.filter(({ loading, localOnly }) => !loading && !localOnly),
    );
  }

  /** Nobody knows whether the server has taken the edit. */
  doubt(text: string, threadId: string, options: EditOptions): void {
    const edit = this.take(threadId, options);
    if (edit) this.parts.replacements.onReplaceUncertain({ ...edit.notice, expectedText: text });
  }

  fail(options: EditOptions, failure: ChatSendFailure): void {
    const { replacements, conversation } = this.parts;
    const { replaceMessageId } = options;
    const shown = conversation.getState();
    const { agentId, threadId } = this.pending?.notice ?? shown;
    const replacementTransactionId = transactionIdOf(threadId, options);
    if (!failure.accepted) this.take(threadId, options);

    const edit = { replaceMessageId, replacementTransactionId };
    if (failure.requestStarted === false) replacements.onReplaceAborted({ agentId, threadId, ...edit });
    else replacements.onReplaceFailed({ ...failure, ...edit });
  }

  /** The pending edit, if it is this one. Afterwards there is none. */
  private take(threadId: string, options: EditOptions) {
    const edit = this.pending;
    if (edit?.notice.replacementTransactionId !== transactionIdOf(threadId, options)) return undefined;
    this.pending = undefined;
    return edit;
  }
}

const transactionIdOf = (threadId: string, { replaceMessageId, replacementTransactionId }: EditOptions) =>
  replacementTransactionId || `${threadId}:${replaceMessageId}`;

const findQuestion = (rows: Rows, { replaceMessageId }: EditOptions) =>
  rows.find((row) => getAgentMessageServerId(row) === replaceMessageId);

function planEdit(rows: Rows, text: string, options: EditOptions): MessageEditPlan | undefined {
  const question = findQuestion(rows, options);
  return (question && buildMessageEditPlan(rows, question, text)) || undefined;
}
