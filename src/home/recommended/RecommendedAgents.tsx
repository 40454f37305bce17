/*
 * Shows the stored agents, without the dedicated ones, as a row of cards and opens a new chat when
 * one is tapped. The list comes from the agents store, and an empty result hides the section
 * together with its header. A tap passes a throttle that the cards share, is reported twice, and
 * then opens the chat.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { isDedicatedAgent } from '@/chat/engine/AgentIds';
import type { Agent } from '@/chat/engine/types';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useOpenAgentChat } from '@/chat/useOpenAgentChat';
import { throttle } from '@/core/util/Helpers';
import { useTranslation } from '@/i18n/useTranslation';
import { SectionHeader } from '../SectionHeader';
import { ArrowCarousel } from './ArrowCarousel';
import { cardWidthIn } from './cardWidth';
import { RecommendedAgentCard } from './RecommendedAgentCard';

const TAP_GAP_MS = 1000;
/** Up to this window width the cards are set smaller. */
const COMPACT_WIDTH = 390;

/** The agents that people talk to. Those for one task alone have their quick actions. */
export function RecommendedAgents() {
  const { getTranslation: t } = useTranslation();
  const router = useRouter();
  const { width } = useWindowDimensions();
  const { trackEvent } = useEventTracking();
  const openAgentChat = useOpenAgentChat();
  // The state initialiser runs once per mount. A throttle built in each render would forget the
  // earlier tap, and a quick second one could open another chat.
  const [once] = useState(() => throttle((open: () => void) => open(), TAP_GAP_MS));
  // Filtering happens outside the selector, which so returns the stored array itself and not a new
  // one on each call.
  const agents = useAgentsStore((state) => state.listData).filter(({ id }) => !isDedicatedAgent(id));
  // Stands below the hooks, which React needs in the same order on each render.
  if (agents.length === 0) return null;

  const openAgent = (agent: Agent) =>
    once(() => {
      // Not awaited, so the chat doesn't wait for the report.
      void firebaseAnalytics.trackCoreEvent('feature_entry_click', {
        feature: 'agent_chat',
        agent_id: agent.id,
        entry_point: 'home_recommended_agent',
      });
      trackEvent(TRACKING_EVENTS.DISCOVER_CLICK_CHAT, { page: PAGE_NAME.INDEX });
      // The agent is spread first, so the empty content and thread id win over its own fields.
      openAgentChat({ ...agent, content: '', threadId: '', newChat: true });
    });
  return (
    <View>
      <SectionHeader title={t('newHome:aiMasterAgents')} onMore={() => router.push('/home/ai')} />
      <ArrowCarousel
        items={agents}
        keyOf={({ id }) => id}
        renderCard={(agent) => (
          <RecommendedAgentCard agent={agent} isCompact={width <= COMPACT_WIDTH} onPress={openAgent} />
        )}
        cardWidth={cardWidthIn(width)}
        labels={{ back: t('onboarding:back'), on: t('onboarding:next') }}
      />
    </View>
  );
}
