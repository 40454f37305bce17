// What the list and its scrolling tell each other.
import type { FocusedTurn } from './FocusHold';

/** Offsets count from the newest message upwards. */
export interface ScrolledList {
  scrollToOffset(to: { offset: number; animated: boolean }): void;
  /** For lists that have to be told that what they show has moved. */
  settle?(): void;
}

export type ScrollReason = 'send' | 'streaming' | 'quick-questions' | 'resource' | 'external';

/** What the list was last drawn with. */
export interface ScrolledTurn extends FocusedTurn {
  /** The answer grows, and who sees its end wants to go on seeing it. */
  isGrowing: boolean;
  /** Text has come, but the row that will show it hasn't. */
  isRowAwaited: boolean;
  isStill: boolean;
  /** Set by a send: the next change brings its rows into view, wherever the list is. */
  forceStick: { current: boolean };
  onIsNearBottomChange?: (isNearBottom: boolean) => void;
  onScrollBegin?: () => void;
  onMomentumBegin?: () => void;
  onViewableItemsChanged?: (seen: { viewableItems: { index: number }[] }) => void;
}

export interface ScrollRequest {
  reason?: ScrollReason;
  delayMs?: number;
}
