import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useTheme } from '@/ui/theme/ThemeContext';

/** A label on the left, and what it names beside it. */
export function EditRow({ label, children }: { label: string; children: ReactNode }) {
  const { TEXT } = useTheme().colors;
  return (
    <View style={styles.row}>
      <Text numberOfLines={2} style={[styles.label, { color: TEXT.MENU_LABEL }]}>
        {label}
      </Text>
      <View style={styles.control}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { width: 104, fontSize: 14, lineHeight: 18, textAlign: 'right' },
  control: { flex: 1, minWidth: 0, alignItems: 'flex-start' },
});
