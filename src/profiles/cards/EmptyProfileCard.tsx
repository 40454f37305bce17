import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, Text, View } from 'react-native';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';

interface EmptyProfileCardProps {
  title: string;
  onPress: () => void;
}

/** Stands in the place of the user's own profile while there is none. */
export default function EmptyProfileCard({ title, onPress }: EmptyProfileCardProps) {
  const { colors } = useTheme();
  return (
    <NativePressable accessibilityLabel={title} onPress={onPress} style={styles.row}>
      <View style={[styles.plus, { backgroundColor: colors.BACKGROUND.OCTONARY }]}>
        <Plus size={20} color={colors.TEXT.QUATERNARY} />
      </View>
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={1.2}
        style={[styles.title, { color: colors.TEXT.PRIMARY }]}
      >
        {title}
      </Text>
      <ChevronRight size={20} color={colors.TEXT.TERTIARY} />
    </NativePressable>
  );
}

const PLUS = 44;

const styles = StyleSheet.create({
  row: { minHeight: 92, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  plus: { width: PLUS, height: PLUS, borderRadius: PLUS / 2, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, fontSize: 16, lineHeight: 22, fontWeight: '500' },
});
