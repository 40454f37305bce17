// Copies of a profile stand in many places: in conversations, in what people are choosing, in answers that are still on
// their way. Whoever has edited or deleted one says so here.
import { focusOn } from '@/chart/inChat/BaziFocus';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { changeKnown } from './knownProfiles';
import type { Profile } from './types';
import { useProfilesByUserStore } from './useProfilesByUserStore';

/** Gets the profile as it is now, or nothing once it is deleted. */
type Listener = (id: string, profile: Profile | undefined) => void;

const listeners = new Set<Listener>();

export function watchProfiles(onChange: Listener): () => void {
  listeners.add(onChange);
  return () => void listeners.delete(onChange);
}

export function tellOfProfile(id: string, profile?: Profile): void {
  if (!profile) useProfilesByUserStore.getState().addDeletedId(id);
  changeKnown(id, profile);
  useAgentsStore.getState().changeBaziFocus(id, profile && focusOn(profile));
  listeners.forEach((onChange) => onChange(id, profile));
}

/** A late answer may still hold them. */
export function withoutDeleted(profiles: readonly Profile[]): Profile[] {
  const { deletedIds } = useProfilesByUserStore.getState();
  return profiles.filter(({ id }) => !deletedIds.includes(id));
}

/** The same profiles after a change that a listener was told of. */
export const withChange = (profiles: readonly Profile[], id: string, profile: Profile | undefined) =>
  profiles.flatMap((held) => (held.id === id ? (profile ?? []) : held));
