import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { GOLD } from './guidanceColours';

/** One card of the day under its title. */
export function GuidanceSection({ title, children }: { title: string; children: ReactNode }) {
  const { BACKGROUND, BORDER } = useTheme().colors;
  return (
    <View style={[styles.card, { backgroundColor: BACKGROUND.CARD, borderColor: BORDER.CHART }]}>
      <SectionTitle>{title}</SectionTitle>
      {children}
    </View>
  );
}

function SectionTitle({ children }: { children: string }) {
  const { TEXT } = useTheme().colors;
  return (
    <View style={styles.title}>
      <View style={styles.bar} />
      <Text accessibilityRole="header" style={[styles.titleText, { color: TEXT.PRIMARY }]}>
        {children}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: SPACE.M, padding: SPACE.L, borderRadius: RADIUS.BOX, borderWidth: 1 },
  title: { flexDirection: 'row', alignItems: 'center', gap: SPACE.S },
  bar: { width: 3, height: 21, borderRadius: 2, backgroundColor: GOLD },
  titleText: { flexShrink: 1, fontFamily: SERIF_BOLD, fontSize: 16, lineHeight: 24 },
});
