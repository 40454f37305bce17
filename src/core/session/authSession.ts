import { useAuthStore } from './useAuthStore';

export const currentAuthVersion = (): number => useAuthStore.getState().authVersion;

/** To be asked after every wait that a sign-out may have overtaken. Callers drop a "CANCELLED" without a message. */
export function assertCurrentAuthSession(authVersion: number): void {
  if (authVersion === currentAuthVersion()) return;
  throw Object.assign(new Error('Authentication session changed'), { code: 'CANCELLED' });
}
