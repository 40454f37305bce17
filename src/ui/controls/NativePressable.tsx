import type { Ref } from 'react';
import {
  Platform,
  Pressable,
  StyleSheet,
  type GestureResponderEvent,
  type PressableProps,
  type StyleProp,
  type View,
  type ViewStyle,
} from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { withHitArea } from './hitArea';
import { pressDelay } from './pressDelay';
import './focusRing';

const PRESS_ANIMATION_MS = 90;

export interface NativePressableProps extends Omit<PressableProps, 'style'> {
  ref?: Ref<View>;
  style?: StyleProp<ViewStyle>;
  /** Scale while pressed. */
  pressScale?: number;
  /** Opacity while pressed. */
  pressOpacity?: number;
  /** Opacity while disabled; `null` leaves the control's own. */
  disabledOpacity?: number | null;
}

const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

/** What nearly everything tappable is made of: it shrinks and fades a little while pressed, on the UI thread. */
export default function NativePressable({
  disabled = false,
  pressScale = 0.985,
  pressOpacity = 0.72,
  disabledOpacity = 0.45,
  accessible = true,
  accessibilityRole = 'button',
  accessibilityState,
  children,
  focusable = !disabled,
  hitSlop,
  onPress,
  onPressIn,
  onPressOut,
  style,
  unstable_pressDelay,
  ...rest
}: NativePressableProps) {
  const isPressed = useSharedValue(false);
  const isDisabled = Boolean(disabled);
  const opacityAtRest = isDisabled ? (disabledOpacity ?? Number(StyleSheet.flatten(style)?.opacity ?? 1)) : 1;

  const pressStyle = useAnimatedStyle(() => {
    const active = isPressed.get() && !isDisabled;
    const timing = { duration: PRESS_ANIMATION_MS };
    return {
      opacity: withTiming(active ? pressOpacity : opacityAtRest, timing),
      transform: [{ scale: withTiming(active ? pressScale : 1, timing) }],
    };
  }, [isDisabled, opacityAtRest, pressOpacity, pressScale]);

  const state = isDisabled ? { ...accessibilityState, disabled: true } : accessibilityState;
  const press = (event: GestureResponderEvent) => {
    if (!isDisabled) onPress?.(event);
  };

  return (
    <AnimatedPressable
      {...rest}
      {...pressDelay(unstable_pressDelay)}
      onKeyDown={(event) => {
        // Enter already presses all but links, and the space bar buttons only. A text field inside keeps both.
        const key = accessibilityRole === 'link' ? 'Enter' : accessibilityRole !== 'button' && ' ';
        if (event.key !== key || event.target !== event.currentTarget) return;
        event.preventDefault();
        event.currentTarget.click();
      }}
      accessible={accessible}
      accessibilityRole={accessibilityRole}
      accessibilityState={state}
      aria-busy={state?.busy}
      aria-checked={state?.checked}
      aria-expanded={state?.expanded}
      // To a browser a button is never selected, but it can stay pressed.
      {...{ [accessibilityRole === 'button' ? 'aria-pressed' : 'aria-selected']: state?.selected }}
      disabled={isDisabled}
      hitSlop={hitSlop}
      tabIndex={focusable ? 0 : -1}
      onPress={press}
      onPressIn={(event) => {
        isPressed.set(true);
        onPressIn?.(event);
      }}
      onPressOut={(event) => {
        isPressed.set(false);
        onPressOut?.(event);
      }}
      style={[styles.base, hitSlop != null && styles.tight, style, pressStyle]}
    >
      {withHitArea(children, hitSlop)}
    </AnimatedPressable>
  );
}

const isWeb = Platform.OS === 'web';

const styles = StyleSheet.create({
  // A double click on a control isn't meant to mark its text.
  base: isWeb ? { userSelect: 'none' } : {},
  // What needs a margin for fingers has none of its own: inside its edge, the focus mark would lie on the letters.
  tight: isWeb ? { outlineOffset: 2 } : {},
});
