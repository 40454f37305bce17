import { createStore, type StoreApi } from 'zustand/vanilla';
import { focusOn, type BaziFocus } from '@/chart/inChat/BaziFocus';
import { requestProfile } from '@/chart/inChat/profileRequestCache';
import type { ProfileResources } from '@/chart/inChat/useProfileResource';
import { LatestRun } from '@/core/util/LatestRun';
import { listenForReturn } from '@/core/util/listenForReturn';
import { watchProfiles } from '@/profiles/profileChanges';
import type { Profile } from '@/profiles/types';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import { QUILMAR_AGENT_ID } from '../AgentIds';
import type { Conversation, ConversationState } from '../Conversation';
import { findThread, isPlainThread } from '../threadLists';
import type { AgentThread } from '../types';
import { NO_FOCUS, useAgentsStore, type BaziFocus as StoredFocus } from '../useAgentsStore';

/** Whose chart the conversation is about, and where that is known from. */
export interface FocusState {
  /** By thread: what the user chose here, or took away. */
  chosen: Readonly<Record<string, StoredFocus>>;
  /** What the thread or the daily guidance is about by itself. */
  byItself: BaziFocus | null;
}

/** Stands for the thread while there is none. */
const NO_THREAD = 'daily';

export class ChartFocus {
  readonly state: StoreApi<FocusState> = createStore(() => ({ chosen: {}, byItself: null }));
  private readonly lookups = new LatestRun();
  private readonly stopWatching: (() => void)[];
  private seen: readonly unknown[] = [];

  constructor(
    private readonly conversation: Conversation,
    private readonly profiles: ProfileResources,
  ) {
    this.stopWatching = [
      conversation.subscribe(this.follow),
      useAgentsStore.subscribe(this.follow),
      listenForReturn(this.followAnew),
      watchProfiles((id, profile) => {
        profiles.set(id, profile ?? null);
        // A choice for a thread is kept up to date where it is stored.
        const { [NO_THREAD]: chosen } = this.state.getState().chosen;
        if (chosen?.profileIdName?.id === id) this.choose(profile && focusOn(profile));
        this.followAnew();
      }),
    ];
    this.follow();
  }

  dispose(): void {
    this.stopWatching.forEach((stop) => stop());
    this.lookups.end();
  }

  /** Without a focus it is taken away; what the conversation is about by itself stays. */
  readonly choose = (focus: StoredFocus = NO_FOCUS): void => {
    const { threadId } = this.conversation.getState();
    if (threadId) useAgentsStore.getState().setBaziFocusForThread(threadId, focus);
    this.keep(focus);
  };

  private keep(focus: StoredFocus) {
    const key = focusKey(this.conversation.getState());
    this.state.setState(({ chosen }) => ({ chosen: { ...chosen, [key]: focus } }));
  }

  private readonly followAnew = () => {
    this.seen = [];
    this.follow();
  };

  private readonly follow = () => {
    const conversation = this.conversation.getState();
    const { threadsByAgentId, baziFocusByThreadId, baziFocusByAgentId } = useAgentsStore.getState();
    const { agentId, threadId, entry } = conversation;
    const thread = findThread(agentId, threadId);
    // Messages come in many times a second, and change none of this.
    const now = [
      threadId,
      thread,
      threadsByAgentId[agentId],
      baziFocusByThreadId[threadId],
      baziFocusByAgentId[agentId],
      entry.source,
      entry.dailyGuidance,
    ];
    if (now.every((one, index) => one === this.seen[index]) && this.seen.length > 0) return;
    this.seen = now;
    this.takeAlong(threadId);
    this.adoptStored(conversation);
    void this.findByItself(conversation, thread);
  };

  /** A thread is made with its first question: what was chosen before it was there is meant for it. */
  private takeAlong(threadId: string) {
    const { [NO_THREAD]: chosenBefore, ...chosen } = this.state.getState().chosen;
    if (!threadId || !chosenBefore) return;
    this.state.setState({ chosen });
    this.choose(chosenBefore);
  }

