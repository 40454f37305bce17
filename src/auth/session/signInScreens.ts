import { useAuthStore } from '@/core/session/useAuthStore';

/** One stay in the screens of signing in. */
interface Visit {
  /** A sign-in has just opened the next screen. */
  isLedOn: boolean;
}

let visit: Visit = { isLedOn: false };

/** A sign-in that ends in another visit than it began must not take people from where they are by now. */
export const signInVisit = (): Visit => visit;

/** The user has left: there is no place to come back to any more. */
export function leaveSignInScreens(): void {
  visit = { isLedOn: false };
  void useAuthStore.getState().setLoginRedirectBackURL('');
}
