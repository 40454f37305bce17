import { logFailure } from '@/core/logs/logFailure';
import type { ChatWorld } from '../ChatWorld';
import type { Conversation } from '../Conversation';
import {
  bumpThreadMessageSyncEpoch,
  clearThreadMessageReplacementLease,
  doesThreadMessageReplacementLeaseMatch,
  isThreadMessageReplacementActive,
  isThreadMessageSyncEpochCurrent,
  onThreadFenceChange,
  releaseThreadMessageSyncOwner,
  setThreadMessageReplacementLease,
} from '../messageSyncFence';
import type { ReplacementNotice } from '../sending';
import { EditsOfUser } from './EditsOfUser';
import {
  readReplacementRecords,
  type MessageReplacementRecord,
  type ReplacementState,
} from './replacementRecord';
import { saveReplacements } from './replacementStorage';

interface Parts {
  conversation: Conversation;
  world: ChatWorld;
  /** Another screen has settled an edit of the shown thread, and has its messages to itself. */
  onSettledElsewhere?(): void;
}

/** Another chat screen is at work on a stored edit. */
class MessageReplacementLeaseConflictError extends Error {
  override readonly name = 'MessageReplacementLeaseConflictError';
}

let screens = 0;

/**
 * The edits of one chat screen that aren't settled, one for each thread at most. They keep their threads fenced off, and
 * outlive the app: the stored ones come back before anything else may touch a conversation.
 */
export class PendingEdits {
  /** How the fence knows this screen. */
  readonly ownerId: string;
  private readonly records = new Map<string, MessageReplacementRecord>();
  private readonly stored: EditsOfUser;
  private isDisposed = false;
  private readonly stopListening: (() => void)[];
  private readonly listeners = new Set<() => void>();

  constructor(private readonly parts: Parts) {
    this.ownerId = `agent_chat_${parts.world.clock.now()}_${++screens}`;
    this.stored = new EditsOfUser({
      world: parts.world,
      take: (stored) => this.take(stored),
      release: () => this.releaseAll(),
      onChange: () => this.tell(),
    });
    this.stopListening = [
      parts.conversation.subscribe(() => this.publish()),
      onThreadFenceChange((change, ownerId) => {
        if (change === 'orphaned') void this.stored.readAgain();
        const wasLocked = parts.conversation.getState().isReplacementActive;
        this.tell();
        const isFree = wasLocked && !parts.conversation.getState().isReplacementActive;
        if (isFree && ownerId !== this.ownerId) parts.onSettledElsewhere?.();
      }),
    ];
    this.stored.start();
  }

  /** The edits stay stored and fenced off, for the next screen. */
  dispose(): void {
    this.isDisposed = true;
    for (const stop of this.stopListening) stop();
    this.stored.dispose();
    releaseThreadMessageSyncOwner(this.ownerId);
  }

  /** Hears of every edit that begins, ends, or changes hands. */
  listen(listener: () => void): () => void {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  }

  // What others may do meanwhile

  canStartMessageSync(): boolean {
    return this.stored.isReady();
  }

  canApplyOrdinaryMessageSync(agentId: string, threadId: string, epoch: number): boolean {
    const isCurrent = isThreadMessageSyncEpochCurrent(agentId, threadId, epoch);
    return isCurrent && !this.isReplacementActive(agentId, threadId);
  }

  isReplacementActive(agentId: string, threadId: string): boolean {
    return this.of(threadId)?.agentId === agentId || isThreadMessageReplacementActive(agentId, threadId);
  }

  // The edits

  of(threadId: string): MessageReplacementRecord | undefined {
    return this.records.get(threadId);
  }

  find(isWanted: (record: MessageReplacementRecord) => boolean): MessageReplacementRecord | undefined {
    return [...this.records.values()].find(isWanted);
  }

  /** It is still the thread's edit, and this screen the one to settle it. */
  isHeld({ agentId, threadId, transactionId }: MessageReplacementRecord): boolean {
    const isNewest = this.of(threadId)?.transactionId === transactionId;
    return isNewest && doesThreadMessageReplacementLeaseMatch(agentId, threadId, transactionId, this.ownerId);
  }

