/*
 * Wraps its children in a small chip whose ground and text colours come from the theme.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useTheme } from '@/ui/theme/ThemeContext';

/** A chip with a word in it. */
export default function TagText({ children }: { children?: ReactNode }) {
  const { BACKGROUND, TEXT } = useTheme().colors;
  return (
    <View style={[styles.chip, { backgroundColor: BACKGROUND.OCTONARY }]}>
      <Text style={[styles.text, { color: TEXT.QUATERNARY }]}>{children}</Text>
    </View>
  );
}

/**
 * The side padding sits on the text, so the chip is as wide as its word plus 20.
 */
const styles = StyleSheet.create({
  chip: { borderRadius: 2 },
  text: { paddingHorizontal: 10, fontSize: 14, lineHeight: 24 },
});
