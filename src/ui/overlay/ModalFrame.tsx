import { useId, type ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  Platform,
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
  type LayoutChangeEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { useReducedMotion } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SPACE } from '../theme/Measures';
import { useTheme } from '../theme/ThemeContext';
import { DialogTitle } from './dialogTitle';
import { APP_MODAL, dialogBounds, type DialogSize } from './modalGeometry';
import { ModalWindow } from './ModalWindow';
import { OverlayHost } from './OverlayHost';
import { useBackPress } from './useBackPress';
import { useLeftBehind } from './useLeftBehind';

export interface AppModalProps {
  visible: boolean;
  /** The content leaves by a motion of its own, and what lies beneath is in use again. Its caller hides the window then. */
  isLeaving?: boolean;
  children?: ReactNode;
  /** `floating` leaves the place of its content to `contentStyle`. */
  variant?: 'dialog' | 'sheet' | 'fullscreen' | 'floating';
  /** A custom sheet brings its own surface. */
  sheetAppearance?: 'standard' | 'custom';
  dialogSize?: DialogSize;
  /** The way back was pressed. Without this, `onBackdropPress` hears of it. */
  onRequestClose?: () => void;
  /** Another screen has come in front, and this must go. Needed where the way back may do less than that. */
  onLeftBehind?: () => void;
  /** It has gone from the screen. From now on another window may open. */
  onDismiss?: () => void;
  onBackdropPress?: () => void;
  dismissOnBackdropPress?: boolean;
  animationType?: 'fade' | 'slide' | 'none';
  transparent?: boolean;
  statusBarTranslucent?: boolean;
  hardwareAccelerated?: boolean;
  backdropVisible?: boolean;
  backdropColor?: string;
  /** Drawn under the backdrop, out of reach. */
  overlayBackground?: ReactNode;
  /** For the layer that fills the window. */
  overlayStyle?: StyleProp<ViewStyle>;
  backdropStyle?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  onContentLayout?: (event: LayoutChangeEvent) => void;
  /** The share of the window that a sheet may take. */
  sheetMaxHeightRatio?: number;
}

/** The window under every dialog, sheet and overlay page, with the place of its content. */
export function ModalFrame({
  visible,
  isLeaving = false,
  children,
  variant = 'dialog',
  onRequestClose,
  onLeftBehind,
  onDismiss,
  onBackdropPress,
  dismissOnBackdropPress = onBackdropPress !== undefined,
  animationType = 'fade',
  transparent = true,
  statusBarTranslucent = true,
  hardwareAccelerated,
  backdropVisible = true,
  backdropColor,
  overlayBackground,
  overlayStyle,
  backdropStyle,
  contentStyle,
  onContentLayout,
  dialogSize = 'default',
}: AppModalProps) {
  const { BACKGROUND } = useTheme().colors;
  const { layerStyle, baseStyle, fixedStyle } = useLayout(variant, dialogSize);
  const isStill = useReducedMotion();
  const titleId = useId();
  const requestClose = () => (onRequestClose ?? onBackdropPress)?.();
  useBackPress(visible, requestClose);
  useLeftBehind(visible && !isLeaving, onLeftBehind ?? requestClose);

  return (
    <ModalWindow
      visible={visible}
      isLeaving={isLeaving}
      animationType={isStill ? 'none' : animationType}
      transparent={transparent}
      titleId={titleId}
      onDismiss={onDismiss}
      hardwareAccelerated={hardwareAccelerated}
      {...(drawsUnderStatusBar && { statusBarTranslucent })}
    >
      <GestureHandlerRootView style={styles.fill}>
        <OverlayHost level="window" active={visible && !isLeaving}>
          <View style={[styles.fill, layerStyle, overlayStyle]} onAccessibilityEscape={requestClose}>
            {overlayBackground != null && (
              <View style={StyleSheet.absoluteFill} pointerEvents="none">
                {overlayBackground}
              </View>
            )}
            {backdropVisible && (
              <Pressable
                // Those who can't see it close the dialog by its buttons or the way back.
                aria-hidden
                accessible={false}
                tabIndex={-1}
                onPress={() => {
                  if (dismissOnBackdropPress) onBackdropPress?.();
                }}
                style={[
                  StyleSheet.absoluteFill,
                  styles.backdrop,
                  {
                    backgroundColor: backdropColor ?? BACKGROUND.MODAL_OVERLAY,
                  },
                  backdropStyle,
                ]}
              />
            )}
            <KeyboardAvoidingView
              behavior="padding"
              // Also on Android: the package that follows the keyboard keeps the system from making room in windows.
              enabled={variant === 'dialog'}
              pointerEvents="box-none"
              style={[styles.fill, variant !== 'fullscreen' && styles.centred]}
            >
              <View {...contentMark} onLayout={onContentLayout} style={[baseStyle, contentStyle, fixedStyle]}>
                <DialogTitle value={titleId}>{children}</DialogTitle>
              </View>
            </KeyboardAvoidingView>
          </View>
        </OverlayHost>
      </GestureHandlerRootView>
    </ModalWindow>
  );
}

/** `baseStyle` gives way to the caller's style, `fixedStyle` doesn't. */
function useLayout(
  variant: NonNullable<AppModalProps['variant']>,
  dialogSize: DialogSize,
): { layerStyle?: ViewStyle; baseStyle?: ViewStyle; fixedStyle?: ViewStyle } {
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const { colors } = useTheme();
  const margin = APP_MODAL.dialogHorizontalMargin;

  switch (variant) {
    case 'dialog':
      return {
        layerStyle: {
          paddingTop: insets.top,
          paddingBottom: insets.bottom,
          paddingLeft: margin + insets.left,
          paddingRight: margin + insets.right,
        },
        baseStyle: {
          backgroundColor: colors.MODAL.PRIMARY.BACKGROUND,
          borderRadius: APP_MODAL.dialogBorderRadius,
          overflow: 'hidden',
          flexShrink: 1,
          marginVertical: SPACE.S,
        },
        fixedStyle: dialogBounds(window, insets, dialogSize),
      };
    case 'fullscreen':
      return { baseStyle: styles.fill };
    default:
      return {};
  }
}

/** iOS opens no other window before the last one has gone. */
export const WINDOW_GOES_MS = 40;

/** From Android 15 on every window is drawn under the bars anyway. */
const drawsUnderStatusBar = Platform.OS === 'android' && Platform.Version < 35;

/** By this a browser's window finds what slides. */
const contentMark = { dataSet: { modalContent: '' } };

const styles = StyleSheet.create({
  fill: { flex: 1 },
  centred: { alignItems: 'center', justifyContent: 'center' },
  backdrop: { cursor: 'auto' },
});
