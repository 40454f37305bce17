import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import { MarkerStrokes } from '@/ui/theme/MarkerStrokes';

interface HighlightedTitleProps {
  children: ReactNode;
  style?: StyleProp<TextStyle>;
}

/** A title as if a marker had been drawn through the foot of its letters. */
export const HighlightedTitle = ({ children, style }: HighlightedTitleProps) => (
  <View style={styles.title}>
    <MarkerStrokes lineHeight={LINE_HEIGHT} height={4} bottom={4} />
    <Text style={[styles.text, style]}>{children}</Text>
  </View>
);

const LINE_HEIGHT = 24;

const styles = StyleSheet.create({
  title: { flexShrink: 1, alignSelf: 'flex-start' },
  text: { fontSize: 16, lineHeight: LINE_HEIGHT, fontWeight: '500', color: '#D7973D' },
});
