import type { LanguageEnum } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import { createAlmanacText, type AlmanacText } from './almanacText';

/** The texts of the almanac in the app's language. The operations stay the same until that language changes. */
export function useAlmanacText(language: LanguageEnum): AlmanacText {
  const { getTranslation } = useTranslation();
  return createAlmanacText(getTranslation, language);
}
