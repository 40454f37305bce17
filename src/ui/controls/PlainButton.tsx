import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';

export interface PlainButtonProps extends Omit<
  PressableProps,
  'style' | 'role' | 'accessibilityRole' | 'onLongPress' | 'onPressIn' | 'onPressOut'
> {
  style?: StyleProp<ViewStyle>;
  /** While pressed. */
  pressOpacity: number;
}

/** A button without any animation, for screens that show dozens of them. */
export const PlainButton = ({ style, pressOpacity, ...rest }: PlainButtonProps) => (
  <Pressable
    {...rest}
    accessibilityRole="button"
    style={({ pressed }) => [style, pressed && { opacity: pressOpacity }]}
  />
);
