import { Redirect } from 'expo-router';
import { useState } from 'react';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import AgentDetail from '@/home/agents/AgentDetail';

export default function AgentDetailRoute() {
  // A browser that loads this address anew doesn't know whose page it was. Here is everybody.
  const [hasAgent] = useState(() => Boolean(useAgentsStore.getState().currentAgent));
  return hasAgent ? <AgentDetail /> : <Redirect href="/home/ai" />;
}
