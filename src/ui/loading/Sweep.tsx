import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

export interface SweepProps {
  /** Of the place itself. */
  shade: string;
  light: string;
}

/** A band of light that passes over its place every two seconds. */
export const Sweep = ({ shade, light }: SweepProps) => (
  <Animated.View style={[StyleSheet.absoluteFill, PASSING]}>
    <LinearGradient
      colors={[shade, light, shade]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={StyleSheet.absoluteFill}
    />
  </Animated.View>
);

const PASSING = {
  animationName: {
    from: { transform: [{ translateX: '-100%' }] },
    to: { transform: [{ translateX: '100%' }] },
  },
  animationDuration: 2000,
  animationTimingFunction: 'linear',
  animationIterationCount: 'infinite',
} as const;
