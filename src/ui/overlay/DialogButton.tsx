import {
  ActivityIndicator,
  StyleSheet,
  Text,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { ShrinkingText } from '../theme/ShrinkingText';
import { useTheme } from '../theme/ThemeContext';
import { OncePressable } from './OncePressable';

interface DialogButtonProps {
  label: string;
  /** It may return a pending operation: until that has settled, the button takes no other press. */
  onPress: () => unknown;
  tone?: 'cancel' | 'confirm' | 'destructive';
  disabled?: boolean;
  /** `null` keeps the look of the enabled button. */
  disabledOpacity?: number | null;
  /** A spinner in place of the label. */
  busy?: boolean;
  /** Takes further lines instead of shrinking. */
  mayWrap?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** One of the flat buttons along the foot of a dialog. */
export function DialogButton({
  label,
  onPress,
  tone = 'confirm',
  disabled = false,
  disabledOpacity = null,
  busy = false,
  mayWrap = false,
  style,
  textStyle,
}: DialogButtonProps) {
  const { MODAL, STATUS } = useTheme().colors;
  const { BUTTON_BACKGROUND, CANCEL, CONFIRM } = MODAL.PRIMARY;
  const color = { cancel: CANCEL, confirm: CONFIRM, destructive: STATUS.ERROR }[tone];
  const Label = mayWrap ? Text : ShrinkingText;

  return (
    <OncePressable
      accessibilityLabel={label}
      accessibilityState={{ busy }}
      disabled={disabled}
      disabledOpacity={disabledOpacity}
      pressScale={1}
      onPress={onPress}
      style={[styles.button, { backgroundColor: BUTTON_BACKGROUND }, style]}
    >
      {busy ? (
        <ActivityIndicator size="small" color={CONFIRM} />
      ) : (
        <Label minimumFontScale={0.75} style={[styles.label, weights[tone], { color }, textStyle]}>
          {label}
        </Label>
      )}
    </OncePressable>
  );
}

const weights = StyleSheet.create({
  cancel: { fontWeight: '400' },
  confirm: { fontWeight: '500' },
  destructive: { fontWeight: '600' },
});

const styles = StyleSheet.create({
  button: {
    minHeight: 48,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: { fontSize: 16, lineHeight: 22, textAlign: 'center' },
});