  private adoptStored(conversation: ConversationState) {
    const { threadId } = conversation;
    const known = remembered(conversation);
    const stored = storedFocus(conversation, known);
    const { chosen } = this.state.getState();
    // What stands there for the thread is as new as the choice, or newer.
    if (!stored || !threadId || (!known.ofThread && chosen[focusKey(conversation)])) return;
    this.keep(stored);
    if (!known.ofThread) useAgentsStore.getState().setBaziFocusForThread(threadId, stored);
  }

  private async findByItself({ agentId, entry }: ConversationState, thread: AgentThread | undefined) {
    const isCurrent = this.lookups.begin();
    const show = (profile: Profile | null | undefined) =>
      this.state.setState({ byItself: (profile && focusOn(profile)) ?? null });
    if (agentId !== QUILMAR_AGENT_ID) return show(null);

    const guidance = entry.source === 'daily_guidance' ? entry.dailyGuidance : undefined;
    const guidedId = guidance?.profileId.trim();
    if (guidedId) {
      if (guidance?.profile?.id === guidedId && !this.profiles.has(guidedId))
        this.profiles.set(guidedId, guidance.profile);
      if (this.profiles.has(guidedId)) return show(this.profiles.get(guidedId));
    }
    const isTopic = Boolean(thread?.tags?.length);
    const id = isTopic && thread?.resources?.find(({ type }) => type === 'PROFILE')?.id;
    if (!id) return show(null);
    if (this.profiles.has(id)) return show(this.profiles.get(id));

    const profile = await requestProfile(id);
    if (!isCurrent()) return;
    if (profile) this.profiles.set(id, profile);
    show(profile);
  }
}

type Place = Pick<ConversationState, 'agentId' | 'threadId' | 'entry'>;

/** What the app remembers of the focus, apart from this screen. */
interface Remembered {
  ofThread?: StoredFocus;
  ofAgent?: StoredFocus;
  threads?: readonly AgentThread[];
}

export function remembered({ agentId, threadId }: Place): Remembered {
  const { threadsByAgentId, baziFocusByThreadId, baziFocusByAgentId } = useAgentsStore.getState();
  return {
    ofThread: baziFocusByThreadId[threadId],
    ofAgent: baziFocusByAgentId[agentId],
    threads: threadsByAgentId[agentId],
  };
}

/** What the screen makes of it. */
export function readFocus(place: Place, { chosen, byItself }: FocusState, known = remembered(place)) {
  const own = chosen[focusKey(place)];
  const stored = storedFocus(place, known);
  const active = own?.profileIdName ?? stored?.profileIdName ?? byItself?.profileIdName ?? null;
  return {
    own,
    /** Complete, or nothing. */
    chosenHere:
      own?.profileIdName && own.birthDate
        ? { ...own, profileIdName: own.profileIdName, birthDate: own.birthDate }
        : null,
    byItself,
    isFocused: isComplete(own) || byItself !== null || isComplete(stored),
    active,
    /** Whom the second page shows. */
    shown: own?.profileIdName ?? byItself?.profileIdName ?? null,
  };
}

const isComplete = (focus: StoredFocus | undefined) => Boolean(focus?.profileIdName && focus.birthDate);

/** Whom the empty chat greets about, and whose name a new thread may carry. */
export function defaultProfileName(
  { entry }: Pick<ConversationState, 'entry'>,
  { own, byItself }: Pick<ReturnType<typeof readFocus>, 'own' | 'byItself'>,
  mainProfileName = '',
): string {
  const focusNames = [own?.profileIdName?.name, byItself?.profileIdName.name];
  const names =
    entry.source === 'profile'
      ? [useProfilesDashboard.getState().profileUserId.nickname, ...focusNames, mainProfileName]
      : [mainProfileName, ...focusNames];
  return names.find(Boolean) ?? '';
}

const focusKey = ({ threadId }: Pick<ConversationState, 'threadId'>) => threadId || NO_THREAD;

/** The agent's own focus counts in its one plain thread. */
function storedFocus({ threadId, entry }: Place, { ofThread, ofAgent, threads = [] }: Remembered) {
  const plain = threads.filter(isPlainThread);
  const isOnlyPlain = plain.length === 1 && plain[0]?.id === threadId;
  return ofThread ?? (entry.source !== 'profile' && isOnlyPlain ? ofAgent : undefined);
}
