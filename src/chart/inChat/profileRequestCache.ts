import { searchProfiles } from '@/profiles/api/searchProfiles';
import type { Profile } from '@/profiles/types';

/**
 * The look-ups of profiles that are under way, by id. They never fail: a profile that can't be had is `null`. Whoever
 * needs one that is being looked up waits for it in place of asking again.
 */
export const profileRequestCache = new Map<string, Promise<Profile | null>>();

/** Puts a look-up there for as long as it runs. */
export function shareProfileRequest(
  profileId: string,
  request: Promise<Profile | null | undefined>,
): Promise<Profile | null> {
  const shared = request
    .then((profile) => profile ?? null)
    .catch(() => null)
    .finally(() => {
      if (profileRequestCache.get(profileId) === shared) profileRequestCache.delete(profileId);
    });
  profileRequestCache.set(profileId, shared);
  return shared;
}

/** The profile of that id, asked for once however many want it. */
export const requestProfile = (profileId: string): Promise<Profile | null> =>
  profileRequestCache.get(profileId) ?? shareProfileRequest(profileId, findProfile(profileId));

async function findProfile(profileId: string): Promise<Profile | undefined> {
  const { data } = await searchProfiles({
    filter: { id: { $eq: profileId } },
    pagination: { offset: 0, limit: 1 },
  });
  return data?.results?.[0];
}
