import { createContext, useContext, useEffect, type ReactNode } from 'react';
import { keyValue } from '@/platform/keyValue';
import { LIGHT_THEME, PRIMARY, SECONDARY, type ThemeColors } from './Colors';

export interface ThemeContextValue {
  theme: 'light' | 'dark';
  isDarkMode: boolean;
  isSystem: boolean;
  colors: ThemeColors;
  /** The five colours that a ready-made control kit would ask for. */
  paperTheme: typeof paperTheme;
  /** Takes any name ("dark", "system") and stays with the light theme. */
  setTheme(name: string): void;
}

const paperTheme = {
  dark: false,
  colors: {
    primary: PRIMARY,
    secondary: SECONDARY,
    background: LIGHT_THEME.BACKGROUND.ROOT,
    surface: LIGHT_THEME.BACKGROUND.SECONDARY,
    text: LIGHT_THEME.TEXT.PRIMARY,
  },
};

/** The app always runs light: one record for its whole life, so that no theme change ever redraws a screen. */
const lightTheme: ThemeContextValue = {
  theme: 'light',
  isDarkMode: false,
  isSystem: false,
  colors: LIGHT_THEME,
  paperTheme,
  setTheme: () => {
    storeLightTheme().catch((error: unknown) => console.error('保存主题设置失败', error));
  },
};

const ThemeContext = createContext<ThemeContextValue | null>(null);

export function ThemeProvider({ children }: { children: ReactNode }) {
  useEffect(() => {
    // An earlier installation may have left another name.
    storeLightTheme().catch(() => {});
  }, []);
  return <ThemeContext.Provider value={lightTheme}>{children}</ThemeContext.Provider>;
}

export function useTheme(): ThemeContextValue {
  const value = useContext(ThemeContext);
  if (!value) throw new Error('useTheme 必须在 ThemeProvider 内部使用');
  return value;
}

/** The name of one of the theme's text colours, or any colour. */
export type TextColor = keyof ThemeColors['TEXT'] | (string & {});

/** Texts are drawn outside of the provider too, when the app has failed. */
export function useTextColor(color: TextColor | undefined): string | undefined {
  const names: Partial<Record<string, string>> = (useContext(ThemeContext)?.colors ?? LIGHT_THEME).TEXT;
  return color === undefined ? undefined : (names[color] ?? color);
}

const storeLightTheme = () => keyValue.set('theme', 'light');
