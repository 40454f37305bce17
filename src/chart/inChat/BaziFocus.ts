/*
 * Turns a profile into the small record that names a conversation's chart, and tells a complete
 * record from a partial one.
 */
import { getProfileBirthDate } from '@/bazi/pillars';
import type { BirthDateTime } from '@/bazi/types';
import type { Profile } from '@/profiles/types';

/** The chart that a conversation is about. */
export interface BaziFocus {
  profileIdName: { id: string; name: string };
  birthDate: BirthDateTime;
}

/** Nothing without a birth date. */
export function focusOn(profile: Profile): BaziFocus | undefined {
  const birthDate = getProfileBirthDate(profile);
  if (!birthDate || !profile.id) return undefined;
  return { profileIdName: { id: profile.id, name: profile.nickname ?? '' }, birthDate };
}

/**
 * Looks only at whether both parts are there: {} and null are not set, while an empty name still
 * is.
 */
export const isFocusSet = (focus: Partial<BaziFocus> | null | undefined): focus is BaziFocus =>
  Boolean(focus?.profileIdName && focus.birthDate);
