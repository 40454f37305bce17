import { Children, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTheme } from '../theme/ThemeContext';

interface DialogActionsProps {
  /** The buttons; empty entries are left out. */
  children: ReactNode;
  /** Under each other instead of side by side. */
  stacked?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The buttons of a dialog under a line, with lines between them. */
export function DialogActions({ children, stacked = false, style }: DialogActionsProps) {
  const { BORDER_COLOR } = useTheme().colors.MODAL.PRIMARY;
  const line = { borderColor: BORDER_COLOR };
  return (
    <View style={[styles.top, line, !stacked && styles.row, style]}>
      {Children.toArray(children).map((button, index) => (
        <View
          key={index}
          style={[!stacked && styles.equalWidth, index > 0 && [stacked ? styles.top : styles.left, line]]}
        >
          {button}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  equalWidth: { flexGrow: 1, flexBasis: 0 },
  top: { flexShrink: 0, borderTopWidth: 1 },
  left: { borderLeftWidth: 1 },
});
