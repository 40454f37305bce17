import type { Href } from 'expo-router';
import { createStore } from 'zustand/vanilla';
import { QUILMAR_AGENT_ID } from '@/chat/engine/AgentIds';
import type { ChatEntryIntent, MatchParticipant } from '@/chat/engine/ChatEntryIntent';
import { resolveChatAgent } from '@/chat/engine/resolveChatAgent';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { logFailure } from '@/core/logs/logFailure';
import { useAuthStore } from '@/core/session/useAuthStore';
import { LatestRun } from '@/core/util/LatestRun';
import i18n from '@/i18n/i18n';
import ToastManager from '@/ui/overlay/ToastManager';

/** What has to be known of a match to ask about it. The list and the report both do. */
export interface AskableMatch {
  id: string;
  name?: string;
  data: { title?: unknown; relationType: string; participants: readonly MatchParticipant[] };
}

interface Parts {
  /** The visit to the matches; empty outside of one. */
  sessionId: string;
  push(route: Href): void;
}

const NOTHING = { isOpeningChat: false, openingAssetId: '' };

/** The way from a match to the conversation about it, for one screen. */
export class RelationshipMatchChatOpening {
  readonly state = createStore<typeof NOTHING>()(() => NOTHING);
  private readonly runs = new LatestRun();
  private isInFront = false;

  constructor(private readonly parts: Parts) {}

  comeToFront(): void {
    this.isInFront = true;
  }

  /** Whatever is still under way must not move people off the screen that they have gone to. */
  leaveFront(): void {
    this.isInFront = false;
    this.runs.end();
    this.state.setState(NOTHING);
  }

  /** Guests sign in on the way; the report then opens the chat by itself. From the report the chat leads back there. */
  openChat = async (match: AskableMatch, { origin }: { origin?: 'report' | 'list' } = {}): Promise<void> => {
    if (!this.isInFront || this.state.getState().isOpeningChat) return;
    const { sessionId, push } = this.parts;
    const { isAuthenticated, setLoginRedirectBackURL } = useAuthStore.getState();
    if (!isAuthenticated) {
      void setLoginRedirectBackURL(`/relationship/${encodeURIComponent(match.id)}?mode=ai`);
      return push('/(auth)/login');
    }

    const isCurrent = this.runs.begin();
    this.state.setState({ isOpeningChat: true, openingAssetId: match.id });
    try {
      const agent = await resolveChatAgent(QUILMAR_AGENT_ID);
      if (!isCurrent()) return;
      if (!agent) throw new Error('There is no agent for the matches');
      useAgentsStore.getState().updateAgentChatUserId({ ...agent, ...entryFor(match, sessionId) });
      push({
        pathname: '/ai/reports/agentChat',
        params: {
          ...(origin === 'report' && { returnToRelationshipMatchId: match.id }),
          relationshipMatchChatSessionId: sessionId,
        },
      });
    } catch (error) {
      if (!isCurrent()) return;
      logFailure('[relationship] Failed to open the chat:', error);
      ToastManager.show(i18n.t('relationship_match:states.chatError'));
    }
    if (isCurrent()) this.state.setState(NOTHING);
  };
}

/** Goes on with the thread that the visit has for this match. Once a question was taken there it's an ordinary one. */
function entryFor(match: AskableMatch, sessionId: string): ChatEntryIntent {
  const thread = useAgentsStore.getState().relationshipMatchChatSessions[sessionId]?.[match.id];
  const isAccepted = Boolean(thread?.accepted);
  const prompt = i18n.t('relationship_match:result.aiPrompt');
  const title = titleOf(match);
  return {
    content: isAccepted ? '' : prompt,
    threadId: thread?.threadId ?? '',
    newChat: !thread,
    ...(!isAccepted && { source: 'relationship_match' }),
    relationshipMatch: {
      entrySessionId: sessionId,
      assetId: match.id,
      title,
      relationType: match.data.relationType,
      participants: match.data.participants.map(summaryOf),
      prompt,
      threadTitle: i18n.t('relationship_match:result.aiThreadTitle', { title }),
    },
  };
}

function titleOf({ name, data: { title, participants } }: AskableMatch): string {
  const names = participants.map(({ profileName }) => profileName?.trim()).filter(Boolean);
  const given = typeof title === 'string' ? title.trim() : '';
  return given || name?.trim() || names.join(i18n.t('relationship_match:list.nameSeparator'));
}

const SUMMARY = [
  'profileId',
  'profileName',
  'role',
  'roleLabel',
  'zodiac',
  'gender',
  'genderLabel',
  'birthday',
  'birthYear',
] as const;

/** A report knows much more of each of them. */
const summaryOf = (participant: MatchParticipant): MatchParticipant =>
  Object.fromEntries(
    SUMMARY.filter((field) => participant[field] !== undefined).map((field) => [field, participant[field]]),
  );
