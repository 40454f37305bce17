import { Keyboard, Platform } from 'react-native';
import { useKeyboardHandler, useReanimatedKeyboardAnimation } from 'react-native-keyboard-controller';
import { useDerivedValue, useSharedValue } from 'react-native-reanimated';
import type { SoftKeyboard } from './keyboard';

export { KeyboardProvider } from 'react-native-keyboard-controller';

// Android tells only when the movement is over.
const [shown, hidden] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

// Kept here, before any listener hears of a change: the platform's own record still says "visible" in `WillHide`.
let height = 0;
Keyboard.addListener(shown, (event) => {
  height = event.endCoordinates.height;
});
Keyboard.addListener(hidden, () => {
  height = 0;
});

export const keyboard: SoftKeyboard = {
  height: () => height,
  hide: () => Keyboard.dismiss(),
  listen({ onShown, onHidden }) {
    const subscriptions = [
      Keyboard.addListener(shown, (event) => onShown?.(event.endCoordinates.height, event.duration)),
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
