import { useIsFocused } from 'expo-router';
import { useEffect, useLayoutEffect } from 'react';
import { recordOf, textOf } from '@/core/util/json';
import { keepOverReload, recallAfterReload } from '@/platform/stepHistory';
import type { Profile } from '@/profiles/types';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';

/** When a browser loads the page anew, the dashboard shows the same person again. Inside a chat the chat sees to it. */
export function useProfileOverReload(details: Profile | null, isEmbedded: boolean): void {
  const isFocused = useIsFocused();
  useLayoutEffect(() => {
    if (isEmbedded) return undefined;
    const { profileUserId, updateProfileUserId } = useProfilesDashboard.getState();
    const keptId = textOf(recordOf(recallAfterReload()).profileId);
    if (!profileUserId.id && keptId) updateProfileUserId({ id: keptId });
    return () => keepOverReload();
  }, [isEmbedded]);

  const profileId = details?.id;
  useEffect(() => {
    if (isFocused && !isEmbedded && profileId) keepOverReload({ profileId });
  }, [isFocused, isEmbedded, profileId]);
}
