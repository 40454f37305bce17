/*
 * Shows one profile as a page of its own or inside the chat, with a menu, the panes of its tabs
 * and, on its own page, a header and a footer. The profile id is settled first; useProfilePage and
 * useDashboardTabs build on it, and useShownProfile turns both into details, reports and loading
 * flags. Those flags choose between skeleton, retry button and panes. The selected tab drives the
 * menu and the loading, while the shown tab decides which pane is visible, so the two must not be
 * swapped.
 */
import { useFocusEffect, useLocalSearchParams } from 'expo-router';
import { useCallback, useEffect, useState, type ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useFirebaseCoreView } from '@/analytics/useFirebaseCoreView';
import { useEventTracking } from '@/analytics/useTracking';
import { useAuth } from '@/auth/useAuth';
import { TabsNameEnum } from '@/bazi/Bazi';
import { scheduleAfterInteractions, scheduleIdleTask } from '@/core/util/taskScheduler';
import { useTranslation } from '@/i18n/useTranslation';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import { preloadRichText } from '@/rich-text/MarkdownCustom';
import Button from '@/ui/controls/Button';
import NativePressable from '@/ui/controls/NativePressable';
import ScreenHeader from '@/ui/controls/ScreenHeader';
import { ListState } from '@/ui/loading/ListState';
import TipsModel from '@/ui/overlay/TipsModel';
import { Gradually } from '@/ui/paging/Gradually';
import { HoldingScrollView } from '@/ui/paging/HoldingScrollView';
import { useTheme } from '@/ui/theme/ThemeContext';
import { PartBoundary } from '@/ui/util/PartBoundary';
import { useLatest } from '@/ui/util/useLatest';
import { FortuneYears } from '../luck/FortuneYears';
import { useLuckLists } from '../luck/useLuckLists';
import { PAGE_MAX_WIDTH } from '../pageWidth';
import { InDepthReports } from '../reports/InDepthReports';
import { PersonalityReports } from '../reports/PersonalityReports';
import { hasDeepReports } from '../reports/reportList';
import type { Report } from '../reports/types';
import { useReportsWhileShown } from '../reports/useReportsWhileShown';
import { YearReports } from '../reports/YearReports';
import { BaziShareCapture } from '../share/BaziShareCapture';
import { BasicInfoShareLoading } from '../share/BasicInfoShareLoading';
import { useBasicInfoShare } from '../share/useBasicInfoShare';
import { useTipSheet, type ShowTip } from '../termTip';
import { AiReportBasicSkeleton } from './AiReportBasicSkeleton';
import { ChartTab } from './ChartTab';
import { DashboardHeaderRight } from './DashboardHeaderRight';
import { Footer, FooterPlaceholder } from './Footer';
import { initialTab } from './initialTab';
import { MenuBar } from './MenuBar';
import { SubMenu } from './SubMenu';
import { useDashboardTabs } from './useDashboardTabs';
import { useOnboardingProfile } from './useOnboardingProfile';
import { useProfileChat } from './useProfileChat';
import { useProfileOverReload } from './useProfileOverReload';
import { useReportView } from './useReportView';
import { useProfilePage, useShownProfile } from './useShownProfile';

export interface DashboardProps {
  /** It is a page of the chat, about the profile that the chat names. */
  embedded?: boolean;
  /**
   * Left undefined, the profile chosen in the store is used. Null counts as named, so the page
   * then has no profile id and doesn't fall back to the store.
   */
  embeddedProfileId?: string | null;
  embeddedProfileNickname?: string;
  /** The chat shows this page. */
  isVisible?: boolean;
}

