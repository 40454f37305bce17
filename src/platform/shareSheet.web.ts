import { fileAt } from './pageFiles';
import type { ShareSheet } from './shareSheet';
import { offerFile, shareInBrowser } from './webSharing.web';

export const shareSheet: ShareSheet = {
  takesFiles: async () => true,
  shareFile: (uri, { dialogTitle = '' }) => offerFile(fileAt(uri), dialogTitle),
  shareMessage: async ({ message: text, title, url }) =>
    (await shareInBrowser({ text, title, url })) ? 'shared' : 'dismissed',
};
