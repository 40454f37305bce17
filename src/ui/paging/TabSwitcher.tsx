import { useEffect, useState, type ReactNode } from 'react';
import { Dimensions, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { PRIMARY } from '@/ui/theme/Colors';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { outOfReach } from '@/ui/util/outOfReach';
import { EDGE_GUARD, pageAfterSwipe } from './pageSwipe';
import ScrollableTabBar from './ScrollableTabBar';

const WINDOW_WIDTH = Dimensions.get('window').width;
const ANIM_MS = 240;
const INACTIVE = '#E2DEDB';

export interface SwitcherTab {
  key: string;
  /** Text of the tab bar. */
  label: string;
  /** The page. */
  component: ReactNode;
  /** Shown in the header strip. */
  header?: ReactNode;
}

interface ComponentSwitcherProps {
  tabs: readonly SwitcherTab[];
  initialTab?: string;
  /** Key that the parent wants shown. */
  activeTabKey?: string;
  /** Told after a press on a tab or a swipe, not after a change of `activeTabKey`. */
  onTabChange?: (key: string) => void;
  showTabBar?: boolean;
  tabBarStyle?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  /** Draws the strip of headers, which moves with the pages. */
  showHeaders?: boolean;
  headerContainerStyle?: StyleProp<ViewStyle>;
  headerHeight?: number;
}

/** Whole views side by side, turned by swipes or a tab bar. All of them stay mounted. */
export default function ComponentSwitcher({
  tabs,
  initialTab,
  activeTabKey,
  onTabChange,
  showTabBar = true,
  tabBarStyle,
  contentStyle,
  showHeaders = false,
  headerContainerStyle,
  headerHeight = 52,
}: ComponentSwitcherProps) {
  const { colors } = useTheme();
  const [activeKey, setActiveKey] = useFollowedKey(tabs, activeTabKey, initialTab);
  // With a key that none of them has, the first page is shown.
  const activeIndex = Math.max(
    tabs.findIndex((tab) => tab.key === activeKey),
    0,
  );

  const choose = (key: string) => {
    setActiveKey(key);
    onTabChange?.(key);
  };
  const { rowStyle, createSwipe } = usePageRow(tabs.length, activeIndex, (page) => {
    const tab = tabs[page];
    if (tab && page !== activeIndex) choose(tab.key);
  });

  const row = (part: 'header' | 'component', style?: ViewStyle) => (
    <GestureDetector gesture={createSwipe()} touchAction="pan-y">
      <Animated.View style={[styles.row, style, rowStyle]}>
        {tabs.map((tab, index) => (
          <View key={tab.key} {...outOfReach(index !== activeIndex)} style={styles.page}>
            {tab[part]}
          </View>
        ))}
      </Animated.View>
    </GestureDetector>
  );

  if (tabs.length === 0) return null;
  return (
    <View style={[styles.container, contentStyle]}>
      {showTabBar && (
        <View style={styles.tabBarRow}>
          <View style={[styles.tabBar, { backgroundColor: colors.BACKGROUND.CARD_LIGHT }, tabBarStyle]}>
            <ScrollableTabBar
              items={tabs.map(({ key, label }) => ({
                key,
                content: (
                  <Typography variant="b2" style={{ color: key === activeKey ? PRIMARY : INACTIVE }}>
                    {label}
                  </Typography>
                ),
              }))}
              selectedItem={activeKey}
              onItemSelect={choose}
              tabStyle={styles.tab}
              activeTabStyle={styles.activeTab}
            />
          </View>
        </View>
      )}
      <View style={[styles.pages, showHeaders && { paddingTop: headerHeight }]}>
        {showHeaders && (
          <View
            style={[
              styles.headers,
              { height: headerHeight, backgroundColor: colors.BACKGROUND.PRIMARY },
              headerContainerStyle,
            ]}
          >
            {row('header')}
          </View>
        )}
        {row('component', styles.pageRow)}
      </View>
    </View>
  );
}

/** The key of the shown tab. It follows the parent's wish whenever that or the list of tabs changes. */
function useFollowedKey(tabs: readonly SwitcherTab[], wishedKey?: string, initialKey?: string) {
  const [activeKey, setActiveKey] = useState(initialKey ?? tabs[0]?.key ?? '');
  const [followed, setFollowed] = useState('');
  const wish = JSON.stringify([wishedKey, ...tabs.map((tab) => tab.key)]);
  if (wish !== followed) {
    setFollowed(wish);
    if (wishedKey !== undefined && tabs.some((tab) => tab.key === wishedKey)) setActiveKey(wishedKey);
  }
  return [activeKey, setActiveKey] as const;
}

/** The row of pages: it glides to the active one, and follows the finger on the UI thread. */
function usePageRow(pageCount: number, activePage: number, onPageChosen: (page: number) => void) {
  const translateX = useSharedValue(-activePage * WINDOW_WIDTH);
  const targetPage = useSharedValue(activePage);
  const gestureStartX = useSharedValue(0);
  const gestureDisabled = useSharedValue(false);

  useEffect(() => {
    // After a swipe the row is already on its way.
    if (targetPage.get() === activePage) return;
    targetPage.set(activePage);
    translateX.set(glideTo(activePage));
  }, [activePage, targetPage, translateX]);

  const rowStyle = useAnimatedStyle(() => ({ transform: [{ translateX: translateX.get() }] }));

  const createSwipe = () =>
    Gesture.Pan()
      .activeOffsetX([-10, 10])
      .failOffsetY([-10, 10])
      .hitSlop({ left: -EDGE_GUARD })
      .onBegin((event) => {
        gestureStartX.set(translateX.get());
        gestureDisabled.set(event.x <= EDGE_GUARD);
      })
      .onUpdate((event) => {
        if (!gestureDisabled.get()) translateX.set(gestureStartX.get() + event.translationX);
      })
      .onEnd((event) => {
        const page = pageAfterSwipe({
          startOffset: gestureStartX.get(),
          offset: translateX.get(),
          translation: event.translationX,
          pageWidth: WINDOW_WIDTH,
          pageCount,
          isGuarded: gestureDisabled.get(),
        });
        targetPage.set(page);
        translateX.set(glideTo(page));
        scheduleOnRN(onPageChosen, page);
      });

  return { rowStyle, createSwipe };
}

function glideTo(page: number) {
  'worklet';
  return withTiming(-page * WINDOW_WIDTH, { duration: ANIM_MS, easing: Easing.out(Easing.cubic) });
}

const styles = StyleSheet.create({
  container: { flex: 1 },
  tabBarRow: { flexDirection: 'row', paddingHorizontal: 15 },
  tabBar: {
    flexShrink: 1,
    borderTopLeftRadius: 8,
    borderTopRightRadius: 8,
    overflow: 'hidden',
  },
  tab: { paddingVertical: 8, paddingHorizontal: 16, borderBottomWidth: 1, borderBottomColor: INACTIVE },
  activeTab: { borderBottomColor: PRIMARY },
  pages: { flex: 1, width: WINDOW_WIDTH, overflow: 'hidden' },
  row: { flexDirection: 'row', alignSelf: 'flex-start' },
  pageRow: { flex: 1 },
  page: { width: WINDOW_WIDTH },
  headers: { position: 'absolute', top: 0, left: 0, width: WINDOW_WIDTH, overflow: 'hidden' },
});
