import { StyleSheet, Text } from 'react-native';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';

interface FormLinkProps {
  children: string;
  onPress: () => void;
}

/** A way out of a form that isn't its main one. It stands alone, and fingers find it as easily as a button. */
export function FormLink({ children, onPress }: FormLinkProps) {
  const { colors } = useTheme();
  return (
    <NativePressable accessibilityRole="link" hitSlop={12} onPress={onPress}>
      <Text style={[styles.text, { color: colors.TEXT.QUATERNARY }]}>{children}</Text>
    </NativePressable>
  );
}

const styles = StyleSheet.create({ text: { fontSize: 13, lineHeight: 20 } });
