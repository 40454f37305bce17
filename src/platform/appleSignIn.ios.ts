import { AppleAuthenticationScope, isAvailableAsync, signInAsync } from 'expo-apple-authentication';
import type { AppleSignIn } from './appleSignIn';

const { FULL_NAME, EMAIL } = AppleAuthenticationScope;

export const appleSignIn: AppleSignIn = {
  isAvailable: isAvailableAsync,
  signIn: () => signInAsync({ requestedScopes: [FULL_NAME, EMAIL] }),
};
