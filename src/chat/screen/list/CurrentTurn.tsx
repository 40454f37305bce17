import { NavigationContext } from 'expo-router/react-navigation';
import { use, useEffect, useEffectEvent, useLayoutEffect, useRef, type RefObject } from 'react';
import { View, type LayoutChangeEvent } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { useStore } from 'zustand';
import { rowText, withoutMarks } from '@/chat/engine/rows';
import type { StreamDisplay } from '@/chat/engine/sending';
import { announce } from '@/platform/announce';
import { CHAT_LIST_TOP_PADDING, column, ShownTurnContext, type ShownTurn } from './listContext';
import type { ListScroll } from './ListScroll';
import { LoadingRow } from './LoadingRow';
import { ListRow } from './MessageRow';
import { QuickQuestionsPanel } from './QuickQuestionsPanel';
import { getListKey } from './rowSignature';
import { StreamingTyping } from './StreamingTyping';

interface CurrentTurnProps {
  scroll: ListScroll;
  containerHeight: SharedValue<number>;
  streamRef?: RefObject<StreamDisplay | null>;
}

/** The last question and its answer, with what an answer in the making needs, and what might be asked next. */
export function CurrentTurn({ scroll, containerHeight, streamRef }: CurrentTurnProps) {
  const turn = use(ShownTurnContext);
  const { thinking, hasStreamingText, onStreamingTextDisplay } = turn;
  const isStill = useReducedMotion();
  const room = useRoomForAnswer(scroll, containerHeight);
  useSpokenAnswer(turn);
  return (
    <Animated.View
      // Browsers read an answer out once it is complete.
      role="log"
      aria-busy={turn.isActive}
      style={room.style}
    >
      <View onLayout={room.measure} style={column}>
        {turn.rows.map((row, place) => (
          <ListRow key={`${getListKey(row)}_${place}`} item={row} />
        ))}
        {turn.loadingRow && <LoadingRow {...turn.loadingRow} />}
        {streamRef && (thinking !== 'end' || hasStreamingText) && (
          <StreamingTyping
            ref={streamRef}
            active={thinking === 'output' && hasStreamingText && !onStreamingTextDisplay}
            onDisplayTextChange={onStreamingTextDisplay}
          />
        )}
        <QuickQuestionsPanel
          visible={thinking === 'end'}
          questions={turn.questions}
          messageFocusActive={turn.messageFocusActive}
          quickQuestionPress={turn.quickQuestionPress}
          reduceMotion={isStill}
          onWillShow={scroll.onQuestionsWillShow}
          onShown={scroll.onQuestionsShown}
        />
      </View>
    </Animated.View>
  );
}

/** Phones know no log: there the answer is said once it is complete, unless the user has gone on to something else. */
function useSpokenAnswer({ focusKey, isActive, rows }: ShownTurn) {
  const navigation = use(NavigationContext);
  const awaited = useRef<string>(undefined);
  const say = useEffectEvent(() => {
    const answer = rows.flatMap((row) => (row.from === 'AI' ? rowText(row) : [])).join('\n');
    if (answer && navigation?.isFocused()) announce(withoutMarks(answer));
  });
  useEffect(() => {
    if (!isActive && awaited.current === focusKey) say();
    awaited.current = isActive ? focusKey : undefined;
  }, [focusKey, isActive]);
}

const ROOM_MS = 320;

/**
 * A new question rises to the top of the screen, because the room for its answer is there from the start. What the
 * answer hasn't needed is given back gently.
 */
function useRoomForAnswer(scroll: ListScroll, containerHeight: SharedValue<number>) {
  const isFocused = useStore(scroll.drawn, ({ isFocused }) => isFocused);
  const isStill = useReducedMotion();
  const ownHeight = useSharedValue(0);
  const share = useSharedValue(0);
  const wasFocused = useRef(false);
  // Before the question is brought into view: its way there is measured once.
  useLayoutEffect(() => {
    if (isFocused === wasFocused.current) return;
    wasFocused.current = isFocused;
    // A question that has been there for a while moves up by itself, when its answer begins.
    const isSudden = isStill || (isFocused && scroll.isSending);
    const next = isFocused ? 1 : 0;
    share.set(isSudden ? next : withTiming(next, { duration: ROOM_MS, easing: Easing.inOut(Easing.cubic) }));
    if (!isFocused) scroll.showEnd();
  }, [isFocused, isStill, scroll, share]);

  const style = useAnimatedStyle(() => {
    const whole = Math.max(0, containerHeight.get() - CHAT_LIST_TOP_PADDING);
    // The height may still be that of the turn before.
    const own = Math.min(ownHeight.get(), whole);
    return { minHeight: share.get() > 0 ? own + (whole - own) * share.get() : 0 };
  });
  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    ownHeight.set(nativeEvent.layout.height);
    scroll.onTurnLayout();
  };
  return { style, measure };
}
