/*
 * Fades a list of suggested questions in and out, and tells its owner when they are about to show
 * and when they stand. The questions on screen are kept in state apart from the props, so they can
 * outlast them during the fade-out. A change of either starts the effect, which runs the fade and,
 * after a fade-out, empties that state.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';
import { outOfReach } from '@/ui/util/outOfReach';
import { dimming } from './dimming';
import { WaitingTask } from './WaitingTask';

interface QuickQuestionsPanelProps {
  visible: boolean;
  questions: readonly string[];
  /** A message is being edited: the questions step back. */
  messageFocusActive: boolean;
  quickQuestionPress?: (question: string) => void;
  reduceMotion: boolean;
  /**
   * Keep this and onShown the same functions between drawings: the effect depends on them, and a
   * new one restarts the fade from 0.
   */
  onWillShow: () => void;
  /** Once it stands there whole. */
  onShown: () => void;
}

/** What the user might ask next. The questions fade in under an answer, and out when another one begins. */
export function QuickQuestionsPanel(props: QuickQuestionsPanelProps) {
  const { messageFocusActive, quickQuestionPress, reduceMotion, onWillShow, onShown } = props;
  const { QUESTIONS } = useTheme().colors.CHAT;
  const asked = props.questions.filter((question) => question.trim());
  const isWanted = props.visible && asked.length > 0;
  // While they fade out, the questions may be gone already.
  const [drawn, setDrawn] = useState(NONE);
  // Compares texts, as `asked` is a new array on each drawing. Setting state while drawing ends
  // after one repeat, since both are then equal, and unchanged questions don't fade in again.
  const isNew = isWanted && asked.join('\n') !== drawn.join('\n');
  if (isNew) setDrawn(asked);

  const presence = useSharedValue(0);
  useEffect(() => {
    // Compared by identity: nothing has been shown yet, or the fade-out is over.
    if (drawn === NONE) return undefined;
    if (!isWanted) {
      // A duration of 0 still runs the callback, so the clearing happens without motion too.
      const fadeOut = { duration: reduceMotion ? 0 : 160, easing: easeOutCubic };
      presence.set(
        withTiming(0, fadeOut, (isFinished) => {
          // False if another animation took over, as when the questions return midway; they must
          // then stay drawn. The callback runs off the React thread, hence scheduleOnRN.
          if (isFinished) scheduleOnRN(setDrawn, NONE);
        }),
      );
      return undefined;
    }
    const frame = new WaitingTask();
    const tellShown = () => frame.afterFrames(1, onShown);
    // ListScroll's pair of methods for questions needs this order: the first notes whether the
    // reader is at the end, the second scrolls by that note.
    onWillShow();
    presence.set(0);
    const fadeIn = { duration: reduceMotion ? 0 : 190, easing: easeOutCubic };
    presence.set(
      withTiming(1, fadeIn, (isFinished) => {
        if (isFinished) scheduleOnRN(tellShown);
      }),
    );
    // Drops a frame that is still awaited, so onShown isn't called by it for questions that have
    // changed or gone.
    return () => frame.cancel();
  }, [drawn, isWanted, reduceMotion, presence, onWillShow, onShown]);
  // Halfway, at 0.5, the panel is half visible and 4 px below its place.
  const appearance = useAnimatedStyle(() => ({
    opacity: presence.get(),
    transform: [{ translateY: 8 * (1 - presence.get()) }],
  }));

  if (drawn.length === 0) return null;
  // Questions that are fading out are still drawn, but must not be pressed any more.
  const isOut = messageFocusActive || !isWanted;
  return (
    <Animated.View style={dimming(messageFocusActive)} {...outOfReach(isOut)}>
      <Animated.View style={[styles.panel, appearance, isOut && styles.untouchable]}>
        {drawn.map((question, place) => (
          <NativePressable
            key={place}
            onPress={() => quickQuestionPress?.(question)}
            style={[styles.question, { backgroundColor: QUESTIONS.BACKGROUND }]}
          >
            <Text style={[styles.text, { color: QUESTIONS.TEXT }]}>{question}</Text>
          </NativePressable>
        ))}
      </Animated.View>
    </Animated.View>
  );
}

const NONE: readonly string[] = [];
const easeOutCubic = Easing.out(Easing.cubic);

const styles = StyleSheet.create({
  panel: { gap: 6, paddingVertical: 10 },
  untouchable: { pointerEvents: 'none' },
  question: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 10,
    paddingVertical: 12,
    borderRadius: 8,
  },
  text: { fontSize: 14, lineHeight: 20 },
});
