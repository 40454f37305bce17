import { isAvailableAsync, shareAsync } from 'expo-sharing';
import { Share } from 'react-native';
import type { ShareSheet } from './shareSheet';
import { handedOver, temporaryFiles } from './temporaryFiles.native';

export const shareSheet: ShareSheet = {
  takesFiles: isAvailableAsync,
  async shareFile(uri, options) {
    void temporaryFiles.sweep();
    // On Android the sheet closes when the chosen app opens, which reads the file when it comes to it.
    handedOver.add(uri);
    await shareAsync(uri, options);
    return true;
  },
  async shareMessage(content) {
    const { action } = await Share.share(content);
    if (action === Share.sharedAction) return 'shared';
    return action === Share.dismissedAction ? 'dismissed' : undefined;
  },
};
