import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';

interface HeroProps {
  day: number;
  /** Beside the day of the month. */
  left: ReactNode;
  right: ReactNode;
  /** In the middle, over and under it. */
  above?: ReactNode;
  below?: ReactNode;
  figureSize?: number;
  sideWidth?: number;
}

/** The day of the month in large figures, between two narrow columns. */
export function Hero({ day, left, right, above, below, figureSize = 96, sideWidth = 72 }: HeroProps) {
  return (
    <View style={styles.row}>
      <View style={[styles.side, { width: sideWidth }]}>{left}</View>
      <View style={styles.middle}>
        {above}
        <Typography
          color="PRIMARY"
          style={[styles.figure, { fontSize: figureSize, lineHeight: Math.round(figureSize * 1.12) }]}
        >
          {day}
        </Typography>
        {below}
      </View>
      <View style={[styles.side, { width: sideWidth }]}>{right}</View>
    </View>
  );
}

/** What is special about the day, in red. Nothing without a name. */
export function RedNames({ names }: { names: readonly string[] }) {
  const { STATUS } = useTheme().colors;
  if (names.length === 0) return null;
  return (
    <View style={styles.names}>
      {names.map((name, index) => (
        <Typography key={index} variant="b2" color={STATUS.ERROR} style={styles.name}>
          {name}
        </Typography>
      ))}
    </View>
  );
}

/** One character under the other, as old books are written. */
export function VerticalText({ children, color = 'PRIMARY' }: { children: string; color?: string }) {
  return (
    <Typography accessibilityLabel={children} color={color} style={styles.vertical}>
      {[...children.replace(/\s/g, '')].join('\n')}
    </Typography>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  side: { alignItems: 'center', gap: SPACE.S },
  middle: { flex: 1, alignItems: 'center' },
  figure: { fontFamily: SERIF_BOLD, textAlign: 'center', includeFontPadding: false },
  names: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: SPACE.M,
    paddingTop: SPACE.XS,
  },
  name: { textAlign: 'center' },
  vertical: { fontFamily: SERIF_BOLD, fontSize: 16, lineHeight: 20, textAlign: 'center' },
});
