import type { LanguageFiles } from '../resources';

export const files: LanguageFiles = {
  global: () => require('../locales/zh_cn/global.json'),
  almanac_calendar: () => require('../locales/zh_cn/almanac_calendar.json'),
  home: () => require('../locales/zh_cn/home.json'),
  main: () => require('../locales/zh_cn/main.json'),
  me: () => require('../locales/zh_cn/me.json'),
  dashboard: () => require('../locales/zh_cn/dashboard.json'),
  agent: () => require('../locales/zh_cn/agent.json'),
  newHome: () => require('../locales/zh_cn/newHome.json'),
  gift: () => require('../locales/zh_cn/gift.json'),
  onboarding: () => require('../locales/zh_cn/onboarding.json'),
  assets: () => require('../locales/zh_cn/assets.json'),
  chat: () => require('../locales/zh_cn/chat.json'),
  relationship_match: () => require('../locales/zh_cn/relationship_match.json'),
};
