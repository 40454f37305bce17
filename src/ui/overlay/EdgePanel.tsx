import { useEffect, useState, type ReactNode } from 'react';
import {
  Pressable,
  StyleSheet,
  View,
  type LayoutChangeEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, type SharedValue } from 'react-native-reanimated';
import { useAppSheetAppearance } from './modalAppearance';
import { ModalFrame, type AppModalProps } from './ModalFrame';
import { Overlay } from './OverlayHost';
import { useBackPress } from './useBackPress';
import { useDrawerMotion, type DrawerMotion, type PanelManner } from './useDrawerMotion';
import { PanelSwipes, useDrawerSwipes } from './useDrawerSwipes';
import { useKeyboardRoom, type KeyboardAvoidance } from './useKeyboardRoom';
import { useLeftBehind } from './useLeftBehind';

export interface EdgePanelProps extends Pick<
  AppModalProps,
  'onLeftBehind' | 'hardwareAccelerated' | 'statusBarTranslucent' | 'overlayBackground' | 'overlayStyle'
> {
  visible: boolean;
  /** The user wants it closed: a tap beside it, a swipe, the way back. The caller changes `visible`. */
  onRequestClose?: () => void;
  /** In place of `onRequestClose` for a tap beside it. */
  onMaskPress?: () => void;
  /** It has gone from the screen, with its content. From now on another window may open. */
  onDismiss?: () => void;
  manner: PanelManner;
  position?: 'bottom' | 'top' | 'left' | 'right';
  /** The greatest height of a panel from below, for those that are resized above the keyboard. */
  maxHeight: number;
  /** Lies over the screen it belongs to, which stays usable. Any other panel keeps everything else out of reach. */
  isBar?: boolean;
  mask?: boolean;
  maskClosable?: boolean;
  maskStyle?: StyleProp<ViewStyle>;
  gestureClosable?: boolean;
  /** Swiped from here too, beside the handle and the content. Presses don't reach what lies under them. */
  swipeStrips?: 'top' | 'sides';
  keyboardAvoidBehavior?: KeyboardAvoidance;
  /** It appears in its place instead of sliding there. */
  fades?: boolean;
  style: StyleProp<ViewStyle>;
  onLayout?: (event: LayoutChangeEvent) => void;
  children?: ReactNode;
}

/**
 * What every sheet and drawer of the app is made of: a panel that comes from an edge of the screen. Its window stays in
 * its place in the React tree, so that the content sees all contexts of the screen that opens it.
 */
export function EdgePanel(props: EdgePanelProps) {
  const { visible, manner, onRequestClose, onDismiss } = props;
  /** How far the panel is from its place while closed. */
  const travel = useSharedValue(OUT_OF_SIGHT);
  const motion = useDrawerMotion({ visible, manner, onRequestClose, onDismiss, travel });
  return motion.isMounted ? <MountedPanel {...props} {...{ travel, motion }} /> : null;
}

/** Further than any panel needs, until its size is known. */
const OUT_OF_SIGHT = 3000;

interface MountedPanelProps extends EdgePanelProps {
  travel: SharedValue<number>;
  motion: DrawerMotion;
}

