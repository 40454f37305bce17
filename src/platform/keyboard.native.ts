import { Keyboard, Platform } from 'react-native';
import { useReanimatedKeyboardAnimation } from 'react-native-keyboard-controller';
import { useDerivedValue } from 'react-native-reanimated';
import type { SoftKeyboard } from './keyboard';

// Android tells only when the movement is over.
const moment = Platform.OS === 'ios' ? 'Will' : 'Did';

export const keyboard: SoftKeyboard = {
  height: () => (Keyboard.isVisible() ? (Keyboard.metrics()?.height ?? 0) : 0),
  hide: () => Keyboard.dismiss(),
  listen({ onShown, onHidden }) {
    const subscriptions = [
      Keyboard.addListener(`keyboard${moment}Show`, (event) =>
        onShown?.(event.endCoordinates.height, event.duration),
      ),
      Keyboard.addListener(`keyboard${moment}Hide`, (event) => onHidden?.(event.duration)),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  },
};

export function useKeyboardHeight(): { get(): number } {
  // The library counts upwards from the bottom edge, in negative numbers.
  const { height } = useReanimatedKeyboardAnimation();
  return useDerivedValue(() => Math.abs(height.get()));
}
