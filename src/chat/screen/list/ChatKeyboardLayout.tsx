import { createContext, use, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedReaction, useAnimatedStyle, useDerivedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { useKeyboardHeight, useKeyboardMovement } from '@/platform/keyboard';

interface KeyboardLayout {
  /** How far the keyboard reaches into the page, frame by frame. */
  lift: { get(): number };
  resizeContent: boolean;
}

const KeyboardLayoutContext = createContext<KeyboardLayout | undefined>(undefined);

interface ChatKeyboardLayoutProps {
  /** The messages shrink with the keyboard. Otherwise it covers their lower part, and they stay where they are. */
  resizeContent: boolean;
  onTransitionChange: (isMoving: boolean) => void;
  children: ReactNode;
}

/** Keeps what is written in reach above the keyboard. All of it follows the keyboard without asking the script. */
export function ChatKeyboardLayout({ resizeContent, onTransitionChange, children }: ChatKeyboardLayoutProps) {
  const { bottom } = useSafeAreaInsets();
  const height = useKeyboardHeight();
  const movement = useKeyboardMovement();
  const lift = useDerivedValue(() => Math.max(0, height.get() - bottom));
  useAnimatedReaction(
    () => movement.get(),
    (isMoving, before) => {
      if (isMoving !== before) scheduleOnRN(onTransitionChange, isMoving);
    },
  );
  return (
    <KeyboardLayoutContext value={{ lift, resizeContent }}>
      <View style={styles.fill}>{children}</View>
    </KeyboardLayoutContext>
  );
}

export function ChatKeyboardMessageArea({ children }: { children: ReactNode }) {
  const { lift, resizeContent } = useKeyboardLayout();
  const room = useAnimatedStyle(() => ({ paddingBottom: resizeContent ? lift.get() : 0 }));
  return <Animated.View style={[styles.fill, room]}>{children}</Animated.View>;
}

interface ComposerKeyboardFloatingViewProps {
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export function ComposerKeyboardFloatingView({ style, children }: ComposerKeyboardFloatingViewProps) {
  const { lift } = useKeyboardLayout();
  const place = useAnimatedStyle(() => ({ transform: [{ translateY: -lift.get() }] }));
  return <Animated.View style={[style, place]}>{children}</Animated.View>;
}

function useKeyboardLayout(): KeyboardLayout {
  const layout = use(KeyboardLayoutContext);
  if (!layout) throw new Error('Chat keyboard layout provider is missing');
  return layout;
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
