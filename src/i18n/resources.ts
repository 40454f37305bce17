import { withDerivedTexts } from './derivedTexts';
import type { LanguageEnum, Namespace } from './languages';
import { defineLazily } from './lazyProperty';

/** The texts of one namespace: a nested record, and here and there a list of texts. */
export interface TranslationResource {
  [key: string]: string | string[] | TranslationResource;
}

export type LanguageResources = Record<Namespace, TranslationResource>;

/**
 * Every text of a language. All six languages are part of the bundle, but a namespace is unpacked only when
 * the first text of it is asked for: most people read one language and a few screens.
 */
export function mergeTranslations(language: LanguageEnum): LanguageResources {
  const merged = { shared_bazi: {} } as LanguageResources;
  for (const [name, load] of Object.entries(files[language])) {
    const namespace = name as Namespace;
    defineLazily(merged, namespace, () => withDerivedTexts(language, namespace, load()));
  }
  return merged;
}

type Files = Record<Exclude<Namespace, 'shared_bazi'>, () => TranslationResource>;

// The bundler needs each path spelled out. `global` comes first: it is the namespace that every screen reads.
const files: Record<LanguageEnum, Files> = {
  en: {
    global: () => require('./locales/en/global.json'),
    almanac_calendar: () => require('./locales/en/almanac_calendar.json'),
    home: () => require('./locales/en/home.json'),
    main: () => require('./locales/en/main.json'),
    me: () => require('./locales/en/me.json'),
    dashboard: () => require('./locales/en/dashboard.json'),
    agent: () => require('./locales/en/agent.json'),
    newHome: () => require('./locales/en/newHome.json'),
    gift: () => require('./locales/en/gift.json'),
    onboarding: () => require('./locales/en/onboarding.json'),
    assets: () => require('./locales/en/assets.json'),
    chat: () => require('./locales/en/chat.json'),
    relationship_match: () => require('./locales/en/relationship_match.json'),
  },
  zh_cn: {
    global: () => require('./locales/zh_cn/global.json'),
    almanac_calendar: () => require('./locales/zh_cn/almanac_calendar.json'),
    home: () => require('./locales/zh_cn/home.json'),
    main: () => require('./locales/zh_cn/main.json'),
    me: () => require('./locales/zh_cn/me.json'),
    dashboard: () => require('./locales/zh_cn/dashboard.json'),
    agent: () => require('./locales/zh_cn/agent.json'),
    newHome: () => require('./locales/zh_cn/newHome.json'),
    gift: () => require('./locales/zh_cn/gift.json'),
    onboarding: () => require('./locales/zh_cn/onboarding.json'),
    assets: () => require('./locales/zh_cn/assets.json'),
    chat: () => require('./locales/zh_cn/chat.json'),
    relationship_match: () => require('./locales/zh_cn/relationship_match.json'),
  },
  zh_tw: {
    global: () => require('./locales/zh_tw/global.json'),
    almanac_calendar: () => require('./locales/zh_tw/almanac_calendar.json'),
    home: () => require('./locales/zh_tw/home.json'),
    main: () => require('./locales/zh_tw/main.json'),
    me: () => require('./locales/zh_tw/me.json'),
    dashboard: () => require('./locales/zh_tw/dashboard.json'),
    agent: () => require('./locales/zh_tw/agent.json'),
    newHome: () => require('./locales/zh_tw/newHome.json'),
    gift: () => require('./locales/zh_tw/gift.json'),
    onboarding: () => require('./locales/zh_tw/onboarding.json'),
    assets: () => require('./locales/zh_tw/assets.json'),
    chat: () => require('./locales/zh_tw/chat.json'),
    relationship_match: () => require('./locales/zh_tw/relationship_match.json'),
  },
  ja: {
    global: () => require('./locales/ja/global.json'),
    almanac_calendar: () => require('./locales/ja/almanac_calendar.json'),
    home: () => require('./locales/ja/home.json'),
    main: () => require('./locales/ja/main.json'),
    me: () => require('./locales/ja/me.json'),
    dashboard: () => require('./locales/ja/dashboard.json'),
    agent: () => require('./locales/ja/agent.json'),
    newHome: () => require('./locales/ja/newHome.json'),
    gift: () => require('./locales/ja/gift.json'),
    onboarding: () => require('./locales/ja/onboarding.json'),
    assets: () => require('./locales/ja/assets.json'),
    chat: () => require('./locales/ja/chat.json'),
    relationship_match: () => require('./locales/ja/relationship_match.json'),
  },
  ko: {
    global: () => require('./locales/ko/global.json'),
    almanac_calendar: () => require('./locales/ko/almanac_calendar.json'),
    home: () => require('./locales/ko/home.json'),
    main: () => require('./locales/ko/main.json'),
    me: () => require('./locales/ko/me.json'),
    dashboard: () => require('./locales/ko/dashboard.json'),
    agent: () => require('./locales/ko/agent.json'),
    newHome: () => require('./locales/ko/newHome.json'),
    gift: () => require('./locales/ko/gift.json'),
    onboarding: () => require('./locales/ko/onboarding.json'),
    assets: () => require('./locales/ko/assets.json'),
    chat: () => require('./locales/ko/chat.json'),
    relationship_match: () => require('./locales/ko/relationship_match.json'),
  },
  vi: {
    global: () => require('./locales/vi/global.json'),
    almanac_calendar: () => require('./locales/vi/almanac_calendar.json'),
    home: () => require('./locales/vi/home.json'),
    main: () => require('./locales/vi/main.json'),
    me: () => require('./locales/vi/me.json'),
    dashboard: () => require('./locales/vi/dashboard.json'),
    agent: () => require('./locales/vi/agent.json'),
    newHome: () => require('./locales/vi/newHome.json'),
    gift: () => require('./locales/vi/gift.json'),
    onboarding: () => require('./locales/vi/onboarding.json'),
    assets: () => require('./locales/vi/assets.json'),
    chat: () => require('./locales/vi/chat.json'),
    relationship_match: () => require('./locales/vi/relationship_match.json'),
  },
};
