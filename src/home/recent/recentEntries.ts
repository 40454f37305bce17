import type { Agent, AgentMessage, AgentThread } from '@/chat/engine/types';
import type { ChatListCacheItem } from '@/core/storage/chatListCache';
import { keyOfThread } from '@/core/storage/chatListRecord';
import type { ThreadsByAgent } from '@/core/storage/threadCache';

// Which conversations the home screen offers to go on with. The drawer lists more of them, by the time of their last
// message; here nothing but the lists of threads is read, so that the first picture of the app needs no messages.

export interface RecentConversationEntry {
  agent: Agent;
  thread: AgentThread;
  title: string;
  /** ISO 8601, or empty */
  updatedAt: string;
}

const MOST = 2;

/** Of the threads that this run of the app knows. */
export function liveEntries(
  agents: readonly Agent[],
  threadsByAgentId: ThreadsByAgent<AgentThread>,
): readonly RecentConversationEntry[] {
  const byId = new Map(agents.map((agent) => [agent.id, agent]));
  const newest = new Newest();
  for (const [agentId, threads] of entriesOf(threadsByAgentId)) {
    const agent = byId.get(agentId);
    if (!agent) continue;
    for (const thread of threads) {
      if (!thread.id) continue;
      newest.add({
        agent,
        thread,
        title: thread.title || agent.name || '',
        updatedAt: thread.updatedAt || thread.createdAt || agent.updatedAt || '',
      });
    }
  }
  return newest.entries;
}

export interface RememberedConversations {
  items: readonly ChatListCacheItem<AgentMessage>[];
  threadsByAgentId: ThreadsByAgent<AgentThread>;
}

/** Of what the device remembers: a thread, a conversation, or both of the same. Its agent may not be known yet. */
export function rememberedEntries(
  agents: readonly Agent[],
  { items, threadsByAgentId }: RememberedConversations,
): readonly RecentConversationEntry[] {
  const agentById = new Map(agents.map((agent) => [agent.id, agent]));
  const itemByThread = new Map(items.map((item) => [keyOfThread(item), item]));
  const added = new Set<string>();
  const newest = new Newest();

  const add = (agentId: string, thread: AgentThread, item?: ChatListCacheItem<AgentMessage>) => {
    const key = keyOfThread({ agentId, threadId: thread.id });
    if (!agentId || !thread.id || added.has(key)) return;
    const agent = agentById.get(agentId);
    const updatedAt =
      item?.latestMessage?.updatedAt ||
      item?.updatedAt ||
      thread.updatedAt ||
      thread.createdAt ||
      agent?.updatedAt ||
      '';
    const title = item?.threadTitle || thread.title || agent?.name || '';
    if (!title && !updatedAt) return;
    added.add(key);
    newest.add({ agent: agent ?? unknownAgent(agentId, title, updatedAt), thread, title, updatedAt });
  };

  for (const [agentId, threads] of entriesOf(threadsByAgentId)) {
    for (const thread of threads)
      add(agentId, thread, itemByThread.get(keyOfThread({ agentId, threadId: thread.id })));
  }
  for (const item of items) {
    const { agentId, threadId: id, threadTitle: title } = item;
    const time = item.latestMessage?.updatedAt || item.updatedAt || new Date().toISOString();
    add(agentId, { id, agentId, title, createdAt: time, updatedAt: time }, item);
  }
  return newest.entries;
}

/** Milliseconds; 0 when the time is missing or can't be read. */
export const timeOf = ({ updatedAt }: Pick<RecentConversationEntry, 'updatedAt'>): number =>
  Date.parse(updatedAt) || 0;

/** The newest entries so far. Of equally new ones the first to come stays first. */
class Newest {
  readonly entries: RecentConversationEntry[] = [];

  add(entry: RecentConversationEntry): void {
    const older = this.entries.findIndex((each) => timeOf(each) < timeOf(entry));
    this.entries.splice(older < 0 ? this.entries.length : older, 0, entry);
    this.entries.length = Math.min(this.entries.length, MOST);
  }
}

/** Stored lists come from earlier versions of the app too. */
const entriesOf = (threadsByAgentId: ThreadsByAgent<AgentThread>) =>
  Object.entries(threadsByAgentId).filter(([, threads]) => Array.isArray(threads));

/** Enough for the chat to open; it looks up the rest. */
const unknownAgent = (id: string, name: string, time: string): Agent => ({
  id,
  name,
  description: '',
  signature: '',
  avatar: '',
  avatarLarge: '',
  coverImage: '',
  bio: '',
  startPrompts: [],
  roles: [],
  skills: [],
  birthDate: { year: 0, month: 0, day: 0 },
  createdAt: time,
  updatedAt: time,
});
