import { useEffect, useState } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { cancelAnimation, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { BACK_SWIPE_WIDTH } from './BackSwipeArea';
import { placeAfterPull, placeDuringPull, type RowActions } from './rowPull';
import type { SwipeableRow, SwipedRow } from './SwipedRow';

/**
 * Lets a row be pulled to the left. It does no more than that: a screen sets up a dozen rows at once, and the ready-made
 * swipeable took most of their time.
 */
export function useRowPull(swiped: SwipedRow, actions?: RowActions) {
  /** How far the row is from its place. */
  const drag = useSharedValue(0);
  const grabbedAt = useSharedValue(0);
  const [isUncovered, setIsUncovered] = useState(false);

  // Made once: another gesture would end the swipe that it takes the place of.
  const [{ row, gesture }] = useState(() => {
    const row: SwipeableRow = { close: () => moveTo(0) };
    const grab = () => {
      swiped.startMoving(row);
      setIsUncovered(true);
    };
    const letGo = (place: number) => (place < 0 ? swiped.startOpening(row) : swiped.startClosing(row));
    const rest = (place: number) => {
      swiped.comeToRest(row);
      setIsUncovered(place < 0);
    };
    const moveTo = (place: number, velocity = 0) => {
      'worklet';
      const onEnd = (isFinished?: boolean) => {
        'worklet';
        if (isFinished) scheduleOnRN(rest, place);
      };
      drag.set(withSpring(place, { ...SPRING, velocity }, onEnd));
    };
    const gesture = Gesture.Pan()
      .activeOffsetX([-START, START])
      .enableTrackpadTwoFingerGesture(true)
      .hitSlop({ left: -BACK_SWIPE_WIDTH })
      .onStart(() => {
        cancelAnimation(drag);
        grabbedAt.set(drag.get());
        scheduleOnRN(grab);
      })
      .onUpdate(({ translationX }) => {
        drag.set(placeDuringPull({ from: grabbedAt.get(), translationX }, actions));
      })
      .onEnd(({ translationX, velocityX }) => {
        const place = placeAfterPull({ from: grabbedAt.get(), translationX, velocityX }, actions);
        scheduleOnRN(letGo, place);
        moveTo(place, velocityX);
      });
    return { row, gesture };
  });
  useEffect(() => () => swiped.leave(row), [swiped, row]);

  return { drag, isUncovered, gesture, close: row.close };
}

/** From how far on a movement is a swipe. */
const START = 12;
const SPRING = { damping: 28, stiffness: 300, mass: 0.9, overshootClamping: true };
