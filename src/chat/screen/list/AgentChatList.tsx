import { useEffect, useImperativeHandle, useLayoutEffect, useState, type Ref, type RefObject } from 'react';
import { ActivityIndicator, StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import Animated, { useReducedMotion, useSharedValue } from 'react-native-reanimated';
import type { ThinkingState } from '@/chat/engine/Conversation';
import type { StreamDisplay } from '@/chat/engine/sending';
import type { AgentMessage } from '@/chat/engine/types';
import { keyboard } from '@/platform/keyboard';
import { useTapOnlyTouch } from '@/ui/controls/useTapOnlyPress';
import { useTheme } from '@/ui/theme/ThemeContext';
import { CurrentTurn } from './CurrentTurn';
import { createConversationSplitter } from './splitConversation';
import { dimming } from './dimming';
import { HistoryList } from './HistoryList';
import {
  createRowLooks,
  RowLooksContext,
  ShownTurnContext,
  type RowLooks,
  type ShownTurn,
} from './listContext';
import { ListScroll } from './ListScroll';
import type { ScrolledTurn, ScrollRequest } from './scrolling';

/** For the flow of a send. */
export interface AgentChatListHandle {
  /** Just before the rows of a send are added. */
  prepareForSendScroll(): void;
  requestSmoothScrollToBottom(request?: ScrollRequest): void;
}

export interface AgentChatListProps
  extends
    RowLooks,
    Pick<ShownTurn, 'quickQuestionPress' | 'onStreamingTextDisplay'>,
    Pick<
      ScrolledTurn,
      'onIsNearBottomChange' | 'onScrollBegin' | 'onMomentumBegin' | 'onViewableItemsChanged'
    > {
  /** Oldest first. */
  data?: readonly AgentMessage[];
  thinking?: ThinkingState;
  /** Text of the row that holds the place of an answer. */
  loadingMessage?: string;
  /** Older messages are on their way. */
  isLoadingMore?: boolean;
  /** What might be asked next. */
  questions?: readonly string[];
  /** Another message is being edited. */
  messageFocusActive?: boolean;
  hasSentMessage?: boolean;
  hasStreamingText?: boolean;
  /** Receives the typewriter, once there is one. */
  streamRef?: RefObject<StreamDisplay | null>;
  /** Set by a send: the next change of the list brings its end into view. The list takes it back. */
  forceStickToBottomRef?: RefObject<boolean>;
  onLayoutChange?: () => void;
  ref?: Ref<AgentChatListHandle>;
}

/**
 * The messages of a conversation. A step of a growing answer draws the row of that answer and nothing else, however much
 * has been said before; when the list moves by itself, and when it doesn't, is decided in `ListScroll`.
 */
export function AgentChatList({
  data = NOTHING,
  thinking = 'end',
  loadingMessage = '',
  isLoadingMore = false,
  questions = NOTHING,
  messageFocusActive = false,
  hasSentMessage = false,
  hasStreamingText = false,
  renderMessage,
  getMessageRenderSignature,
  isMessageDimmed,
  quickQuestionPress,
  streamRef,
  onStreamingTextDisplay,
  forceStickToBottomRef,
  onLayoutChange,
  onScrollBegin,
  onIsNearBottomChange,
  onMomentumBegin,
  onViewableItemsChanged,
  ref,
}: AgentChatListProps) {
  const [scroll] = useState(() => new ListScroll());
  const [looks] = useState(() =>
    createRowLooks({ renderMessage, getMessageRenderSignature, isMessageDimmed }),
  );
  const [split] = useState(createConversationSplitter);
  const [ownForceStick] = useState(() => ({ current: false }));
  const containerHeight = useSharedValue(0);
  const isStill = useReducedMotion();
  const { handlers, markTouchMoved } = useTapOnlyTouch(() => keyboard.hide());

  const { focusKey, turn, history } = split(data);
  const isStreaming = data.some((row) => row.isStreaming);
  const isWaiting =
    !hasStreamingText &&
    (thinking === 'init' || thinking === 'loading' || (thinking !== 'end' && !!loadingMessage));
  const isActive = thinking !== 'end' || hasStreamingText || isStreaming;
  const shown: ShownTurn = {
    focusKey,
    rows: turn,
    isActive,
    isStreaming,
    loadingRow: isWaiting
      ? {
          text: loadingMessage,
          isInstruction: data.some((row) => row.loading && row.loadingKind === 'instruction'),
        }
      : undefined,
    thinking,
    hasStreamingText,
    questions,
    messageFocusActive,
    quickQuestionPress,
    onStreamingTextDisplay,
  };

  // Before anything is painted: the rows must not be seen with the looks of yesterday.
  useLayoutEffect(() => {
    looks.setState({ renderMessage, getMessageRenderSignature, isMessageDimmed });
  }, [looks, renderMessage, getMessageRenderSignature, isMessageDimmed]);
  useLayoutEffect(() => {
    scroll.follow({
      focusKey,
      rowCount: turn.length,
      isActive,
      hasSentMessage,
      isGrowing: onStreamingTextDisplay ? isStreaming : thinking !== 'end' || hasStreamingText,
      isRowAwaited: !!onStreamingTextDisplay && thinking === 'output' && hasStreamingText && !isStreaming,
      isStill,
      forceStick: forceStickToBottomRef ?? ownForceStick,
      onIsNearBottomChange,
      onScrollBegin() {
        markTouchMoved();
        onScrollBegin?.();
      },
      onMomentumBegin,
      onViewableItemsChanged,
    });
  });
  useEffect(() => scroll.start(), [scroll]);
  useImperativeHandle(
    ref,
    () => ({
      prepareForSendScroll: () => scroll.prepareForSendScroll(),
      requestSmoothScrollToBottom: (request) => scroll.requestSmoothScrollToBottom(request),
    }),
    [scroll],
  );

  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    const { width, height } = nativeEvent.layout;
    if (height > 0) containerHeight.set(height);
    scroll.onContainerLayout(width, height);
    onLayoutChange?.();
  };
  return (
    <View style={styles.container} onLayout={measure} {...handlers}>
      <RowLooksContext value={looks}>
        <ShownTurnContext value={shown}>
          <HistoryList
            rows={history}
            scroll={scroll}
            beginning={<OlderMessages isLoading={isLoadingMore} isDimmed={messageFocusActive} />}
            end={<CurrentTurn scroll={scroll} containerHeight={containerHeight} streamRef={streamRef} />}
          />
        </ShownTurnContext>
      </RowLooksContext>
    </View>
  );
}

function OlderMessages({ isLoading, isDimmed }: { isLoading: boolean; isDimmed: boolean }) {
  const { colors } = useTheme();
  return (
    <Animated.View style={dimming(isDimmed)}>
      {isLoading && <ActivityIndicator size="small" color={colors.TEXT.PRIMARY} style={styles.spinner} />}
    </Animated.View>
  );
}

// One object for all times: a new one would make the list look at its rows again.
const NOTHING: readonly never[] = [];

const styles = StyleSheet.create({
  container: { flex: 1 },
  spinner: { marginVertical: 10 },
});
