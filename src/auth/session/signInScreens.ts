import { useAuthStore } from '@/core/session/useAuthStore';

let departures = 0;

/** The user has left the screens of signing in: there is no place to come back to any more. */
export function leaveSignInScreens(): void {
  departures += 1;
  void useAuthStore.getState().setLoginRedirectBackURL('');
}

/** Tells later whether the user has stayed. A sign-in that ends after that must not take them from another screen. */
export function watchSignInScreens(): () => boolean {
  const before = departures;
  return () => departures === before;
}
