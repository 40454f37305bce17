import { useEffectEvent, useLayoutEffect } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { cancelAnimation, Easing, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { releaseCloses, type BottomSheetGeometry } from './bottomSheetGeometry';

const SHEET_OPEN_SPRING = { damping: 28, stiffness: 300, mass: 0.9, overshootClamping: true };
const SLIDE_OUT = { duration: 220, easing: Easing.in(Easing.cubic) };

interface BottomSheetMotion {
  visible: boolean;
  geometry: BottomSheetGeometry;
  requestClose: () => void;
  /** The sheet has slid out, and nobody has opened it again meanwhile. */
  onGone: () => void;
}

export function useBottomSheetMotion({ visible, geometry, requestClose, onGone }: BottomSheetMotion) {
  const { hiddenAt, closesBeyond } = geometry;
  /** The distance from the sheet's place, downwards. */
  const y = useSharedValue(hiddenAt);
  const dragStart = useSharedValue(0);

  const slideIn = useEffectEvent(() => {
    y.set(hiddenAt);
    // The new window needs two frames until it shows anything, and the spring shouldn't run unseen.
    let frame = requestAnimationFrame(() => {
      frame = requestAnimationFrame(() => y.set(withSpring(0, SHEET_OPEN_SPRING)));
    });
    return () => cancelAnimationFrame(frame);
  });
  const leave = useEffectEvent(() => {
    if (!visible) onGone();
  });
  const slideOut = useEffectEvent(() => {
    const hasSlidOut = () => leave();
    y.set(
      withTiming(hiddenAt, SLIDE_OUT, (isFinished) => {
        if (isFinished) scheduleOnRN(hasSlidOut);
      }),
    );
  });
  useLayoutEffect(() => {
    cancelAnimation(y);
    return visible ? slideIn() : slideOut();
  }, [visible, y]);

  const drag = Gesture.Pan()
    .activeOffsetY(8)
    .failOffsetX([-12, 12])
    .onStart(() => {
      cancelAnimation(y);
      dragStart.set(y.get());
    })
    .onUpdate(({ translationY }) => y.set(Math.max(0, dragStart.get() + translationY)))
    .onEnd(({ velocityY }, wasReleased) => {
      // It stays where it was let go: the caller decides whether it closes.
      if (wasReleased && releaseCloses(y.get(), velocityY, closesBeyond)) scheduleOnRN(requestClose);
      else y.set(withSpring(0, SHEET_OPEN_SPRING));
    });

  return { y, drag };
}
