/*
 * Shows the agents from the store in a carousel, and starts a chat or opens the details of the one
 * that is tapped. The screen measures the area under its header to size the cards, and falls back
 * to NoAgents when there is nothing to show. Both ways out follow the same pattern: the tap is
 * tracked and the agent is written to the store before the router moves on, as the routes carry no
 * parameters.
 */
import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useAuth } from '@/auth/useAuth';
import { useSignIn } from '@/auth/useSignIn';
import { isDedicatedAgent } from '@/chat/engine/AgentIds';
import type { Agent } from '@/chat/engine/types';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useTranslation } from '@/i18n/useTranslation';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import ScreenHeader from '@/ui/controls/ScreenHeader';
import { ListState } from '@/ui/loading/ListState';
import ToastManager from '@/ui/overlay/ToastManager';
import StackedSnapCarousel from '@/ui/paging/SnapCarouselCards';
import { PAPER } from '@/ui/theme/Colors';
import { useLatest } from '@/ui/util/useLatest';
import { agentsRequest, bootstrapHomeAgents } from '../homeAgents';
import { useUserInfoRefresh } from '../useUserInfoRefresh';
import { AgentCard, ChatButton, ComingSoonCard, DetailsButton } from './AgentCard';

/** Of the window. */
const CARD_WIDTH = 0.85;
/**
 * A share of the window's height that serves until the first layout: in a window 800 high the
 * cards begin at 520.
 */
const HEIGHT_UNTIL_MEASURED = 0.65;
/** Above and below the cards. */
const ROOM = 44 + 16;

/** All agents that people can talk to, one large card at a time. */
export function AiAgents() {
  const { getTranslation: t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const window = useWindowDimensions();
  const [height, setHeight] = useState(0);
  const known = useAgentsStore((state) => state.listData);
  // Filtered outside the selector, since filter makes a new array each time, which the store hook
  // would take for a change.
  const agents = known.filter(({ id }) => !isDedicatedAgent(id));
  const track = useTrack();
  const startChat = useStartChat();
  const showDetails = useShowDetails();
  useUserInfoRefresh();

  // useFocusEffect runs again when its callback changes, so the callback has to stay the same one.
  // The ref leads it to the newest track, and a view is counted once per focus rather than at each
  // render.
  const view = useLatest(() => track('DISCOVER_VIEW'));
  useFocusEffect(useCallback(() => view.current(), [view]));

  // With a measured height of 700 a card gets 700 - 60 = 640. Under 60 the result is held at 0, as
  // a negative height makes no sense.
  const size = {
    width: window.width * CARD_WIDTH,
    height: height > 0 ? Math.max(0, height - ROOM) : window.height * HEIGHT_UNTIL_MEASURED,
  };
  return (
    <View style={[styles.screen, { paddingBottom: bottom }]}>
      <ScreenHeader
        title={t('agent:discover')}
        backgroundColor="transparent"
        containerStyle={styles.header}
      />
      <View style={styles.area} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
        {agents.length === 0 ? (
          <NoAgents isNoneKnown={known.length === 0} />
        ) : (
          <StackedSnapCarousel
            data={agents}
            cardWidth={size.width}
            cardHeight={size.height}
            onCardPress={startChat}
            onActiveIndexChange={() => track('DISCOVER_SWITCH_CARDS')}
            renderCard={(agent) => <AgentCard agent={agent} size={size} />}
            renderControls={(agent) => (
              <>
                <DetailsButton agent={agent} onPress={() => showDetails(agent)} />
                <ChatButton onPress={() => startChat(agent)} />
              </>
            )}
            tailCard={<ComingSoonCard size={size} />}
          />
        )}
        {/* From here a finger goes back to the screen before. */}
        <View collapsable={false} style={styles.edge} />
      </View>
    </View>
  );
}

function NoAgents({ isNoneKnown }: { isNoneKnown: boolean }) {
  const { getTranslation: t, language } = useTranslation();
  const isLoading = useAgentsStore((state) => state.isListLoading);
  const { hasFailed } = useStore(agentsRequest);
  // If agents are known but all were filtered out, the list is simply empty, whatever the request
  // does. Otherwise loading goes before failed, so an old failure doesn't show while a new request
  // runs.
  return (
    <ListState
      state={!isNoneKnown ? 'empty' : isLoading ? 'loading' : hasFailed ? 'failed' : 'empty'}
      text={t('agent:feed.empty')}
      onRetry={() => bootstrapHomeAgents({ language })}
    />
  );
}

function useTrack() {
  const { trackEvent } = useEventTracking();
  return (event: keyof typeof TRACKING_EVENTS) => trackEvent(event, { page: PAGE_NAME.AI });
}

function useStartChat() {
  const router = useRouter();
  const { getTranslation: t } = useTranslation();
  const { isAuthenticated } = useAuth();
  const signIn = useSignIn();
  const track = useTrack();
  return (agent: Agent): void => {
    trackEntry('agent_chat', agent);
    track('DISCOVER_CLICK_CHAT');
    // Written before the branches below, so the choice is in the store on each path, signing in
    // included. The empty thread and newChat mark it as a new conversation.
    useAgentsStore.getState().updateAgentChatUserId({ ...agent, content: '', threadId: '', newChat: true });
    if (!isAuthenticated) {
      signIn('/(home)/(tabs)');
    } else if (useMainProfileStore.getState().mainProfile?.id) {
      // The main profile is read at the moment of the tap, so this screen needn't render again
      // when it changes.
      router.push('/ai/reports/agentChat');
    } else {
      // An agent has little to say to somebody without a chart.
      router.push('/ai/home');
      ToastManager.show(t('agent:addReportTip'));
    }
  };
}

function useShowDetails() {
  const router = useRouter();
  const track = useTrack();
  return (agent: Agent): void => {
    trackEntry('agent_detail', agent);
    useAgentsStore.getState().updateCurrentAgent(agent);
    track('DISCOVER_CLICK_DETAILS');
    router.push('/ai/agentDetail');
  };
}

/**
 * Not awaited: the tap goes on without waiting for the analytics.
 */
const trackEntry = (feature: 'agent_chat' | 'agent_detail', { id }: Agent) =>
  void firebaseAnalytics.trackCoreEvent('feature_entry_click', {
    feature,
    agent_id: id,
    entry_point: 'discover',
  });

/**
 * The edge is rendered last and so lies over the carousel, where it takes the touches of the
 * leftmost 14 points. Being an empty view, it needs collapsable={false} to exist natively on
 * Android.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: PAPER },
  header: { borderBottomWidth: 0 },
  area: { flex: 1, marginTop: 16, overflow: 'hidden' },
  edge: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 14 },
});
