import type { Profile } from '@/profiles/types';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import type { ProfileResources } from '@/chart/inChat/useProfileResource';
import { QUILMAR_AGENT_ID } from '../AgentIds';
import type { ChatEntryIntent } from '../ChatEntryIntent';
import type { ChatWorld } from '../ChatWorld';
import { changeMessages, setReply, type Conversation } from '../Conversation';
import { logFailure } from '@/core/logs/logFailure';
import type { ComposerReset } from '../flow/question';
import type { ChatScreenPort } from '../ports';
import { rowText, type Rows } from '../rows';
import type { Agent, AgentThread } from '../types';
import { isPlainThread } from '../threadLists';
import { topicOf, topicTag } from '../threads/topic';
import { threadlessQuestions } from '../unsent/unsentQuestions';
import { useAgentsStore } from '../useAgentsStore';
import { rewriteEntry } from './shownEntry';

interface ChatEntryParts {
  conversation: Conversation;
  world: ChatWorld;
  screen: Pick<ChatScreenPort, 'getText' | 'setText' | 'focusField'>;
  threads: { createDailyChat(): void; handleSend(text: string): Promise<boolean> };
  /** Of the profiles that the conversation mentions. */
  profiles: ProfileResources;
  /** Nothing is under way that a question would disturb. */
  isFree(): boolean;
}

/**
 * Does what the screen that opened the chat has asked for: shows the right thread, and puts a question into the text
 * field or sends it. Each request is taken out of the entry as it is done, so that coming back doesn't repeat it.
 */
export class ChatEntry {
  private readonly stopWatching: () => void;
  private isAutoSending = false;

  constructor(private readonly parts: ChatEntryParts) {
    this.stopWatching = parts.conversation.subscribe(() => void this.sendWaitingQuestion());
  }

  dispose(): void {
    this.stopWatching();
  }

  /** Once, when the screen opens. */
  async chooseThread(): Promise<void> {
    const { conversation, threads } = this.parts;
    const { entry, agentId } = conversation.getState();
    if (!agentId) return;
    if (entry.newChat) {
      if (isAboutSomething(entry)) this.showNoThread();
      else threads.createDailyChat();
      conversation.setState({ isLoading: false });
      return this.rewrite({ newChat: false });
    }
    if (entry.threadId) return this.showThread(entry.threadId);
    if (entry.source === 'daily_guidance' || entry.source === 'relationship_match')
      return this.showNoThread();

    if (threadlessQuestions(agentId, topicTag(topicOf(entry))).length > 0) return threads.createDailyChat();
    const profileId = entry.source === 'profile' ? useProfilesDashboard.getState().profileUserId.id : null;
    const thread = profileId ? await this.findThreadAbout(profileId) : this.ownThreads().find(isPlainThread);
    // Whoever has asked something meanwhile stays with it.
    const { threadId, isSending } = conversation.getState();
    if (threadId || isSending) return;
    if (thread?.id) this.showThread(thread.id);
    else conversation.setState({ isLoading: false });
  }

  /** Each time the screen comes to the front with somebody signed in. */
  takeRequests(): void {
    const { conversation, screen } = this.parts;
    this.adoptNewerRequests();
    const { entry } = conversation.getState();
    if (entry.initialProfile) {
      conversation.setState({ selectedProfiles: [entry.initialProfile] });
      if (entry.source === 'shortcut') screen.setText('');
      this.rewrite({ initialProfile: undefined });
    }
    // The composer opens the skill, and tells when it has.
    if (entry.skillId?.trim()) return;
    const text = promptOf(entry);
    if (!text) return;

    this.rewrite({ content: '' });
    if (entry.source === 'daily_guidance') {
      this.clearComposer();
      conversation.setState({ waitingQuestion: text });
      return;
    }
    screen.setText(text);
    if (entry.source === 'profile') screen.focusField();
  }

  /** Name and pictures as the server has them now. */
  onAgentRefreshed(agent: Agent): void {
    if (agent.id === this.parts.conversation.getState().agentId) this.rewrite(agent);
  }

  readonly onShortcutSkillConsumed = (): void => this.rewrite({ skillId: '', content: '' });

  /**
   * With a question that is on its way; what it was about is no longer to be asked. It may have been a ready-made one, or an
   * earlier one that is sent again: what is being written meanwhile stays.
   */
  readonly clearSelectedProfilesAndInput = (question: Rows, reset?: ComposerReset): void => {
    const { conversation, screen, profiles } = this.parts;
    const written = screen.getText().trim();
    if (question.some((row) => rowText(row).trim().endsWith(written))) screen.setText('');
    const isSent = ({ id }: Profile) => question.some(({ resource }) => resource?.id === id);
    const { selectedProfiles } = conversation.getState();
    // Their cards show without a network, too.
    for (const profile of selectedProfiles.filter(isSent)) profiles.set(profile.id, profile);
    conversation.setState({ selectedProfiles: selectedProfiles.filter((profile) => !isSent(profile)) });
    if (!reset) return;
    const done = { threadId: reset.threadId, source: undefined, content: '', newChat: false };
    if ('clearPendingDailyGuidance' in reset) this.rewrite({ ...done, dailyGuidance: undefined });
    else this.rewrite({ ...done, relationshipMatch: undefined });
  };

