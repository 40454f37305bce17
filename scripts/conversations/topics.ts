import type { ChatEntryIntent } from '../../src/chat/engine/ChatEntryIntent';
import type { Profile } from '../../src/profiles/types';
import { REPEATED } from './checks';

const [mei, jun] = [{ id: 'mei' }, { id: 'jun' }] as [Profile, Profile];

/** Who may go along with a question. */
export const COMPANIES: readonly (readonly Profile[])[] = [[], [], [mei], [jun], [mei, jun]];

/** What other screens open a chat about. The reading of a day asks its question by itself. */
export const TOPICS = [
  {
    source: 'daily_guidance',
    content: REPEATED,
    dailyGuidance: {
      profileId: mei.id,
      date: { year: 2026, month: 6, day: 1 },
      prompt: REPEATED,
      threadTitle: '',
    },
  },
  {
    source: 'relationship_match',
    relationshipMatch: {
      entrySessionId: 'visit',
      assetId: 'match',
      title: '',
      relationType: 'lover',
      participants: [],
      prompt: '',
      threadTitle: '',
    },
  },
  { source: 'profile' },
] as const satisfies Partial<ChatEntryIntent>[];
