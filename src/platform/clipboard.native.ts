import { getStringAsync, setStringAsync } from 'expo-clipboard';
import type { clipboard as Clipboard } from './clipboard';

export const clipboard: typeof Clipboard = {
  set: async (value) => void (await setStringAsync(value)),
  get: getStringAsync,
};
