import { isAvailableAsync, shareAsync } from 'expo-sharing';
import { Share } from 'react-native';
import type { ShareSheet } from './shareSheet';

export const shareSheet: ShareSheet = {
  takesFiles: isAvailableAsync,
  async shareFile(uri, options) {
    await shareAsync(uri, options);
    return true;
  },
  async shareMessage(content) {
    const { action } = await Share.share(content);
    if (action === Share.sharedAction) return 'shared';
    return action === Share.dismissedAction ? 'dismissed' : undefined;
  },
};
