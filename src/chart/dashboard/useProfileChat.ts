/*
 * Leads from a dashboard into the agent chat, with or without a question. The stores are filled
 * before the route is pushed, because the chat takes from them what it begins with.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useTranslation } from '@/i18n/useTranslation';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import { createProfileChatId, prepareProfileChat } from './profileChat';

/** What the hint bar of a dashboard and the questions of its cards do. */
export function useProfileChat() {
  // Handed over as a function, so the id is made once and outlasts each render; the same id is
  // what lets a second question go on in the same thread.
  const [profileChatId] = useState(createProfileChatId);
  const router = useRouter();
  const { trackEvent } = useEventTracking();
  const { getTranslation: t } = useTranslation();

  const footerHandle = (question?: string) => {
    trackEvent(TRACKING_EVENTS.BOARD_CLICK_ASK_QUILMAR, { page: PAGE_NAME.AI_REPORTS_DASHBOARD });
    prepareProfileChat(profileChatId, question);
    router.push('/ai/reports/agentChat');
  };
  const handleClickAskAI = (key: string) => {
    const content = t(`dashboard:aiInterpretation.questions.${key}`);
    useProfilesDashboard.getState().updateProfileUserId({ content });
    footerHandle(content);
  };
  return { footerHandle, handleClickAskAI };
}
