import type { LocalizedText } from '@/chat/engine/types';
import { isRecord, textOf } from '@/core/util/json';
import { mapSupportedLangsToLocale, type LanguageEnum } from '@/i18n/languages';

/** A text in every language of the app, as the server sends it. Missing ones are empty; `undefined` for no record. */
export function parseTexts(value: unknown): LocalizedText | undefined {
  if (!isRecord(value)) return undefined;
  const text = (locale: keyof LocalizedText) => textOf(value[locale]).trim();
  return {
    zh: text('zh'),
    en: text('en'),
    ja: text('ja'),
    ko: text('ko'),
    'zh-TW': text('zh-TW'),
    vi: text('vi'),
  };
}

const OTHERS = ['en', 'zh', 'zh-TW', 'ja', 'ko', 'vi'];

/** The text in the language of the app, or else in the first of the others that has one. */
export function pickText(
  texts: LocalizedText,
  language: LanguageEnum,
  others: readonly string[] = OTHERS,
): string {
  const byLocale: Partial<Record<string, string>> = texts;
  const locales = [mapSupportedLangsToLocale[language] ?? 'en', ...others];
  return locales.map((locale) => byLocale[locale]).find(Boolean) ?? '';
}
