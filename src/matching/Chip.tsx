import { StyleSheet, Text } from 'react-native';
import NativePressable from '@/ui/controls/NativePressable';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { RADIUS } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';

interface ChipProps {
  label: string;
  isSelected: boolean;
  /** It shows a page, and takes one line. */
  isTab?: boolean;
  onPress: () => void;
}

/** One of several things to choose from, side by side. */
export function Chip({ label, isSelected, isTab = false, onPress }: ChipProps) {
  const { BORDER, TEXT } = useTheme().colors;
  return (
    <NativePressable
      accessibilityRole={isTab ? 'tab' : 'button'}
      accessibilityLabel={label}
      accessibilityState={{ selected: isSelected }}
      onPress={onPress}
      style={[
        styles.chip,
        { borderColor: isSelected ? TEXT.QUATERNARY : BORDER.PRIMARY },
        isSelected && { backgroundColor: TEXT.QUATERNARY },
      ]}
    >
      <Text numberOfLines={isTab ? 1 : 2} style={[styles.text, isSelected && styles.selectedText]}>
        {label}
      </Text>
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    maxWidth: 280,
    minHeight: 34,
    justifyContent: 'center',
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: RADIUS.PILL,
  },
  text: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: PAPER_TEXT },
  selectedText: { color: '#FFFFFF', fontWeight: '600' },
});
