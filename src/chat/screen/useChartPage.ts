import { useNavigation, useRouter } from 'expo-router';
import { useEffect, useState, type RefObject } from 'react';
import { useStore } from 'zustand';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import type { ChatSession } from '@/chat/engine/ChatSession';
import { findThread } from '@/chat/engine/threadLists';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { scheduleIdleTask } from '@/core/util/taskScheduler';
import { backButton } from '@/platform/backButton';
import type { Profile } from '@/profiles/types';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import type { PagerHandle } from '@/ui/paging/Pager';
import { useChartFocus } from './useChartFocus';

const IDLE = { idleTimeoutMs: 120 };

/**
 * Beside the conversation lies the chart that it is about, if it is about one. Who came from a chart finds it below the
 * chat instead.
 */
export function useChartPage(
  { conversation }: ChatSession,
  focus: ReturnType<typeof useChartFocus>,
  pager: RefObject<PagerHandle | null>,
) {
  const router = useRouter();
  const navigation = useNavigation();
  const { trackEvent } = useEventTracking();
  const isFromProfile = useStore(conversation, ({ entry }) => entry.source === 'profile');
  const agentId = useStore(conversation, (chat) => chat.agentId);
  const threadId = useStore(conversation, (chat) => chat.threadId);
  const [shownPage, setPage] = useState(0);
  // The chart is heavy: it comes once the conversation stands.
  const [isAllowed, setIsAllowed] = useState(false);
  const { isFocused } = focus;
  useEffect(() => (isFocused ? scheduleIdleTask(() => setIsAllowed(true), IDLE) : undefined), [isFocused]);

  // Without a focus there is no second page.
  const page = isFocused ? shownPage : 0;
  useEffect(() => {
    if (!isFocused) pager.current?.setPage(0);
  }, [isFocused, pager]);
  useEffect(() => {
    navigation.setOptions({ gestureEnabled: page === 0 });
    if (page === 0) return;
    return backButton.listen(() => {
      pager.current?.setPageWithoutAnimation(0);
      setPage(0);
      return true;
    });
  }, [navigation, page, pager]);

  // The dashboard comes back to this conversation the next time it is asked about the same profile. On the way back there it
  // may be turned to another one.
  const { profileUserId, updateProfileUserId } = useProfilesDashboard();
  const isAboutIt = useAgentsStore(() =>
    Boolean(profileUserId.id && findThread(agentId, threadId)?.tags?.includes(profileUserId.id)),
  );
  useEffect(() => {
    const { id, profileChatProfileId, profileChatThreadId } = profileUserId;
    if (!isFromProfile || !isAboutIt || !id) return;
    if (profileChatProfileId === id && profileChatThreadId === threadId) return;
    updateProfileUserId({ profileChatProfileId: id, profileChatThreadId: threadId });
  }, [isFromProfile, isAboutIt, threadId, profileUserId, updateProfileUserId]);

  const reportSlide = (source: string) =>
    void scheduleIdleTask(
      () => trackEvent(TRACKING_EVENTS.CHAT_VIEW_SLIDE, { page: PAGE_NAME.AI_REPORTS_CHAT, source }),
      IDLE,
    );
  const leave = () => (router.canGoBack() ? router.back() : router.replace('/(home)/(tabs)'));

  const goToDashboard = () => {
    if (isFromProfile) {
      const { active } = focus;
      if (active && active.id !== profileUserId.id)
        updateProfileUserId({ id: active.id, nickname: active.name });
      return leave();
    }
    pager.current?.setPage(1);
    setPage(1);
    reportSlide('agentChat');
  };

  return {
    page,
    canSwipe: !isFromProfile && (isFocused || page === 1),
    isDashboardShown: !isFromProfile && isFocused && isAllowed,
    goToDashboard,
    openProfile({ id, nickname = '' }: Profile) {
      if (!id) return;
      if (!isFromProfile && id === focus.shown?.id) return goToDashboard();
      updateProfileUserId({ id, nickname });
      if (isFromProfile) leave();
      else router.push('/ai/reports/dashboard');
    },
    onPageSelected(position: number) {
      if (position === 1 && !isFocused) return pager.current?.setPage(0);
      setPage(position);
      if (position === page) return;
      // Named after the page that was left.
      reportSlide(position === 0 ? 'reportDetail' : 'agentChat');
    },
    goBack() {
      if (page === 1) {
        pager.current?.setPage(0);
        setPage(0);
      } else leave();
    },
  };
}