/** Everything about one profile: its chart, its luck, its reports. */
export default function Dashboard({
  embedded = false,
  embeddedProfileId,
  embeddedProfileNickname,
  isVisible = true,
}: DashboardProps) {
  const { tab: wantedTab, from } = useLocalSearchParams<{ tab?: string; from?: string }>();
  const chosen = useProfilesDashboard((state) => state.profileUserId);
  const isNamed = embedded && embeddedProfileId !== undefined;
  const profileId = isNamed ? embeddedProfileId : chosen.id;
  const name = (embedded && embeddedProfileNickname) || chosen.nickname;

  const { getTranslation, language } = useTranslation();
  const { colors, theme } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { trackEvent } = useEventTracking();
  const { isLoading: isSignInLoading } = useAuth();
  // The same leave serves the back button, the deletion of the profile and useProfilePage, so each
  // way out ends alike.
  const { isCreating, leave } = useOnboardingProfile({ from, isEmbedded: embedded });

  const page = useProfilePage(leave, profileId);
  // The order matters: the callback refreshes reports through page, so page comes first, and
  // useShownProfile below needs both page and the selected tabs.
  const tabs = useDashboardTabs(initialTab(wantedTab), (tab, subTab) => page.reports.refreshTab(tab, subTab));
  const { selectedTab, shownTab } = tabs;
  const { details, isLoading, hasFailed, reports, areReportsIncomplete } = useShownProfile(page, {
    profileId,
    isEmbedded: embedded,
    isVisible,
    isWaiting: isSignInLoading || isCreating,
    tab: selectedTab,
    subTab: tabs.selectedSubTab,
  });
  useProfileOverReload(details, embedded);
  const { footerHandle, handleClickAskAI } = useProfileChat();
  const luckLists = useLuckLists(details, selectedTab === TabsNameEnum.FortuneYears);
  // The first flag is true while loading without details, so a reload that still has the old
  // details keeps them on screen. The second is true when the luck pane is in view but its lists
  // aren't there yet.
  const isWaiting = useIsWaiting(
    isLoading && !details,
    details !== null && shownTab === TabsNameEnum.FortuneYears && !luckLists,
  );

  const { showTip, tipSheet } = useTipSheet();
  const handleChangeTipProps: ShowTip = (tip) => {
    showTip(tip);
    trackEvent(TRACKING_EVENTS.BOARD_CLICK_TERM, { page: PAGE_NAME.AI_REPORTS_DASHBOARD, term: tip.title });
  };

  // Both tabs have to agree: while a change of tab is under way, the chart counts as not shown,
  // which also holds back sharing.
  const isChartShown = selectedTab === TabsNameEnum.BasicInfo && shownTab === TabsNameEnum.BasicInfo;
  // Keeps the id of the profile and not a mere flag, so the request stays tied to the profile it
  // was made for. It stays set until ChartTab reports it handled.
  const [editRequestProfileId, setEditRequestProfileId] = useState<string | null>(null);
  const handleEditProfile = () => {
    if (!details) return;
    setEditRequestProfileId(details.id);
    // From another tab the request is stored first and the chart is opened after; ChartTab gets
    // the id together with isChartShown, so it can tell when it is in view.
    if (!isChartShown) tabs.changeTab(TabsNameEnum.BasicInfo);
  };

  // One condition for the share button, the hook and the capture at the end of the page, so that
  // none of them works without details or while a load runs.
  const canShare = !embedded && isVisible && isChartShown && !isLoading && details !== null;
  // Also the React key of the capture: a change of profile, language or theme mounts a new one, so
  // no picture keeps the old text or colours. For example, 'lan', 'en' and 'dark' give
  // 'lan:en:dark'.
  const captureKey = [profileId, language, theme].join(':');
  const share = useBasicInfoShare({ enabled: canShare, captureKey });

  useEffect(() => scheduleIdleTask(preloadRichText), []);
  useScreenView();
  // The values of entry_point are data for the statistics and not text for the user, so they
  // aren't translated; changing them would split the counts.
  useFirebaseCoreView(
    'chart_view',
    profileId ?? '',
    details?.basicInfo !== undefined,
    isVisible && shownTab === TabsNameEnum.BasicInfo,
    { entry_point: embedded ? '聊天内命盘' : '独立页面' },
  );
  // Takes the shown tabs, not the selected ones, so that what is reported is the pane in view.
  useReportView({
    profileId,
    isReady: details !== null,
    isVisible,
    reports,
    tab: shownTab,
    subTab: tabs.shownSubTab,
  });

  const reportProps = {
    onGenerateReport: page.reports.handleGenerateReport,
    onFixReport: page.reports.handleFixReport,
    isIncomplete: areReportsIncomplete,
  };
  // Functions, so that a pane's elements are built only for mounted tabs. The Record type demands
  // an entry for each tab, but a new tab also has to be put into TAB_ORDER to appear.
  const panes: Record<TabsNameEnum, () => ReactNode> = {
    [TabsNameEnum.BasicInfo]: () =>
      details && (
        <ChartTab
          data={details}
          setDetails={page.setDetails}
          editRequestProfileId={editRequestProfileId}
          editRequestVisible={isChartShown}
          onEditRequestHandled={() => setEditRequestProfileId(null)}
          onChangeTipProps={handleChangeTipProps}
          onClickAskAI={handleClickAskAI}
          onRefreshProfile={page.handleRefreshProfile}
        />
      ),
    // The reports come back through a function as child, because ReportsOfPane may hand on another
    // list than the current one. The next two panes work in the same way.
    [TabsNameEnum.PersonalityReport]: () => (
      <ReportsOfPane
        isShown={shownTab === TabsNameEnum.PersonalityReport}
        isLoading={isLoading}
        reports={reports}
      >
        {(reportDetails) => <PersonalityReports reportDetails={reportDetails} {...reportProps} />}
      </ReportsOfPane>
    ),
    [TabsNameEnum.InDepthReports]: () => (
      <ReportsOfPane
        isShown={shownTab === TabsNameEnum.InDepthReports}
        isLoading={isLoading}
        reports={reports}
      >
        {(reportDetails) => (
          <InDepthReports reportDetails={reportDetails} subMenu={tabs.shownSubTab} {...reportProps} />
        )}
      </ReportsOfPane>
    ),
    [TabsNameEnum.Year2026Reports]: () => (
      <ReportsOfPane
        isShown={shownTab === TabsNameEnum.Year2026Reports}
        isLoading={isLoading}
        reports={reports}
      >
        {(reportDetails) => <YearReports reportDetails={reportDetails} {...reportProps} />}
      </ReportsOfPane>
    ),
    // Draws nothing until the lists are there; on a first visit the skeleton covers that gap
    // through useIsWaiting.
    [TabsNameEnum.FortuneYears]: () =>
      details &&
      luckLists && <FortuneYears details={details} {...luckLists} onChangeTipProps={handleChangeTipProps} />,
  };

  // The footer floats over the page, so the page keeps room for it below. An inset of 0 gives 16
  // here and a padding of max(82, 68) = 82; an inset of 34 gives 34 and max(82, 86) = 86.
  const bottomSpace = Math.max(bottom, 16);
  const content = (
    <>
      {!embedded && (
        <ScreenHeader
          title={name && getTranslation('dashboard:chat.header.selected', { name })}
          onBack={leave}
          right={
            <DashboardHeaderRight
              details={details}
              effectiveProfileId={profileId}
              reportsDetails={reports}
              areReportsAwaited={reports.length === 0 && (isLoading || areReportsIncomplete)}
              getProfileInfo={page.getProfileInfo}
              onDetailsChange={page.setDetails}
              onEditProfile={handleEditProfile}
              onDeleted={leave}
              onShareBasicInfo={canShare ? share.shareBasicInfo : undefined}
              sharingBasicInfo={share.busy}
            />
          }
        />
      )}
      <MenuBar selectedMenu={selectedTab} onChangeMenu={tabs.changeTab} />
      {selectedTab === TabsNameEnum.InDepthReports && hasDeepReports(reports) && (
        <SubMenu selectedSubMenu={tabs.selectedSubTab} onChangeSubMenu={tabs.changeSubTab} />
      )}
      <HoldingScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.page}>
        {isWaiting ? (
          <AiReportBasicSkeleton />
        ) : hasFailed && !details ? (
          <View style={styles.failure}>
            <Button onPress={page.retry}>{getTranslation('global:info.retry')}</Button>
          </View>
        ) : (
          TAB_ORDER.filter((tab) => tabs.mountedTabs.includes(tab)).map((tab) => (
            <View key={tab} style={tab === shownTab ? styles.pane : styles.hidden}>
              <PartBoundary
                resetKey={panes}
                fallback={<ListState isSmall state="failed" onRetry={page.retry} />}
              >
                {panes[tab]()}
              </PartBoundary>
            </View>
          ))
        )}
      </HoldingScrollView>
      <TipsModel {...tipSheet} />
    </>
  );

  // While a share is being prepared, the page takes no touches and is hidden from screen readers.
  // The capture view and the loading cover lie beside that inner view, not in it, so they aren't
  // affected.
  return (
    <KeyboardAvoidingView
      behavior="padding"
      enabled={isVisible}
      style={[styles.screen, !embedded && { backgroundColor: colors.BACKGROUND.ROOT }]}
    >
      <View
        style={[styles.screen, !embedded && { paddingBottom: Math.max(82, 52 + bottomSpace) }]}
        pointerEvents={share.preparing ? 'none' : 'auto'}
        aria-hidden={share.preparing}
      >
        {content}
      </View>
      {!embedded && (isWaiting || details) && (
        <View
          style={[
            styles.footer,
            { paddingBottom: bottomSpace, backgroundColor: colors.BACKGROUND.QUATERNARY },
          ]}
        >
          {isWaiting ? (
            <FooterPlaceholder />
          ) : (
            <NativePressable
              accessibilityLabel={getTranslation('dashboard:chatHint')}
              onPress={() => footerHandle()}
            >
              <Footer />
            </NativePressable>
          )}
        </View>
      )}
      {/* Nobody sees it: it comes after the page. */}
      {canShare && details && (
        <Gradually first={0}>
          <BaziShareCapture key={captureKey} profile={details} {...share.capture} />
        </Gradually>
      )}
      {share.captureView}
      {share.preparing && (
        <BasicInfoShareLoading label={getTranslation('dashboard:basicInfoShare.preparing')} />
      )}
    </KeyboardAvoidingView>
  );
}

