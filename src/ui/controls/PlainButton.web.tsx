import { View, type GestureResponderEvent, type ViewProps } from 'react-native';
import type { PlainButtonProps } from './PlainButton';
import { pressLook } from './pressLook.web';

/** A browser's own button tells of clicks and keys by itself: what a `Pressable` adds would only slow a page down. */
export function PlainButton({
  disabled,
  onPress,
  style,
  pressOpacity,
  pressScale,
  hitSlop,
  ...rest
}: PlainButtonProps & { pressScale?: number }) {
  const look = pressLook({ pressOpacity, pressScale, hitSlop });
  const press = (event: GestureResponderEvent) => {
    if (disabled) return;
    // What it lies on isn't pressed as well.
    event.stopPropagation();
    onPress?.(event);
  };
  return (
    <View
      {...(rest as ViewProps)}
      {...{ onClick: press, dataSet: look.dataSet }}
      accessibilityRole="button"
      aria-disabled={disabled ?? false}
      pointerEvents={disabled ? 'box-none' : undefined}
      style={[style, look.style]}
    />
  );
}