  readonly onRemoveRelationshipMatch = (assetId: string): void => {
    const { entry, isSending } = this.parts.conversation.getState();
    const match = entry.relationshipMatch;
    if (isSending || !assetId.trim() || entry.source !== 'relationship_match' || match?.assetId !== assetId)
      return;
    const session = match.entrySessionId.trim();
    if (session) useAgentsStore.getState().clearRelationshipMatchChatSessionThread(session, assetId);
    this.rewrite({ source: undefined, content: '', newChat: false, relationshipMatch: undefined });
  };

  /** For the screen that takes the place of this one. */
  askForNewChat(): void {
    this.rewrite({ threadId: '', content: '', newChat: true, withoutUnsent: true });
    useAgentsStore.getState().updateAgentChatUserId(this.parts.conversation.getState().entry);
  }

  private rewrite(changes: Partial<ChatEntryIntent>): void {
    rewriteEntry(this.parts.conversation, changes);
  }

  /** A screen above may have come back here with a new question in place of opening another chat. */
  private adoptNewerRequests() {
    const { conversation } = this.parts;
    const { entry, agentId, threadId } = conversation.getState();
    const newest = useAgentsStore.getState().agentChatUserId;
    const isForThisThread = newest.id === agentId && !newest.newChat && (newest.threadId ?? '') === threadId;
    const asksForMore = Boolean(newest.content || newest.skillId || newest.initialProfile);
    if (newest !== entry && isForThisThread && asksForMore) conversation.setState({ entry: newest });
  }

  private async sendWaitingQuestion(): Promise<void> {
    const { conversation, world, threads, profiles, isFree } = this.parts;
    const { waitingQuestion, entry } = conversation.getState();
    if (!waitingQuestion || this.isAutoSending) return;
    if (entry.source !== 'daily_guidance') return conversation.setState({ waitingQuestion: '' });
    // A sign-out frees what was held up: it would be asked in the name of whoever signs in next.
    if (entry.newChat || !isFree() || !world.userId()) return;

    this.isAutoSending = true;
    const { profile, profileId = '' } = entry.dailyGuidance ?? {};
    if (profile && profile.id === profileId.trim()) profiles.set(profile.id, profile);
    this.clearComposer();
    conversation.setState({ isSending: true });
    try {
      await threads.handleSend(waitingQuestion);
    } catch (failure) {
      logFailure('[agentChat] daily guidance question failed:', failure);
    } finally {
      // Whatever became of it: it may have reached the agent, and is never sent again by itself.
      this.isAutoSending = false;
      conversation.setState({ isSending: false, waitingQuestion: '' });
    }
  }

  private clearComposer() {
    this.parts.screen.setText('');
    this.parts.conversation.setState({ selectedProfiles: [] });
  }

  private showThread(threadId: string) {
    this.parts.conversation.setState({ threadId });
  }

  private showNoThread() {
    const { conversation } = this.parts;
    conversation.setState({ threadId: '', threadStatus: 'IDLE', isLoading: false });
    changeMessages(conversation, (messages) => (messages.length > 0 ? [] : messages));
    setReply(conversation, { thinking: 'end' });
  }

  private ownThreads = (): readonly AgentThread[] =>
    useAgentsStore.getState().threadsByAgentId[this.parts.conversation.getState().agentId] ?? [];

  private async findThreadAbout(profileId: string): Promise<AgentThread | undefined> {
    const known = this.ownThreads().find(({ tags }) => tags?.includes(profileId));
    if (known) return known;
    const { world } = this.parts;
    const userId = world.userId();
    const found = await world.calls
      .searchAgentThreads({
        filter: { agentId: QUILMAR_AGENT_ID, tags: { $eq: profileId } },
        pagination: { offset: 0, limit: 1 },
        sort: [{ field: 'updatedAt', order: -1 }],
      })
      .catch(() => null);
    const thread = found?.data?.results?.[0];
    if (!thread?.id || world.userId() !== userId) return undefined;
    const { threadsByAgentId, setThreadsForAgent } = useAgentsStore.getState();
    const others = (threadsByAgentId[QUILMAR_AGENT_ID] ?? []).filter(({ id }) => id !== thread.id);
    setThreadsForAgent(QUILMAR_AGENT_ID, [thread, ...others]);
    return thread;
  }
}

const isAboutSomething = ({ source }: ChatEntryIntent) =>
  source === 'profile' || source === 'daily_guidance' || source === 'relationship_match';

/** The results of a match and the daily guidance show a short text, and ask with a longer one. */
function promptOf({ source, content, dailyGuidance, relationshipMatch }: ChatEntryIntent): string {
  if (!content) return '';
  const prompt =
    (source === 'relationship_match' && relationshipMatch?.prompt) ||
    (source === 'daily_guidance' && dailyGuidance?.prompt) ||
    '';
  return prompt.trim() || content;
}
