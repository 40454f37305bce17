/** How the onboarding was entered: at its introduction, through it from the home screen, or right at the birth date. */
export type OnboardingEntry = 'intro' | 'home' | 'date';

/** Route parameters, as the router gives them. */
export interface OnboardingParams {
  step?: string | string[];
  transition?: string | string[];
}

export function getOnboardingEntry({ step, transition }: OnboardingParams = {}): OnboardingEntry {
  if (firstOf(step) === 'intro') return 'intro';
  return firstOf(transition) === 'intro' ? 'home' : 'date';
}

/** Tells onboarding screens apart, so that the stack holds no two of the same kind. */
export const getOnboardingRouteId = (routeName: string, params?: OnboardingParams): string =>
  `${routeName}:${getOnboardingEntry(params)}`;

/** Where the app stands after a sign-out by hand: the introduction alone, so that no way leads back. */
export const createSignedOutNavigationState = () => ({
  index: 0,
  routes: [{ name: 'onboarding/index', params: { step: 'intro' } }],
});

const firstOf = (value?: string | string[]) => (Array.isArray(value) ? value[0] : value);
