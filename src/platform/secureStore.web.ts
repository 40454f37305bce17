import type { SecureStore } from './secureStore';

// A browser has no keychain. The browser build is for development and tests: its secrets live as long as the tab.
const entryName = (key: string, service = '') => `secure:${service}/${key}`;

export const secureStore: SecureStore = {
  get: async (key, service) => sessionStorage.getItem(entryName(key, service)),
  set: async (key, value, service) => sessionStorage.setItem(entryName(key, service), value),
  remove: async (key, service) => sessionStorage.removeItem(entryName(key, service)),
};
