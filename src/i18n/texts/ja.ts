import type { LanguageFiles } from '../resources';

export const files: LanguageFiles = {
  global: () => require('../locales/ja/global.json'),
  almanac_calendar: () => require('../locales/ja/almanac_calendar.json'),
  home: () => require('../locales/ja/home.json'),
  main: () => require('../locales/ja/main.json'),
  me: () => require('../locales/ja/me.json'),
  dashboard: () => require('../locales/ja/dashboard.json'),
  agent: () => require('../locales/ja/agent.json'),
  newHome: () => require('../locales/ja/newHome.json'),
  gift: () => require('../locales/ja/gift.json'),
  onboarding: () => require('../locales/ja/onboarding.json'),
  assets: () => require('../locales/ja/assets.json'),
  chat: () => require('../locales/ja/chat.json'),
  relationship_match: () => require('../locales/ja/relationship_match.json'),
};