function MountedPanel({ visible, manner, maxHeight, travel, motion, ...props }: MountedPanelProps) {
  const { position = 'bottom', isBar = false, keyboardAvoidBehavior = 'translate', mask = true } = props;
  // What an animation mentions is copied to its thread: never `props` itself, which holds the content.
  const { fades = false } = props;
  const room = useKeyboardRoom(position === 'bottom' ? keyboardAvoidBehavior : 'none', maxHeight);
  const isClosable = props.gestureClosable ?? true;
  const swipes = useDrawerSwipes({ manner, motion, panelHeight: travel, isEnabled: isClosable });
  // A panel that can't be swiped for a while keeps its views: with others, fields inside would lose their text.
  const [wasClosable, setWasClosable] = useState(isClosable);
  if (isClosable && !wasClosable) setWasClosable(true);
  useBackPress(isBar, motion.askToClose);
  useLeftBehind(isBar && visible, motion.askToClose);
  useEffect(() => () => travel.set(OUT_OF_SIGHT), [travel]);

  const { backdropColor } = useAppSheetAppearance();
  const fading = useAnimatedStyle(() => ({
    opacity:
      motion.progress.get() * Math.min(1, Math.max(0, 1 - motion.pulled.get() / Math.max(1, travel.get()))),
  }));
  const resizes = keyboardAvoidBehavior === 'resize';
  const moving = useAnimatedStyle(() => {
    const opened = motion.progress.get();
    const away = fades ? 0 : (1 - opened) * (travel.get() + SHADOW);
    switch (position) {
      case 'left':
        return { transform: [{ translateX: -away }] };
      case 'right':
        return { transform: [{ translateX: away }] };
      case 'top':
        return { transform: [{ translateY: -away }] };
      case 'bottom':
        return {
          opacity: fades ? opened : 1,
          ...(resizes && { maxHeight: room.height.get() }),
          transform: [{ translateY: away + motion.pulled.get() - opened * room.lift.get() }],
        };
    }
  });

  const isSwipeable = position === 'bottom' && wasClosable;
  const panel = (
    <>
      {mask && (
        <Animated.View
          style={[StyleSheet.absoluteFill, { backgroundColor: backdropColor }, props.maskStyle, fading]}
        >
          <Pressable
            // Screen readers and keyboards leave by the way back.
            aria-hidden
            accessible={false}
            tabIndex={-1}
            onPress={(props.maskClosable ?? true) ? (props.onMaskPress ?? motion.askToClose) : undefined}
            style={styles.beside}
          />
        </Animated.View>
      )}
      <View
        pointerEvents="box-none"
        style={[StyleSheet.absoluteFill, position === 'bottom' && styles.atBottom]}
      >
        <Animated.View
          style={[props.style, moving]}
          onAccessibilityEscape={motion.askToClose}
          onLayout={(event) => {
            const { width, height } = event.nativeEvent.layout;
            travel.set(position === 'left' || position === 'right' ? width : height);
            props.onLayout?.(event);
          }}
        >
          <PanelSwipes value={isSwipeable ? swipes : null}>{props.children}</PanelSwipes>
          {isSwipeable && props.swipeStrips === 'top' && (
            <GestureDetector gesture={swipes.byHandle()}>
              <View style={styles.topStrip} />
            </GestureDetector>
          )}
          {isSwipeable && props.swipeStrips === 'sides' && (
            <>
              <GestureDetector gesture={swipes.byStrip()}>
                <View style={[styles.sideStrip, { left: 0 }]} />
              </GestureDetector>
              <GestureDetector gesture={swipes.byStrip()}>
                <View style={[styles.sideStrip, { right: 0 }]} />
              </GestureDetector>
            </>
          )}
        </Animated.View>
      </View>
    </>
  );
  if (isBar) return <Overlay nearest>{panel}</Overlay>;
  return (
    <ModalFrame
      visible
      isLeaving={!visible}
      variant="fullscreen"
      animationType="none"
      backdropVisible={false}
      onRequestClose={motion.askToClose}
      onLeftBehind={props.onLeftBehind}
      hardwareAccelerated={props.hardwareAccelerated}
      statusBarTranslucent={props.statusBarTranslucent}
      overlayBackground={props.overlayBackground}
      overlayStyle={props.overlayStyle}
    >
      {panel}
    </ModalFrame>
  );
}

/** A panel that has just left the screen would still throw its shadow on it. */
const SHADOW = 24;

const styles = StyleSheet.create({
  beside: { flex: 1, cursor: 'auto' },
  atBottom: { justifyContent: 'flex-end' },
  topStrip: { position: 'absolute', top: 0, left: 0, right: 0, height: 28 },
  sideStrip: { position: 'absolute', top: 0, bottom: 0, width: 16 },
});
