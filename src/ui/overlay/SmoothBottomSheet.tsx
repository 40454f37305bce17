import { useState, type ReactNode } from 'react';
import {
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { keyboard, useKeyboardHeight } from '@/platform/keyboard';
import NoScrollBarScrollView from '../paging/NoScrollBarScrollView';
import AppModal, { APP_MODAL } from './AppModal';
import { bottomSheetGeometry } from './bottomSheetGeometry';
import { useAppSheetAppearance } from './modalAppearance';
import { sheetMaxWidth } from './modalGeometry';
import { useBottomSheetMotion } from './useBottomSheetMotion';

interface SmoothBottomSheetProps {
  visible: boolean;
  /** The user wants it closed. The sheet stays until the caller changes `visible`. */
  onRequestClose: () => void;
  /** The sheet has slid out and gone. */
  onDismiss?: () => void;
  children?: ReactNode;
  /** Points, or a share of the window such as "88%". */
  maxHeight?: number | string;
  mask?: boolean;
  maskClosable?: boolean;
  gestureClosable?: boolean;
  /** `translate` keeps the sheet above the keyboard. */
  keyboardAvoidBehavior?: 'translate' | 'none';
  scrollableContent?: boolean;
  contentStyle?: StyleProp<ViewStyle>;
  sheetStyle?: StyleProp<ViewStyle>;
}

/** A sheet in a window of its own that can be pulled down by its upper edge. All its motion runs on the UI thread. */
export default function SmoothBottomSheet({ visible, onDismiss, ...props }: SmoothBottomSheetProps) {
  const [isMounted, setIsMounted] = useState(visible);
  if (visible && !isMounted) setIsMounted(true);
  if (!isMounted) return null;
  return (
    <MountedSheet
      {...props}
      visible={visible}
      onGone={() => {
        setIsMounted(false);
        onDismiss?.();
      }}
    />
  );
}

function MountedSheet({
  visible,
  onRequestClose,
  onGone,
  children,
  maxHeight = `${APP_MODAL.sheetMaxHeightRatio * 100}%`,
  mask = true,
  maskClosable = true,
  gestureClosable = true,
  keyboardAvoidBehavior = 'translate',
  scrollableContent = true,
  contentStyle,
  sheetStyle,
}: Omit<SmoothBottomSheetProps, 'onDismiss'> & { onGone: () => void }) {
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const { surface, bounds, backdropColor } = useAppSheetAppearance();
  const keyboardHeight = useKeyboardHeight();
  const geometry = bottomSheetGeometry(maxHeight, window, insets);
  const { hiddenAt } = geometry;
  const requestClose = () => {
    keyboard.hide();
    onRequestClose();
  };
  const { y, drag } = useBottomSheetMotion({ visible, geometry, requestClose, onGone });

  const isLifted = keyboardAvoidBehavior === 'translate';
  const fading = useAnimatedStyle(() => ({ opacity: openness(y.get(), hiddenAt) }));
  const sliding = useAnimatedStyle(() => {
    const covered = isLifted ? Math.max(0, keyboardHeight.get() - insets.bottom) : 0;
    return { transform: [{ translateY: y.get() - covered * openness(y.get(), hiddenAt) }] };
  });

  return (
    <AppModal
      visible
      isLeaving={!visible}
      variant="fullscreen"
      animationType="none"
      backdropVisible={false}
      hardwareAccelerated
      onRequestClose={requestClose}
    >
      {mask && (
        <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: backdropColor }, fading]}>
          <Pressable
            // Screen readers and keyboards leave the sheet by the way back.
            aria-hidden
            accessible={false}
            tabIndex={-1}
            style={styles.fill}
            onPress={maskClosable ? requestClose : undefined}
          />
        </Animated.View>
      )}
      <View style={styles.atBottom} pointerEvents="box-none">
        <Animated.View
          style={[
            sheetStyle,
            surface,
            bounds,
            {
              maxWidth: sheetMaxWidth(window, insets),
              maxHeight: geometry.maxHeight,
              paddingBottom: geometry.padding,
            },
            sliding,
          ]}
        >
          {scrollableContent ? (
            <NoScrollBarScrollView
              bounces={false}
              overScrollMode="never"
              keyboardDismissMode="on-drag"
              keyboardShouldPersistTaps="handled"
              style={styles.scroll}
              contentContainerStyle={[styles.grow, contentStyle]}
            >
              {children}
            </NoScrollBarScrollView>
          ) : (
            <View style={[styles.content, contentStyle]}>{children}</View>
          )}
          {gestureClosable && (
            <GestureDetector gesture={drag}>
              <View style={styles.dragStrip} />
            </GestureDetector>
          )}
        </Animated.View>
      </View>
    </AppModal>
  );
}

/** From 0 (hidden) to 1 (open). */
function openness(y: number, hiddenAt: number): number {
  'worklet';
  return Math.min(1, Math.max(0, 1 - y / hiddenAt));
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  atBottom: { ...StyleSheet.absoluteFill, justifyContent: 'flex-end' },
  scroll: { flexGrow: 0, flexShrink: 1 },
  grow: { flexGrow: 1 },
  content: { flexShrink: 1, minHeight: 0 },
  dragStrip: { position: 'absolute', top: 0, left: 0, right: 0, height: 28 },
});
