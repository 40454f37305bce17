// What the app's lists of conversations say of one thread, and how something new of it gets there.
import { updateThreadsForAgentInCache } from '@/core/storage/threadCache';
import type { AgentMessage, AgentThread } from './types';
import { useAgentsStore, type ThreadMessageList } from './useAgentsStore';

export const findThread = (agentId: string, threadId: string): AgentThread | undefined =>
  useAgentsStore.getState().threadsByAgentId[agentId]?.find(({ id }) => id === threadId);

/** A chat with the agent about anything, in place of one topic. */
export const isPlainThread = (thread: AgentThread | undefined): boolean =>
  thread !== undefined && !thread.tags?.length;

/** How the stored list of chats names a thread: a topic by its own title, a plain chat by its agent. */
export function threadHeading(agentId: string, threadId: string) {
  const thread = findThread(agentId, threadId);
  const isTopicThread = Boolean(thread?.tags?.length);
  const name = isTopicThread ? thread?.title : agentName(agentId);
  return { threadTitle: name ?? '', isTopicThread };
}

export const agentName = (agentId: string): string | undefined =>
  useAgentsStore.getState().listData.find(({ id }) => id === agentId)?.name;

/** The messages that this run of the app has loaded of a thread. */
export const loadedMessages = (agentId: string, threadId: string): readonly AgentMessage[] =>
  useAgentsStore.getState().chatListData.find(isOf(agentId, threadId))?.results ?? [];

/** Without messages the thread's entry goes. */
export function putThreadMessages(agentId: string, threadId: string, results: readonly AgentMessage[]): void {
  const { chatListData, updateChatListData } = useAgentsStore.getState();
  const index = chatListData.findIndex(isOf(agentId, threadId));
  if (index < 0 && results.length === 0) return;
  const lists = [...chatListData];
  const entry = results.length > 0 ? [{ id: agentId, threadId, results }] : [];
  lists.splice(index < 0 ? lists.length : index, 1, ...entry);
  updateChatListData(lists);
}

export const changeThreadMessages = (
  agentId: string,
  threadId: string,
  change: (messages: readonly AgentMessage[]) => readonly AgentMessage[],
): void => putThreadMessages(agentId, threadId, change(loadedMessages(agentId, threadId)));

const isOf = (agentId: string, threadId: string) => (list: ThreadMessageList) =>
  list.id === agentId && list.threadId === threadId;

/** Takes in threads that are new or have changed, here and on the device. The agent's others stay. */
export async function putThreads(
  agentId: string,
  threads: readonly AgentThread[],
  userId: string,
): Promise<void> {
  const { threadsByAgentId, setThreadsForAgent } = useAgentsStore.getState();
  setThreadsForAgent(agentId, mergeThreads(threads, threadsByAgentId[agentId]));
  await storeThreads(agentId, userId);
}

/** Has the device remember the agent's threads as they are shown: what came too late for that is not among them. */
export const storeThreads = (agentId: string, userId?: string): Promise<void> =>
  updateThreadsForAgentInCache(
    { agentId, threads: useAgentsStore.getState().threadsByAgentId[agentId] },
    userId,
  );

/** Newest first. */
function mergeThreads(fresh: readonly AgentThread[], known: readonly AgentThread[] = []): AgentThread[] {
  const isFresh = new Set(fresh.map(({ id }) => id));
  const threads = [...fresh, ...known.filter(({ id }) => !isFresh.has(id))];
  return threads.sort((a, b) => timeOf(b) - timeOf(a));
}

const timeOf = ({ updatedAt }: AgentThread) => Date.parse(updatedAt ?? '') || 0;
