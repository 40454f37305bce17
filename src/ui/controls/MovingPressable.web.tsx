import {
  Pressable,
  StyleSheet,
  View,
  type GestureResponderEvent,
  type PressableProps,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import type { MovingPressableProps } from './MovingPressable';

/** A browser moves a style by itself, which costs nothing until the first press. A long page has a hundred of them. */
export function MovingPressable({
  opacityAtRest,
  pressOpacity,
  pressScale,
  style,
  ...rest
}: MovingPressableProps) {
  const atRest = [
    styles.base,
    rest.hitSlop != null && styles.tight,
    style,
    opacityAtRest !== 1 && { opacity: opacityAtRest },
  ];
  if (isPlainButton(rest)) {
    const { disabled, onPress, ...view } = rest;
    const press = (event: GestureResponderEvent) => {
      if (disabled) return;
      // What lies below it isn't pressed as well.
      event.stopPropagation();
      onPress?.(event);
    };
    const pressed = { '--pressed-opacity': pressOpacity, '--pressed-scale': pressScale };
    return (
      <View
        {...(view as ViewProps)}
        {...{ onClick: press, dataSet: MOVING }}
        aria-disabled={disabled ?? false}
        style={[disabled ? styles.disabled : styles.active, atRest, pressed as ViewStyle]}
      />
    );
  }
  return (
    <Pressable
      {...rest}
      style={({ pressed }) => [
        atRest,
        pressed && !rest.disabled && { opacity: pressOpacity, transform: [{ scale: pressScale }] },
      ]}
    />
  );
}

/** A browser's own button tells of clicks and keys by itself: all that a `Pressable` adds would only slow a page down. */
const isPlainButton = (props: PressableProps): boolean =>
  props.accessibilityRole === 'button' &&
  !props.role &&
  !props.onLongPress &&
  !props.onPressIn &&
  !props.onPressOut &&
  typeof props.children !== 'function';

const MOVING = { moving: '' };

const sheet = document.createElement('style');
sheet.textContent = `
  [data-moving]:enabled:active:not(:has(:active)) {
    opacity: var(--pressed-opacity) !important;
    transform: scale(var(--pressed-scale)) !important;
  }
`;
document.head.append(sheet);

const styles = StyleSheet.create({
  base: {
    // A double click on a control isn't meant to mark its text.
    userSelect: 'none',
    transitionProperty: 'opacity, transform',
    transitionDuration: '90ms',
  } as ViewStyle,
  active: { cursor: 'pointer', touchAction: 'manipulation' } as ViewStyle,
  disabled: { pointerEvents: 'box-none' },
  // What needs a margin for fingers has none of its own: inside its edge, the focus mark would lie on the letters.
  tight: { outlineOffset: 2 },
});
