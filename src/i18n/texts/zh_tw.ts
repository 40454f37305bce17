import type { LanguageFiles } from '../resources';

export const files: LanguageFiles = {
  global: () => require('../locales/zh_tw/global.json'),
  almanac_calendar: () => require('../locales/zh_tw/almanac_calendar.json'),
  home: () => require('../locales/zh_tw/home.json'),
  main: () => require('../locales/zh_tw/main.json'),
  me: () => require('../locales/zh_tw/me.json'),
  dashboard: () => require('../locales/zh_tw/dashboard.json'),
  agent: () => require('../locales/zh_tw/agent.json'),
  newHome: () => require('../locales/zh_tw/newHome.json'),
  gift: () => require('../locales/zh_tw/gift.json'),
  onboarding: () => require('../locales/zh_tw/onboarding.json'),
  assets: () => require('../locales/zh_tw/assets.json'),
  chat: () => require('../locales/zh_tw/chat.json'),
  relationship_match: () => require('../locales/zh_tw/relationship_match.json'),
};
