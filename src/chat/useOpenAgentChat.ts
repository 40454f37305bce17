import { useRouter } from 'expo-router';
import { useAuth } from '@/auth/useAuth';
import { useSignIn } from '@/auth/useSignIn';
import { routerCore } from '@/platform/routerCore';
import type { ChatEntryIntent } from './engine/ChatEntryIntent';
import { useAgentsStore } from './engine/useAgentsStore';

const CHAT = '/ai/reports/agentChat';

/** The way into a conversation. Guests sign in first, and come out in the chat all the same. */
export function useOpenAgentChat() {
  const router = useRouter();
  const { isAuthenticated } = useAuth();
  const signIn = useSignIn();

  return function openAgentChat(intent: ChatEntryIntent): void {
    useAgentsStore.getState().updateAgentChatUserId(intent);
    if (!isAuthenticated) return signIn(CHAT);
    // The chart beside a chat leads to another chat. Nobody is taken to the address where they are.
    const isInChat = routerCore.currentRoute().pathname === CHAT;
    router.push(isInChat ? { pathname: CHAT, params: { r: String(Date.now()) } } : CHAT);
  };
}
