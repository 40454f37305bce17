import { Platform } from 'react-native';
import type { LanguageEnum } from '@/i18n/languages';

type ScaleVariant = 'h1' | 'h2' | 'h3' | 'h4' | 'h5' | 'h6' | 'b1' | 'b2' | 'b3';
/** A step of the type scale, or a name that fixes the family only. */
export type TypographyVariant = ScaleVariant | 'body' | 'heading' | 'mono' | 'numeric';

interface ScaleStep {
  fontSize: number;
  lineHeight: number;
  fontWeight: '400' | '600';
  variant: 'heading' | 'body';
}

const heading = (fontSize: number, lineHeight: number): ScaleStep => ({
  fontSize,
  lineHeight,
  fontWeight: '600',
  variant: 'heading',
});
const body = (fontSize: number, lineHeight: number): ScaleStep => ({
  fontSize,
  lineHeight,
  fontWeight: '400',
  variant: 'body',
});

export const TypographyStyles: Record<ScaleVariant, ScaleStep> = {
  h1: heading(32, 40),
  h2: heading(28, 36),
  h3: heading(24, 32),
  h4: heading(20, 28),
  h5: heading(18, 26),
  h6: heading(16, 24),
  b1: body(16, 24),
  b2: body(14, 20),
  b3: body(12, 16),
};

const isScaleVariant = (variant: TypographyVariant): variant is ScaleVariant => variant in TypographyStyles;

export const getTypographyStyle = (variant: TypographyVariant): ScaleStep | undefined =>
  isScaleVariant(variant) ? TypographyStyles[variant] : undefined;

export function getVariantType(variant: TypographyVariant): 'heading' | 'body' {
  return getTypographyStyle(variant)?.variant ?? (variant === 'body' ? 'body' : 'heading');
}

/** Japanese sans faces look heavy: outside the scale they are set light. */
export function getJapaneseFontWeight(variant: TypographyVariant) {
  return getTypographyStyle(variant)?.fontWeight ?? (variant === 'heading' ? '600' : '300');
}

/** The two serif cuts that the app brings along, under the names that styles ask for. */
export const SERIF_BOLD = 'SourceHanSerifSC-Bold';
export const SERIF_REGULAR = 'SourceHanSerifSC-Regular';

/** For names and titles in a serif cut. It is a Chinese one, whose curly apostrophe is as wide as a character. */
export const withNarrowApostrophes = (text = ''): string => text.replace(/’/g, "'");

/** Sans text is set in the device's own fonts. */
const sansFamilies: Partial<Record<LanguageEnum, { android: string; ios: string }>> = {
  zh_cn: { android: 'Noto Sans SC', ios: 'PingFang SC' },
  zh_tw: { android: 'Noto Sans TC', ios: 'PingFang TC' },
  ja: { android: 'Noto Sans JP', ios: 'Hiragino Sans' },
  ko: { android: 'Noto Sans KR', ios: 'Apple SD Gothic Neo' },
  en: { android: 'Noto Sans', ios: 'SF Pro Text' },
  vi: { android: 'Noto Sans', ios: 'SF Pro Text' },
};

/** The sans family of a language; none for a language that the app doesn't know, which leaves the platform's font. */
export function getFontName(language: LanguageEnum, _fontSize?: number): string | undefined {
  const families = sansFamilies[language];
  return (
    families &&
    Platform.select({
      ios: families.ios,
      android: families.android,
      // A browser without the font would set a serif.
      default: `${families.android}, System`,
    })
  );
}

/** Only the numbered headings are serif; the variant "heading" is sans. */
export function getFontNameByVariant(language: LanguageEnum, variant: TypographyVariant = 'body') {
  return getTypographyStyle(variant)?.variant === 'heading' ? SERIF_BOLD : getFontName(language);
}

export type FontStacks = Record<TypographyVariant, string[]>;

/** One family for each variant, in a list as style sheets want it. */
export function getFontStacks(language: LanguageEnum, _fontSize?: number): FontStacks {
  const name = getFontName(language);
  const sans = name ? [name] : [];
  const serif = [SERIF_BOLD];
  return {
    body: sans,
    heading: sans,
    mono: sans,
    numeric: sans,
    h1: serif,
    h2: serif,
    h3: serif,
    h4: serif,
    h5: serif,
    h6: serif,
    b1: sans,
    b2: sans,
    b3: sans,
  };
}

export const FontStacksDefault = getFontStacks('zh_cn');
