import { logFailure } from '@/core/logs/logFailure';
import type { ChatWorld } from '../ChatWorld';
import type { Conversation } from '../Conversation';
import type { ChatScreenPort, MessageReplacements, MessageSync } from '../ports';
import type { ReplacementNotice } from '../sending';
import type { MessageRequest } from '../threads/MessageRequest';
import type { PendingEdits } from './PendingEdits';
import { SettlingOfEdits } from './SettlingOfEdits';

interface Parts {
  conversation: Conversation;
  world: ChatWorld;
  pending: PendingEdits;
  sync: Pick<MessageSync, 'updateMessagesFromServer'>;
  /** Shared with whatever else loads messages of this conversation. */
  request: MessageRequest;
  screen: Pick<ChatScreenPort, 'toast' | 'translate'>;
  /** The outcome of an edit had to be asked for. The server may still be at the reply. */
  onSettled(): void;
}

/**
 * Follows an edit from its submission until the server shows it. An answer may never come, a stream may break off, the app
 * may be closed: whatever happens, the thread stays fenced off until it is known which messages hold.
 */
export class MessageEdits implements MessageReplacements {
  private readonly settling: SettlingOfEdits;

  constructor(private readonly parts: Parts) {
    this.settling = new SettlingOfEdits({ ...parts, onGivenUp: () => this.tell('error', 'editFailed') });
  }

  dispose(): void {
    this.settling.dispose();
  }

  async onReplaceStarted(notice: ReplacementNotice): Promise<void> {
    const { conversation, pending, request } = this.parts;
    const { agentId, threadId } = conversation.getState();
    if (notice.agentId === agentId && notice.threadId === threadId) {
      request.cancel('开始编辑消息，取消当前线程的普通消息请求');
    }
    if (!pending.setReplacementState(notice, 'submitting')) {
      throw new Error('Another message replacement is already active');
    }
    try {
      await pending.persistStrictly();
    } catch (error) {
      const record = pending.of(notice.threadId);
      if (record?.transactionId === notice.replacementTransactionId) pending.end(record);
      throw error;
    }
  }

  onReplaceAccepted(notice: ReplacementNotice): boolean {
    const { pending } = this.parts;
    if (!pending.setReplacementState(notice, 'accepted')) return false;
    pending.persist();
    return true;
  }

  onReplaceUncertain(notice: ReplacementNotice): boolean {
    const { pending } = this.parts;
    if (!pending.setReplacementState(notice, 'uncertain')) return false;
    pending.persist();
    this.tell('info', 'editPending');
    return true;
  }

  /** Nothing was sent. */
  onReplaceAborted(notice: Omit<ReplacementNotice, 'expectedText'>): void {
    const { pending } = this.parts;
    const record = pending.of(notice.threadId);
    const isThis =
      record?.transactionId === notice.replacementTransactionId &&
      record.agentId === notice.agentId &&
      record.replaceMessageId === notice.replaceMessageId;
    if (!isThis || !pending.isHeld(record)) return;
    pending.end(record);
    pending.persist();
  }

  onReplaceFailed(failure: Parameters<MessageReplacements['onReplaceFailed']>[0]): void {
    const { pending } = this.parts;
    this.tell('error', 'editFailed');
    if (!failure.definitive) return;
    const { replacementTransactionId: transactionId, replaceMessageId } = failure;
    const record = pending.find((known) =>
      transactionId ? known.transactionId === transactionId : known.replaceMessageId === replaceMessageId,
    );
    if (!record || !pending.isHeld(record)) return;
    this.settling
      .takeBack(record)
      // What the server had taken of it may still show up.
      .then(() => failure.accepted && this.parts.onSettled())
      .catch((error) => logFailure('[agentChat] Failed to restore messages after edit error:', error));
  }

  private tell(kind: 'error' | 'info', text: 'editFailed' | 'editPending'): void {
    const { screen } = this.parts;
    screen.toast(kind, screen.translate(`agent:tool.${text}`));
  }
}
