import { chatWorld } from '../ChatWorld';
import { useAgentsStore } from '../useAgentsStore';

/**
 * One visit to the matches, and what the agents store remembers for it: the thread of each match that was asked about.
 * It lasts as long as a screen of the matches, or a chat that was opened from there, holds on to it.
 */

let activeSessionId = '';
let lastNumber = 0;
/** How many screens hold on to a session. No entry for none. */
const holders = new Map<string, number>();
/** Calls off the end of a session that nobody holds any more. */
const endings = new Map<string, () => void>();

/** The visit that is under way, or else a new one. */
export function getActiveRelationshipMatchChatSessionId(): string {
  activeSessionId ||= `relationship_match_chat_${chatWorld.clock.now()}_${++lastNumber}`;
  return activeSessionId;
}

/**
 * Holds on to a session until the answer is called. Who only joins never brings back one that has ended, nor one beside
 * a newer visit.
 */
export function retainRelationshipMatchChatSession(sessionId: string, { joinOnly = false } = {}): () => void {
  const isKnown = sessionId === activeSessionId || holders.has(sessionId) || endings.has(sessionId);
  const isJoinable = isKnown && (!activeSessionId || activeSessionId === sessionId);
  if (!sessionId || (joinOnly && !isJoinable)) return () => undefined;

  endings.get(sessionId)?.();
  endings.delete(sessionId);
  activeSessionId ||= sessionId;
  holders.set(sessionId, (holders.get(sessionId) ?? 0) + 1);
  useAgentsStore.getState().registerRelationshipMatchChatSession(sessionId);

  let isHeld = true;
  return () => {
    if (isHeld) release(sessionId);
    isHeld = false;
  };
}

function release(sessionId: string): void {
  const others = (holders.get(sessionId) ?? 1) - 1;
  if (others > 0) return void holders.set(sessionId, others);
  holders.delete(sessionId);
  // A screen that takes the place of another lets go before the other takes hold.
  const callOff = chatWorld.clock.after(0, () => {
    endings.delete(sessionId);
    useAgentsStore.getState().clearRelationshipMatchChatSession(sessionId);
    if (activeSessionId === sessionId) activeSessionId = '';
  });
  endings.set(sessionId, callOff);
}
