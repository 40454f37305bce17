/*
 * Draws a short label in light text on a ground of the caller's colour. The shape follows from the
 * length of the label alone, so callers choose only word and colour.
 */
import { StyleSheet, View } from 'react-native';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { RADIUS } from '@/ui/theme/Measures';
import Typography from '@/ui/theme/Typography';

/** A word printed in white, as with a seal. A single character makes it round. */
export function Badge({ label, color }: { label: string; color: string }) {
  // The long style stands last and overrides the round one: one character keeps 28 by 28, while
  // two or more get 60 by 24, whatever their number.
  return (
    <View style={[styles.badge, { backgroundColor: color }, label.length > 1 && styles.long]}>
      <Typography accessibilityRole="header" color="LIGHT" style={styles.label}>
        {label}
      </Typography>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center', borderRadius: RADIUS.PILL },
  long: { width: 60, height: 24, borderRadius: RADIUS.CONTROL },
  label: { fontFamily: SERIF_BOLD, fontSize: 14, lineHeight: 20 },
});
