import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { DANGER } from '@/ui/theme/Colors';
import { RADIUS } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';

/** The box around a field, which shows where the user is typing, and where something is wrong. */
export function useFieldBox(hasError = false) {
  const { BORDER } = useTheme().colors;
  const [isFocused, setIsFocused] = useState(false);
  const borderColor = hasError ? DANGER : isFocused ? BORDER.SELECT_CARD : BORDER.PRIMARY;
  return {
    boxStyle: { ...BOX, borderColor },
    onFocus: () => setIsFocused(true),
    onBlur: () => setIsFocused(false),
  };
}

/** Fields grow with the system's text size. */
export function useFieldHeight(): number {
  const { fontScale } = useWindowDimensions();
  return Math.max(50, Math.ceil(22 * fontScale) + 24);
}

const BOX = { borderWidth: 1, borderRadius: RADIUS.BOX, backgroundColor: 'rgba(255, 255, 255, 0.8)' };
