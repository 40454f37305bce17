import { Platform, View, type ViewProps } from 'react-native';
import NativePressable, { type NativePressableProps } from './NativePressable';

interface PressableTitleProps extends NativePressableProps {
  /** Of the heading around it. */
  containerStyle?: ViewProps['style'];
}

/**
 * A heading that opens something. Browsers know buttons in headings. On phones it can only be one of the two, and by
 * headings people find their way through a long page.
 */
export const PressableTitle = ({ containerStyle, ...pressable }: PressableTitleProps) => (
  <View role="heading" aria-level={2} style={containerStyle}>
    <NativePressable accessibilityRole={Platform.OS === 'web' ? 'button' : 'header'} {...pressable} />
  </View>
);
