import { useContext } from 'react';
import { Text, type TextProps, type TextStyle } from 'react-native';
import { LanguageContext } from '@/i18n/LanguageContext';
import { languageCodeMap, type LanguageEnum } from '@/i18n/languages';
import {
  getFontNameByVariant,
  getJapaneseFontWeight,
  getTypographyStyle,
  getVariantType,
  type TypographyVariant,
} from './Fonts';
import { useTextColor, type TextColor } from './ThemeContext';

interface TypographyProps extends TextProps {
  variant?: TypographyVariant;
  /** For a text in another language than the app's. */
  language?: LanguageEnum;
  /** The name of one of the theme's text colours, or any colour. */
  color?: TextColor;
}

/** Text in the app's type scale and in the family of its language. */
export default function Typography({ variant = 'body', language, color, style, ...rest }: TypographyProps) {
  const context = useContext(LanguageContext);
  const typeStyle = typographyStyle(variant, language ?? context.language);
  const colorStyle = { color: useTextColor(color) };
  return <Text {...(language && spokenIn(language))} {...rest} style={[typeStyle, colorStyle, style]} />;
}

/** For screen readers, under the names that browsers and iOS have for it. */
const spokenIn = (language: LanguageEnum) => ({
  lang: languageCodeMap[language],
  accessibilityLanguage: languageCodeMap[language],
});

function typographyStyle(variant: TypographyVariant, language: LanguageEnum): TextStyle {
  const { fontSize, lineHeight, fontWeight } = getTypographyStyle(variant) ?? {};
  const style: TextStyle = { fontFamily: getFontNameByVariant(language, variant) };
  if (fontSize) Object.assign(style, { fontSize, lineHeight, fontWeight });
  if (language === 'ja' && getVariantType(variant) === 'heading') {
    style.fontWeight = getJapaneseFontWeight(variant);
  }
  return style;
}
