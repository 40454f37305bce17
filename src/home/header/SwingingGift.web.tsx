/*
 * Shakes the gift in a browser with two CSS animations that run side by side, and drops them for
 * reduced motion or when the screen isn't in front.
 */
import { useIsFocused } from 'expo-router';
import { useReducedMotion } from 'react-native-reanimated';
import { Gift } from './Gift';

// The shake of phones with the rest after it, in shares of 2370 ms. A browser moves it beside the page's own work.
const OUT = 'animation-timing-function: cubic-bezier(0.5, 1, 0.89, 1)';
const IN_OUT = 'animation-timing-function: cubic-bezier(0.45, 0, 0.55, 1)';
/**
 * The steps of 240, 170, 10, 150 and 200 ms end at 10.13, 17.3, 17.72, 24.05 and 32.49 %; the rest
 * fills the remainder. `scale` and `rotate` are separate properties, so neither animation
 * overrides the other.
 */
const SHAKE = `
@keyframes gift-scale {
  0% { scale: 1; ${OUT} }
  10.13% { scale: 1.22; ${IN_OUT} }
  17.3%, 17.72% { scale: 0.9; ${OUT} }
  24.05% { scale: 1.08; ${OUT} }
  32.49%, 100% { scale: 1 }
}
@keyframes gift-swing {
  0% { rotate: 0deg; ${OUT} }
  9.28%, 10.13% { rotate: 16deg; ${IN_OUT} }
  17.72% { rotate: -16deg; ${OUT} }
  24.05% { rotate: 8.8deg; ${OUT} }
  32.49%, 100% { rotate: 0deg }
}`;

export function SwingingGift() {
  const isStill = useReducedMotion();
  const isFocused = useIsFocused();
  // Both durations must stay equal, or size and turn drift apart.
  const animation = 'gift-scale 2.37s infinite, gift-swing 2.37s infinite';
  return (
    <>
      <style href="swinging-gift" precedence="default">
        {SHAKE}
      </style>
      <div style={{ animation: isStill || !isFocused ? undefined : animation }}>
        <Gift />
      </div>
    </>
  );
}
