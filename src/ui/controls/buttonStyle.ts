import type { TextStyle, ViewStyle } from 'react-native';
import { DANGER, type ThemeColors } from '@/ui/theme/Colors';

/** "danger" does what can't be undone. */
export type ButtonVariant = 'primary' | 'secondary' | 'text' | 'danger';
export type ButtonSize = 'small' | 'medium' | 'large';
export type ButtonState = 'default' | 'pressed' | 'disabled';

interface ButtonLook {
  background: string;
  border?: string;
  label: string;
}

const BROWN = '#6b440d';

export function buttonLook(variant: ButtonVariant, state: ButtonState, colors: ThemeColors): ButtonLook {
  const soft = colors.BUTTON.SOFT_PRIMARY;
  const looks: Record<ButtonVariant, Record<ButtonState, ButtonLook>> = {
    primary: {
      default: { background: soft.BACKGROUND, label: soft.TEXT },
      pressed: { background: '#f9d194', label: soft.TEXT },
      disabled: { background: '#f7e3cd', label: BROWN },
    },
    secondary: {
      default: { background: '#ffffff', border: '#d8b689', label: BROWN },
      pressed: { background: '#f7f1e8', border: '#c6a57a', label: BROWN },
      disabled: { background: '#f7f4ef', border: '#e4d8c9', label: BROWN },
    },
    text: {
      default: { background: '#ffffff', label: BROWN },
      pressed: { background: '#ffffff', label: 'rgba(107, 68, 13, 0.7)' },
      disabled: { background: 'transparent', label: '#c5b29b' },
    },
    danger: {
      default: { background: DANGER, label: '#ffffff' },
      pressed: { background: '#8f2a20', label: '#ffffff' },
      disabled: { background: '#f3dedb', label: DANGER },
    },
  };
  return looks[variant][state];
}

const LABEL_TYPE: Record<ButtonSize, TextStyle> = {
  small: { fontSize: 14, lineHeight: 20, fontWeight: '400' },
  medium: { fontSize: 16, lineHeight: 24, fontWeight: '400' },
  large: { fontSize: 18, lineHeight: 26, fontWeight: '500' },
};

/** Buttons of the secondary variant have one size, whatever is asked for. */
export function buttonLabelType(variant: ButtonVariant, size: ButtonSize): TextStyle {
  return LABEL_TYPE[variant === 'secondary' ? 'medium' : size];
}

const HEIGHT: Record<ButtonSize, number> = { small: 32, medium: 44, large: 52 };

const heightOf = (variant: ButtonVariant, size: ButtonSize) =>
  HEIGHT[variant === 'secondary' ? 'medium' : size];

function boxOf(variant: ButtonVariant, size: ButtonSize): ViewStyle {
  const isLarge = size === 'large';
  switch (variant) {
    case 'primary':
    case 'danger':
      return { height: heightOf(variant, size), paddingHorizontal: isLarge ? 24 : 16, paddingVertical: 0 };
    case 'secondary':
      return { height: heightOf(variant, size), paddingHorizontal: 16, paddingVertical: 0 };
    case 'text':
      return { paddingHorizontal: isLarge ? 18 : 16, paddingVertical: size === 'small' ? 12 : 10 };
  }
}

export interface ButtonContainerOptions {
  variant: ButtonVariant;
  size: ButtonSize;
  state: ButtonState;
  colors: ThemeColors;
  allowTextWrap?: boolean;
  /** What the caller asks for. It wins, except where the button must keep its shape. */
  style?: ViewStyle;
}

export function buttonContainerStyle(options: ButtonContainerOptions): ViewStyle {
  const { variant, size, state, colors, allowTextWrap = false, style = {} } = options;
  const look = buttonLook(variant, state, colors);
  const { backgroundColor, borderWidth, borderRadius, ...own } = style;

  const merged: ViewStyle = {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    ...boxOf(variant, size),
    ...own,
    backgroundColor: backgroundColor ?? look.background,
    borderWidth: borderWidth ?? (look.border ? 1 : 0),
    borderRadius: borderRadius ?? 100,
  };
  if (look.border) merged.borderColor = look.border;
  if (own.flex === undefined && own.width === undefined) {
    merged.flexShrink = 0;
    merged.minWidth = 0;
  }
  if (allowTextWrap) {
    delete merged.height;
    merged.minHeight = own.minHeight ?? heightOf(variant, size);
    merged.paddingVertical = size === 'large' ? 10 : 7;
  }
  return merged;
}
