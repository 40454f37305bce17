import { logFailure } from '@/core/logs/logFailure';
import { updateThreadCache } from '@/core/storage/chatListCache';
import type { ChatWorld } from '../ChatWorld';
import { changeMessages, type Conversation } from '../Conversation';
import {
  claimAuthoritativeThreadMessageSync,
  getThreadMessageSyncEpoch,
  releaseAuthoritativeThreadMessageSync,
} from '../messageSyncFence';
import type { MessageSync } from '../ports';
import { withoutLoading, type Rows } from '../rows';
import type { MessageSyncOptions } from '../sending';
import { putThreadMessages, threadHeading, loadedMessages } from '../threadLists';
import type { AgentMessage, AgentThread } from '../types';
import {
  getAgentMessageServerId,
  inspectMessageReplacementSnapshot,
  isReplacementSnapshotPendingError,
  ReplacementSnapshotPendingError,
} from './messageEdit';
import {
  findDeleted,
  findServerCopies,
  keepKnownRows,
  mergeMessageRows,
  sortMessagesByTime,
  timesOnScreen,
  withClientIds,
  withPreserved,
  withUnsent,
} from './messageRows';
import { loadAllMessages, loadMessagePage, MESSAGE_PAGE } from './messagePages';
import type { PendingEdits } from './PendingEdits';
import { settleEditFirst } from './settleEditFirst';
import { reloadThreads, upsertThread } from './threadUpdates';
import { isBusy } from './workGates';

interface Parts {
  conversation: Conversation;
  world: ChatWorld;
  pending: PendingEdits;
}

/** After a reload that failed. Together they outlast a ride through a tunnel. */
const PAUSES_MS = [3000, 6000, 12_000, 24_000, 48_000];

/** One reload of a thread. */
interface Reload {
  agentId: string;
  threadId: string;
  userId: string;
  options: MessageSyncOptions;
  /** To be asked after every wait: an edit, a deletion or a sign-out may have overtaken the answer. */
  mayWrite: () => boolean;
}

/**
 * Keeps the messages on the screen, in the agents store and in the cache in step with the server. Mostly the newest
 * messages join those that are here. After an edit or a deletion the server's whole thread takes their place.
 */
export class MessageSyncer implements MessageSync {
  private callOffRetry = () => {};
  private isDisposed = false;

  constructor(private readonly parts: Parts) {}

  /** What happened here shows in the lists of conversations. */
  dispose(): void {
    this.isDisposed = true;
    this.callOffRetry();
    const { conversation, world } = this.parts;
    void reloadThreads(world, conversation.getState().agentId);
  }

  upsertThreadInStore = (thread: AgentThread): void => {
    const { conversation, world } = this.parts;
    upsertThread(conversation.getState().agentId, thread, world.userId());
  };

  updateMessagesFromServer = (threadId: string, options: MessageSyncOptions = {}): Promise<void> =>
    this.reload(threadId, options, 0);

  private async reload(threadId: string, given: MessageSyncOptions, failures: number): Promise<void> {
    const { pending } = this.parts;
    const options = settleEditFirst(threadId, given, this.parts);
    const reload = this.prepare(threadId, options);
    if (!reload.agentId || !threadId || !reload.mayWrite()) return;

    const transactionId = transactionOf(options);
    const claim = [reload.agentId, threadId, transactionId, pending.ownerId] as const;
    if (transactionId && !claimAuthoritativeThreadMessageSync(...claim)) return;
    try {
      await (options.authoritative ? this.takeWholeThread(reload) : this.addNewest(reload));
      this.callOffRetry();
    } catch (error) {
      if (!isReplacementSnapshotPendingError(error)) logFailure('更新消息失败:', error);
      if (options.authoritative) throw error;
      this.tryLater(threadId, given, failures);
    } finally {
      if (transactionId) releaseAuthoritativeThreadMessageSync(...claim);
    }
  }

  /** Nobody else asks again: an answer that has come to its end would stay away until the next question. */
  private tryLater(threadId: string, options: MessageSyncOptions, failures: number): void {
    const { conversation, world } = this.parts;
    const pause = PAUSES_MS[failures];
    this.callOffRetry();
    if (pause === undefined || this.isDisposed) return;
    this.callOffRetry = world.clock.after(pause, () => {
      if (conversation.getState().threadId !== threadId) return;
      // It fails only where an edit has come in between, which then sees to the thread itself.
      this.reload(threadId, options, failures + 1).catch(() => {});
    });
  }

  private prepare(threadId: string, options: MessageSyncOptions): Reload {
    const { conversation, world, pending } = this.parts;
    const agentId = options.agentIdOverride || conversation.getState().agentId;
    const epoch = getThreadMessageSyncEpoch(agentId, threadId);
    const userId = world.userId();
    const transactionId = transactionOf(options);
    const isOwner = (): boolean => {
      if (!transactionId) {
        return pending.canStartMessageSync() && pending.canApplyOrdinaryMessageSync(agentId, threadId, epoch);
      }
      const record = pending.of(threadId);
      if (record?.transactionId !== transactionId || record.agentId !== agentId) return false;
      const isMeant = options.replacementTransactionId
        ? record.state !== 'restoring' && record.replaceMessageId === options.replaceMessageId
        : record.state === 'restoring';
      return isMeant && pending.isHeld(record);
    };
    return { agentId, threadId, userId, options, mayWrite: () => world.userId() === userId && isOwner() };
  }

