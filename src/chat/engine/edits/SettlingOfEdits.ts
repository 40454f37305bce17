import { logFailure } from '@/core/logs/logFailure';
import { askForThread } from '../askForThread';
import { onReturn, type ChatWorld } from '../ChatWorld';
import type { Conversation } from '../Conversation';
import type { MessageSync } from '../ports';
import { ReplacementSnapshotPendingError } from './messageEdit';
import type { PendingEdits } from './PendingEdits';
import type { MessageReplacementRecord } from './replacementRecord';

const FIRST_PAUSE_MS = 3000;
const LONGEST_PAUSE_MS = 30_000;
/** By then an edit that the server lacks, and isn't working on, won't come any more. */
const GIVE_UP_AFTER_MS = 10 * 60 * 1000;

interface Parts {
  conversation: Conversation;
  world: ChatWorld;
  pending: PendingEdits;
  sync: Pick<MessageSync, 'updateMessagesFromServer'>;
  /** The server never took the edit. */
  onGivenUp(): void;
  /** The server may still be at the reply, and nobody follows that. */
  onSettled(): void;
}

/**
 * Asks the server again and again what has become of an edit, at ever longer distances, for as long as nothing else goes on
 * in the conversation. That of the shown thread comes first. The others may keep a chat above this one from opening.
 */
export class SettlingOfEdits {
  /** The edit that is being asked for; empty for none. */
  private transactionId = '';
  private attempts = 0;
  private callOff = () => {};
  private readonly stopListening: (() => void)[];

  constructor(private readonly parts: Parts) {
    this.stopListening = [
      parts.conversation.subscribe(() => this.follow()),
      parts.pending.listen(() => this.follow()),
      onReturn(parts.world, () => {
        this.attempts = 0;
        if (this.transactionId) this.schedule(this.transactionId);
      }),
    ];
    this.follow();
  }

  dispose(): void {
    for (const stop of this.stopListening) stop();
    this.callOff();
    this.transactionId = '';
  }

  /** The edit has failed: the messages of the server come back. */
  takeBack(record: MessageReplacementRecord): Promise<void> {
    const { pending, sync } = this.parts;
    if (record.state !== 'restoring') pending.change(record, { state: 'restoring' });
    return sync.updateMessagesFromServer(record.threadId, {
      authoritative: true,
      agentIdOverride: record.agentId,
      replacementRecoveryTransactionId: record.transactionId,
      activateThread: false,
    });
  }

  /** Changes that don't matter here must not put the next attempt off. */
  private follow(): void {
    const record = this.getActiveRecord();
    if (!record) this.attempts = 0;
    const transactionId = record && this.isQuiet() ? record.transactionId : '';
    if (transactionId === this.transactionId) return;
    this.callOff();
    this.transactionId = transactionId;
    if (transactionId) this.schedule(transactionId);
  }

  private isQuiet(): boolean {
    const { reply, isSending, isDeleting, canStartMessageSync } = this.parts.conversation.getState();
    const isReplying = reply.disableBottomInput || reply.hasStreamingText || reply.thinking !== 'end';
    return canStartMessageSync && !isReplying && !isSending && !isDeleting;
  }

  /** Of those that are this screen's to settle. */
  private getActiveRecord(): MessageReplacementRecord | undefined {
    const { conversation, pending } = this.parts;
    const shown = pending.of(conversation.getState().threadId);
    return shown && pending.isHeld(shown) ? shown : pending.find((record) => pending.isHeld(record));
  }

  private schedule(transactionId: string): void {
    this.callOff();
    const pause = Math.min(FIRST_PAUSE_MS * 2 ** Math.min(this.attempts++, 4), LONGEST_PAUSE_MS);
    this.callOff = this.parts.world.clock.after(pause, () => void this.attempt(transactionId));
  }

  private async attempt(transactionId: string): Promise<void> {
    const record = this.getActiveRecord();
    try {
      if (record) await this.settle(record);
      if (record && !this.parts.pending.of(record.threadId)) this.parts.onSettled();
    } catch (error) {
      if (!(error instanceof ReplacementSnapshotPendingError)) {
        logFailure('[agentChat] Failed to sync pending message replacement:', error);
      }
    }
    // Also after a failure of another kind: nobody else would free the thread.
    if (this.transactionId === transactionId && this.getActiveRecord()) this.schedule(transactionId);
  }

  private async settle(record: MessageReplacementRecord): Promise<void> {
    if (record.state === 'restoring') return this.takeBack(record);
    // Asked first: a reply that ends between the two questions is then found by the second.
    const mayGiveUp = this.isOld(record) && (await this.isIdle(record));
    try {
      await this.parts.sync.updateMessagesFromServer(record.threadId, {
        authoritative: true,
        agentIdOverride: record.agentId,
        replaceMessageId: record.replaceMessageId,
        replacementTransactionId: record.transactionId,
        expectedReplacementText: record.expectedText,
        activateThread: false,
        replacementStreamCompleted: record.streamCompleted,
        replacementObservedProcessing: record.observedProcessing,
      });
    } catch (error) {
      const isLacking = error instanceof ReplacementSnapshotPendingError;
      if (!isLacking || !mayGiveUp || !this.parts.pending.isHeld(record)) throw error;
      // Where the new question is there, and only its answer is missing, the edit hasn't failed.
      const { identityMode, targetTextMatches } = error.inspection;
      if (identityMode === 'pending' && !targetTextMatches) this.parts.onGivenUp();
      await this.takeBack(record);
    }
  }

  /** Either way: a clock that was set back must not lock a thread. */
  private isOld = ({ createdAt }: MessageReplacementRecord) =>
    Math.abs(this.parts.world.clock.now() - createdAt) >= GIVE_UP_AFTER_MS;

  private async isIdle({ agentId, threadId }: MessageReplacementRecord): Promise<boolean> {
    const thread = await askForThread(this.parts.world, agentId, threadId);
    return thread?.status !== 'PROCESSING';
  }
}
