import { parseJson, recordOf, textOf } from '@/core/util/json';
import { useAuthStore } from './useAuthStore';

export const currentAuthVersion = (): number => useAuthStore.getState().authVersion;

/** The user id that the access token names; the user record arrives only some time after a sign-in. Empty for a guest. */
export const signedInAccount = (): string =>
  textOf(recordOf(parseJson(useAuthStore.getState().tokenClaims)).sub);

/** To be asked after every wait that a sign-out may have overtaken. Callers drop a "CANCELLED" without a message. */
export function assertCurrentAuthSession(authVersion: number): void {
  if (authVersion === currentAuthVersion()) return;
  throw Object.assign(new Error('Authentication session changed'), { code: 'CANCELLED' });
}