  /** False when the thread is taken: by another edit, or by another screen. */
  setReplacementState(notice: ReplacementNotice, state: ReplacementState): boolean {
    const { agentId, threadId, replaceMessageId, replacementTransactionId: transactionId } = notice;
    // Late work of a screen that has gone would keep the thread from the next one for good.
    if (this.isDisposed || !agentId || !threadId || !replaceMessageId || !transactionId) return false;
    const known = this.of(threadId);
    const same = known?.transactionId === transactionId ? known : undefined;
    const isFenced =
      (same && this.isHeld(same)) ||
      setThreadMessageReplacementLease(agentId, threadId, transactionId, this.ownerId);
    if (!isFenced) return false;

    if (!same) bumpThreadMessageSyncEpoch(agentId, threadId);
    this.records.set(threadId, {
      transactionId,
      agentId,
      threadId,
      replaceMessageId,
      expectedText: notice.expectedText.trim(),
      state,
      observedProcessing: same?.observedProcessing ?? false,
      streamCompleted: same?.streamCompleted ?? false,
      createdAt: same?.createdAt ?? this.parts.world.clock.now(),
    });
    this.tell();
    return true;
  }

  /** Also stores it. */
  change(
    { threadId, transactionId }: MessageReplacementRecord,
    changes: Partial<Pick<MessageReplacementRecord, 'state' | 'observedProcessing' | 'streamCompleted'>>,
  ): void {
    const record = this.of(threadId);
    if (record?.transactionId !== transactionId) return;
    this.records.set(threadId, { ...record, ...changes });
    this.persist();
  }

  /** Frees the thread. */
  end(record: MessageReplacementRecord): void {
    this.records.delete(record.threadId);
    this.release(record);
    this.tell();
  }

  /** Goes on at once. What can't be written now is written with the next change. */
  persist(): void {
    if (this.isDisposed || !this.stored.isStillThere()) return;
    saveReplacements(this.stored.restoredUserId, [...this.records.values()]).catch((error) =>
      logFailure('[agentChat] Failed to persist message replacement state:', error),
    );
  }

  /** Fails unless the edits are stored, and the screen is still there. */
  async persistStrictly(): Promise<void> {
    if (!this.stored.isStillThere()) throw new Error('Cannot persist message replacement without a user');
    await saveReplacements(this.stored.restoredUserId, [...this.records.values()], () => {
      if (this.isDisposed) throw new Error('Chat instance unmounted before persistence');
    });
  }

  /** All of them or none: where another screen holds one, it has them all. */
  private take(stored: string | null): void {
    const taken: MessageReplacementRecord[] = [];
    for (const record of readReplacementRecords(stored, this.parts.world.clock.now())) {
      const { agentId, threadId, transactionId } = record;
      if (this.isHeld(record)) continue;
      if (!setThreadMessageReplacementLease(agentId, threadId, transactionId, this.ownerId)) {
        for (const one of taken) {
          this.records.delete(one.threadId);
          clearThreadMessageReplacementLease(one.agentId, one.threadId, one.transactionId, this.ownerId);
        }
        throw new MessageReplacementLeaseConflictError(
          'Persisted message replacement is owned by another chat instance',
        );
      }
      bumpThreadMessageSyncEpoch(agentId, threadId);
      this.records.set(threadId, record);
      taken.push(record);
    }
  }

  private releaseAll(): void {
    const records = [...this.records.values()];
    this.records.clear();
    for (const record of records) this.release(record);
  }

  private release({ agentId, threadId, transactionId }: MessageReplacementRecord): void {
    clearThreadMessageReplacementLease(agentId, threadId, transactionId, this.ownerId);
    bumpThreadMessageSyncEpoch(agentId, threadId);
  }

  private tell(): void {
    this.publish();
    this.listeners.forEach((listener) => listener());
  }

  /** For what the screen draws. */
  private publish(): void {
    const { conversation } = this.parts;
    const shown = conversation.getState();
    const canStartMessageSync = this.canStartMessageSync();
    const isReplacementActive = this.isReplacementActive(shown.agentId, shown.threadId);
    const isNew =
      canStartMessageSync !== shown.canStartMessageSync || isReplacementActive !== shown.isReplacementActive;
    if (isNew) conversation.setState({ canStartMessageSync, isReplacementActive });
  }
}
