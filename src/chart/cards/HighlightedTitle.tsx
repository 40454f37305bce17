import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';

interface HighlightedTitleProps {
  children: ReactNode;
  style?: StyleProp<TextStyle>;
}

/** A title as if a marker had been drawn through the foot of its letters. */
export const HighlightedTitle = ({ children, style }: HighlightedTitleProps) => (
  <View style={styles.title}>
    <View style={styles.marker} />
    <Text style={[styles.text, style]}>{children}</Text>
  </View>
);

const styles = StyleSheet.create({
  title: { flexShrink: 1, alignSelf: 'flex-start' },
  marker: { position: 'absolute', left: 0, right: 0, bottom: 4, height: 4, backgroundColor: '#F8DAAF' },
  text: { fontSize: 16, lineHeight: 24, fontWeight: '500', color: '#D7973D' },
});
