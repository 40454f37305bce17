import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { Gift } from './Gift';

const WIDEST_DEGREES = 16;
const SHAKE_MS = 770;
const REST_MS = 1600;

/** A gift that gives itself a short shake now and then, while its screen is in front. */
export function SwingingGift() {
  const isStill = useReducedMotion();
  const isFocused = useIsFocused();
  const scale = useSharedValue(1);
  const swing = useSharedValue(0);

  useEffect(() => {
    if (isStill || !isFocused) return;
    const shake = () => {
      // Both move together: who is done first waits for the other before the next step.
      scale.set(withSequence(to(1.22, 240), to(0.9, 170, inOut), withDelay(10, to(1.08, 150)), to(1, 200)));
      swing.set(withSequence(to(1, 220), withDelay(20, to(-1, 180, inOut)), to(0.55, 150), to(0, 200)));
    };
    shake();
    // An animation that only waits would have the whole screen drawn sixty times a second.
    const shakes = setInterval(shake, SHAKE_MS + REST_MS);
    return () => {
      clearInterval(shakes);
      cancelAnimation(scale);
      cancelAnimation(swing);
    };
  }, [isStill, isFocused, scale, swing]);

  const style = useAnimatedStyle(() => ({
    transform: [{ scale: scale.get() }, { rotate: `${swing.get() * WIDEST_DEGREES}deg` }],
  }));
  return (
    <Animated.View style={style}>
      <Gift />
    </Animated.View>
  );
}

const out = Easing.out(Easing.quad);
const inOut = Easing.inOut(Easing.quad);

const to = (value: number, duration: number, easing = out) => withTiming(value, { duration, easing });
