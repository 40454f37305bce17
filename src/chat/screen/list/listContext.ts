import { createContext, type ReactElement, type ReactNode } from 'react';
import { createStore, type StoreApi } from 'zustand/vanilla';
import type { ThinkingState } from '@/chat/engine/Conversation';
import type { AgentMessage } from '@/chat/engine/types';
import { COLUMN_WIDTH } from '@/ui/theme/Measures';
import type { ListScroll } from './ListScroll';

/** How rows look. Each row asks for itself, so that a new function here redraws only those that it changes. */
export interface RowLooks {
  renderMessage?: (message: AgentMessage) => ReactNode;
  getMessageRenderSignature?: (message: AgentMessage) => string;
  isMessageDimmed?: (message: AgentMessage) => boolean;
}

export const createRowLooks = (looks: RowLooks = {}): StoreApi<RowLooks> => createStore(() => looks);

/** What stands at the end of the list. It changes with every step of an answer; the rest of the list doesn't. */
export interface ShownTurn {
  /** Names the turn. */
  focusKey: string;
  rows: readonly AgentMessage[];
  isActive: boolean;
  /** A row of it is being written. */
  isStreaming: boolean;
  /** Missing while no row holds the place of the answer. */
  loadingRow?: { text: string; isInstruction: boolean };
  thinking: ThinkingState;
  hasStreamingText: boolean;
  questions: readonly string[];
  /** Another message is being edited: what isn't part of that is dimmed. */
  messageFocusActive: boolean;
  quickQuestionPress?: (question: string) => void;
  onStreamingTextDisplay?: (text: string) => void;
}

/** Both are always there inside the list. */
export const ShownTurnContext = createContext<ShownTurn>({
  focusKey: '',
  rows: [],
  isActive: false,
  isStreaming: false,
  thinking: 'end',
  hasStreamingText: false,
  questions: [],
  messageFocusActive: false,
});
export const RowLooksContext = createContext(createRowLooks());

export interface HistoryListProps {
  /** Newest first. */
  rows: readonly AgentMessage[];
  scroll: ListScroll;
  /** Stands below the rows. */
  end: ReactElement;
  /** Stands above them. */
  beginning: ReactElement;
}

/** Free space above the oldest message. */
export const CHAT_LIST_TOP_PADDING = 10;

/** In a large window lines would get too long to read, while the wheel still turns the list beside them. */
export const column = { width: '100%', maxWidth: COLUMN_WIDTH, alignSelf: 'center' } as const;
