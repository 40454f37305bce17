/*
 * Gives a screen a callback that opens a new chat with the main agent about one day. The callback
 * checks its conditions in turn, and the first that fails shows a toast and ends there. Otherwise
 * it passes on the agent's fields together with the question and the data of the day.
 */
import { formatAlmanacDateKey } from '@/almanac/engine/date';
import type { AlmanacDate } from '@/almanac/engine/types';
import { QUILMAR_AGENT_ID } from '@/chat/engine/AgentIds';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useOpenAgentChat } from '@/chat/useOpenAgentChat';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import ToastManager from '@/ui/overlay/ToastManager';

interface AskedDay {
  profile: Profile | undefined;
  date: AlmanacDate;
  /**
   * Checked only after the profile, so a missing profile is reported first.
   */
  isUnavailable: boolean;
}

/** Has the main agent explain a day: the chat opens with the question, and sends it by itself. */
export function useAskAboutDay({ profile, date, isUnavailable }: AskedDay): () => void {
  const { getTranslation: t } = useTranslation();
  const openAgentChat = useOpenAgentChat();
  return () => {
    if (!profile?.id) return ToastManager.show(t('home:dailyGuidance.noProfile'));
    if (isUnavailable) return ToastManager.show(t('home:dailyGuidance.futureBirthMessage'));
    // Read from the store at the moment of the press, so the component does not render again when
    // the list changes.
    const agent = useAgentsStore.getState().listData.find(({ id }) => id === QUILMAR_AGENT_ID);
    if (!agent) return ToastManager.show(t('agent:dailyGuidance.startFailed'));

    // Passes on just these three fields, whatever else the date object carries.
    const { year, month, day } = date;
    const prompt = t('agent:dailyGuidance.interpretPrompt', { date: formatAlmanacDateKey(date) });
    const threadTitle = t('agent:dailyGuidance.threadTitle');
    openAgentChat({
      ...agent,
      content: prompt,
      threadId: '',
      newChat: true,
      source: 'daily_guidance',
      dailyGuidance: { profileId: profile.id, date: { year, month, day }, prompt, threadTitle, profile },
    });
  };
}
