/*
 * Slides a full-screen page up from below and steers it by one shared value, `translateY`, where 0
 * is fully open and `sheetHeight` is out of sight. The effect animates it when `visible` changes,
 * the header and the two edge strips write to it during a drag, and the dimming and the sheet's
 * position are read from it. A drag never unmounts the sheet: it ends in `settle`, which glides
 * back or asks the caller to close. Once the caller turns `visible` off, the closing animation
 * runs, and its completion unmounts everything.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import AppModal from '@/ui/overlay/AppModal';
import { DialogName } from '@/ui/overlay/DialogName';
import type { ThemeColors } from '@/ui/theme/Colors';
import { RADIUS } from '@/ui/theme/Measures';
import { outOfReach } from '@/ui/util/outOfReach';
import { closesAt, pushedAside } from './detailGeometry';

interface DetailSheetProps {
  visible: boolean;
  /** For screen readers. */
  name: string;
  colors: ThemeColors;
  /** By a swipe or a tap beside it. The sheet stays until the caller changes `visible`. */
  onRequestClose: () => void;
  /**
   * Answers the modal's own close request, apart from `onRequestClose`, which serves swipes, taps
   * beside the sheet and the modal's `onLeftBehind`.
   */
  onBack: () => void;
  /** The sheet is pulled down by it. */
  header: ReactNode;
  /** Over everything; the sheet is then out of reach. */
  cover?: ReactNode;
  children: ReactNode;
}

const OPEN = { duration: 260, easing: Easing.out(Easing.cubic) };
const CLOSE = { duration: 220, easing: Easing.in(Easing.cubic) };

/** A page that comes from below and covers the whole screen. It can be pulled down, or pushed away from either side. */
export function DetailSheet({
  visible,
  name,
  colors,
  onRequestClose,
  onBack,
  header,
  cover,
  children,
}: DetailSheetProps) {
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  // Rounded just as the upper limit in `pushedAside` is, so a sideways push can take the sheet
  // exactly to its end and no further.
  const sheetHeight = Math.round(window.height);
  /** How far down it is. */
  const translateY = useSharedValue(sheetHeight);
  // Where the sheet was when the drag began. Drags add to it, so a sheet caught in the middle of
  // an animation goes on from there and does not jump.
  const grabbedAt = useSharedValue(0);
  const [isMounted, setIsMounted] = useState(visible);
  // Set while rendering, so the sheet mounts without waiting for an effect. The opposite case is
  // left out here on purpose of order: the sheet has to stay mounted until it has slid away.
  if (visible && !isMounted) setIsMounted(true);

  useEffect(() => {
    if (visible) translateY.set(withTiming(0, OPEN));
    else {
      translateY.set(
        withTiming(sheetHeight, CLOSE, (isFinished) => {
          // An animation that is cut short, say because `visible` turns true again, reports false,
          // and the sheet then stays mounted. The callback runs on the UI thread, so the state
          // change has to be scheduled on the React Native one.
          if (isFinished) scheduleOnRN(setIsMounted, false);
        }),
      );
    }
  }, [visible, sheetHeight, translateY]);

  // With a height of 800 and the sheet 200 down, the opacity is 0.75. The limits hold it between 0
  // and 1.
  const dimming = useAnimatedStyle(() => ({
    opacity: Math.min(1, Math.max(0, 1 - translateY.get() / sheetHeight)),
  }));
  const moving = useAnimatedStyle(() => ({ transform: [{ translateY: translateY.get() }] }));

  // Runs on the UI thread at the end of a gesture. When the sheet is to close, it is left where
  // the finger let go, so that the closing animation starts from that point.
  const settle = (closes: boolean) => {
    'worklet';
    if (closes) scheduleOnRN(onRequestClose);
    else translateY.set(withTiming(0, OPEN));
  };
  // Starts after 8 points downwards and gives up after 8 sideways, so small movements still count
  // as taps on the header's buttons. It is judged by the finger's own distance, the edges by how
  // far the sheet has sunk: on a window of 400 by 800, a slow push of 100 across sinks it 200,
  // which is just not enough, while 101 gives 202 and closes it.
  const byHeader = Gesture.Pan()
    .activeOffsetY(8)
    .failOffsetX([-8, 8])
    .onStart(() => grabbedAt.set(translateY.get()))
    .onUpdate(({ translationY }) => translateY.set(Math.max(0, grabbedAt.get() + translationY)))
    .onEnd(({ translationY, velocityY }) => settle(closesAt(translationY, velocityY, sheetHeight)));
  // A gesture belongs to one view, so each edge has its own.
  const byEdge = () =>
    Gesture.Pan()
      .activeOffsetX([-12, 12])
      .onStart(() => grabbedAt.set(translateY.get()))
      .onUpdate(({ translationX }) =>
        translateY.set(pushedAside(grabbedAt.get(), translationX, window.width, window.height)),
      )
      .onEnd(({ velocityX }) => settle(closesAt(translateY.get(), Math.abs(velocityX), sheetHeight)));

  // Comes after all hooks, which React needs to run in the same order on every render.
  if (!isMounted) return null;
  return (
    <AppModal
      visible
      isLeaving={!visible}
      variant="fullscreen"
      animationType="none"
      backdropVisible={false}
      onRequestClose={onBack}
      onLeftBehind={onRequestClose}
    >
      <DialogName>{name}</DialogName>
      <Animated.View
        style={[StyleSheet.absoluteFill, { backgroundColor: colors.BACKGROUND.MODAL_OVERLAY }, dimming]}
      >
        <Pressable
          aria-hidden
          accessible={false}
          tabIndex={-1}
          onPress={onRequestClose}
          style={styles.beside}
        />
      </Animated.View>
      <Animated.View
        {...outOfReach(Boolean(cover))}
        importantForAccessibility={cover ? 'no-hide-descendants' : 'auto'}
        style={[
          styles.sheet,
          {
            height: sheetHeight,
            paddingTop: insets.top,
            paddingBottom: insets.bottom,
            paddingLeft: insets.left,
            paddingRight: insets.right,
            backgroundColor: colors.BACKGROUND.CARD_LIGHT,
          },
          moving,
        ]}
      >
        <GestureDetector gesture={byHeader}>
          <View>{header}</View>
        </GestureDetector>
        <View style={styles.content}>{children}</View>
      </Animated.View>
      <GestureDetector gesture={byEdge()}>
        <View style={[styles.edge, styles.left]} />
      </GestureDetector>
      <GestureDetector gesture={byEdge()}>
        <View style={[styles.edge, styles.right]} />
      </GestureDetector>
      {cover}
    </AppModal>
  );
}

const HEADER_HEIGHT = 56;

const styles = StyleSheet.create({
  beside: { flex: 1, cursor: 'auto' },
  sheet: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    borderTopLeftRadius: RADIUS.BOX,
    borderTopRightRadius: RADIUS.BOX,
    overflow: 'hidden',
  },
  content: { flex: 1, minHeight: 0 },
  // Below the header, whose buttons would otherwise lose their outer part.
  edge: { position: 'absolute', top: HEADER_HEIGHT, bottom: 0, width: 16 },
  left: { left: 0 },
  right: { right: 0 },
});
