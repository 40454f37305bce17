import { useNavigation } from 'expo-router';
import { useRef, useState } from 'react';
import { QUILMAR_WUXING_AGENT_ID } from '@/chat/engine/AgentIds';
import { resolveChatAgent } from '@/chat/engine/resolveChatAgent';
import { useOpenAgentChat } from '@/chat/useOpenAgentChat';
import { logFailure } from '@/core/logs/logFailure';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import ToastManager from '@/ui/overlay/ToastManager';

/** Begins a conversation about a profile with the agent of the five elements. Guests sign in on the way. */
export function useOpenWuxingChat() {
  const openAgentChat = useOpenAgentChat();
  const { getTranslation } = useTranslation();
  const navigation = useNavigation();
  const isRunning = useRef(false);
  const [isOpening, setIsOpening] = useState(false);

  const openWuxingChat = async (profile: Profile) => {
    if (isRunning.current || !profile.id) return;
    isRunning.current = true;
    setIsOpening(true);
    try {
      const agent = await resolveChatAgent(QUILMAR_WUXING_AGENT_ID);
      if (!agent) throw new Error('There is no agent for the five elements');
      const hasGender = profile.gender === 0 || profile.gender === 1;
      // One that comes late must not move people off the screen that they have gone to.
      if (navigation.isFocused()) {
        openAgentChat({
          ...agent,
          threadId: '',
          newChat: true,
          source: 'shortcut',
          content: '',
          ...(hasGender && { initialProfile: { ...profile } }),
        });
      }
    } catch (error) {
      logFailure('打开五行智能体失败:', error);
      if (navigation.isFocused()) ToastManager.show(getTranslation('newHome:quickActions.agentLoadError'));
    }
    isRunning.current = false;
    setIsOpening(false);
  };
  return { openWuxingChat, isOpening };
}

export default useOpenWuxingChat;
