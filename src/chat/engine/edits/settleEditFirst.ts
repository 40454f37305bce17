import type { Conversation } from '../Conversation';
import type { MessageSyncOptions } from '../sending';
import type { PendingEdits } from './PendingEdits';

/**
 * What a reload of the thread has to do. While an edit isn't settled, a reload for any other purpose settles the edit: it
 * is confirmed, or, where it has failed, the server's messages come back. What the caller has seen of the edit is kept.
 */
export function settleEditFirst(
  threadId: string,
  options: MessageSyncOptions,
  { conversation, pending }: { conversation: Conversation; pending: PendingEdits },
): MessageSyncOptions {
  const record = pending.of(threadId);
  const named = options.replacementTransactionId || options.replacementRecoveryTransactionId;
  const agentId = options.agentIdOverride || conversation.getState().agentId;
  // Somebody has settled the edit already, perhaps while its reply was still being typed out.
  if (!record && named) {
    const { agentIdOverride, activateThread, preservedMessages } = options;
    return { agentIdOverride, activateThread, preservedMessages };
  }
  if (!record || (named ? record.transactionId !== named : record.agentId !== agentId)) return options;

  const observedProcessing = record.observedProcessing || !!options.replacementObservedProcessing;
  const streamCompleted = record.streamCompleted || !!options.replacementStreamCompleted;
  if (observedProcessing !== record.observedProcessing || streamCompleted !== record.streamCompleted) {
    pending.change(record, { observedProcessing, streamCompleted });
  }

  const { transactionId, replaceMessageId, expectedText, state } = record;
  const settling = { authoritative: true, agentIdOverride: record.agentId, activateThread: false };
  const seen = {
    replacementObservedProcessing: observedProcessing,
    replacementStreamCompleted: streamCompleted,
  };
  if (state === 'restoring') {
    return named ? options : { ...options, ...settling, replacementRecoveryTransactionId: transactionId };
  }
  if (named) return { ...options, agentIdOverride: record.agentId, ...seen };
  return {
    ...options,
    ...settling,
    ...seen,
    replaceMessageId,
    replacementTransactionId: transactionId,
    expectedReplacementText: expectedText,
  };
}
