import type { Profile } from '../types';

/** How many profiles may be chosen; anything but a number from 1 on sets no limit. */
export const choiceLimit = (maxSelect: unknown): number =>
  typeof maxSelect === 'number' && Number.isFinite(maxSelect) && maxSelect >= 1
    ? Math.floor(maxSelect)
    : Infinity;

export const isChosen = (chosen: readonly Profile[], { id }: Profile): boolean =>
  chosen.some((one) => one.id === id);

/** What is chosen after a tap on a profile. Where only one may be chosen, the tap replaces it. */
export function toggleChoice(chosen: Profile[], profile: Profile, limit: number): Profile[] {
  if (isChosen(chosen, profile)) return chosen.filter(({ id }) => id !== profile.id);
  if (chosen.length < limit) return [...chosen, profile];
  return limit === 1 ? [profile] : chosen;
}
