import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { useAuth } from '@/auth/useAuth';
import { QUILMAR_WUXING_AGENT_ID } from '@/chat/engine/AgentIds';
import { resolveChatAgent } from '@/chat/engine/resolveChatAgent';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { logFailure } from '@/core/logs/logFailure';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import ToastManager from '@/ui/overlay/ToastManager';

const CHAT = '/ai/reports/agentChat';

/** Begins a conversation about a profile with the agent of the five elements. Guests sign in on the way. */
export function useOpenWuxingChat() {
  const router = useRouter();
  const { isAuthenticated } = useAuth();
  const { getTranslation } = useTranslation();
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
      useAgentsStore.getState().updateAgentChatUserId({
        ...agent,
        threadId: '',
        newChat: true,
        source: 'shortcut',
        content: '',
        ...(hasGender && { initialProfile: { ...profile } }),
      });
      if (isAuthenticated) {
        router.push(CHAT);
      } else {
        await useAuthStore.getState().setLoginRedirectBackURL(CHAT);
        router.push('/(auth)/login');
      }
    } catch (error) {
      logFailure('打开五行智能体失败:', error);
      ToastManager.show(getTranslation('newHome:quickActions.agentLoadError'));
    }
    isRunning.current = false;
    setIsOpening(false);
  };
  return { openWuxingChat, isOpening };
}

export default useOpenWuxingChat;
