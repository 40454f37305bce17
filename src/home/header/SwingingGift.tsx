import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';
import Animated, {
  Easing,
  useAnimatedStyle,
  useDerivedValue,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { Gift } from './Gift';

const WIDEST_DEGREES = 16;
const REST_MS = 1600;

/** A gift that gives itself a short shake now and then, while its screen is in front. */
export function SwingingGift() {
  const isStill = useReducedMotion();
  const isFocused = useIsFocused();
  const scale = useSharedValue(1);
  const swing = useSharedValue(0);

  useEffect(() => {
    if (isStill || !isFocused) return;
    // Both move together: who is done first waits for the other before the next step.
    scale.set(forEver(to(1.22, 240), to(0.9, 170, inOut), withDelay(10, to(1.08, 150)), to(1, 200), rest(1)));
    swing.set(forEver(to(1, 220), withDelay(20, to(-1, 180, inOut)), to(0.55, 150), to(0, 200), rest(0)));
    // Each shake begins where the first one began: that must not be where a shake was broken off.
    return () => {
      scale.set(1);
      swing.set(0);
    };
  }, [isStill, isFocused, scale, swing]);

  // While they rest, the two above are set anew in each frame, and these aren't: so nothing is drawn.
  const size = useDerivedValue(() => scale.get());
  const turn = useDerivedValue(() => swing.get() * WIDEST_DEGREES);
  const style = useAnimatedStyle(() => ({
    transform: [{ scale: size.get() }, { rotate: `${turn.get()}deg` }],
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
const rest = (value: number) => withDelay(REST_MS, withTiming(value, { duration: 0 }));
const forEver = (...steps: number[]) => withRepeat(withSequence(...steps), -1);
