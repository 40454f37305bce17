import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { scheduleOnRN } from 'react-native-worklets';
import type { BackSwipeProps } from './BackSwipe';

const EDGE_WIDTH = 32;
const LEAST_TRAVEL = 48;
const LEAST_SPEED = 450;

export function BackSwipe({ isEnabled, onBack, children }: BackSwipeProps) {
  const swipe = Gesture.Pan()
    .enabled(isEnabled)
    // Starts at the edge only, and leaves taps and wheels there to the scene.
    .hitSlop({ left: 0, width: EDGE_WIDTH })
    .activeOffsetX(10)
    .failOffsetY([-12, 12])
    .onEnd(({ translationX, translationY, velocityX }) => {
      const isSideways = translationX > 1.4 * Math.abs(translationY);
      if (isSideways && (translationX >= LEAST_TRAVEL || velocityX >= LEAST_SPEED)) scheduleOnRN(onBack);
    });
  return (
    <GestureDetector gesture={swipe}>
      <View collapsable={false} style={StyleSheet.absoluteFill}>
        {children}
      </View>
    </GestureDetector>
  );
}
