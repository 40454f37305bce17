// The languages and namespaces of the app, with the three codes that each language goes by.

export const LanguageEnum = {
  EN: 'en',
  ZH_CN: 'zh_cn',
  ZH_TW: 'zh_tw',
  JA: 'ja',
  KO: 'ko',
  VI: 'vi',
} as const;
/** What the app stores, compares and passes around as "the language". */
// eslint-disable-next-line @typescript-eslint/no-redeclare -- the values and their type share a name
export type LanguageEnum = (typeof LanguageEnum)[keyof typeof LanguageEnum];

export const Namespace = {
  ALMANAC_CALENDAR: 'almanac_calendar',
  HOME: 'home',
  MAIN: 'main',
  ME: 'me',
  GLOBAL: 'global',
  DASHBOARD: 'dashboard',
  AGENT: 'agent',
  SHARED_BAZI: 'shared_bazi',
  NEW_HOME: 'newHome',
  GIFT: 'gift',
  ONBOARDING: 'onboarding',
  ASSETS: 'assets',
  CHAT: 'chat',
  RELATIONSHIP_MATCH: 'relationship_match',
} as const;
// eslint-disable-next-line @typescript-eslint/no-redeclare -- as above
export type Namespace = (typeof Namespace)[keyof typeof Namespace];

/** The text engine's code: also the tag for dates and for the place search. */
export const languageCodeMap: Record<LanguageEnum, string> = {
  en: 'en',
  zh_cn: 'zh-CN',
  zh_tw: 'zh-TW',
  ja: 'ja',
  ko: 'ko',
  vi: 'vi',
};

/** The server's code: the "x-locale" header, and the key of texts that come in several languages. */
export const mapSupportedLangsToLocale: Record<LanguageEnum, string> = {
  en: 'en',
  zh_cn: 'zh',
  zh_tw: 'zh-TW',
  ja: 'ja',
  ko: 'ko',
  vi: 'vi',
};

export interface LanguageOption {
  label: string;
  value: LanguageEnum;
}

/** In the order of the language list. */
export const LANGUAGE_OPTIONS: LanguageOption[] = [
  { label: 'English', value: 'en' },
  { label: '中文简体', value: 'zh_cn' },
  { label: '中文繁體', value: 'zh_tw' },
  { label: '日本語', value: 'ja' },
  { label: '한국어', value: 'ko' },
  { label: 'Tiếng Việt', value: 'vi' },
];

const option = (value: LanguageEnum) => LANGUAGE_OPTIONS.find((each) => each.value === value)!;

/** Options by language, and the two Chinese ones by server locale too. */
export const LanguageMap: Record<string, LanguageOption | undefined> = {
  ...Object.fromEntries(LANGUAGE_OPTIONS.map((each) => [each.value, each])),
  zh: option('zh_cn'),
  'zh-TW': option('zh_tw'),
};

/** Others write the same in a few characters, without blanks, and with wide punctuation. */
export const isWrittenInLetters = (language: LanguageEnum): boolean => language === 'en' || language === 'vi';

export const isLanguage = (value: unknown): value is LanguageEnum =>
  LANGUAGE_OPTIONS.some((each) => each.value === value);
