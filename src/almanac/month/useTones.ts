import { useTheme } from '@/ui/theme/ThemeContext';
import type { Tone } from './cellFace';

export function useTones(): Record<Tone, string> {
  const { STATUS, TEXT } = useTheme().colors;
  return {
    holiday: STATUS.ERROR,
    saturday: STATUS.INFO,
    primary: TEXT.PRIMARY,
    secondary: TEXT.SECONDARY,
    tertiary: TEXT.TERTIARY,
  };
}
