import { Redirect, useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import AgentChatScreen from '@/chat/screen/AgentChatScreen';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';

/** A new conversation takes the place of this one, as a screen of its own. */
export default function AgentChatRoute() {
  const { r } = useLocalSearchParams<{ r?: string | string[] }>();
  // A browser that loads this address anew doesn't know with whom the user talked. The conversations are at home.
  const [hasAgent] = useState(() => Boolean(useAgentsStore.getState().agentChatUserId.id));
  return hasAgent ? <AgentChatScreen key={[r].flat()[0]} /> : <Redirect href="/(home)/(tabs)" />;
}
