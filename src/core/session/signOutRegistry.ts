/**
 * What a sign-out empties in the rooms above `core`. Each fills its place at start-up (`shell` shows them all);
 * the order here is the order in which a sign-out goes through them.
 */
export const SIGN_OUT_PLACES = [
  'attributionUser',
  'profileListCache',
  'unsentQuestions',
  'agents',
  'profilesByUser',
  'mainProfile',
  'assets',
  'profilesDashboard',
  'screens',
] as const;

export type SignOutPlace = (typeof SIGN_OUT_PLACES)[number];
export type SignOutStep = () => void | Promise<void>;

const steps = new Map<SignOutPlace, SignOutStep>();

export function registerSignOutSteps(given: Partial<Record<SignOutPlace, SignOutStep>>): void {
  for (const place of SIGN_OUT_PLACES) {
    const step = given[place];
    if (step) steps.set(place, step);
  }
}

/** Waits only where the step does. A place that nobody filled has nothing to empty yet. */
export function runSignOutStep(place: SignOutPlace): void | Promise<void> {
  return steps.get(place)?.();
}

/** The wiring's test asks this: a forgotten place would leave the last user's data behind. */
export const missingSignOutSteps = (): SignOutPlace[] => SIGN_OUT_PLACES.filter((place) => !steps.has(place));
