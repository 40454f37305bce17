/*
 * Measures the children in an inner view and animates the height of an outer one towards the
 * result. While locked, the content is positioned absolutely, so it lays out at its full height
 * while the outer view, which clips it, catches up.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import Animated, { cubicBezier, useReducedMotion } from 'react-native-reanimated';

interface SmoothStreamingMessageLayoutProps {
  enabled: boolean;
  children: ReactNode;
}

/** Lets a growing answer get taller smoothly, not line by line. Once it is complete it takes the height it has. */
export function SmoothStreamingMessageLayout({ enabled, children }: SmoothStreamingMessageLayoutProps) {
  const [height, setHeight] = useState(0);
  const isStill = useReducedMotion();
  // An absolute child gives its parent no height, so locking waits for the first measurement;
  // before it the row would collapse to 0.
  const isLocked = enabled && !isStill && height > 0;
  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    const next = Math.ceil(nativeEvent.layout.height);
    if (Number.isFinite(next) && next > 0) setHeight(next);
  };
  return (
    <Animated.View style={isLocked && [growing, { height }]}>
      <View onLayout={enabled ? measure : undefined} style={isLocked && styles.content}>
        {children}
      </View>
    </Animated.View>
  );
}

const growing = {
  overflow: 'hidden',
  transitionProperty: 'height',
  transitionDuration: 260,
  transitionTimingFunction: cubicBezier(0.33, 1, 0.68, 1),
} as const;

const styles = StyleSheet.create({
  content: { position: 'absolute', top: 0, left: 0, right: 0 },
});
