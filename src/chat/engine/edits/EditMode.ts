import type { ChatWorld } from '../ChatWorld';
import { changeMessages, type Conversation } from '../Conversation';
import type { ChatEngine, ChatScreenPort } from '../ports';
import { rowText, uniqueId } from '../rows';
import type { ChatSendOptions } from '../sending';
import type { AgentMessage } from '../types';
import {
  buildMessageEditPlan,
  getAgentMessageServerId,
  getTurnStart,
  isUserText,
  toResourcePart,
} from './messageEdit';
import { getMessageRowKey } from './rowStates';
import { findServerCopy } from './serverCopy';
import { canSendMessage, canSubmitEdit } from './workGates';

interface Parts {
  conversation: Conversation;
  world: ChatWorld;
  chat: Pick<ChatEngine, 'send'>;
  screen: Pick<
    ChatScreenPort,
    'getText' | 'setText' | 'toast' | 'translate' | 'trackEvent' | 'dismissKeyboard'
  >;
  isAuthenticated(): boolean;
  onSignInNeeded(): void;
  /** A thread whose reply the user has stopped is followed again. */
  onSubmit(threadId: string): void;
}

/** A question of the user is in the composer again. What stood there before comes back in the end. */
export class EditMode {
  private textBefore: string | null = null;
  /** The user wanted out while the edit was being submitted. */
  private isCancelWanted = false;
  private editedThreadId = '';
  private readonly stopListening: () => void;

  constructor(private readonly parts: Parts) {
    this.stopListening = parts.conversation.subscribe(() => this.follow());
  }

  dispose(): void {
    this.stopListening();
  }

  beginMessageEdit = (message: AgentMessage): void => {
    const { conversation, screen } = this.parts;
    if (!this.parts.isAuthenticated()) return this.parts.onSignInNeeded();
    const key = getMessageRowKey(message);
    const text = rowText(message);
    if (!canSendMessage(conversation.getState()) || !key || !isUserText(message) || !text.trim()) return;
    this.textBefore = screen.getText();
    this.isCancelWanted = false;
    this.editedThreadId = conversation.getState().threadId;
    screen.setText(text);
    conversation.setState({ editedRowKey: key, isSubmittingEdit: false });
    screen.trackEvent('CHAT_CLICK_EDIT_MESSAGE');
  };

  /** False while the edit is being submitted: it then closes once that has ended. */
  cancelMessageEdit = (dismissKeyboard: boolean): boolean => {
    const { editedRowKey, isSubmittingEdit } = this.parts.conversation.getState();
    if (!editedRowKey) return false;
    if (isSubmittingEdit) {
      this.isCancelWanted = true;
      return false;
    }
    this.endMessageEdit(dismissKeyboard);
    this.parts.screen.trackEvent('CHAT_CANCEL_EDIT_MESSAGE');
    return true;
  };

  endMessageEdit = (dismissKeyboard: boolean): void => {
    const { conversation, screen, world } = this.parts;
    const { textBefore } = this;
    this.textBefore = null;
    this.isCancelWanted = false;
    conversation.setState({ editedRowKey: '', isSubmittingEdit: false });
    if (textBefore !== null) screen.setText(textBefore);
    if (!dismissKeyboard) return;
    world.clock.after(0, () => {
      if (!conversation.getState().editedRowKey) screen.dismissKeyboard();
    });
  };

  /** The question that is being edited, as it stands in the conversation. */
  getEditedMessage(): AgentMessage | undefined {
    const { messages, editedRowKey } = this.parts.conversation.getState();
    return editedRowKey ? messages.find((row) => getMessageRowKey(row) === editedRowKey) : undefined;
  }

  /** Settles with the send. Where nothing was sent the edit stays open, with all that the user has written. */
  submitMessageEdit = async (message: AgentMessage, newText: string): Promise<void> => {
    const { conversation } = this.parts;
    const text = newText.trim();
    const state = conversation.getState();
    if (!text || text === rowText(message).trim() || !canSubmitEdit(state)) return;
    if (!this.parts.isAuthenticated()) return this.parts.onSignInNeeded();

    this.parts.onSubmit(state.threadId);
    conversation.setState({ isSending: true, isSubmittingEdit: true });
    try {
      const question = getAgentMessageServerId(message) ? message : await this.adoptServerId(message);
      const options = question ? this.planReplacement(question, text) : this.planNewQuestion(message, text);
      if (!options) return this.tellFailure();
      this.parts.screen.trackEvent('CHAT_SUBMIT_EDIT_MESSAGE');
      if (await this.parts.chat.send(text, state.threadId, options)) this.endMessageEdit(this.isCancelWanted);
    } finally {
      conversation.setState({ isSending: false, isSubmittingEdit: false });
      if (this.isCancelWanted) this.cancelMessageEdit(true);
    }
  };

  /** The server may have taken a question that was stopped, or seemed to fail, a moment ago. */
  private async adoptServerId(message: AgentMessage): Promise<AgentMessage | undefined> {
    const { conversation, world } = this.parts;
    const copy = await findServerCopy(world, conversation, message);
    if (!copy) return undefined;
    const key = getMessageRowKey(message);
    const question = { ...copy, clientId: message.clientId };
    changeMessages(conversation, (rows) =>
      rows.map((row) => (getMessageRowKey(row) === key ? question : row)),
    );
    return question;
  }

  private planReplacement(message: AgentMessage, text: string): ChatSendOptions | undefined {
    const { conversation, world } = this.parts;
    const { messages, threadId, hasMoreBefore: hasMoreMessagesBefore } = conversation.getState();
    const plan = buildMessageEditPlan(messages, message, text, { hasMoreMessagesBefore });
    if (!plan || !threadId) return undefined;
    return {
      replaceMessageId: plan.replaceMessageId,
      messages: plan.replacementInput,
      replacementTransactionId: uniqueId('replace', threadId, world.clock.now()),
    };
  }

  /** The server doesn't have the question: it is asked anew, in place of its rows. */
  private planNewQuestion(message: AgentMessage, text: string): ChatSendOptions | undefined {
    const { messages } = this.parts.conversation.getState();
    const key = getMessageRowKey(message);
    const index = key ? messages.findIndex((row) => getMessageRowKey(row) === key) : -1;
    if (index < 0) return undefined;
    const turn = messages.slice(getTurnStart(messages, index), index + 1);
    const replaceLocalClientIds = turn.flatMap(({ clientId }) => clientId || []);
    if (replaceLocalClientIds.length === 0) return undefined;
    return {
      messages: [...turn.slice(0, -1).flatMap(toResourcePart), { type: 'TEXT', text }],
      replaceLocalClientIds,
    };
  }

  private tellFailure(): void {
    const { screen } = this.parts;
    screen.toast('error', screen.translate('agent:tool.editFailed'));
  }

  /** Nobody edits a question that is no longer there. While it is being sent, its rows are being replaced. */
  private follow(): void {
    const { editedRowKey, threadId, isSubmittingEdit } = this.parts.conversation.getState();
    if (isSubmittingEdit) return;
    if (editedRowKey && (threadId !== this.editedThreadId || !this.getEditedMessage()))
      this.endMessageEdit(true);
  }
}
