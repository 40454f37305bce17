/*
 * Decides between the home of a signed-in user and the page that guests see, and lays out the
 * first as a fixed header above a scrolling column of sections. One settled sign-in value drives
 * the branch, the profile state and the visit count, so the three agree. The sections take their
 * data from contexts and stores themselves, and the three areas defined here choose between
 * content, a skeleton and nothing. The drawer is moved by the header's menu button and by the
 * system's way back, both through the functions of one hook.
 */
import { useIsFocused, useNavigation } from 'expo-router';
import { useDrawerStatus } from 'expo-router/drawer';
import { DrawerActions } from 'expo-router/react-navigation';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useAuth } from '@/auth/useAuth';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useTranslation } from '@/i18n/useTranslation';
import { backButton } from '@/platform/backButton';
import AddProfileGuideCard from '@/profiles/cards/AddProfileGuideCard';
import { useHomeProfile } from '@/profiles/HomeProfileContext';
import EmptyProfile from '@/profiles/onboarding/EmptyProfile';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import { Gradually } from '@/ui/paging/Gradually';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { PAPER } from '@/ui/theme/Colors';
import { COLUMN_WIDTH, SPACE } from '@/ui/theme/Measures';
import { useFloatingTabBarContentInset } from '@/ui/util/useFloatingTabBarContentInset';
import { FeatureShowcaseCarousel } from './carousel/FeatureShowcaseCarousel';
import { useShortcutsStore } from './carousel/useShortcutsStore';
import { DayGuideSection } from './daily/DayGuideSection';
import { getFeatureCarousel } from './featureConfig/homeFeatureConfig';
import { watchHomeFeatureConfig } from './featureConfig/homeFeatureConfigCache';
import { HomeHeader } from './header/HomeHeader';
import { NewsTicker } from './header/NewsTicker';
import { HomeSectionSkeleton } from './HomeSectionSkeleton';
import { HomeQuickActions } from './quickActions/HomeQuickActions';
import { HomeRecentConversations } from './recent/HomeRecentConversations';
import { RecommendedAgents } from './recommended/RecommendedAgents';
import { RecommendedForYouSection } from './recommended/RecommendedForYouSection';
import { useDefaultProfileState, type DefaultProfileState } from './useDefaultProfileState';
import { useSettledSignIn } from './useSettledSignIn';
import { useUserInfoRefresh } from './useUserInfoRefresh';

/** The first screen of the app: the user's day, and one tap from there to everything else. Guests are invited. */
export function HomeScreen() {
  const { isAuthenticated } = useAuth();
  const isSignedIn = useSettledSignIn(isAuthenticated);
  const profileState = useDefaultProfileState(isSignedIn);
  useUserInfoRefresh();
  // Runs above the branch, so the visits of guests are counted too.
  useVisitTracking(isSignedIn);
  // The back handler is mounted only inside the signed-in home, so for guests this screen doesn't
  // touch the way back.
  return isSignedIn ? <SignedInHome profileState={profileState} /> : <EmptyProfile />;
}

function SignedInHome({ profileState }: { profileState: DefaultProfileState }) {
  const { profile } = useHomeProfile();
  const { top, left, right } = useSafeAreaInsets();
  const { trackEvent } = useEventTracking();
  const { openDrawer, closeDrawer } = useDrawer();
  // Goes into the padding of the scrolled content and not of the screen: sections may pass beneath
  // the tab bar, yet the last one can be scrolled clear of it.
  const bottom = useFloatingTabBarContentInset();
  // Takes the event during rendering and returns the handler. Without the second arrow the event
  // would be counted at each render instead of at each press.
  const click = (event: 'HOME_CLICK_CREATE_PROFILE' | 'HOME_CLICK_INVITE_FRIENDS') => () =>
    trackEvent(event, { page: PAGE_NAME.INDEX });

  return (
    <View style={[styles.screen, { paddingTop: top, paddingLeft: left, paddingRight: right }]}>
      <DrawerBackHandler openDrawer={openDrawer} closeDrawer={closeDrawer} />
      <NewsTicker requireAuth isAuthenticated />
      <HomeHeader
        profile={profile}
        onMenuPress={openDrawer}
        onChartPress={click(TRACKING_EVENTS.HOME_CLICK_CREATE_PROFILE)}
        onInvitePress={click(TRACKING_EVENTS.HOME_CLICK_INVITE_FRIENDS)}
      />
      <NoScrollBarScrollView contentContainerStyle={[styles.sections, { paddingBottom: bottom }]}>
        <Gradually first={4}>
          <HomeRecentConversations />
          <ProfileArea profileState={profileState} />
          <HomeQuickActions />
          <RecommendedForYouSection />
          <AgentsArea />
          <CarouselArea />
        </Gradually>
      </NoScrollBarScrollView>
    </View>
  );
}

function ProfileArea({ profileState }: { profileState: DefaultProfileState }) {
  const { profile } = useHomeProfile();
  // A profile that is here wins over the state, so it shows even while the state still says
  // 'loading'.
  if (profile) return <DayGuideSection profile={profile} />;
  // With 'has-profile' the profile exists but hasn't reached the context yet. The skeleton keeps
  // its place, where the guide card would ask for a profile the user already has.
  if (profileState === 'loading' || profileState === 'has-profile')
    return <HomeSectionSkeleton height={180} />;
  return profileState === 'empty' ? <AddProfileGuideCard /> : null;
}

