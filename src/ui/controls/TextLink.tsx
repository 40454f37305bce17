import type { ReactNode } from 'react';
import { Text, type StyleProp, type TextStyle } from 'react-native';

interface TextLinkProps {
  children: ReactNode;
  onPress: () => void;
  style?: StyleProp<TextStyle>;
}

/** A link that runs along in the lines of a text. Keyboards reach it too. */
export const TextLink = ({ children, onPress, style }: TextLinkProps) => (
  <Text
    accessibilityRole="link"
    suppressHighlighting
    onPress={onPress}
    {...forKeyboards(onPress)}
    style={style}
  >
    {children}
  </Text>
);

// Browsers know these of every element; phones have no use for them inside a text.
const forKeyboards = (onPress: () => void) => ({
  tabIndex: 0,
  onKeyDown: (event: { key: string }) => {
    if (event.key === 'Enter') onPress();
  },
});
