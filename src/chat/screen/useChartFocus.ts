import { useStore } from 'zustand';
import type { ChatSession } from '@/chat/engine/ChatSession';
import { readFocus } from '@/chat/engine/entry/ChartFocus';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';

/** Whose chart the conversation is about. */
export function useChartFocus({ conversation, focus }: ChatSession) {
  const state = useStore(focus.state);
  const agentId = useStore(conversation, (chat) => chat.agentId);
  const threadId = useStore(conversation, (chat) => chat.threadId);
  const entry = useStore(conversation, (chat) => chat.entry);
  // What is stored is part of the answer.
  const ofThread = useAgentsStore((agents) => agents.baziFocusByThreadId[threadId]);
  const ofAgent = useAgentsStore((agents) => agents.baziFocusByAgentId[agentId]);
  const threads = useAgentsStore((agents) => agents.threadsByAgentId[agentId]);
  return readFocus({ agentId, threadId, entry }, state, { ofThread, ofAgent, threads });
}
