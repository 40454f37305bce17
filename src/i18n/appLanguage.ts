import { isLanguage, LanguageEnum } from './languages';

/** The language to start in: the user's own choice, else the device's. */
export function resolveInitialAppLanguage(stored: string | null, deviceTag: string): LanguageEnum {
  return isLanguage(stored) ? stored : resolveSystemLanguage(deviceTag);
}

/** The app's language for a tag such as "zh-Hant-HK". Chinese goes by the script first, then by the region. */
export function resolveSystemLanguage(languageTag: string): LanguageEnum {
  const [primary, ...subtags] = languageTag.replaceAll('_', '-').toLowerCase().split('-');
  if (primary !== 'zh') return isLanguage(primary) ? primary : LanguageEnum.EN;
  if (subtags.includes('hant')) return LanguageEnum.ZH_TW;
  if (subtags.includes('hans')) return LanguageEnum.ZH_CN;
  return ['tw', 'hk', 'mo'].some((region) => subtags.includes(region))
    ? LanguageEnum.ZH_TW
    : LanguageEnum.ZH_CN;
}
