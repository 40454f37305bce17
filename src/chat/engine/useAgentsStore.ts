import { create } from 'zustand';
import type { BirthDateTime } from '@/bazi/types';
import type { SearchResultPage } from '@/core/http/search';
import { loadBaziFocusFromCache, saveBaziFocusToCache } from '@/core/storage/chatListCache';
import { isRecord } from '@/core/util/json';
import type { ChatEntryIntent } from './ChatEntryIntent';
import type { Agent, AgentFeedItem, AgentMessage, AgentThread } from './types';

/** The last loaded messages of one thread, oldest first. */
export interface ThreadMessageList {
  /** Of the agent. */
  id: string;
  threadId: string;
  results: readonly AgentMessage[];
}

/** Whose chart a chat is about. With both fields `null` the user has taken the focus away. */
export interface BaziFocus {
  profileIdName: { id: string; name: string } | null;
  birthDate: BirthDateTime | null;
}

export const NO_FOCUS: BaziFocus = { profileIdName: null, birthDate: null };

/** Which thread was prepared for each match (by asset id), so that coming back to a match comes back to its thread. */
export type RelationshipMatchChatSession = Readonly<
  Record<string, { threadId: string; /** The server has taken a question on it. */ accepted: boolean }>
>;

type ById<T> = Readonly<Record<string, T>>;

interface AgentsState {
  /** The agents that the app knows. */
  listData: readonly Agent[];
  isListLoading: boolean;
  feedList: readonly AgentFeedItem[];
  /** How far the feed is loaded; its `offset` counts pages. */
  feedNum: SearchResultPage<AgentFeedItem>['pagination'];
  /** What the next opening of the chat is to do. */
  agentChatUserId: ChatEntryIntent;
  /** One entry for each agent and thread at most. */
  chatListData: readonly ThreadMessageList[];
  /** Shown by the agent detail screen. */
  currentAgent: Agent | null;
  /** Newest first. */
  threadsByAgentId: ById<readonly AgentThread[]>;
  /** Here, since the user signed in. A list that was on its way may still name them. */
  deletedThreadIds: readonly string[];
  /** Of the load of all threads after the start. */
  threadsLoadStatus: 'idle' | 'loading' | 'ready' | 'error';
  /** One for each visit to the matches. */
  relationshipMatchChatSessions: ById<RelationshipMatchChatSession>;
  /** The only fields that outlive the app. */
  baziFocusByAgentId: ById<BaziFocus>;
  baziFocusByThreadId: ById<BaziFocus>;
}

interface AgentsActions {
  updateListData(agents: readonly Agent[]): void;
  setListLoading(isLoading: boolean): void;
  updateFeedList(items: readonly AgentFeedItem[]): void;
  updateFeedNum(paging: AgentsState['feedNum']): void;
  /** Nothing of the earlier intent stays. */
  updateAgentChatUserId(intent: ChatEntryIntent): void;
  updateChatListData(lists: readonly ThreadMessageList[]): void;
  updateCurrentAgent(agent: Agent | null): void;
  setThreadsLoadStatus(status: AgentsState['threadsLoadStatus']): void;
  setThreadsForAgent(agentId: string, threads: readonly AgentThread[]): void;
  /** Agents that aren't named keep their threads. */
  setThreadsForAgents(threadsByAgentId: AgentsState['threadsByAgentId']): void;
  /** From now on no list shows them, and conversations that are open on them begin anew. */
  addDeletedThreads(threadIds: readonly string[]): void;
  registerRelationshipMatchChatSession(sessionId: string): void;
  /** Only while the session is registered. */
  setRelationshipMatchChatSessionThread(
    sessionId: string,
    assetId: string,
    thread: RelationshipMatchChatSession[string],
  ): void;
  clearRelationshipMatchChatSessionThread(sessionId: string, assetId: string): void;
  clearRelationshipMatchChatSession(sessionId: string): void;
  /** Without a focus the entry goes. Both are stored at once. */
  setBaziFocusForAgent(agentId: string, focus?: BaziFocus | null): void;
  setBaziFocusForThread(threadId: string, focus?: BaziFocus | null): void;
  /** In place of every focus on this profile, which was edited. On a deleted one there is none any more. */
  changeBaziFocus(profileId: string, focus?: BaziFocus): void;
  /** For the sign-out. The agents and their feed are everybody's and stay. */
  clearAllData(): void;
  /** Takes up the stored focus at the start of the app. */
  initBaziFocus(): Promise<void>;
  saveBaziFocus(): Promise<void>;
}

/** What belongs to the signed-in user. */
const nothingOfAnyUser = () =>
  ({
    agentChatUserId: { nickname: '', avatar: '', content: '', skillId: '' },
    chatListData: [],
    currentAgent: null,
    threadsByAgentId: {},
    deletedThreadIds: [],
    threadsLoadStatus: 'idle',
    relationshipMatchChatSessions: {},
    baziFocusByAgentId: {},
    baziFocusByThreadId: {},
  }) satisfies Partial<AgentsState>;

