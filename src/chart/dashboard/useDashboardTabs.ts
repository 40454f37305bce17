/*
 * Keeps apart which tab is selected and which is shown, for the main tabs and for the sub tabs of
 * the in-depth reports. The selection changes with the tap; the pane follows at once if it is
 * already built, and otherwise as a waiting task. Tracking and `onSettled` wait in a task of their
 * own, which both kinds of tabs share, so of several quick taps only the last is reported.
 */
import { startTransition, useEffect, useRef, useState } from 'react';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { FIREBASE_REPORT_NAMES } from '@/analytics/FirebaseCoreEvents';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { SubTabsNameEnum, TabsNameEnum } from '@/bazi/Bazi';
import { scheduleAfterInteractions } from '@/core/util/taskScheduler';

/**
 * `changeTab` takes its entry apart without a check, so a new tab needs one here. Only entries
 * with `report` send a report type.
 */
const TAB_EVENTS = {
  [TabsNameEnum.BasicInfo]: { feature: 'chart', event: TRACKING_EVENTS.BOARD_TAB_BASIC },
  [TabsNameEnum.FortuneYears]: { feature: 'fortune_years', event: TRACKING_EVENTS.BOARD_TAB_YUN },
  [TabsNameEnum.PersonalityReport]: {
    feature: 'report',
    report: 'PERSONALITY',
    event: TRACKING_EVENTS.BOARD_TAB_PERSONALITY,
  },
  [TabsNameEnum.InDepthReports]: {
    feature: 'report',
    report: 'DEPTH',
    event: TRACKING_EVENTS.BOARD_TAB_DEEP_REPORT,
  },
  [TabsNameEnum.Year2026Reports]: {
    feature: 'report',
    report: 'YEAR2026',
    event: TRACKING_EVENTS.BOARD_TAB_YEAR_2026,
  },
};

/**
 * The tabs of the dashboard. The bar follows a tap at once; what the tap asks for is built when the bar stands still,
 * and stays built. `onSettled` hears of each choice after that.
 */
export function useDashboardTabs(
  initialTab: TabsNameEnum,
  onSettled: (tab: TabsNameEnum, subTab: SubTabsNameEnum) => void,
) {
  const { trackEvent } = useEventTracking();
  const [selectedTab, setSelectedTab] = useState(initialTab);
  const [shownTab, setShownTab] = useState(initialTab);
  const [mountedTabs, setMountedTabs] = useState<readonly TabsNameEnum[]>([initialTab]);
  const [selectedSubTab, setSelectedSubTab] = useState(SubTabsNameEnum.LifeOverview);
  const [shownSubTab, setShownSubTab] = useState(SubTabsNameEnum.LifeOverview);
  const paneSwitch = useWaitingTask();
  const subTabSwitch = useWaitingTask();
  const followUp = useWaitingTask();

  const changeTab = (tab: TabsNameEnum) => {
    setSelectedTab(tab);
    if (mountedTabs.includes(tab)) {
      // Tapping a tab that isn't built and then going back to a built one would otherwise let the
      // waiting pane come up over the later choice.
      paneSwitch.cancel();
      setShownTab(tab);
    } else {
      paneSwitch.schedule(() =>
        startTransition(() => {
          // Looks again, because the list may have grown between the tap and this task; a tab must
          // not be in it twice.
          setMountedTabs((mounted) => (mounted.includes(tab) ? mounted : [...mounted, tab]));
          setShownTab(tab);
        }),
      );
    }
    followUp.schedule(() => {
      const { event, feature, ...kind } = TAB_EVENTS[tab];
      void firebaseAnalytics.trackCoreEvent('feature_entry_click', {
        feature,
        entry_point: 'chart_tab',
        ...('report' in kind && { report_type: FIREBASE_REPORT_NAMES[kind.report] }),
      });
      trackEvent(event, { page: PAGE_NAME.AI_REPORTS_DASHBOARD });
      onSettled(tab, selectedSubTab);
    });
  };

  const changeSubTab = (subTab: SubTabsNameEnum) => {
    setSelectedSubTab(subTab);
    subTabSwitch.schedule(() => startTransition(() => setShownSubTab(subTab)));
    followUp.schedule(() => onSettled(TabsNameEnum.InDepthReports, subTab));
  };

  return { selectedTab, shownTab, mountedTabs, changeTab, selectedSubTab, shownSubTab, changeSubTab };
}

/** Room for one task that waits until nothing moves. A newer one takes its place. */
function useWaitingTask() {
  const cancelWaiting = useRef(() => {});
  // Reads the ref only on unmounting, so it cancels the newest task and not the one from the first
  // render.
  useEffect(() => () => cancelWaiting.current(), []);
  const cancel = () => {
    cancelWaiting.current();
    cancelWaiting.current = () => {};
  };
  const schedule = (task: () => void) => {
    cancel();
    cancelWaiting.current = scheduleAfterInteractions(task);
  };
  return { schedule, cancel };
}
