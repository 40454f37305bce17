import type { Ref } from 'react';
import { Pressable, type PressableProps, type StyleProp, type View, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

const PRESS_ANIMATION_MS = 90;

export interface MovingPressableProps extends Omit<PressableProps, 'style'> {
  ref?: Ref<View>;
  style?: StyleProp<ViewStyle>;
  opacityAtRest: number;
  pressOpacity: number;
  pressScale: number;
}

const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

/** Shrinks and fades while pressed, on the UI thread. */
export function MovingPressable({
  opacityAtRest,
  pressOpacity,
  pressScale,
  onPressIn,
  onPressOut,
  style,
  ...rest
}: MovingPressableProps) {
  const isPressed = useSharedValue(false);
  const isDisabled = Boolean(rest.disabled);
  const pressStyle = useAnimatedStyle(() => {
    const active = isPressed.get() && !isDisabled;
    const timing = { duration: PRESS_ANIMATION_MS };
    return {
      opacity: withTiming(active ? pressOpacity : opacityAtRest, timing),
      transform: [{ scale: withTiming(active ? pressScale : 1, timing) }],
    };
  }, [isDisabled, opacityAtRest, pressOpacity, pressScale]);

  return (
    <AnimatedPressable
      {...rest}
      onPressIn={(event) => {
        isPressed.set(true);
        onPressIn?.(event);
      }}
      onPressOut={(event) => {
        isPressed.set(false);
        onPressOut?.(event);
      }}
      style={[style, pressStyle]}
    />
  );
}
