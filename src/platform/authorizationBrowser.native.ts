import { maybeCompleteAuthSession, openAuthSessionAsync } from 'expo-web-browser';
import type { AuthorizationBrowser } from './authorizationBrowser';

export const authorizationBrowser: AuthorizationBrowser = {
  open: (url, returnPrefix) => openAuthSessionAsync(url, returnPrefix, { preferEphemeralSession: true }),
  completePending: () => void maybeCompleteAuthSession(),
};
