import { useContext } from 'react';
import { StyleSheet, Text, type StyleProp, type TextStyle } from 'react-native';
import { useTheme } from '../theme/ThemeContext';
import { DialogTitle } from './dialogTitle';

/** The title inside a small dialog, by which screen readers name it. */
export function DialogHeading({ children, style }: { children: string; style?: StyleProp<TextStyle> }) {
  const { TITLE } = useTheme().colors.MODAL.PRIMARY;
  return (
    <Text
      nativeID={useContext(DialogTitle)}
      accessibilityRole="header"
      style={[styles.title, { color: TITLE }, style]}
    >
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({ title: { fontWeight: '600', textAlign: 'center' } });
