import { StyleSheet, View } from 'react-native';
import { TypographyStyles } from './Fonts';
import { MarkerStrokes } from './MarkerStrokes';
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
      {mark === 'marker' && (
        <MarkerStrokes lineHeight={TypographyStyles.h6.lineHeight} height={7} bottom={2} />
      )}
      {mark === 'bar' && <View style={styles.gold} />}
      <Typography variant="h6" accessibilityRole="header" aria-level={2} color={color} style={styles.text}>
        {children}
      </Typography>
    </View>
  );
}

const styles = StyleSheet.create({
  title: { flexShrink: 1 },
  // As wide as its letters.
  marker: { alignSelf: 'flex-start' },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  gold: { width: 3, height: 21, borderRadius: 2, backgroundColor: '#D7A052' },
  text: { flexShrink: 1 },
});
