// The charts that were read last, as the server told them. Who opens one again sees it at once, while it is read anew.
import { currentAuthVersion } from '@/core/session/authSession';
import i18n from '@/i18n/i18n';
import type { Profile } from './types';

const LIMIT = 20;

interface Shelf {
  /** They belong to one sign-in, and the server writes their texts in one language. */
  readonly of: string;
  readonly profiles: Map<string, Profile>;
  /** Numbers questions and changes, so that a late answer can't bring back what was before. */
  newest: number;
  /** Which of them last told of a profile, also of one that is gone. */
  readonly told: Map<string, number>;
}
let shelf: Shelf | undefined;

function currentShelf(): Shelf {
  const of = `${currentAuthVersion()} ${i18n.language}`;
  if (shelf?.of !== of) shelf = { of, profiles: new Map(), newest: 0, told: new Map() };
  return shelf;
}

export const knownProfile = (id: string | null): Profile | undefined =>
  id === null ? undefined : currentShelf().profiles.get(id);

/**
 * To be called before a profile is read. What it answers with keeps the profile that has come, and hands on the one that
 * was known as long as nothing in it is new: then nobody draws or works out the same again.
 */
export function keepKnown(): (profile: Profile) => Profile {
  const asked = currentShelf();
  const number = ++asked.newest;
  return (profile) => {
    const known = asked.profiles.get(profile.id);
    const same = known && JSON.stringify(known) === JSON.stringify(profile) ? known : profile;
    if (number > (asked.told.get(profile.id) ?? 0)) put(asked, number, profile.id, same);
    return same;
  };
}

/** After an edit, or without the profile after its deletion. */
export function changeKnown(id: string, profile: Profile | undefined): void {
  const now = currentShelf();
  put(now, ++now.newest, id, profile);
}

function put({ profiles, told }: Shelf, number: number, id: string, profile: Profile | undefined): void {
  told.set(id, number);
  profiles.delete(id);
  if (profile) profiles.set(id, profile);
  const [oldest] = profiles.keys();
  if (profiles.size > LIMIT && oldest !== undefined) profiles.delete(oldest);
}