/**
 * Panes are drawn in this order whichever was opened first, so a newly mounted one doesn't move
 * the others about. A tab missing here would never be drawn.
 */
const TAB_ORDER = [
  TabsNameEnum.BasicInfo,
  TabsNameEnum.PersonalityReport,
  TabsNameEnum.InDepthReports,
  TabsNameEnum.Year2026Reports,
  TabsNameEnum.FortuneYears,
];

/** Who opens the luck of somebody sees no empty page between the skeleton and the table. */
function useIsWaiting(isLoading: boolean, isPaneEmpty: boolean): boolean {
  const [isWaiting, setIsWaiting] = useState(isLoading || isPaneEmpty);
  // Works one way: an empty pane prolongs a wait but can't begin one after the first render.
  // Loading gives true; loaded with an empty pane stays true; a filled pane gives false; a pane
  // that empties later stays false.
  const isStillWaiting = isLoading || (isWaiting && isPaneEmpty);
  // Setting state while rendering makes React render again at once, before the children. The
  // comparison ends it: the second pass finds both values equal.
  if (isStillWaiting !== isWaiting) setIsWaiting(isStillWaiting);
  return isStillWaiting;
}

interface ReportsOfPaneProps {
  isShown: boolean;
  isLoading: boolean;
  reports: readonly Report[];
  /**
   * A function and not elements, so that the reports are drawn from the list chosen below.
   */
  children: (reports: readonly Report[]) => ReactNode;
}

