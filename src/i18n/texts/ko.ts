import type { LanguageFiles } from '../resources';

export const files: LanguageFiles = {
  global: () => require('../locales/ko/global.json'),
  almanac_calendar: () => require('../locales/ko/almanac_calendar.json'),
  home: () => require('../locales/ko/home.json'),
  main: () => require('../locales/ko/main.json'),
  me: () => require('../locales/ko/me.json'),
  dashboard: () => require('../locales/ko/dashboard.json'),
  agent: () => require('../locales/ko/agent.json'),
  newHome: () => require('../locales/ko/newHome.json'),
  gift: () => require('../locales/ko/gift.json'),
  onboarding: () => require('../locales/ko/onboarding.json'),
  assets: () => require('../locales/ko/assets.json'),
  chat: () => require('../locales/ko/chat.json'),
  relationship_match: () => require('../locales/ko/relationship_match.json'),
};
