import { useEffect, useRef } from 'react';
import { useWindowDimensions } from 'react-native';
import { Easing, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { keyboard } from '@/platform/keyboard';
import { roomAboveKeyboard } from './drawerGeometry';

/**
 * Moves with the keyboard: how far a panel at the bottom edge is lifted, and how high it may be. When it doesn't
 * follow the keyboard, there is no lift and the height is the given one.
 */
export function useKeyboardRoom(followsKeyboard: boolean, maxHeight: number) {
  const lift = useSharedValue(0);
  const height = useSharedValue(maxHeight);
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const freeHeight = useRef(window.height);

  useEffect(() => {
    const moveTo = (keyboardHeight: number, duration = 0) => {
      if (keyboardHeight === 0) freeHeight.current = window.height;
      const room = roomAboveKeyboard({
        keyboardHeight: followsKeyboard ? keyboardHeight : 0,
        window,
        freeHeight: freeHeight.current,
        insets,
        maxHeight,
      });
      const timing = { duration: duration || (room.lift > 0 ? 220 : 180), easing: Easing.out(Easing.cubic) };
      lift.set(withTiming(room.lift, timing));
      height.set(withTiming(room.maxHeight, timing));
    };
    // Also when the window has changed while the keyboard is up.
    moveTo(keyboard.height());
    return keyboard.listen({ onShown: moveTo, onHidden: (duration) => moveTo(0, duration) });
  }, [followsKeyboard, maxHeight, window, insets, lift, height]);

  return { lift, height };
}

export type KeyboardRoom = ReturnType<typeof useKeyboardRoom>;
