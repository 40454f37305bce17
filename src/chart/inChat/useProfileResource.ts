import { useLayoutEffect, useState, type RefObject } from 'react';
import { watchProfiles } from '@/profiles/profileChanges';
import type { Profile } from '@/profiles/types';
import { useRetryOnReturn } from '@/ui/util/useRetryOnReturn';
import { requestProfile } from './profileRequestCache';

/** By profile id; `null` when there is none. */
export type ProfileResources = Map<string, Profile | null>;

/** Nothing while the profile is being looked up, and `null` when it can't be had. */
export function useProfileResource(
  id: string,
  cacheRef?: RefObject<ProfileResources>,
): Profile | null | undefined {
  const [found, setFound] = useState<{ id: string; profile: Profile | null }>();
  const [attempt, setAttempt] = useState(0);
  // What is known is there with the first picture: a list doesn't jump.
  useLayoutEffect(() => {
    const cache = cacheRef?.current;
    const known = cache?.get(id);
    let isWanted = known === undefined;
    if (known !== undefined) setFound({ id, profile: known });
    else {
      void requestProfile(id).then((profile) => {
        if (!isWanted) return;
        // Without a network nobody is known to be missing.
        if (profile) cache?.set(id, profile);
        setFound({ id, profile });
      });
    }
    const stopWatching = watchProfiles((changedId, changed) => {
      if (changedId !== id) return;
      // What is still on its way is older.
      isWanted = false;
      setFound({ id, profile: changed ?? null });
    });
    return () => {
      isWanted = false;
      stopWatching();
    };
  }, [cacheRef, id, attempt]);
  const profile = found?.id === id ? found.profile : undefined;
  useRetryOnReturn(!profile, () => setAttempt(attempt + 1));
  return profile;
}
