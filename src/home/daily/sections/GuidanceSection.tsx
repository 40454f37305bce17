/*
 * Frames the content of a section as a themed card, with its title above the children.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { SectionTitle } from '@/ui/theme/SectionTitle';
import { useTheme } from '@/ui/theme/ThemeContext';

/** One card of the day under its title. */
export function GuidanceSection({ title, children }: { title: string; children: ReactNode }) {
  // Both colours come from the theme, so the card follows a change of theme without its callers
  // doing anything.
  const { BACKGROUND, BORDER } = useTheme().colors;
  return (
    <View style={[styles.card, { backgroundColor: BACKGROUND.CARD, borderColor: BORDER.CHART }]}>
      <SectionTitle mark="bar">{title}</SectionTitle>
      {children}
    </View>
  );
}

/**
 * `gap` also applies between several children.
 */
const styles = StyleSheet.create({
  card: { gap: SPACE.M, padding: SPACE.L, borderRadius: RADIUS.BOX, borderWidth: 1 },
});
