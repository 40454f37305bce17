import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { ScrollView } from 'react-native';
import {
  Easing,
  scrollTo,
  useAnimatedReaction,
  useAnimatedRef,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import type { WheelGuard } from './wheelGuard';

export interface EntranceAnimation {
  /** The entrance waits for this. */
  active?: boolean;
  /** Only an express `false` lets the wheel glide. */
  reduceMotion?: boolean;
  /** Milliseconds before the glide, so that wheels side by side follow one another. */
  delay?: number;
}

const GLIDE_MS = 380;
const IDLE = -1;

/**
 * Keeps a wheel at its first row until its screen comes into view, then lets it glide to its value on the UI thread.
 * Without an entrance the column moves its wheel alone.
 */
export function usePickerEntranceScroll(
  entrance: EntranceAnimation | undefined,
  targetOffset: number,
  guard: WheelGuard,
) {
  const { active = false, reduceMotion = true, delay = 0 } = entrance ?? {};
  const scrollViewRef = useAnimatedRef<ScrollView>();
  const phase = useRef<'pending' | 'running' | 'over'>(reduceMotion ? 'over' : 'pending');
  const [isLaidOut, setIsLaidOut] = useState(false);

  const offset = useSharedValue(IDLE);
  useAnimatedReaction(
    () => offset.get(),
    (y) => {
      if (y >= 0) scrollTo(scrollViewRef, 0, y, false);
    },
  );

  /** Leaves the wheel where it is. */
  const cancelEntrance = useCallback(() => {
    phase.current = 'over';
    offset.set(IDLE);
  }, [offset]);
  const finish = useCallback(() => {
    cancelEntrance();
    guard.letGo('entrance');
  }, [cancelEntrance, guard]);

  useLayoutEffect(() => {
    if (phase.current === 'pending') guard.hold('entrance');
    return cancelEntrance;
  }, [cancelEntrance, guard]);

  useEffect(() => {
    if (!isLaidOut || phase.current === 'over') return;
    if (reduceMotion) {
      scrollViewRef.current?.scrollTo({ y: targetOffset, animated: false });
      finish();
      return;
    }
    const glide = withTiming(
      targetOffset,
      { duration: GLIDE_MS, easing: Easing.out(Easing.cubic) },
      (isFinished) => {
        if (isFinished) scheduleOnRN(finish);
      },
    );
    if (phase.current === 'running') {
      // The value has changed on the way.
      offset.set(glide);
    } else if (active) {
      phase.current = 'running';
      offset.set(0);
      offset.set(withDelay(delay, glide));
    }
  }, [active, delay, finish, isLaidOut, offset, reduceMotion, scrollViewRef, targetOffset]);

  /** To be asked before the column moves the wheel. True: the entrance sees to it. */
  const preparePosition = useCallback(
    (isContentReady: boolean) => {
      if (isContentReady && scrollViewRef.current) setIsLaidOut(true);
      if (phase.current === 'pending') scrollViewRef.current?.scrollTo({ y: 0, animated: false });
      return phase.current !== 'over';
    },
    [scrollViewRef],
  );

  return { scrollViewRef, preparePosition, cancelEntrance };
}
