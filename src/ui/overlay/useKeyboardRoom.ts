import { useEffect, useRef } from 'react';
import { useWindowDimensions } from 'react-native';
import { Easing, useDerivedValue, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { keyboard, useKeyboardHeight } from '@/platform/keyboard';
import { roomAboveKeyboard } from './drawerGeometry';

/**
 * `translate` lifts a panel as it is, frame by frame with the keyboard; `resize` also makes it fit into what is left,
 * for panels with text fields. `none` leaves it where it stands.
 */
export type KeyboardAvoidance = 'translate' | 'resize' | 'none';

/** How far a panel at the bottom edge is lifted above the keyboard, and how high it may be. */
export function useKeyboardRoom(avoidance: KeyboardAvoidance, maxHeight: number) {
  const followsKeyboard = avoidance === 'resize';
  const liftedToFit = useSharedValue(0);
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
      liftedToFit.set(withTiming(room.lift, timing));
      height.set(withTiming(room.maxHeight, timing));
    };
    // Also when the window has changed while the keyboard is up.
    moveTo(keyboard.height());
    return keyboard.listen({ onShown: moveTo, onHidden: (duration) => moveTo(0, duration) });
  }, [followsKeyboard, maxHeight, window, insets, liftedToFit, height]);

  const keyboardHeight = useKeyboardHeight();
  const lift = useDerivedValue(() =>
    avoidance === 'translate' ? Math.max(0, keyboardHeight.get() - insets.bottom) : liftedToFit.get(),
  );
  return { lift, height };
}

export type KeyboardRoom = ReturnType<typeof useKeyboardRoom>;
