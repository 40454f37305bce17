import type { Conversation } from '../Conversation';
import type { ChatEngine } from '../ports';

/** Who turns to another thread leaves the reply to the server. The first question making its thread is no such turn. */
export const stopReplyOnThreadSwitch = (
  conversation: Conversation,
  chat: Pick<ChatEngine, 'stop'>,
): (() => void) =>
  conversation.subscribe(({ threadId }, before) => {
    if (threadId && before.threadId && threadId !== before.threadId) chat.stop();
  });