function AgentsArea() {
  // The selector gives a boolean, so a change of the list renders this area only when it turns
  // from empty to filled or back.
  const hasAgents = useAgentsStore(({ listData }) => listData.length > 0);
  const isLoading = useAgentsStore(({ isListLoading }) => isListLoading);
  if (hasAgents) return <RecommendedAgents />;
  // Asked after the list itself: loading again while agents are here leaves the cards in place.
  if (!isLoading) return null;
  return (
    <View>
      <View style={styles.awaitedTitle}>
        <HomeSectionSkeleton height={18} borderRadius={6} style={{ width: 110 }} />
        <HomeSectionSkeleton height={18} borderRadius={6} style={{ width: 56 }} />
      </View>
      <View style={styles.awaitedCards}>
        <HomeSectionSkeleton height={248} style={styles.awaitedCard} />
        <HomeSectionSkeleton height={248} style={styles.awaitedCard} />
      </View>
    </View>
  );
}

function CarouselArea() {
  const { profile } = useHomeProfile();
  const hasShortcuts = useShortcutsStore(({ shortcuts }) => shortcuts.length > 0);
  const isLoading = useShortcutsStore(({ isShortcutsLoading }) => isShortcutsLoading);
  // Read without subscribing, as only the setter is needed. What the watch below returns serves as
  // the effect's cleanup, so watching ends with this area.
  const { setShortcuts } = useShortcutsStore.getState();
  // It may have been out of reach when the app started.
  useEffect(
    () => watchHomeFeatureConfig((config) => setShortcuts(getFeatureCarousel(config))),
    [setShortcuts],
  );
  if (hasShortcuts) return <FeatureShowcaseCarousel profile={profile} />;
  return isLoading ? <HomeSectionSkeleton height={100} /> : null;
}

/**
 * Needs a drawer navigator above it to answer the dispatched actions. The effect depends on the
 * focus and so runs on mount, on leaving and on coming back.
 */
function useDrawer() {
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const openDrawer = () => navigation.dispatch(DrawerActions.openDrawer());
  const closeDrawer = () => navigation.dispatch(DrawerActions.closeDrawer());
  // Whoever comes or goes finds it closed.
  useEffect(() => navigation.dispatch(DrawerActions.closeDrawer()), [isFocused, navigation]);
  // These may be new functions at each render, so an effect shouldn't depend on them; the back
  // handler reaches them through an effect event.
  return { openDrawer, closeDrawer };
}

interface DrawerBackHandlerProps {
  openDrawer: () => void;
  closeDrawer: () => void;
}

/** Here the system's way back leads into the drawer and out of it, and never out of the app. */
export function DrawerBackHandler({ openDrawer, closeDrawer }: DrawerBackHandlerProps) {
  const isFocused = useIsFocused();
  // Read in a component that draws nothing, so that opening or closing the drawer renders this one
  // and not the whole home.
  const isOpen = useDrawerStatus() === 'open';
  // Sees the latest drawer status although the listener below is registered once per focus. A
  // plain closure would keep the status from the time it was registered and go on opening an open
  // drawer.
  const toggle = useEffectEvent(() => {
    if (isOpen) closeDrawer();
    else openDrawer();
    // The same answer for both directions: the press is used up either way.
    return true;
  });
  // Listens only while the screen has the focus, so other screens keep their own way back, and
  // only where going back would leave the app. The result of listening is the cleanup, which runs
  // once the focus is lost.
  useEffect(
    () => (isFocused && backButton.leavesApp ? backButton.listen(() => toggle()) : undefined),
    [isFocused],
  );
  return null;
}

/** Counts each visit; a visit in another language, or of a user who has just signed in, is a new one. */
function useVisitTracking(isSignedIn: boolean): void {
  const isFocused = useIsFocused();
  const { language } = useTranslation();
  const { trackEvent } = useEventTracking();
  // Only a dependency of the effect below: a new request to refresh the default profile counts as
  // a new visit.
  const requestedAt = useMainProfileStore((state) => state.defaultProfileRefreshRequestedAt);
  // As an effect event it stays out of the dependencies; otherwise a new tracking function could
  // count a visit that never happened.
  const trackView = useEffectEvent(() => trackEvent(TRACKING_EVENTS.HOME_VIEW, { page: PAGE_NAME.INDEX }));
  // Losing the focus runs this too, but counts nothing. If the language and the sign-in both
  // change while the user is elsewhere, the return counts one visit, not three.
  useEffect(() => {
    if (isFocused) trackView();
  }, [isFocused, isSignedIn, language, requestedAt]);
}

/**
 * The awaited styles copy the shape of the agents' section: a title row 44 high, then two cards
 * that share the width equally.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: PAPER },
  // Every section fills the column; rows that scroll sideways reach over its edges by themselves.
  sections: {
    width: '100%',
    maxWidth: COLUMN_WIDTH,
    alignSelf: 'center',
    gap: SPACE.L,
    paddingHorizontal: SPACE.L,
    paddingTop: SPACE.S,
  },
  awaitedTitle: { height: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  awaitedCards: { flexDirection: 'row', gap: SPACE.M },
  awaitedCard: { flex: 1 },
});
