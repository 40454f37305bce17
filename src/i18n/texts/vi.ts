import type { LanguageFiles } from '../resources';

export const files: LanguageFiles = {
  global: () => require('../locales/vi/global.json'),
  almanac_calendar: () => require('../locales/vi/almanac_calendar.json'),
  home: () => require('../locales/vi/home.json'),
  main: () => require('../locales/vi/main.json'),
  me: () => require('../locales/vi/me.json'),
  dashboard: () => require('../locales/vi/dashboard.json'),
  agent: () => require('../locales/vi/agent.json'),
  newHome: () => require('../locales/vi/newHome.json'),
  gift: () => require('../locales/vi/gift.json'),
  onboarding: () => require('../locales/vi/onboarding.json'),
  assets: () => require('../locales/vi/assets.json'),
  chat: () => require('../locales/vi/chat.json'),
  relationship_match: () => require('../locales/vi/relationship_match.json'),
};
