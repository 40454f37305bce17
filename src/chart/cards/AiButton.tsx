/*
 * Draws a row with a pressable pill at its right end, or an empty row while `visible` is false,
 * which is the default. The caller's `style` goes to the row, not to the pill. One text serves as
 * both the pill's caption and its accessibility label.
 */
import Sparkles from 'lucide-react-native/icons/sparkles';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';

interface AiButtonProps {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  /** Its row keeps its place while it isn't. */
  visible?: boolean;
  disabled?: boolean;
  /**
   * Blocks presses just as `disabled` does, and is also reported to assistive technology as the
   * busy state.
   */
  busy?: boolean;
  label?: string;
}

/** The small pill that takes a question about the chart to an agent. */
export function AiButton({
  onPress,
  style,
  visible = false,
  disabled = false,
  busy = false,
  label,
}: AiButtonProps) {
  const { BACKGROUND, TEXT } = useTheme().colors.BUTTON.PRIMARY;
  const { getTranslation } = useTranslation();
  // `??` falls back on null and undefined only, so an empty string passed as `label` is kept and
  // leaves the icon without a caption.
  const name = label ?? getTranslation('dashboard:aiInterpretation.btnText');
  return (
    <View style={[styles.row, style]}>
      {visible && (
        <NativePressable
          accessibilityLabel={name}
          accessibilityState={{ busy }}
          disabled={disabled || busy}
          hitSlop={6}
          onPress={onPress}
          style={[styles.pill, { backgroundColor: BACKGROUND }]}
        >
          <Sparkles size={12} color={TEXT} />
          <Text style={[styles.label, { color: TEXT }]}>{name}</Text>
        </NativePressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { width: '100%', flexDirection: 'row', justifyContent: 'flex-end' },
  pill: {
    minHeight: 32,
    borderRadius: 16,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
  },
  label: { fontSize: 12, lineHeight: 16, flexShrink: 1 },
});
