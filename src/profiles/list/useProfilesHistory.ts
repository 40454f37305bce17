import { useEffect, useRef, useState } from 'react';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import { DEFAULT_PROFILE_SORT_RULE } from '../profileList';
import { useProfilesByUserStore } from '../useProfilesByUserStore';
import { askForProfilesHistory } from './askForProfiles';
import { ProfilePager } from './ProfilePager';

/** The list screen that the shared list was loaded for: there may be one in a tab, and another over it. */
let shownFor: ProfilePager | undefined;

/** The list of the signed-in user's profiles, in the store that all screens share. Loads anew for every user. */
export function useProfilesHistory(isFocused: boolean) {
  const [pager] = useState(createPager);
  const { isAuthenticated, userId } = useProfileOwner();
  const sortRule = useProfilesByUserStore((state) => state.sortRule);
  const shownSortRule = useRef(sortRule);

  useEffect(() => {
    if (isAuthenticated) open(pager, userId);
    else pager.activity.setState({ isLoading: false });
    return () => {
      pager.close();
      if (shownFor === pager) shownFor = undefined;
    };
  }, [pager, isAuthenticated, userId]);

  useEffect(() => {
    const { searchText, missing } = pager.activity.getState();
    if (!isFocused || !isAuthenticated || (shownFor === pager && !missing)) return;
    // The other screen may have been searched for something else.
    if (searchText === '') return open(pager, userId);
    shownFor = pager;
    void pager.reload('refresh', false);
  }, [pager, isFocused, isAuthenticated, userId]);

  useEffect(() => {
    // The sign-out puts the order back.
    const isChosen = isFocused && useAuthStore.getState().isAuthenticated;
    if (isChosen && sortRule !== shownSortRule.current) void pager.reload('sort');
    shownSortRule.current = sortRule;
  }, [pager, isFocused, sortRule]);

  return { pager, isAuthenticated };
}

/** Brings the list screen up to date with what was changed elsewhere, also when it is searched. */
export const refreshProfilesHistory = () => void shownFor?.reload('refresh', false);

function open(pager: ProfilePager, userId: string | undefined): void {
  shownFor = pager;
  const isUsualOrder = useProfilesByUserStore.getState().sortRule === DEFAULT_PROFILE_SORT_RULE;
  void pager.open(userId, isUsualOrder);
}

/** Right after a sign-in the user's record may still be on its way, or out of reach: then there is nothing remembered. */
export function useProfileOwner() {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const userId = useUserStore((state) => state.userInfo?.id);
  return { isAuthenticated, userId: isAuthenticated ? userId : undefined };
}

function createPager(): ProfilePager {
  const store = useProfilesByUserStore;
  const pager: ProfilePager = new ProfilePager({
    shelf: {
      read: () => ({
        profiles: store.getState().profilesByUser,
        total: store.getState().profilesNums.pagination.total,
      }),
      write: (profiles, pagination) => {
        if (shownFor !== pager) return;
        store.getState().updateProfilesByUser(profiles);
        store.getState().updateProfilesNums({ pagination });
      },
    },
    ask: askForProfilesHistory,
    sortRule: () => store.getState().sortRule,
    isWorthKeeping: ({ reason, searchText }) =>
      reason === 'init' || (searchText === '' && store.getState().sortRule === DEFAULT_PROFILE_SORT_RULE),
    keepsLength: true,
  });
  return pager;
}
