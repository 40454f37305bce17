import { DARK_THEME } from './ColorsDark';
import { LIGHT_THEME } from './ColorsLight';

export { DARK_THEME } from './ColorsDark';
export { LIGHT_THEME, type ThemeColors } from './ColorsLight';
export { MARKDOWNHTML } from './ColorsMarkup';

/** The brand accent, for code that paints outside the theme tree. */
export const PRIMARY = '#E1B577';
export const SECONDARY = '#4A90E2';
export const TABBAR_ACTIVE = '#6B440D';
export const AUTH_BACKGROUND_COLOR = '#F9F5F0';

export const { TEXT, BACKGROUND, STATUS, BORDER, THEME } = LIGHT_THEME;

const Colors = {
  primary: PRIMARY,
  secondary: SECONDARY,
  tabbarActive: TABBAR_ACTIVE,
  light: LIGHT_THEME,
  dark: DARK_THEME,
};
export default Colors;
