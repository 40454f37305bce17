import X from 'lucide-react-native/icons/x';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { useTheme } from '@/ui/theme/ThemeContext';
import NativePressable from './NativePressable';

/** Empties the field at whose end it stands. */
export function ClearButton({ onPress }: { onPress: () => void }) {
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  return (
    <NativePressable
      accessibilityLabel={getTranslation('me:memory.clear')}
      hitSlop={6}
      onPress={onPress}
      style={styles.button}
    >
      <X size={16} color={colors.TEXT.SECONDARY} />
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  button: { minWidth: 32, minHeight: 32, alignItems: 'center', justifyContent: 'center' },
});
