/*
 * Draws a small bordered box around the translated word for today, with two thin bars across its
 * top edge; it handles no press itself, so its parent must do that.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { PRIMARY } from '@/ui/theme/Colors';

/** A leaf of a desk calendar that says "today". */
export function CalendarTodayIcon() {
  const { getTranslation } = useTranslation();
  return (
    <View style={styles.leaf}>
      <View style={styles.rings}>
        <View style={styles.ring} />
        <View style={styles.ring} />
      </View>
      <Text style={styles.text}>{getTranslation('dashboard:today')}</Text>
    </View>
  );
}

/**
 * The width is a minimum, so a longer translation widens the leaf, while its height stays 32.
 */
const styles = StyleSheet.create({
  leaf: {
    minWidth: 32,
    height: 32,
    paddingHorizontal: 4,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: PRIMARY,
    alignItems: 'center',
    justifyContent: 'center',
  },
  rings: { position: 'absolute', top: -4, flexDirection: 'row', gap: 6 },
  ring: { width: 1, height: 8, backgroundColor: PRIMARY },
  text: { fontSize: 12, lineHeight: 16, color: PRIMARY },
});
