import type { KeyValueStore } from './keyValue';

// Async on purpose: a full or forbidden store rejects here, as it does on a phone.
export const keyValue: KeyValueStore = {
  get: async (key) => localStorage.getItem(key),
  set: async (key, value) => localStorage.setItem(key, value),
  remove: async (key) => localStorage.removeItem(key),
  getMany: async (keys) => Object.fromEntries(keys.map((key) => [key, localStorage.getItem(key)])),
  removeMany: async (keys) => keys.forEach((key) => localStorage.removeItem(key)),
  keys: async () => Object.keys(localStorage),
};
