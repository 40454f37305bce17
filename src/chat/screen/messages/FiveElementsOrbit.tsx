/*
 * Draws a small ornament of five coloured dots on a ring around a sparkle. It takes no touches and
 * is hidden from screen readers, so it must not carry information of its own.
 */
import Sparkle from 'lucide-react-native/icons/sparkle';
import { StyleSheet, View } from 'react-native';
import { getColorForWuXing } from '@/bazi/Bazi';
import { WuXingIcon } from '@/chart/cards/WuXingIcon';
import { useTheme } from '@/ui/theme/ThemeContext';

/**
 * Clockwise from the left. The numbers are the upper left corners of dots 22 wide in a square of
 * 84: 火 at 31, 0 has its centre at 42, 11, right above the middle at 42, 42. Another size of dot
 * or square needs new numbers.
 */
const ELEMENTS = [
  { element: '木', left: 0, top: 27 },
  { element: '火', left: 31, top: 0 },
  { element: '土', left: 62, top: 27 },
  { element: '金', left: 47, top: 59 },
  { element: '水', left: 15, top: 59 },
];

/** The five elements in a circle, each giving rise to the next. */
export function FiveElementsOrbit() {
  const { BORDER, THEME, TEXT } = useTheme().colors;
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.orbit}>
      <View style={[styles.ring, { borderColor: BORDER.PRIMARY }]} />
      <View style={styles.centre}>
        <Sparkle size={23} strokeWidth={1.2} color={THEME.PRIMARY} />
      </View>
      {ELEMENTS.map(({ element, left, top }) => (
        <View key={element} style={[styles.dot, { left, top, backgroundColor: getColorForWuXing(element) }]}>
          <WuXingIcon element={element} size={14} color={TEXT.LIGHT} />
        </View>
      ))}
    </View>
  );
}

/**
 * The ring's middle is 12 + 30 = 42, half of the square. It is drawn first, so the dots cover its
 * line.
 */
const styles = StyleSheet.create({
  orbit: { width: 84, height: 84, pointerEvents: 'none' },
  ring: { position: 'absolute', left: 12, top: 12, width: 60, height: 60, borderRadius: 30, borderWidth: 1 },
  centre: { position: 'absolute', left: 31, top: 31 },
  dot: {
    position: 'absolute',
    width: 22,
    height: 22,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
