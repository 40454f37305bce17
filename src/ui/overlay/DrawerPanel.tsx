import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DrawerContent, type DrawerContentProps } from './DrawerContent';
import { sheetPlace, sidePanelWidth, type Length } from './drawerGeometry';
import { useAppSheetAppearance } from './modalAppearance';
import { MODAL_METRICS, sheetBottomPadding } from './modalGeometry';
import type { DrawerMotion } from './useDrawerMotion';
import { useDrawerSwipes } from './useDrawerSwipes';
import type { KeyboardRoom } from './useKeyboardRoom';

interface DrawerPanelProps extends DrawerContentProps {
  position: 'bottom' | 'top' | 'left' | 'right';
  /** Looks like the app's sheets. */
  isSheet: boolean;
  width?: Length;
  maxHeight: number;
  cornerRadius?: number;
  gestureClosable?: boolean;
  header?: ReactNode;
  footer?: ReactNode;
  room: KeyboardRoom;
  motion: DrawerMotion;
}

/** The panel itself, with its header, content and footer. */
export function DrawerPanel({
  position,
  maxHeight,
  isSheet,
  room,
  motion,
  header,
  footer,
  ...props
}: DrawerPanelProps) {
  const { cornerRadius = 0, gestureClosable = true } = props;
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const { surface, backgroundColor } = useAppSheetAppearance();
  const sideWidth = sidePanelWidth(props.width ?? '80%', window);
  const isSwipeable = position === 'bottom' && gestureClosable;
  const scrolled = useSharedValue(0);
  const swipes = useDrawerSwipes({ ...motion, isEnabled: isSwipeable, maxHeight: room.height, scrolled });

  /** How far the panel is from its place while closed. */
  const travel = useSharedValue(position === 'bottom' || position === 'top' ? window.height : sideWidth);
  const sliding = useAnimatedStyle(() => {
    const away = (1 - motion.progress.get()) * travel.get();
    switch (position) {
      case 'left':
        return { transform: [{ translateX: -away }] };
      case 'right':
        return { transform: [{ translateX: away }] };
      case 'top':
        return { transform: [{ translateY: -away }] };
      case 'bottom':
        return {
          bottom: room.lift.get(),
          maxHeight: room.height.get() + insets.bottom,
          transform: [{ translateY: away + motion.pulled.get() }],
        };
    }
  });

  const place: Record<typeof position, ViewStyle> = {
    left: { top: 0, bottom: 0, left: 0, width: sideWidth },
    right: { top: 0, bottom: 0, right: 0, width: sideWidth },
    top: {
      top: 0,
      left: 0,
      right: 0,
      maxHeight: maxHeight + insets.top,
      paddingTop: insets.top,
      borderBottomLeftRadius: cornerRadius,
      borderBottomRightRadius: cornerRadius,
    },
    bottom: {
      paddingBottom: sheetBottomPadding(insets),
      ...(isSheet
        ? { ...surface, ...sheetPlace(window, insets) }
        : {
            left: 0,
            right: 0,
            borderTopLeftRadius: cornerRadius,
            borderTopRightRadius: cornerRadius,
            // Nothing is dimmed behind a bar, so this is all that parts it from the screen.
            boxShadow: '0 -2px 10px rgba(0, 0, 0, 0.08)',
          }),
    },
  };
  const sidePadding = { paddingHorizontal: isSheet ? MODAL_METRICS.horizontalPadding : 16 };
  const edgePadding = [sidePadding, !isSheet && styles.edge];

  return (
    <Animated.View
      style={[styles.panel, { backgroundColor }, place[position], sliding]}
      onAccessibilityEscape={motion.askToDismiss}
      onLayout={({ nativeEvent: { layout } }) => {
        travel.set(position === 'bottom' || position === 'top' ? layout.height : layout.width);
        props.onContentPositionChange?.();
      }}
    >
      {header ? (
        <GestureDetector gesture={swipes.header}>
          <View style={[styles.fixed, edgePadding]}>{header}</View>
        </GestureDetector>
      ) : null}
      <DrawerContent
        {...props}
        swipe={isSwipeable ? swipes.content : undefined}
        scrolled={scrolled}
        areaStyle={sidePadding}
      />
      {footer ? <View style={[styles.fixed, sidePadding, styles.edge]}>{footer}</View> : null}
      {isSwipeable && (
        <>
          <GestureDetector gesture={swipes.leftStrip}>
            <View style={[styles.strip, { left: 0 }]} />
          </GestureDetector>
          <GestureDetector gesture={swipes.rightStrip}>
            <View style={[styles.strip, { right: 0 }]} />
          </GestureDetector>
        </>
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  panel: { position: 'absolute', overflow: 'hidden' },
  fixed: { flexShrink: 0 },
  edge: { paddingVertical: 16 },
  strip: { position: 'absolute', top: 0, bottom: 0, width: 16 },
});
