import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { attempt } from '@/core/logs/logFailure';
import { onAppReturn } from '@/core/util/onAppReturn';
import { watchProfiles } from '@/profiles/profileChanges';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import { useLatest } from '@/ui/util/useLatest';
import { useRetryOnReturn } from '@/ui/util/useRetryOnReturn';
import { ShownProfile } from './ShownProfile';

interface ShownProfileOptions {
  profileId: string | null;
  /** It stands inside a chat, about the profile that the chat names. */
  isEmbedded: boolean;
  isVisible: boolean;
  /** The sign-in is still being restored, or the profile is still being created. */
  isWaiting: boolean;
  /** Whose reports may be out of date when the app comes back to the front. */
  tab: string;
  subTab: string;
}

/** What a dashboard loads. It lives as long as the dashboard. */
export function useProfilePage(leave: () => void, profileId: string | null): ShownProfile {
  const latestLeave = useLatest(leave);
  const [page] = useState(() => new ShownProfile(() => latestLeave.current(), profileId));
  return page;
}

/** The profile of a dashboard, loaded anew whenever another one is to be shown. */
export function useShownProfile(page: ShownProfile, options: ShownProfileOptions) {
  const { profileId, isEmbedded, isVisible, isWaiting } = options;
  const shown = useStore(page.state);
  const reports = useStore(page.reports.state, (feed) => feed.reports);
  const areReportsIncomplete = useStore(page.reports.state, (feed) => feed.isIncomplete);
  useRetryOnReturn(areReportsIncomplete, page.reports.poll);
  useRetryOnReturn(shown.hasFailed, () =>
    shown.details ? attempt('加载档案详情失败:', page.handleRefreshProfile) : page.retry(),
  );

  useEffect(() => {
    if (!isWaiting) void page.load(profileId);
  }, [page, isWaiting, profileId]);
  useEffect(() => page.reports.setVisible(isVisible), [page, isVisible]);
  useEffect(() => () => page.close(), [page]);
  // It may have been edited on another page of its own.
  useEffect(() => watchProfiles((_, profile) => profile && page.setDetails(profile)), [page]);

  const tabs = useLatest(options);
  useEffect(
    () =>
      onAppReturn(() => {
        const { tab, subTab } = tabs.current;
        page.reports.refreshTab(tab, subTab);
      }),
    [page, tabs],
  );

  // Whoever opened the dashboard may have known an older name.
  const { details } = shown;
  const loaded = shown.isLoading || shown.hasFailed ? null : details;
  useEffect(() => {
    const { profileUserId, updateProfileUserId } = useProfilesDashboard.getState();
    if (isEmbedded || !loaded || loaded.id !== profileUserId.id) return;
    updateProfileUserId({ nickname: loaded.nickname ?? '' });
  }, [loaded, isEmbedded]);

  // What is held still belongs to the profile before, until the effect above has run.
  const isOther = isWaiting || shown.profileId !== profileId;
  return {
    ...shown,
    details: isOther ? null : details,
    isLoading: isOther || shown.isLoading,
    reports,
    areReportsIncomplete,
  };
}
