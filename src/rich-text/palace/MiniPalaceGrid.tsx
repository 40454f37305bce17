import { StyleSheet, View } from 'react-native';
import type { ThemeColors } from '@/ui/theme/Colors';

/** Row and column, from 0. */
export interface PalacePosition {
  r: number;
  c: number;
}

/** The position as an attribute has it, "row,column"; nothing for one outside the nine palaces. */
export function readPalacePosition(data: string): PalacePosition | null {
  const [r, c, ...more] = data.split(',').map(Number);
  const isPlace = (place: number | undefined): place is number => place === 0 || place === 1 || place === 2;
  return isPlace(r) && isPlace(c) && more.length === 0 ? { r, c } : null;
}

/** Shows beside a text which of the nine palaces it is about. */
export function MiniPalaceGrid({ pos, colors }: { pos: PalacePosition; colors: ThemeColors }) {
  const line = { borderColor: colors.BORDER.PRIMARY, backgroundColor: colors.BACKGROUND.PRIMARY };
  return (
    <View style={[styles.square, line]}>
      {[0, 1, 2].map((r) => (
        <View key={r} style={styles.row}>
          {[0, 1, 2].map((c) => (
            <View key={c} style={[styles.cell, line, r === pos.r && c === pos.c && styles.filled]} />
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  square: { width: 60, height: 60, marginRight: 12, flexShrink: 0, borderWidth: 1 },
  row: { flex: 1, flexDirection: 'row' },
  cell: { flex: 1, borderWidth: 1 },
  filled: { backgroundColor: '#C5A065' },
});
