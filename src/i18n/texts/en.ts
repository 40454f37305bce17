import type { LanguageFiles } from '../resources';

export const files: LanguageFiles = {
  global: () => require('../locales/en/global.json'),
  almanac_calendar: () => require('../locales/en/almanac_calendar.json'),
  home: () => require('../locales/en/home.json'),
  main: () => require('../locales/en/main.json'),
  me: () => require('../locales/en/me.json'),
  dashboard: () => require('../locales/en/dashboard.json'),
  agent: () => require('../locales/en/agent.json'),
  newHome: () => require('../locales/en/newHome.json'),
  gift: () => require('../locales/en/gift.json'),
  onboarding: () => require('../locales/en/onboarding.json'),
  assets: () => require('../locales/en/assets.json'),
  chat: () => require('../locales/en/chat.json'),
  relationship_match: () => require('../locales/en/relationship_match.json'),
};
