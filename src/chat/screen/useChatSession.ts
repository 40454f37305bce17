import { useFocusEffect, useLocalSearchParams } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useAuth } from '@/auth/useAuth';
import { ChatSession } from '@/chat/engine/ChatSession';
import { defaultProfileName, readFocus } from '@/chat/engine/entry/ChartFocus';
import { refreshChatAgent } from '@/chat/engine/resolveChatAgent';
import { retainRelationshipMatchChatSession } from '@/chat/engine/threads/relationshipMatchChatSessions';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { signedInAccount } from '@/core/session/authSession';
import { draftOf, forgetDraft, leaveDraft } from '@/core/session/drafts';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import { preloadRichText } from '@/rich-text/MarkdownCustom';
import { useLatest } from '@/ui/util/useLatest';
import { endEditWithKeyboard } from './list/endEditWithKeyboard';
import { ScreenHandles } from './ScreenHandles';

export interface OpenChat {
  session: ChatSession;
  handles: ScreenHandles;
}

/**
 * The conversation of this screen, for as long as the screen is there. It begins once the screen stands: what is made
 * while a screen is still being drawn may be thrown away and made again, and the wish for a new chat is granted once.
 */
export function useChatSession(onSignInNeeded: () => void): OpenChat | null {
  const params = useLocalSearchParams<{ relationshipMatchChatSessionId?: string | string[] }>();
  const [visitId] = [params.relationshipMatchChatSessionId].flat();
  const { isAuthenticated } = useAuth();
  const { trackEvent } = useEventTracking();
  const track = useLatest(trackEvent);
  const askToSignIn = useLatest(onSignInNeeded);
  const [place] = useState(() => createStore<{ chat: OpenChat | null }>(() => ({ chat: null })));
  const { chat } = useStore(place);

  useEffect(() => {
    const opened = openChat(() => askToSignIn.current());
    place.setState({ chat: opened });
    const stopWatchingKeyboard = endEditWithKeyboard(openEditOf(opened.session));
    const userId = signedInAccount();
    return () => {
      const { agentId } = opened.session.conversation.getState();
      leaveDraft(draftPlace(agentId), opened.handles.text.current, userId);
      stopWatchingKeyboard();
      opened.session.dispose();
      opened.handles.room.dispose();
    };
  }, [place, askToSignIn]);
  useEffect(preloadRichText, []);
  useEffect(() => chat?.handles.trackWith(trackEvent), [chat, trackEvent]);
  // The visit to the matches lasts while any of its screens is open.
  useEffect(
    () => (visitId ? retainRelationshipMatchChatSession(visitId, { joinOnly: true }) : undefined),
    [visitId],
  );

  useFocusEffect(
    useCallback(() => {
      if (!chat) return undefined;
      track.current(TRACKING_EVENTS.CHAT_VIEW, { page: PAGE_NAME.AI_REPORTS_CHAT, source: 'roleCard' });
      if (isAuthenticated) chat.session.entry.takeRequests();
      let isInFront = true;
      void bringAgentUpToDate(chat.session, () => isInFront);
      return () => {
        isInFront = false;
      };
    }, [chat, track, isAuthenticated]),
  );
  return chat;
}

function openChat(onSignInNeeded: () => void): OpenChat {
  const handles = new ScreenHandles();
  const entry = useAgentsStore.getState().agentChatUserId;
  const session: ChatSession = new ChatSession({
    entry,
    screen: handles.port,
    onSignInNeeded,
    threadTitleProfileName: () => titleNameOf(session),
  });
  // A question that comes with the chat would take its place.
  if (!entry.content) {
    const place = draftPlace(entry.id);
    handles.text.current = draftOf(place);
    forgetDraft(place);
  }
  return { session, handles };
}

const draftPlace = (agentId = '') => `chat ${agentId}`;

const openEditOf = ({ conversation, editing }: ChatSession) => ({
  isOpen: () => conversation.getState().editedRowKey !== '',
  isSubmitting: () => conversation.getState().isSubmittingEdit,
  // While the edit is being submitted, it closes once that has ended.
  cancel: () => void editing.cancelMessageEdit(false),
});

/** What the agent is called and looks like may have changed since the chat was opened from a list. */
async function bringAgentUpToDate(session: ChatSession, isWanted: () => boolean) {
  const { agentId } = session.conversation.getState();
  const agent = await refreshChatAgent(agentId).catch(() => undefined);
  if (agent && isWanted()) session.entry.onAgentRefreshed(agent);
}

export function titleNameOf(session: ChatSession): string {
  const conversation = session.conversation.getState();
  const focus = readFocus(conversation, session.focus.state.getState());
  const { nickname } = useMainProfileStore.getState().mainProfile ?? {};
  return focus.active?.name.trim() || defaultProfileName(conversation, focus, nickname).trim();
}
