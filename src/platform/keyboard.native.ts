import { createElement, useLayoutEffect } from 'react';
import { Keyboard, Platform, type KeyboardEvent } from 'react-native';
import {
  KeyboardProvider as Provider,
  useKeyboardHandler,
  useReanimatedKeyboardAnimation,
} from 'react-native-keyboard-controller';
import { useDerivedValue, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { KeyboardProviderProps, SoftKeyboard } from './keyboard';

// Android tells only when the movement is over.
const [shown, hidden] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

// Kept here, before any listener hears of a change: the platform's own record still says "visible" in `WillHide`.
let height = 0;
Keyboard.addListener(shown, (event) => {
  height = coveredHeight(event);
});
Keyboard.addListener(hidden, () => {
  height = 0;
});

/** Of the bar that lies under Android's keyboard, and that the system leaves out of what it tells. */
let barHeight = 0;
const coveredHeight = ({ endCoordinates }: KeyboardEvent) => endCoordinates.height + barHeight;

export function KeyboardProvider(props: KeyboardProviderProps) {
  const { bottom } = useSafeAreaInsets();
  useLayoutEffect(() => {
    if (Platform.OS === 'android') barHeight = bottom;
  }, [bottom]);
  return createElement(Provider, props);
}

export const keyboard: SoftKeyboard = {
  height: () => height,
  hide: () => Keyboard.dismiss(),
  listen({ onShown, onHidden }) {
    const subscriptions = [
      Keyboard.addListener(shown, (event) => onShown?.(coveredHeight(event), event.duration)),
      Keyboard.addListener(hidden, (event) => onHidden?.(event.duration)),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  },
};

export function useKeyboardHeight(): { get(): number } {
  // The library counts upwards from the bottom edge, in negative numbers.
  const { height } = useReanimatedKeyboardAnimation();
  return useDerivedValue(() => Math.abs(height.get()));
}

export function useKeyboardMovement(): { get(): boolean } {
  const isMoving = useSharedValue(false);
  useKeyboardHandler(
    {
      onStart() {
        'worklet';
        isMoving.set(true);
      },
      onEnd() {
        'worklet';
        isMoving.set(false);
      },
    },
    [],
  );
  return isMoving;
}
