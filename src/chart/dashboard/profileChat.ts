// From a dashboard into the chat about its profile. Who comes back and asks again goes on with the same conversation,
// as long as the dashboard stays open.
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { QUILMAR_AGENT_ID } from '@/chat/engine/AgentIds';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';

/** One for each opening of a dashboard. */
export const createProfileChatId = (): string =>
  `profile_chat_${Date.now()}_${Math.random().toString(36).slice(2)}`;

/** Tells the chat, which has to be opened next, what it is to begin with. Without a question it is the last one. */
export function prepareProfileChat(profileChatId: string, question?: string): void {
  void firebaseAnalytics.trackCoreEvent('feature_entry_click', {
    feature: 'chat',
    agent_id: QUILMAR_AGENT_ID,
    entry_point: 'chart',
  });
  const { profileUserId, updateProfileUserId } = useProfilesDashboard.getState();
  const { id } = profileUserId;
  const isSameChat =
    Boolean(id) &&
    profileUserId.profileChatProfileId === id &&
    profileUserId.profileChatSessionId === profileChatId;
  // The chat writes it there once it has one.
  const threadId = (isSameChat && profileUserId.profileChatThreadId) || '';
  const content = question ?? profileUserId.content;
  updateProfileUserId({
    content,
    profileChatSessionId: profileChatId,
    profileChatProfileId: id ?? undefined,
    profileChatThreadId: threadId,
  });

  const { listData, updateAgentChatUserId } = useAgentsStore.getState();
  const agent = listData.find((one) => one.id === QUILMAR_AGENT_ID);
  updateAgentChatUserId({
    // Whoever comes from the onboarding may be here before the agents are. The chat looks its own up.
    id: QUILMAR_AGENT_ID,
    ...agent,
    content,
    source: 'profile',
    threadId,
    newChat: threadId === '',
  });
}
