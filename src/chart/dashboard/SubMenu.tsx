/*
 * Draws the pills for choosing an in-depth report and records each choice. The selection belongs
 * to the parent: a tap goes to onChangeSubMenu first, and then two analytics services are told of
 * it. Which names they get is looked up in the same table that gives the pills their order.
 */
import { StyleSheet, Text, View } from 'react-native';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { FIREBASE_REPORT_NAMES } from '@/analytics/FirebaseCoreEvents';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { SubTabsNameEnum } from '@/bazi/Bazi';
import { scheduleAfterInteractions } from '@/core/util/taskScheduler';
import { useTranslation } from '@/i18n/useTranslation';
import ScrollableTabBar from '@/ui/paging/ScrollableTabBar';
import { useTheme } from '@/ui/theme/ThemeContext';

/**
 * Ties each tab to its key in FIREBASE_REPORT_NAMES and to its own tracking event. The names don't
 * always match: Wealth is tracked as BOARD_TAB_FORTUNE.
 */
const TABS = [
  { key: SubTabsNameEnum.LifeOverview, report: 'LIFE', event: TRACKING_EVENTS.BOARD_TAB_LIFE },
  { key: SubTabsNameEnum.Career, report: 'CAREER', event: TRACKING_EVENTS.BOARD_TAB_CAREER },
  { key: SubTabsNameEnum.LoveAndMarriage, report: 'LOVE', event: TRACKING_EVENTS.BOARD_TAB_LOVE },
  { key: SubTabsNameEnum.Wealth, report: 'WEALTH', event: TRACKING_EVENTS.BOARD_TAB_FORTUNE },
];

interface SubMenuProps {
  selectedSubMenu: SubTabsNameEnum;
  onChangeSubMenu: (tab: SubTabsNameEnum) => void;
}

/** The in-depth reports to choose from. */
export function SubMenu({ selectedSubMenu, onChangeSubMenu }: SubMenuProps) {
  const { getTranslation } = useTranslation();
  const { BACKGROUND, BUTTON } = useTheme().colors;
  const { trackEvent } = useEventTracking();

  // Doesn't compare the key with the selected one, so a repeated choice that the tab bar passes on
  // is reported and tracked again.
  const select = (key: SubTabsNameEnum) => {
    onChangeSubMenu(key);
    const tab = TABS.find((one) => one.key === key);
    // The change has been passed on by now; a key without an entry in the table merely goes
    // untracked.
    if (!tab) return;
    void firebaseAnalytics.trackCoreEvent('feature_entry_click', {
      feature: 'report',
      report_type: FIREBASE_REPORT_NAMES[tab.report],
      entry_point: 'report_sub_tab',
    });
    // Unlike the Firebase event, which is sent at once, this one is handed to the scheduler to run
    // after interactions.
    scheduleAfterInteractions(() => trackEvent(tab.event, { page: PAGE_NAME.AI_REPORTS_DASHBOARD }));
  };

  return (
    <View style={{ backgroundColor: BACKGROUND.QUATERNARY }}>
      <ScrollableTabBar
        selectedItem={selectedSubMenu}
        onItemSelect={select}
        contentContainerStyle={styles.strip}
        items={TABS.map(({ key }) => {
          const look = key === selectedSubMenu ? BUTTON.SUBTAB_SELECTED : BUTTON.SUBTAB_UNSELECTED;
          return {
            key,
            content: (
              <Text style={[styles.pill, { backgroundColor: look.BACKGROUND, color: look.TEXT }]}>
                {getTranslation(`dashboard:tabs.${key}`)}
              </Text>
            ),
          };
        })}
      />
    </View>
  );
}

/**
 * A pill is 28 high, 14 of line and 7 of padding on either side, so a radius of 16 rounds its ends
 * fully. Without overflow hidden, iOS would draw the background of the Text with square corners.
 */
const styles = StyleSheet.create({
  strip: { gap: 6, paddingBottom: 10, paddingHorizontal: 20 },
  pill: {
    paddingVertical: 7,
    paddingHorizontal: 12,
    borderRadius: 16,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 14,
  },
});
