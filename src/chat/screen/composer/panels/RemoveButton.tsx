import X from 'lucide-react-native/icons/x';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { createPressLock } from '@/ui/controls/pressLock';
import { useTheme } from '@/ui/theme/ThemeContext';

interface RemoveButtonProps {
  /** Of what goes. */
  name: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** One for all of them: the next one slides under the finger, and a double tap must take only one thing away. */
const presses = createPressLock();
const DOUBLE_TAP_MS = 350;

/** The small cross on what was attached, uploaded or queued. */
export function RemoveButton({ name, onPress, style }: RemoveButtonProps) {
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  return (
    <NativePressable
      accessibilityLabel={getTranslation('chat:composer.remove', { name })}
      hitSlop={8}
      onPress={() => presses.press(onPress, DOUBLE_TAP_MS)}
      style={[styles.button, { backgroundColor: colors.BACKGROUND.SENARY }, style]}
    >
      <X size={12} color={colors.TEXT.QUATERNARY} strokeWidth={2.5} />
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  button: { width: 20, height: 20, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
});