/** A pane that nobody sees isn't drawn anew with every answer. */
function ReportsOfPane({ isShown, isLoading, reports, children }: ReportsOfPaneProps) {
  // Called before the branch on isLoading, as a hook may not depend on it.
  const shown = useReportsWhileShown(reports, isShown);
  return isLoading ? <AiReportBasicSkeleton /> : children(shown);
}

/** Counts each visit, once the screen stands still. */
function useScreenView(): void {
  const { trackEvent } = useEventTracking();
  // The ref keeps the callback below the same from render to render. With trackEvent itself as a
  // dependency, a new function would run the focus effect again and count one visit twice.
  const track = useLatest(trackEvent);
  useFocusEffect(
    useCallback(
      () =>
        scheduleAfterInteractions(() =>
          track.current(TRACKING_EVENTS.BOARD_VIEW, { page: PAGE_NAME.AI_REPORTS_DASHBOARD }),
        ),
      [track],
    ),
  );
}

/**
 * A hidden pane stays mounted under display none, so it keeps its state when the user comes back
 * to it. The footer is taken out of the flow, which is why the screen pads its bottom.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { flexGrow: 1, width: '100%', maxWidth: PAGE_MAX_WIDTH, alignSelf: 'center', paddingBottom: 20 },
  pane: { flexGrow: 1 },
  hidden: { display: 'none' },
  failure: { minHeight: 260, alignItems: 'center', justifyContent: 'center' },
  footer: { position: 'absolute', left: 0, right: 0, bottom: 0 },
});
