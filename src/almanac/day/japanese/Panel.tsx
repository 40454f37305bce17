import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';

/** A table in thin lines, with its title above it if it has one. */
export function Panel({ title, children }: { title?: string; children: ReactNode }) {
  const { BORDER } = useTheme().colors;
  return (
    <View style={styles.section}>
      {title !== undefined && (
        <Typography variant="h6" color="PRIMARY" accessibilityRole="header">
          {title}
        </Typography>
      )}
      <View style={[styles.panel, { borderColor: BORDER.PRIMARY }]}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: SPACE.XS }, panel: { borderWidth: 1 } });
