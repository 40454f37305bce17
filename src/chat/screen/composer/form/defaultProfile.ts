import type { Profile } from '@/profiles/types';
import type { SlotProfile } from './slots';

export interface ProfilesAtHand {
  /** The chat is about this chart. */
  activeFocusProfileId?: string;
  activeFocusProfileName?: string;
  /** It would be about this one, had the user chosen none. */
  defaultBaziProfileId?: string;
  defaultBaziProfileName?: string;
  /** They go along with the next message. */
  selectedProfilesForChat: readonly Profile[];
  homeProfile: Profile | undefined;
}

/** In place of a name that nobody knows. A card with it is drawn as an empty one. */
export const NO_NAME = '+';

/** Whom a form is about before anybody is chosen. */
export function resolveInstructionDefaultProfile(atHand: ProfilesAtHand): SlotProfile | undefined {
  const { activeFocusProfileId, defaultBaziProfileId, selectedProfilesForChat, homeProfile } = atHand;
  const focusName = trimmed(atHand.activeFocusProfileName);
  const fallback = focusName || trimmed(homeProfile?.nickname) || NO_NAME;
  const knownAs = (id: string, name: string): SlotProfile => {
    const profile = [homeProfile, ...selectedProfilesForChat].find((each) => String(each?.id) === id);
    return { id, nickname: name || trimmed(profile?.nickname) || fallback, zodiac: profile?.zodiac };
  };

  if (activeFocusProfileId) return knownAs(String(activeFocusProfileId), focusName);
  if (homeProfile?.id) return knownAs(String(homeProfile.id), '');
  if (defaultBaziProfileId) {
    return knownAs(String(defaultBaziProfileId), trimmed(atHand.defaultBaziProfileName));
  }
  const first = selectedProfilesForChat[0];
  return first?.id ? knownAs(String(first.id), '') : undefined;
}

const trimmed = (text: string | undefined): string => text?.trim() ?? '';
