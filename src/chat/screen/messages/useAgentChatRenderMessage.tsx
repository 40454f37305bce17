import type { AgentMessage } from '@/chat/engine/types';
import { ChatMessage, type MessageSurroundings } from './ChatMessage';

/** For the share card, which leaves the actions out. */
export interface RenderMessageOptions {
  showBottomActions?: boolean;
  pictureWidth?: number;
}

export type RenderMessage = (message: AgentMessage, options?: RenderMessageOptions) => React.ReactNode;

/** Draws a message of the conversation. It is a new function only when something around the messages has changed. */
export function useAgentChatRenderMessage(surroundings: MessageSurroundings): RenderMessage {
  const renderMessage: RenderMessage = (message, options) => (
    <ChatMessage
      message={message}
      surroundings={surroundings}
      showBottomActions={options?.showBottomActions !== false}
      pictureWidth={options?.pictureWidth}
    />
  );
  return renderMessage;
}
