import type { TextStyle } from 'react-native';
import { PRIMARY, type ThemeColors } from '@/ui/theme/Colors';
import { SERIF_BOLD } from '@/ui/theme/Fonts';

export const HEADING_FONT_FAMILY = SERIF_BOLD;

/**
 * The heading font has one cut, whatever weight a text asks for. Android sets what asks for a bold or slanted one in the
 * phone's own font: within headings this goes over all other looks.
 */
export const HEADING_CUT: TextStyle = { fontWeight: '600', fontStyle: 'normal' };

/** The ground of marked words. */
export const MARKED = `${PRIMARY}66`;

/** The text scale of all rich text. */
export const TextEnum = {
  H1: 0,
  H2: 1,
  H3: 2,
  H4: 3,
  H5: 4,
  H6: 5,
  Body_big: 6,
  Body_medium: 7,
  Body_small: 8,
  Title_big: 9,
  Tip_small: 10,
  Tip_xsmall: 11,
} as const;
// eslint-disable-next-line @typescript-eslint/no-redeclare -- the values and their type share a name
export type TextEnum = (typeof TextEnum)[keyof typeof TextEnum];

type HeadingName = 'h1' | 'h2' | 'h3' | 'h4' | 'h5' | 'h6';

export function createMarkdownStyles(colors: ThemeColors): Record<HeadingName, TextStyle> {
  const heading = { fontFamily: HEADING_FONT_FAMILY, color: colors.TEXT.QUATERNARY };
  const small: TextStyle = { ...heading, fontSize: 16, fontWeight: '500' };
  return {
    h1: {
      ...heading,
      fontSize: 26,
      lineHeight: 36,
      fontWeight: '900',
      borderBottomWidth: 1,
      borderBottomColor: '#e6b05880',
      flex: 1,
    },
    h2: {
      ...heading,
      fontSize: 18,
      lineHeight: 28,
      fontWeight: '600',
      borderLeftWidth: 3,
      borderLeftColor: colors.BORDER.PRIMARY,
      backgroundColor: colors.BACKGROUND.QUINARY,
      paddingVertical: 4,
      paddingHorizontal: 8,
      marginTop: 16,
    },
    h3: { ...heading, fontSize: 18, lineHeight: 28, fontWeight: '600' },
    h4: small,
    h5: small,
    h6: small,
  };
}

/** What every element of a text starts from. */
export function baseStyleOf(type: TextEnum, colors: ThemeColors, bodyColor?: string): TextStyle {
  const size = BODY_SIZES.get(type);
  if (size) return { fontSize: size[0], lineHeight: size[1] };
  const headings = createMarkdownStyles(colors);
  const heading = Object.values(headings)[type];
  return heading ?? { color: bodyColor ?? colors.TEXT.PRIMARY };
}

const BODY_SIZES = new Map<TextEnum, [fontSize: number, lineHeight: number]>([
  [TextEnum.Body_big, [20, 36]],
  [TextEnum.Body_medium, [16, 32]],
  [TextEnum.Body_small, [14, 28]],
  [TextEnum.Title_big, [20, 28]],
  [TextEnum.Tip_small, [12, 22]],
  [TextEnum.Tip_xsmall, [10, 17]],
]);
