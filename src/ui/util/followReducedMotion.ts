import { AccessibilityInfo } from 'react-native';

/**
 * Tells whether the device wants less motion, now and after every change: the animation runtime only knows how it was
 * when the app started. Answers how to end that.
 */
export function followReducedMotion(tell: (isReduced: boolean) => void): () => void {
  let isKnown = false;
  const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', (isReduced) => {
    isKnown = true;
    tell(isReduced);
  });
  AccessibilityInfo.isReduceMotionEnabled().then(
    (isReduced) => {
      if (!isKnown) tell(isReduced);
    },
    () => undefined,
  );
  return () => {
    isKnown = true;
    subscription.remove();
  };
}
