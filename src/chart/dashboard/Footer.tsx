import ArrowUp from 'lucide-react-native/icons/arrow-up';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { TABBAR_ACTIVE } from '@/ui/theme/Colors';
import { useTheme } from '@/ui/theme/ThemeContext';

/** Looks like the field of a chat. The page opens the chat with a tap on it. */
export function Footer() {
  const { getTranslation } = useTranslation();
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  return (
    <View style={[styles.bar, { backgroundColor: BACKGROUND.QUATERNARY }]}>
      <View style={[styles.field, { borderColor: BORDER.INPUT, backgroundColor: BACKGROUND.PRIMARY }]}>
        <Text numberOfLines={1} style={[styles.hint, { color: TEXT.TERTIARY }]}>
          {getTranslation('dashboard:chatHint')}
        </Text>
        <View style={[styles.disc, { backgroundColor: TABBAR_ACTIVE }]}>
          <ArrowUp size={20} color="#FFFFFF" />
        </View>
      </View>
    </View>
  );
}

/** Holds its place while the profile loads. */
export function FooterPlaceholder() {
  const { BACKGROUND, SKELETON } = useTheme().colors;
  return (
    <View aria-hidden style={[styles.bar, { backgroundColor: BACKGROUND.QUATERNARY }]}>
      <View style={[styles.field, styles.empty, { backgroundColor: SKELETON.BACKGROUNDCOLOR }]}>
        <View style={[styles.disc, { backgroundColor: SKELETON.BUTTON }]} />
      </View>
    </View>
  );
}

/**
 * The bar's height is its top padding plus the field: 8 + 44 = 52, so a change to one of them
 * needs the others adjusted. The flex-end in field matters for the placeholder: it has no hint
 * with flex 1 to push the disc to the right edge.
 */
const styles = StyleSheet.create({
  bar: { height: 52, paddingTop: 8, paddingHorizontal: 8 },
  field: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    borderRadius: 30,
    borderWidth: 1,
    paddingHorizontal: 8,
    paddingVertical: 6,
  },
  empty: { borderWidth: 0 },
  hint: { flex: 1, marginHorizontal: 4, fontSize: 14, lineHeight: 22 },
  disc: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
});
