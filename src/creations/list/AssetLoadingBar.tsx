/*
 * Draws a thin track along which a segment sweeps from left to right, over and over, while work of
 * unknown length goes on. The segment is mounted only while the bar is active, the app is in
 * front, motion isn't reduced and the track has been measured. Otherwise the bare track remains,
 * still announced as a busy progress bar.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { cubicBezier, useReducedMotion } from 'react-native-reanimated';
import { appStateEvents } from '@/platform/appState';
import { device } from '@/platform/device';
import { useTheme } from '@/ui/theme/ThemeContext';
import { followReducedMotion } from '@/ui/util/followReducedMotion';

/** Of the track's width. */
const SEGMENT_RATIO = 0.32;

interface AssetLoadingBarProps {
  /** It can be seen. */
  active: boolean;
  accessibilityLabel: string;
}

/** Something is going on, and nobody knows for how long. */
export function AssetLoadingBar({ active, accessibilityLabel }: AssetLoadingBarProps) {
  const { BORDER, BUTTON } = useTheme().colors;
  // Zero until the first layout. The sweep is given in points, so it can't begin before the width
  // is known.
  const [width, setWidth] = useState(0);
  const isInFront = useSyncExternalStore(appStateEvents.listen, isAppActive, isAppActive);
  // The hook supplies just the first value, since `useState` ignores later ones. The effect below
  // takes over from there.
  const [isStill, setIsStill] = useState(useReducedMotion());
  useEffect(() => followReducedMotion(setIsStill), []);
  const isRunning = active && isInFront && !isStill && width > 0;
  return (
    <View
      accessible
      role="progressbar"
      aria-label={accessibilityLabel}
      aria-busy
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.track, { backgroundColor: BORDER.LIGHT }]}
    >
      {isRunning && (
        <Animated.View
          // Another width begins from the left.
          key={width}
          style={[
            styles.segment,
            { width: SEGMENT_RATIO * width, backgroundColor: BUTTON.PRIMARY.BACKGROUND },
            sweep,
            {
              animationName: {
                from: { transform: [{ translateX: -SEGMENT_RATIO * width }] },
                to: { transform: [{ translateX: width }] },
              },
            },
          ]}
        />
      )}
    </View>
  );
}

const isAppActive = () => device.appState() === 'active';

/**
 * The part of the animation that doesn't depend on the width; the keyframes are added per render.
 * On a track of 300 the segment is 96 wide and travels from -96 to 300. It is outside the track at
 * both ends, so the jump back to the start isn't seen.
 */
const sweep = {
  animationDuration: 1800,
  animationTimingFunction: cubicBezier(0.4, 0, 0.2, 1),
  animationIterationCount: 'infinite',
} as const;

const styles = StyleSheet.create({
  track: { height: 4, marginVertical: 20, borderRadius: 2, overflow: 'hidden', pointerEvents: 'none' },
  segment: { height: '100%', borderRadius: 2 },
});
