import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SPACE } from '@/ui/theme/Measures';
import Typography from '@/ui/theme/Typography';

/** A label on the left, and what it names beside it. A `wide` control takes all the room there is. */
export function EditRow({ label, wide, children }: { label: string; wide?: boolean; children: ReactNode }) {
  return (
    <View style={styles.row}>
      <Typography variant="b2" numberOfLines={2} color="MENU_LABEL" style={styles.label}>
        {label}
      </Typography>
      <View style={[styles.control, !wide && styles.narrow]}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 50, flexDirection: 'row', alignItems: 'center', gap: SPACE.M },
  label: { width: '38%', minWidth: 124, fontSize: 13, textAlign: 'right' },
  control: { flex: 1, minWidth: 0 },
  narrow: { alignItems: 'flex-start' },
});
