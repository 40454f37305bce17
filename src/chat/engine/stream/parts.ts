import { logFailure } from '@/core/logs/logFailure';
import type { ChatWorld } from '../ChatWorld';
import type { Conversation } from '../Conversation';
import type { ChatEngineCallbacks, ChatScreenPort } from '../ports';
import type { ChatSendFailure } from '../sending';

/** What the engine works with. The callbacks tell whoever keeps the messages. */
export interface AgentChatParts extends ChatEngineCallbacks {
  conversation: Conversation;
  world: ChatWorld;
  screen: Pick<ChatScreenPort, 'stream'>;
}

/** After so long without a word a connection counts as dead. */
export const SILENCE_LIMIT_MS = 180_000;
/** Between the last event and the reload. */
export const SETTLING_MS = 100;

export const NOT_SENT: ChatSendFailure = { accepted: false, definitive: true, requestStarted: false };

/** Whoever keeps the messages may fail; the reply goes on. */
export function tell<T>(listener: () => T): T | undefined {
  try {
    return listener();
  } catch (error) {
    logFailure('[useAgentChat] Callback failed:', error);
    return undefined;
  }
}
