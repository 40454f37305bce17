import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SPACE } from '@/ui/theme/Measures';
import { SectionTitle } from '@/ui/theme/SectionTitle';
import { useTheme } from '@/ui/theme/ThemeContext';

/** A table in thin lines, with its title above it if it has one. */
export function Panel({ title, children }: { title?: string; children: ReactNode }) {
  const { BORDER } = useTheme().colors;
  return (
    <View style={styles.section}>
      {title !== undefined && <SectionTitle color="PRIMARY">{title}</SectionTitle>}
      <View style={[styles.panel, { borderColor: BORDER.PRIMARY }]}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: SPACE.XS }, panel: { borderWidth: 1 } });
