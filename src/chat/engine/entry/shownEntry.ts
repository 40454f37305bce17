// What the chat screen was opened for. It is a record of the screen's own, since another screen may be opened on top.
import type { ChatEntryIntent } from '../ChatEntryIntent';
import type { Conversation } from '../Conversation';
import { useAgentsStore } from '../useAgentsStore';

/** The store's entry changes along, unless it is by now about another screen. */
export function rewriteEntry(conversation: Conversation, changes: Partial<ChatEntryIntent>): void {
  const before = conversation.getState().entry;
  const entry = { ...before, ...changes };
  conversation.setState({ entry });
  const { agentChatUserId, updateAgentChatUserId } = useAgentsStore.getState();
  if (agentChatUserId === before) updateAgentChatUserId(entry);
}

/**
 * Who comes back to the match while the visit lasts comes back to this thread, and finds an ordinary conversation there
 * once the server has accepted a question. By then the entry may be about something else than `match`.
 */
export function keepMatchThread(
  conversation: Conversation,
  match: NonNullable<ChatEntryIntent['relationshipMatch']>,
  thread: { threadId: string; accepted: boolean },
): void {
  const sessionId = match.entrySessionId.trim();
  const assetId = match.assetId.trim();
  if (!sessionId || !assetId || !thread.threadId) return;
  useAgentsStore.getState().setRelationshipMatchChatSessionThread(sessionId, assetId, thread);
  const shown = conversation.getState().entry.relationshipMatch;
  if (shown?.entrySessionId.trim() !== sessionId || shown.assetId.trim() !== assetId) return;
  rewriteEntry(conversation, {
    threadId: thread.threadId,
    newChat: false,
    ...(thread.accepted && { source: undefined, content: '' }),
  });
}

/** An emptied thread says nothing of its match. Who comes back to that finds its report and the prompt there again. */
export function forgetMatchQuestion(threadId: string): void {
  const { relationshipMatchChatSessions, setRelationshipMatchChatSessionThread } = useAgentsStore.getState();
  for (const [sessionId, threads] of Object.entries(relationshipMatchChatSessions)) {
    for (const [assetId, thread] of Object.entries(threads)) {
      if (thread.threadId === threadId)
        setRelationshipMatchChatSessionThread(sessionId, assetId, { threadId, accepted: false });
    }
  }
}
