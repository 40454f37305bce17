/*
 * Frames a set of favourable or harmful elements under a round badge, with a short text in place
 * of the chips when there are none. The badge and the empty text are exported too, so that other
 * layouts can build their columns from the same parts.
 */
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { useTheme } from '@/ui/theme/ThemeContext';
import { XiJiShen, type ElementRole } from './XiJiShen';

/** A box of elements that favour the chart, or harm it. */
export function XiJiShenGroup({ type, elements }: { type: ElementRole; elements: readonly string[] | null }) {
  // Null and an empty list both lead to NoElements. The elements serve as keys, so none may occur
  // twice.
  return (
    <View style={[styles.box, type === '喜' ? styles.favourable : styles.harmful]}>
      <XiJiTitle type={type} style={styles.badge} />
      {elements && elements.length > 0 ? (
        <View style={styles.chips}>
          {elements.map((element) => (
            <XiJiShen key={element} type={type} element={element} />
          ))}
        </View>
      ) : (
        <NoElements />
      )}
    </View>
  );
}

/**
 * Takes no type: the wording is the same for favourable and harmful.
 */
export function NoElements() {
  const { getTranslation } = useTranslation();
  const { TEXT } = useTheme().colors;
  return (
    <Text style={[styles.none, { color: TEXT.QUATERNARY }]}>{getTranslation('dashboard:xiYongShen.无')}</Text>
  );
}

/** The small round badge over a column of elements. Its one letter is read out in full. */
export function XiJiTitle({ type, style }: { type: ElementRole; style?: StyleProp<ViewStyle> }) {
  // Two translations are needed, a short one to show and a longer one to read out. Being
  // accessible, the ring counts as a single element, so its label is spoken instead of the letter.
  const { getTranslation } = useTranslation();
  // One colour for both ring and letter, so they always match.
  const color = type === '喜' ? '#22c55e' : '#6b7280';
  return (
    <View
      accessible
      accessibilityRole="image"
      aria-label={getTranslation(`dashboard:xiYongShen.editor.${type === '喜' ? 'xi' : 'ji'}`)}
      style={[styles.ring, { borderColor: color }, style]}
    >
      <Text style={[styles.role, { color }]}>{getTranslation(`dashboard:xiYongShen.${type}`)}</Text>
    </View>
  );
}

/**
 * Each box takes an equal share of its row through flex: 1. The ring's radius is half its side of
 * 20, which makes it a circle.
 */
const styles = StyleSheet.create({
  box: { flex: 1, borderRadius: 12, borderWidth: 1, padding: 12, alignItems: 'center' },
  favourable: { borderColor: '#bbf7d0', backgroundColor: 'rgba(240,253,244,0.5)' },
  harmful: { borderColor: '#e5e7eb', backgroundColor: '#f3f4f6' },
  badge: { marginBottom: 12 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 3 },
  none: { fontSize: 14, lineHeight: 20 },
  ring: {
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  role: { fontSize: 12, lineHeight: 16 },
});
