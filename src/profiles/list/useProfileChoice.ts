import { useEffect, useState } from 'react';
import { createStore, useStore } from 'zustand';
import { logFailure } from '@/core/logs/logFailure';
import { assertCurrentAuthSession, currentAuthVersion } from '@/core/session/authSession';
import { useAuthStore } from '@/core/session/useAuthStore';
import { createProfileWithExtraInfo } from '@/home/homeProfile';
import { getProfileDetails } from '../api/getProfileDetails';
import { setDefaultProfile } from '../api/setDefaultProfile';
import { changeProfileListInCache } from '../profileListCache';
import type { MainProfile, Profile } from '../types';
import { useProfilesByUserStore } from '../useProfilesByUserStore';
import { askForProfiles } from './askForProfiles';
import { ProfilePager } from './ProfilePager';
import { refreshProfilesHistory, useProfileOwner } from './useProfilesHistory';

/** The list of the dialog. It stays apart from the list screen's, which may be searched for something else. */
export function useProfileChoice(visible: boolean) {
  const [{ pager, shelf }] = useState(createPager);
  const { isAuthenticated, userId } = useProfileOwner();
  const profiles = useStore(shelf, (state) => state.profiles);
  const isLoading = useStore(pager.activity, (activity) => activity.isLoading);
  const isRefreshing = useStore(pager.activity, (activity) => activity.isRefreshing);
  const isLoadingMore = useStore(pager.activity, (activity) => activity.isLoadingMore);

  useEffect(() => {
    if (!visible || !isAuthenticated) return;
    void pager.open(userId);
    return () => pager.close();
  }, [pager, visible, isAuthenticated, userId]);

  // The next user of a dialog that stays must not see whom the last one knows. Their ids may never have been loaded.
  const authVersion = useAuthStore((state) => state.authVersion);
  useEffect(() => () => shelf.setState(shelf.getInitialState()), [shelf, userId, authVersion]);

  /** Makes a profile the user's own. Answers whether the server agreed. */
  const makeDefault = async (profile: Profile): Promise<boolean> => {
    const authVersion = currentAuthVersion();
    const { code } = await setDefaultProfile({ profileId: profile.id });
    if (code !== 1) return false;
    // The lists that are shown before they have loaded anew.
    const { profilesByUser, updateProfilesByUser } = useProfilesByUserStore.getState();
    updateProfilesByUser(withDefault(profilesByUser, profile));
    await changeProfileListInCache(userId, (cached) => withDefault(cached, profile));
    assertCurrentAuthSession(authVersion);
    refreshProfilesHistory();
    return true;
  };

  return {
    isLoading: isAuthenticated && isLoading,
    isRefreshing,
    isLoadingMore,
    isAuthenticated,
    profiles: isAuthenticated ? profiles : [],
    pager,
    makeDefault,
  };
}

function createPager() {
  const shelf = createStore(() => ({ profiles: [] as Profile[], total: 0 }));
  const pager = new ProfilePager({
    shelf: {
      read: shelf.getState,
      write: (profiles, { total }) => shelf.setState({ profiles, total }),
    },
    ask: (query) => askForProfiles(query),
    sortRule: () => useProfilesByUserStore.getState().sortRule,
    isWorthKeeping: ({ reason, searchText }) => reason !== 'load-more' && searchText === '',
    keepsLength: false,
  });
  return { pager, shelf };
}

const withDefault = (profiles: readonly Profile[], chosen: Profile): Profile[] =>
  profiles.map((profile) => ({ ...profile, isDefault: profile.id === chosen.id }));

/**
 * The profile with what the home screen shows of its chart, or as it is while that can't be had. Fails with "CANCELLED"
 * when its user has left meanwhile: the next one must not get it for their own.
 */
export async function withChartSummary(profile: Profile): Promise<MainProfile> {
  const authVersion = currentAuthVersion();
  try {
    const { code, data } = await getProfileDetails({ profileId: profile.id });
    if (code === 1 && data) return createProfileWithExtraInfo(profile, data);
  } catch (error) {
    logFailure('Failed to load profile details:', error);
  }
  assertCurrentAuthSession(authVersion);
  return profile;
}
