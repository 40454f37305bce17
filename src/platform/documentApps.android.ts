import { File } from 'expo-file-system';
import { startActivityAsync } from 'expo-intent-launcher';
import type { DocumentApps } from './documentApps';

export const documentApps: DocumentApps = {
  async open({ uri, contentType }) {
    if (SHOWN_BY_WEB_VIEWS.test(contentType)) return false;
    const data = new File(uri).contentUri;
    await startActivityAsync('android.intent.action.VIEW', { data, type: contentType, flags: MAY_READ });
    return true;
  },
};

/** The rest they hand to the download manager, and stay empty. */
const SHOWN_BY_WEB_VIEWS = /^(text\/(plain|markdown)|image\/(jpeg|png|webp|gif))/;

/** `FLAG_GRANT_READ_URI_PERMISSION` */
const MAY_READ = 1;
