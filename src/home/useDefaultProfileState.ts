import { useIsFocused } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { currentAuthVersion } from '@/core/session/authSession';
import { listenForReturn } from '@/core/util/listenForReturn';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import {
  refreshDefaultHomeProfile,
  watchDefaultHomeProfile,
  type DefaultProfileResolution,
} from './homeProfile';

export type DefaultProfileState = 'idle' | 'loading' | DefaultProfileResolution;

/**
 * Keeps the default profile fresh while the home screen is in front, and tells what is known of it: "idle" while nobody
 * is signed in, "loading" until the first answer. The profile itself is in `useMainProfileStore`.
 */
export function useDefaultProfileState(isSignedIn: boolean): DefaultProfileState {
  const isFocused = useIsFocused();
  const requestedAt = useMainProfileStore((state) => state.defaultProfileRefreshRequestedAt);
  const [resolution, setResolution] = useState<DefaultProfileResolution>();
  // One refresh a visit is enough, and that of the sign-in counts.
  const isRefreshed = useRef(false);

  useEffect(() => {
    if (!isSignedIn) return console.log('未登录');
    console.log('已登录');
    let isCancelled = false;
    isRefreshed.current = true;
    // Also what others find out: after a start without a network somebody goes on asking.
    const stopWatching = watchDefaultHomeProfile(setResolution);
    void (async () => {
      // The stored profile shows before the server answers.
      await useMainProfileStore.getState().initMainProfile();
      const outcome = await refresh({ shouldApply: () => !isCancelled });
      console.log('profilesPromise 完成');
      if (!isCancelled) setResolution(outcome);
    })();
    return () => {
      isCancelled = true;
      stopWatching();
      setResolution(undefined);
    };
  }, [isSignedIn]);

  useEffect(() => {
    if (!isFocused) isRefreshed.current = false;
    if (!isFocused || !isSignedIn) return;
    const authVersion = currentAuthVersion();
    const update = async (force = false) => {
      const outcome = await refresh({ force });
      if (currentAuthVersion() === authVersion) setResolution(outcome);
    };
    // After a failure there is something to wait for again. A profile, or the lack of one, stays shown.
    const forgetFailure = () => setResolution((known) => (known === 'error' ? undefined : known));
    const serveRequest = async () => {
      forgetFailure();
      await update(true);
      useMainProfileStore.getState().clearDefaultProfileRefreshRequest();
    };
    if (requestedAt > 0) void serveRequest();
    else if (!isRefreshed.current) void update();
    isRefreshed.current = true;

    // Meanwhile the profile may have changed on another device, or have gone.
    return listenForReturn(() => {
      forgetFailure();
      void update();
    });
  }, [isFocused, isSignedIn, requestedAt]);

  return isSignedIn ? (resolution ?? 'loading') : 'idle';
}

/** An answer that a renewed access token has overtaken isn't installed: then the question is asked again, once. */
async function refresh({ force = false, shouldApply = () => true }): Promise<DefaultProfileResolution> {
  const resolution = await refreshDefaultHomeProfile({ force, shouldApply });
  const isMissing = resolution === 'has-profile' && !useMainProfileStore.getState().mainProfile;
  return isMissing && shouldApply() ? refreshDefaultHomeProfile({ shouldApply }) : resolution;
}