export const useAgentsStore = create<AgentsState & AgentsActions>()((set, get) => ({
  listData: [],
  isListLoading: true,
  feedList: [],
  feedNum: { limit: 100, offset: 0, total: 0 },
  ...nothingOfAnyUser(),

  // Lists that were stored may have gaps.
  updateListData: (agents) => set({ listData: agents.every(isRecord) ? agents : agents.filter(isRecord) }),
  setListLoading: (isListLoading) => set({ isListLoading }),
  updateFeedList: (feedList) => set({ feedList }),
  updateFeedNum: (feedNum) => set({ feedNum }),
  updateAgentChatUserId: (agentChatUserId) => set({ agentChatUserId }),
  updateChatListData: (chatListData) => set({ chatListData }),
  updateCurrentAgent: (currentAgent) => set({ currentAgent }),

  setThreadsLoadStatus: (threadsLoadStatus) => set({ threadsLoadStatus }),
  setThreadsForAgent: (agentId, threads) => get().setThreadsForAgents({ [agentId]: threads }),
  setThreadsForAgents(given) {
    const { threadsByAgentId, deletedThreadIds } = get();
    const left = Object.entries(without(given, '')).map(([agentId, threads]) => [
      agentId,
      threads.filter((thread) => isRecord(thread) && !deletedThreadIds.includes(thread.id)),
    ]);
    if (left.length > 0) set({ threadsByAgentId: { ...threadsByAgentId, ...Object.fromEntries(left) } });
  },
  addDeletedThreads: (threadIds) =>
    set(({ deletedThreadIds }) => ({ deletedThreadIds: [...deletedThreadIds, ...threadIds] })),

  registerRelationshipMatchChatSession(sessionId) {
    const sessions = get().relationshipMatchChatSessions;
    if (!sessionId || sessions[sessionId]) return;
    set({ relationshipMatchChatSessions: { ...sessions, [sessionId]: {} } });
  },
  setRelationshipMatchChatSessionThread(sessionId, assetId, thread) {
    const sessions = get().relationshipMatchChatSessions;
    const session = sessions[sessionId];
    if (!session || !assetId || !thread.threadId) return;
    set({ relationshipMatchChatSessions: { ...sessions, [sessionId]: { ...session, [assetId]: thread } } });
  },
  clearRelationshipMatchChatSessionThread(sessionId, assetId) {
    const sessions = get().relationshipMatchChatSessions;
    const session = sessions[sessionId];
    if (!session?.[assetId]) return;
    set({ relationshipMatchChatSessions: { ...sessions, [sessionId]: without(session, assetId) } });
  },
  clearRelationshipMatchChatSession(sessionId) {
    const sessions = get().relationshipMatchChatSessions;
    if (sessions[sessionId]) set({ relationshipMatchChatSessions: without(sessions, sessionId) });
  },

  setBaziFocusForAgent(agentId, focus) {
    if (!agentId) return;
    set({ baziFocusByAgentId: withFocus(get().baziFocusByAgentId, agentId, focus) });
    void get().saveBaziFocus();
  },
  setBaziFocusForThread(threadId, focus) {
    if (!threadId) return;
    set({ baziFocusByThreadId: withFocus(get().baziFocusByThreadId, threadId, focus) });
    void get().saveBaziFocus();
  },

  changeBaziFocus(profileId, focus = NO_FOCUS) {
    const { baziFocusByAgentId, baziFocusByThreadId, setBaziFocusForAgent, setBaziFocusForThread } = get();
    const keysOf = (focuses: ById<BaziFocus>) =>
      Object.keys(focuses).filter((key) => focuses[key]?.profileIdName?.id === profileId);
    keysOf(baziFocusByAgentId).forEach((agentId) => setBaziFocusForAgent(agentId, focus));
    keysOf(baziFocusByThreadId).forEach((threadId) => setBaziFocusForThread(threadId, focus));
  },

  clearAllData() {
    set(nothingOfAnyUser());
    void get().saveBaziFocus();
  },

  async initBaziFocus() {
    const before = get();
    const stored = await loadBaziFocusFromCache<BaziFocus>();
    for (const field of ['baziFocusByAgentId', 'baziFocusByThreadId'] as const) {
      // What was chosen, or cleared by a sign-out, while the stored focus was being read is newer.
      const isUntouched = get()[field] === before[field];
      if (isUntouched && Object.keys(stored[field]).length > 0) set({ [field]: stored[field] });
    }
  },
  saveBaziFocus: () => saveBaziFocusToCache(get().baziFocusByAgentId, get().baziFocusByThreadId),
}));

const withFocus = (focuses: ById<BaziFocus>, id: string, focus?: BaziFocus | null): ById<BaziFocus> =>
  focus
    ? { ...focuses, [id]: { profileIdName: focus.profileIdName, birthDate: focus.birthDate } }
    : without(focuses, id);

function without<T>(record: ById<T>, id: string): ById<T> {
  const { [id]: _, ...others } = record;
  return others;
}
