import { useLayoutEffect, useState, type RefObject } from 'react';
import type { Profile } from '@/profiles/types';
import { requestProfile } from './profileRequestCache';

/** By profile id; `null` when there is none, or none could be had. */
export type ProfileResources = Map<string, Profile | null>;

/** Nothing while the profile is being looked up. */
export function useProfileResource(
  id: string,
  cacheRef?: RefObject<ProfileResources>,
): Profile | null | undefined {
  const [found, setFound] = useState<{ id: string; profile: Profile | null }>();
  // What is known is there with the first picture: a list doesn't jump.
  useLayoutEffect(() => {
    const cache = cacheRef?.current;
    const known = cache?.get(id);
    if (known !== undefined) {
      setFound({ id, profile: known });
      return;
    }
    let isShown = true;
    void requestProfile(id).then((profile) => {
      if (!isShown) return;
      cache?.set(id, profile);
      setFound({ id, profile });
    });
    return () => {
      isShown = false;
    };
  }, [cacheRef, id]);
  return found?.id === id ? found.profile : undefined;
}
