import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

export interface BreathProps {
  color: string;
  /** Its opacity between two breaths. */
  depth: number;
}

/** Fills its place with a colour that comes and goes. */
export const Breath = ({ color, depth }: BreathProps) => (
  <Animated.View
    style={[
      StyleSheet.absoluteFill,
      {
        backgroundColor: color,
        animationName: { '0%, 100%': { opacity: 0 }, '50%': { opacity: depth } },
        animationDuration: 2000,
        animationIterationCount: 'infinite',
      },
    ]}
  />
);
