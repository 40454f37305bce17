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

/** The ground of quiet screens: warm paper, on which cards lie white. */
export const PAPER = LIGHT_THEME.BACKGROUND.CARD_LIGHT;
/** Secondary texts and placeholders on paper. The lighter browns of the theme can't be read there by everybody. */
export const PAPER_TEXT = '#7A5A2B';
export const PAPER_PLACEHOLDER = '#7C6745';
/** Of what can't be undone, and of what is wrong with an entry. */
export const DANGER = '#B3372B';

export const { TEXT, BACKGROUND, STATUS, BORDER, THEME } = LIGHT_THEME;

const Colors = {
  primary: PRIMARY,
  secondary: SECONDARY,
  tabbarActive: TABBAR_ACTIVE,
  light: LIGHT_THEME,
  dark: DARK_THEME,
};
export default Colors;
