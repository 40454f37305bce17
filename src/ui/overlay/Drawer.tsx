import type { ReactNode } from 'react';
import { Pressable, StyleSheet, useWindowDimensions } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { DrawerContentProps } from './DrawerContent';
import { drawerMaxHeight, type Length } from './drawerGeometry';
import { DrawerPanel } from './DrawerPanel';
import { useAppSheetAppearance } from './modalAppearance';
import { APP_MODAL } from './modalGeometry';
import { Overlay, OverlayHost } from './OverlayHost';
import { useBackPress } from './useBackPress';
import { useDrawerMotion, type DrawerMotion } from './useDrawerMotion';
import { useKeyboardRoom, type KeyboardRoom } from './useKeyboardRoom';

export interface CustomDrawerProps extends DrawerContentProps {
  visible: boolean;
  /** The user wants it closed, or has swiped it away already. The caller changes `visible`. */
  onDismiss?: () => void;
  /** The drawer has gone, with its content. */
  onCloseComplete?: () => void;
  position?: 'bottom' | 'top' | 'left' | 'right';
  /** Of a panel at the side: points or a share of the window. */
  width?: Length;
  /** Of a panel at the bottom or top: points or a share of the window. */
  maxHeight?: Length;
  /** Of the free corners, where the panel doesn't look like a sheet. */
  cornerRadius?: number;
  header?: ReactNode;
  footer?: ReactNode;
  /** Without it the screen stays usable, and a bottom panel is a plain bar instead of a sheet. */
  mask?: boolean;
  maskClosable?: boolean;
  /** Bottom panels only. */
  gestureClosable?: boolean;
  /** `resize` lifts a bottom panel above the keyboard and makes it fit there. For panels with text fields. */
  keyboardAvoidBehavior?: 'translate' | 'resize';
}

/** A panel that slides in from an edge, over the screen it belongs to. */
export default function CustomDrawer(props: CustomDrawerProps) {
  const { visible, onDismiss, onCloseComplete, position = 'left', mask = true } = props;
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const isSheet = position === 'bottom' && mask;
  const maxHeight = drawerMaxHeight(props.maxHeight ?? DEFAULT_MAX_HEIGHT, window, insets, isSheet);
  const room = useKeyboardRoom(position === 'bottom' && props.keyboardAvoidBehavior === 'resize', maxHeight);
  const motion = useDrawerMotion({ visible, onDismiss, onCloseComplete, maxHeight: room.height });
  useBackPress(motion.isMounted, motion.askToDismiss);

  if (!motion.isMounted) return null;
  return (
    <Overlay nearest modal={mask && visible}>
      {/* What a field of the panel opens must lie within the drawer, for nothing beside it can be reached. */}
      <OverlayHost active={false}>
        {mask && <Mask {...{ position, room, motion }} closable={props.maskClosable ?? true} />}
        <DrawerPanel {...props} {...{ position, maxHeight, isSheet, room, motion }} />
      </OverlayHost>
    </Overlay>
  );
}

const DEFAULT_MAX_HEIGHT = `${APP_MODAL.sheetMaxHeightRatio * 100}%`;

interface MaskProps {
  position: NonNullable<CustomDrawerProps['position']>;
  room: KeyboardRoom;
  motion: DrawerMotion;
  closable: boolean;
}

const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

function Mask({ position, room, motion, closable }: MaskProps) {
  const { backdropColor } = useAppSheetAppearance();
  const { progress, pulled, askToDismiss } = motion;
  const fading = useAnimatedStyle(() => {
    const stillOpen = position === 'bottom' ? 1 - pulled.get() / Math.max(1, room.height.get()) : 1;
    return { opacity: progress.get() * Math.min(1, Math.max(0, stillOpen)) };
  });
  return (
    <AnimatedPressable
      // Screen readers and keyboards leave the drawer by the way back.
      aria-hidden
      accessible={false}
      tabIndex={-1}
      onPress={closable ? askToDismiss : undefined}
      style={[StyleSheet.absoluteFill, { backgroundColor: backdropColor }, fading]}
    />
  );
}
