/*
 * Draws two chevrons whose opacities mirror each other, both read from one shared value that
 * swings between 1 and 0. Under reduced motion no animation starts and the value stays at 1, which
 * shows the first arrow alone.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

interface ArrowPulseProps {
  size?: number;
  color?: string;
  /** Milliseconds from one arrow to the other. */
  period?: number;
}

/** Two arrows that pass a light on. */
export function ArrowPulse({ size = 18, color = '#C18542', period = 520 }: ArrowPulseProps) {
  const isStill = useReducedMotion();
  const phase = useSharedValue(1);
  useEffect(() => {
    if (isStill) return;
    // A cancelled animation leaves the value where it stopped, and the swing would then run
    // between that point and 0, so it starts from 1 again.
    phase.set(1);
    // Repeats without end and turns back each time: at 520 ms a swing, the light is back at the
    // first arrow after 1040 ms.
    phase.set(withRepeat(withTiming(0, { duration: period, easing: Easing.inOut(Easing.quad) }), -1, true));
    return () => cancelAnimation(phase);
  }, [isStill, period, phase]);
  const first = useAnimatedStyle(() => ({ opacity: phase.get() }));
  const second = useAnimatedStyle(() => ({ opacity: 1 - phase.get() }));
  return (
    <Animated.View aria-hidden style={styles.row}>
      <Animated.View style={first}>
        <ChevronRight size={size} color={color} strokeWidth={2} />
      </Animated.View>
      <Animated.View style={[{ marginLeft: -0.4 * size }, second]}>
        <ChevronRight size={size} color={color} strokeWidth={2} />
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
