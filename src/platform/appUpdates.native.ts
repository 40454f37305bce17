import type { AppUpdates } from './appUpdates';

async function load() {
  try {
    return await import('expo-updates');
  } catch {
    throw new Error('Updates module is not available');
  }
}

export const appUpdates: AppUpdates = {
  async check() {
    const { isAvailable, manifest } = await (await load()).checkForUpdateAsync();
    return { isNew: isAvailable, manifest };
  },
  async fetch() {
    const { isNew, manifest } = await (await load()).fetchUpdateAsync();
    return { isNew, manifest };
  },
  reload: async () => (await load()).reloadAsync(),
};
