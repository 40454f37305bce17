import { Pressable, type ViewStyle } from 'react-native';
import type { MovingPressableProps } from './MovingPressable';

/** A browser moves a style by itself, which costs nothing until the first press. A long page has a hundred of them. */
export const MovingPressable = ({
  opacityAtRest,
  pressOpacity,
  pressScale,
  style,
  ...rest
}: MovingPressableProps) => (
  <Pressable
    {...rest}
    style={({ pressed }) => [
      BASE,
      style,
      pressed && !rest.disabled
        ? { opacity: pressOpacity, transform: [{ scale: pressScale }] }
        : { opacity: opacityAtRest, transform: [] },
    ]}
  />
);

const BASE = {
  // A double click on a control isn't meant to mark its text.
  userSelect: 'none',
  transitionProperty: 'opacity, transform',
  transitionDuration: '90ms',
} as ViewStyle;
