import { useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import AppModal from './AppModal';
import { WINDOW_GOES_MS } from './ModalFrame';
import type { Room } from './modalGeometry';
import { popoverPlace, type Anchor } from './popoverPlace';

interface PopoverProps {
  visible: boolean;
  /** The rectangle it belongs to, as `measureInWindow` gives it. */
  anchor: Anchor;
  /** A tap beside it, or the way back. The caller changes `visible`. */
  onRequestClose: () => void;
  /** It has gone. From now on another window may open. */
  onClosed?: () => void;
  children?: ReactNode;
  /** Of the surface. The popover is as large as its content, as far as there is room. */
  style?: StyleProp<ViewStyle>;
}

/** A small surface beside whatever opened it. */
export default function Popover({ visible, onClosed, ...props }: PopoverProps) {
  const [isMounted, setIsMounted] = useState(visible);
  if (visible && !isMounted) setIsMounted(true);
  if (!isMounted) return null;
  return (
    <MountedPopover
      {...props}
      visible={visible}
      onClosed={() => {
        setIsMounted(false);
        onClosed?.();
      }}
    />
  );
}

const FADE_MS = 120;

function MountedPopover({ visible, anchor, onRequestClose, onClosed, children, style }: PopoverProps) {
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const [size, setSize] = useState<Room | null>(null);
  const [hasFaded, setHasFaded] = useState(false);
  const place = popoverPlace(anchor, size ?? { width: 0, height: 0 }, window, insets);

  const shown = useSharedValue(0);
  const isShown = visible && size !== null;
  useEffect(() => shown.set(withTiming(isShown ? 1 : 0, { duration: FADE_MS })), [isShown, shown]);
  const towardsAnchor = place.side === 'below' ? -6 : 6;
  const appearing = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{ translateY: towardsAnchor * (1 - shown.get()) }],
  }));

  const close = useEffectEvent(() => onClosed?.());
  useEffect(() => {
    if (visible) return;
    const timers = [
      setTimeout(() => setHasFaded(true), FADE_MS),
      setTimeout(() => close(), FADE_MS + WINDOW_GOES_MS),
    ];
    return () => {
      timers.forEach(clearTimeout);
      setHasFaded(false);
    };
  }, [visible]);

  return (
    <AppModal
      visible={!hasFaded}
      isLeaving={!visible}
      variant="floating"
      animationType="none"
      backdropColor="transparent"
      onBackdropPress={onRequestClose}
      contentStyle={[styles.content, { left: place.left, top: place.top }]}
    >
      <Animated.View style={appearing}>
        <View
          onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}
          // First as high as it likes, to see which side has room for it.
          style={[style, { maxWidth: place.maxWidth }, size && { maxHeight: place.maxHeight }]}
        >
          {children}
        </View>
      </Animated.View>
    </AppModal>
  );
}

const styles = StyleSheet.create({ content: { position: 'absolute' } });
