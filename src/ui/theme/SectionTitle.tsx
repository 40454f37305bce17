import { StyleSheet, View } from 'react-native';
import { TypographyStyles } from './Fonts';
import Typography from './Typography';

interface SectionTitleProps {
  children: string;
  /** For pages that are read rather than used: a marker drawn through its letters, or a golden bar before them. */
  mark?: 'marker' | 'bar';
  color?: string;
}

/** What a section of a screen is called. */
export function SectionTitle({ children, mark, color = 'QUATERNARY' }: SectionTitleProps) {
  return (
    <View style={[styles.title, mark && styles[mark]]}>
      {mark === 'marker' && <MarkerStrokes />}
      {mark === 'bar' && <View style={styles.gold} />}
      <Typography variant="h6" accessibilityRole="header" aria-level={2} color={color} style={styles.text}>
        {children}
      </Typography>
    </View>
  );
}

/** As if a marker had been drawn through the foot of each line. */
const MarkerStrokes = () => (
  <View style={styles.strokes}>
    {LINES.map((line) => (
      <View key={line} style={[styles.stroke, { top: line * TypographyStyles.h6.lineHeight - 9 }]} />
    ))}
  </View>
);

/** No title has more, and where there is one only, the box cuts off the second. */
const LINES = [1, 2];

const styles = StyleSheet.create({
  title: { flexShrink: 1 },
  // As wide as its letters.
  marker: { alignSelf: 'flex-start' },
  strokes: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  stroke: { position: 'absolute', left: 0, right: 0, height: 7, backgroundColor: '#F8DAAF' },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  gold: { width: 3, height: 21, borderRadius: 2, backgroundColor: '#D7A052' },
  text: { flexShrink: 1 },
});
