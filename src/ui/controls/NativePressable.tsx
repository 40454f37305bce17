import type { Ref } from 'react';
import {
  StyleSheet,
  type GestureResponderEvent,
  type PressableProps,
  type StyleProp,
  type View,
  type ViewStyle,
} from 'react-native';
import { MovingPressable } from './MovingPressable';
import { pressDelay } from './pressDelay';
import './focusRing';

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

/** What nearly everything tappable is made of: it shrinks and fades a little while pressed, on the UI thread. */
export default function NativePressable({
  disabled = false,
  pressScale = 0.985,
  pressOpacity = 0.72,
  disabledOpacity = 0.45,
  accessible = true,
  accessibilityRole = 'button',
  accessibilityState,
  focusable = !disabled,
  onPress,
  style,
  unstable_pressDelay,
  ...rest
}: NativePressableProps) {
  const isDisabled = Boolean(disabled);
  const opacityAtRest = isDisabled ? (disabledOpacity ?? Number(StyleSheet.flatten(style)?.opacity ?? 1)) : 1;
  const state = isDisabled ? { ...accessibilityState, disabled: true } : accessibilityState;
  const press = (event: GestureResponderEvent) => {
    if (!isDisabled) onPress?.(event);
  };

  return (
    <MovingPressable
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
      tabIndex={focusable ? 0 : -1}
      onPress={press}
      opacityAtRest={opacityAtRest}
      pressOpacity={pressOpacity}
      pressScale={pressScale}
      style={style}
    />
  );
}
