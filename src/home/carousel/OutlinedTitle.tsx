/*
 * Draws a title as nine texts on top of each other: eight light copies, each a little off, and the
 * coloured one last, so that it lies above them. All share text, font and least scale, which keeps
 * the outline in line with the letters.
 */
import { StyleSheet, View } from 'react-native';
import { SERIF_BOLD, TypographyStyles } from '@/ui/theme/Fonts';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';

/**
 * In points. The shifts are -1.5, 0 and 1.5 on both axes: nine pairs, less the one that doesn't
 * move.
 */
const WIDTH = 1.5;
const LEAST_SCALE = 0.7;

/** White copies, shifted to all sides: phones have no outlined letters. */
const SHIFTS = [-1, 0, 1]
  .flatMap((x) => [-1, 0, 1].map((y) => ({ x: x * WIDTH, y: y * WIDTH })))
  .filter(({ x, y }) => x !== 0 || y !== 0);

/** One line that can be read on any picture. */
export function OutlinedTitle({ children }: { children: string }) {
  const { TEXT } = useTheme().colors;
  // Only the last text gives the box its size; the copies lie over it and are hidden from screen
  // readers, which would otherwise read the title nine times.
  return (
    <View style={styles.box}>
      {SHIFTS.map(({ x, y }) => (
        <ShrinkingText
          key={`${x} ${y}`}
          aria-hidden
          minimumFontScale={LEAST_SCALE}
          style={[
            styles.title,
            styles.copy,
            { color: TEXT.LIGHT, transform: [{ translateX: x }, { translateY: y }] },
          ]}
        >
          {children}
        </ShrinkingText>
      ))}
      <ShrinkingText minimumFontScale={LEAST_SCALE} style={[styles.title, { color: TEXT.QUATERNARY }]}>
        {children}
      </ShrinkingText>
    </View>
  );
}

const { fontSize, lineHeight, fontWeight } = TypographyStyles.h3;

const styles = StyleSheet.create({
  box: { maxWidth: '100%' },
  title: { fontFamily: SERIF_BOLD, fontSize, lineHeight, fontWeight },
  copy: { position: 'absolute', left: 0, right: 0, top: 0 },
});