  private async addNewest(reload: Reload): Promise<void> {
    const { agentId, threadId, options, mayWrite } = reload;
    const known = [...loadedMessages(agentId, threadId), ...this.getShown(reload)];
    const server = await loadMessagePage(this.parts.world, reload, { preferPrimary: true });
    const { preservedMessages = [] } = options;
    if (!mayWrite()) return;
    if (server.length === 0 && preservedMessages.length === 0) {
      // An empty answer takes nothing away.
      const shown = withoutLoading(this.getShown(reload));
      return this.show(reload, this.markUnsent(shown), false);
    }

    const isWhole = server.length < MESSAGE_PAGE;
    const isGone = findDeleted(known, server, isWhole);
    const areHere = (rows: Rows) => withoutLoading(rows).filter((row) => !isGone(row));
    const shown = withPreserved(areHere(this.getShown(reload)), preservedMessages);
    // Only the screen knows what has become of a question that the server lacks.
    const stored = areHere(loadedMessages(agentId, threadId)).filter(
      (row) => shown.length === 0 || getAgentMessageServerId(row),
    );
    // Each list by itself: only within one does the order of the rows tell something.
    const copies = new Map([...findServerCopies(stored, server), ...findServerCopies(shown, server)]);
    const unknown = mergeMessageRows(
      stored.filter((row) => !copies.has(row)),
      shown.filter((row) => !copies.has(row)),
    );
    const local = this.markUnsent(unknown);
    const kept = local.filter(({ localOnly }) => !localOnly);
    const rows = mergeMessageRows(local, withClientIds(server, copies));
    const times = timesOnScreen(shown, copies);
    this.show(reload, sortMessagesByTime(rows, times), isWhole);
    await this.keep(reload, sortMessagesByTime(mergeMessageRows(kept, server), times));
  }

  /** While a turn runs, its question may still be on its way. */
  private markUnsent(rows: Rows): Rows {
    const { conversation, world } = this.parts;
    return isBusy(conversation.getState()) ? rows : withUnsent(rows, world.clock.now());
  }

  private async takeWholeThread(reload: Reload): Promise<void> {
    const { options, mayWrite } = reload;
    const loaded = await loadAllMessages(this.parts.world, reload, mayWrite);
    if (!loaded) return;
    const server = mergeMessageRows([], loaded);
    if (options.replacementTransactionId) {
      const inspection = inspectMessageReplacementSnapshot(
        server,
        options.replaceMessageId ?? '',
        options.expectedReplacementText ?? '',
        {
          allowRecreatedId: true,
          streamCompleted: options.replacementStreamCompleted,
          observedProcessing: options.replacementObservedProcessing,
        },
      );
      if (!inspection.visible) throw new ReplacementSnapshotPendingError(inspection);
    }

    const { preservedMessages = [] } = options;
    const shown = withPreserved(withoutLoading(this.getShown(reload)), preservedMessages);
    const copies = findServerCopies(shown, server);
    const preserved = preservedMessages.filter((row) => shown.includes(row) && !copies.has(row));
    const rows = mergeMessageRows(withClientIds(server, copies), preserved);
    this.show(reload, sortMessagesByTime(rows, timesOnScreen(shown, copies)), true);
    await this.keep(reload, server);
    if (transactionOf(options) && mayWrite()) this.endEdit(reload);
  }

  private endEdit({ threadId }: Reload): void {
    const { pending } = this.parts;
    const record = pending.of(threadId);
    if (!record) return;
    pending.end(record);
    pending.persist();
  }

  private getShown({ agentId, threadId }: Reload): Rows {
    const shown = this.parts.conversation.getState();
    return shown.agentId === agentId && shown.threadId === threadId ? shown.messages : [];
  }

  /** `isWhole`: the server has no older ones. The first question can only be edited once that is known. */
  private show({ agentId, threadId }: Reload, messages: Rows, isWhole: boolean): void {
    const { conversation } = this.parts;
    const shown = conversation.getState();
    if (shown.agentId !== agentId || shown.threadId !== threadId) return;
    if (isWhole && shown.hasMoreBefore) conversation.setState({ hasMoreBefore: false });
    // A reply that is on its way keeps its place.
    const waiting = isBusy(shown) ? shown.messages.filter(({ loading }) => loading) : [];
    changeMessages(conversation, (rows) => keepKnownRows([...messages, ...waiting], rows));
  }

  private keep({ agentId, threadId, userId, mayWrite }: Reload, messages: readonly AgentMessage[]) {
    putThreadMessages(agentId, threadId, messages);
    const { threadTitle, isTopicThread } = threadHeading(agentId, threadId);
    return updateThreadCache(agentId, threadId, threadTitle, isTopicThread, messages, userId, mayWrite);
  }
}

const transactionOf = (options: MessageSyncOptions): string =>
  options.replacementTransactionId || options.replacementRecoveryTransactionId || '';
