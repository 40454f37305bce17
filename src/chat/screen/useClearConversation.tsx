import { useState } from 'react';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import type { ChatSession } from '@/chat/engine/ChatSession';
import { useTranslation } from '@/i18n/useTranslation';
import DeleteModal from '@/ui/overlay/DeleteModal';
import ToastManager from '@/ui/overlay/ToastManager';

/** Asks before everything that was said is deleted. */
export function useClearConversation(session: ChatSession) {
  const { getTranslation } = useTranslation();
  const { trackEvent } = useEventTracking();
  const [isAsking, setIsAsking] = useState(false);
  const page = { page: PAGE_NAME.AI_REPORTS_CHAT };
  const clear = async () => {
    const isCleared = await session.clear().catch(() => false);
    if (isCleared) setIsAsking(false);
    else ToastManager.show(getTranslation('global:error.custom'));
  };
  return {
    ask() {
      trackEvent(TRACKING_EVENTS.CHAT_CLICK_CLEAN_CHAT, page);
      setIsAsking(true);
    },
    dialog: (
      <DeleteModal
        visible={isAsking}
        label={getTranslation('dashboard:operation.cleanChatHistory')}
        closeModal={() => {
          trackEvent(TRACKING_EVENTS.CHAT_CLICK_CLEAN_CANCEL, page);
          setIsAsking(false);
        }}
        confirmModal={clear}
      />
    ),
  };
}
