/*
 * Draws an asterisk in a centred box in place of a value that an unknown birth hour leaves open,
 * with the theme's table colour unless the caller gives one.
 */
import Asterisk from 'lucide-react-native/icons/asterisk';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTheme } from '@/ui/theme/ThemeContext';

interface UnknownTimePlaceholderProps {
  color?: string;
  size?: number;
  strokeWidth?: number;
  /**
   * Applied last, so it can override the box's measures, which are otherwise size + 4: 18 by 18
   * for the default icon of 14.
   */
  style?: StyleProp<ViewStyle>;
}

/** Stands for whatever follows from a birth hour that nobody knows. */
export function UnknownTimePlaceholder({
  color,
  size = 14,
  strokeWidth = 1.5,
  style,
}: UnknownTimePlaceholderProps) {
  const { TABLE } = useTheme().colors;
  return (
    <View style={[styles.box, { width: size + 4, height: size + 4 }, style]}>
      <Asterisk size={size} strokeWidth={strokeWidth} color={color ?? TABLE.TEXT.PRIMARY} />
    </View>
  );
}

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center' } });
