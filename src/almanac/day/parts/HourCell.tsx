import { StyleSheet, View } from 'react-native';
import { getColorForWuXing, getWuXingFromDiZhi, getWuXingFromTiangan } from '@/bazi/Bazi';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { RADIUS } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { AlmanacText } from '../../almanacText';

export interface HourWord {
  text: string;
  /** Of its element. */
  color?: string;
}

interface HourCellProps {
  /** One under the other. */
  words: readonly HourWord[];
  range: string;
  rangeColor?: string;
  isCurrent?: boolean;
  rangeSize?: number;
}

/** A double hour: its name in the colours of its elements, and from when to when it lasts. */
export function HourCell({
  words,
  range,
  rangeColor = 'SECONDARY',
  isCurrent = false,
  rangeSize = 10,
}: HourCellProps) {
  const { TEXT } = useTheme().colors;
  return (
    <View
      // Heard as one, and not word by word.
      accessible
      accessibilityState={{ selected: isCurrent }}
      style={[styles.cell, isCurrent && [styles.current, { backgroundColor: TEXT.QUATERNARY }]]}
    >
      {words.map(({ text, color = TEXT.PRIMARY }, index) => (
        <Typography key={index} numberOfLines={1} color={isCurrent ? TEXT.LIGHT : color} style={styles.word}>
          {text}
        </Typography>
      ))}
      <Typography
        numberOfLines={1}
        color={isCurrent ? TEXT.LIGHT : rangeColor}
        style={[styles.range, { fontSize: rangeSize }]}
      >
        {range}
      </Typography>
    </View>
  );
}

/** From when to when a double hour lasts, by the clock. */
export const timeRange = (startHour: number, { text }: AlmanacText, digits = 1): string =>
  text('templates.timeRange', {
    start: String(startHour).padStart(digits, '0'),
    end: String((startHour + 2) % 24).padStart(digits, '0'),
  });

export const stemColor = (stem: string) => getColorForWuXing(getWuXingFromTiangan(stem));
export const branchColor = (branch: string) => getColorForWuXing(getWuXingFromDiZhi(branch));

const styles = StyleSheet.create({
  cell: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 6 },
  current: { borderRadius: RADIUS.CONTROL },
  word: { fontFamily: SERIF_BOLD, fontSize: 15, lineHeight: 21, textAlign: 'center' },
  range: { lineHeight: 14, textAlign: 'center' },
});
