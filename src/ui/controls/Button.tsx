import { Children, isValidElement, useState, type ReactElement, type ReactNode } from 'react';
import {
  StyleSheet,
  Text,
  View,
  type Insets,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import { getFontName } from '@/ui/theme/Fonts';
import { useTheme } from '@/ui/theme/ThemeContext';
import {
  buttonContainerStyle,
  buttonLabelType,
  buttonLook,
  type ButtonSize,
  type ButtonState,
  type ButtonVariant,
} from './buttonStyle';
import NativePressable from './NativePressable';
import { PRESS_LOCK_MS } from './pressLock';
import { usePressLock } from './usePressLock';

export interface ButtonProps {
  /** A text becomes the label; elements are laid out as they are. */
  children?: ReactNode;
  /** While a returned operation is pending, further presses are ignored. */
  onPress?: () => unknown;
  variant?: ButtonVariant;
  size?: ButtonSize;
  disabled?: boolean;
  /** Shows a spinner in the icon's place and ignores presses. */
  loading?: boolean;
  leftIcon?: ReactElement;
  /** "edge" pins the icon to the left edge and centres the label on the whole button. */
  leftIconMode?: 'inline' | 'edge';
  style?: ViewStyle;
  textStyle?: StyleProp<TextStyle>;
  allowTextWrap?: boolean;
  hitSlop?: number | Insets;
  pressLockMs?: number;
  /** For a button whose content has no text, or doesn't tell which of many it is. */
  accessibilityLabel?: string;
}

export default function Button({
  children,
  onPress,
  variant = 'primary',
  size = 'medium',
  disabled = false,
  loading = false,
  leftIcon,
  leftIconMode = 'inline',
  style,
  textStyle,
  allowTextWrap = false,
  hitSlop,
  pressLockMs = PRESS_LOCK_MS,
  accessibilityLabel,
}: ButtonProps) {
  const { colors } = useTheme();
  const { language } = useTranslation();
  const lock = usePressLock();
  const [isPressed, setIsPressed] = useState(false);

  const state: ButtonState = disabled ? 'disabled' : isPressed ? 'pressed' : 'default';
  const containerStyle = buttonContainerStyle({ variant, size, state, colors, allowTextWrap, style });

  const isEdge = leftIconMode === 'edge';
  const hasIconBox = loading || Boolean(leftIcon);
  const labelColor = buttonLook(variant, state, colors).label;
  // Keeps a long label off the icon, and the label in the middle.
  const clearOfEdgeIcon = EDGE + ICON_BOX + ICON_GAP - (Number(containerStyle.paddingHorizontal) || 0);
  const labelStyle = [
    styles.label,
    { color: labelColor, fontFamily: getFontName(language) },
    buttonLabelType(variant, size),
    textStyle,
    allowTextWrap && styles.wrappingLabel,
  ];
  const text = (content: ReactNode) => (
    <Text style={labelStyle} numberOfLines={allowTextWrap ? undefined : 1} ellipsizeMode="tail">
      {content}
    </Text>
  );

  return (
    <NativePressable
      accessibilityLabel={accessibilityLabel}
      accessibilityState={loading ? { busy: true } : undefined}
      disabled={disabled || loading}
      disabledOpacity={null}
      hitSlop={hitSlop}
      onPress={() => {
        if (onPress) lock.press(onPress, pressLockMs);
      }}
      onPressIn={() => setIsPressed(true)}
      onPressOut={() => setIsPressed(false)}
      pressOpacity={1}
      style={containerStyle}
    >
      {hasIconBox && (
        <View aria-hidden={!loading} style={isEdge ? styles.edgeIcon : styles.inlineIcon}>
          {loading ? (
            <LoadingIndicator
              isLoading
              size={size === 'small' ? 16 : 20}
              iconStyle={{ tintColor: labelColor }}
            />
          ) : (
            leftIcon
          )}
        </View>
      )}
      <View style={[styles.content, { marginHorizontal: isEdge && hasIconBox ? clearOfEdgeIcon : 0 }]}>
        {hasElement(children) ? withLooseTexts(children, text) : text(children)}
      </View>
    </NativePressable>
  );
}

const hasElement = (children: ReactNode) => Children.toArray(children).some((child) => isValidElement(child));

/** Texts that stand beside elements need a text element of their own: phones can't draw them bare. */
function withLooseTexts(children: ReactNode, text: (content: ReactNode) => ReactElement): ReactNode {
  if (!Array.isArray(children)) return children;
  return Children.map(children, (child: ReactNode) =>
    typeof child === 'string' || typeof child === 'number' ? text(child) : child,
  );
}

const ICON_BOX = 20;
const ICON_GAP = 8;
const EDGE = 16;

const styles = StyleSheet.create({
  inlineIcon: {
    width: ICON_BOX,
    height: ICON_BOX,
    alignItems: 'center',
    justifyContent: 'center',
    marginRight: ICON_GAP,
  },
  edgeIcon: {
    position: 'absolute',
    left: EDGE,
    top: 0,
    bottom: 0,
    width: ICON_BOX,
    alignItems: 'center',
    justifyContent: 'center',
  },
  content: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', flexShrink: 1 },
  label: { textAlign: 'center', includeFontPadding: true, flexShrink: 1 },
  wrappingLabel: { flexShrink: 1, textAlign: 'center' },
});
