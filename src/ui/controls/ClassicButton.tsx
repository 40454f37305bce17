import type { ReactElement } from 'react';
import { StyleSheet, Text, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import { LIGHT_THEME, PRIMARY, SECONDARY } from '@/ui/theme/Colors';
import NativePressable from './NativePressable';
import { PRESS_LOCK_MS } from './pressLock';
import { usePressLock } from './usePressLock';

export interface ClassicButtonProps {
  title?: string;
  /** Drawn in place of the title. */
  label?: ReactElement;
  /** While a returned operation is pending, further presses are ignored. */
  onPress: () => unknown;
  type?: keyof typeof LOOK;
  size?: keyof typeof SIZE;
  disabled?: boolean;
  /** One of a list of tabs: whether it is the chosen one. */
  isSelectedTab?: boolean;
  /** Shows only a spinner and ignores presses. */
  loading?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  pressLockMs?: number;
}

/** The squarer button of the chart, profile and dashboard screens. New screens take `Button`. */
export default function Button({
  title,
  label,
  onPress,
  type = 'primary',
  size = 'medium',
  disabled = false,
  isSelectedTab,
  loading = false,
  style,
  textStyle,
  pressLockMs = PRESS_LOCK_MS,
}: ClassicButtonProps) {
  const lock = usePressLock();
  const { color, ...box } = LOOK[type];
  const { fontSize, lineHeight, ...padding } = SIZE[size];

  return (
    <NativePressable
      // The title is hidden while the spinner turns, but stays the button's name.
      accessibilityLabel={title}
      accessibilityRole={isSelectedTab === undefined ? 'button' : 'tab'}
      accessibilityState={{ busy: loading || undefined, selected: isSelectedTab }}
      disabled={disabled || loading}
      disabledOpacity={null}
      onPress={() => lock.press(onPress, pressLockMs)}
      pressOpacity={0.7}
      style={[styles.container, box, padding, disabled && styles.disabled, style]}
    >
      {loading ? (
        <LoadingIndicator isLoading size={size === 'small' ? 16 : 20} iconStyle={{ tintColor: color }} />
      ) : (
        (label ?? (
          <Text
            style={[
              styles.label,
              { color, fontSize, lineHeight },
              disabled && styles.disabledLabel,
              textStyle,
            ]}
          >
            {title}
          </Text>
        ))
      )}
    </NativePressable>
  );
}

const LOOK = {
  primary: { backgroundColor: LIGHT_THEME.THEME.PRIMARY, color: LIGHT_THEME.TEXT.QUATERNARY },
  secondary: { backgroundColor: SECONDARY, color: '#fff' },
  outline: { backgroundColor: 'transparent', borderWidth: 1, borderColor: PRIMARY, color: PRIMARY },
  text: { backgroundColor: 'transparent', color: PRIMARY },
};

const SIZE = {
  small: { paddingVertical: 6, paddingHorizontal: 12, fontSize: 12, lineHeight: 18 },
  medium: { paddingVertical: 10, paddingHorizontal: 16, fontSize: 14, lineHeight: 22 },
  large: { paddingVertical: 14, paddingHorizontal: 20, fontSize: 16, lineHeight: 24 },
};

const styles = StyleSheet.create({
  container: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 80,
    borderRadius: 8,
  },
  disabled: { opacity: 0.5 },
  label: { fontWeight: '600', textAlign: 'center' },
  disabledLabel: { opacity: 0.7 },
});
