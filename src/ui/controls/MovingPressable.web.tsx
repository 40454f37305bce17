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
      rest.hitSlop != null && TIGHT,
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
// What needs a margin for fingers has none of its own: inside its edge, the focus mark would lie on the letters.
const TIGHT = { outlineOffset: 2 } satisfies ViewStyle;
