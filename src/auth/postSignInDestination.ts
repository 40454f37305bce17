import { router, type Route } from '@/platform/router';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useOnboardingProfileDraftStore } from '@/profiles/useOnboardingProfileDraftStore';

/** What onboarding stores as the way back when it sends a guest to sign in. */
const ONBOARDING_RETURN_URL = '/ai/reports/dashboard?from=onboarding';

/** Where to go once signed in: on with the onboarding, back to where the sign-in was asked for, or home. */
export function postSignInDestination(): Route {
  const { loginRedirectBackURL } = useAuthStore.getState();
  const { draft } = useOnboardingProfileDraftStore.getState();
  if (draft || loginRedirectBackURL === ONBOARDING_RETURN_URL) {
    return { pathname: '/ai/reports/dashboard', params: { from: 'onboarding' } };
  }
  return loginRedirectBackURL || '/(home)/(tabs)';
}

/** Leaves the sign-in for good: no way back leads there, and the screen that had asked for it stands there once. */
export function goOnAfterSignIn(destination = postSignInDestination()): void {
  router.dismissTo(destination);
}
