/*
 * Turns a signed influence into a row of arrows, up for a gain and down for a loss. The number of
 * arrows comes from `arrowCount`, the direction from the sign.
 */
import ArrowDown from 'lucide-react-native/icons/arrow-down';
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import { StyleSheet, View } from 'react-native';
import { arrowCount } from './arrowCount';
import { getWuXingColor } from './elementColours';

/** How strongly something raises or lowers an energy: one to three arrows. */
export function ArrowGroup({ value }: { value?: number }) {
  const count = arrowCount(value);
  // No arrows, no row: this also keeps an empty image from being announced to screen readers.
  if (count === 0) return null;
  const isUp = (value ?? 0) >= 0;
  const Arrow = isUp ? ArrowUp : ArrowDown;
  // Read out as one image: two arrows down are announced as "−2" rather than as two separate
  // icons.
  return (
    <View accessible accessibilityRole="image" aria-label={`${isUp ? '+' : '−'}${count}`} style={styles.row}>
      {Array.from({ length: count }, (_, index) => (
        <Arrow key={index} size={20} color={getWuXingColor(isUp ? '木' : '火')} />
      ))}
    </View>
  );
}

export default ArrowGroup;

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 0.5 } });
