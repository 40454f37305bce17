import type { Profile } from '@/profiles/types';
import type { Agent, CalendarDay } from './types';

/**
 * What the next opening of the chat is to do. A screen writes it whole, with the record of the agent (at least id and
 * name), and then goes to the chat; the chat takes out what it has done.
 */
export interface ChatEntryIntent extends Partial<Agent> {
  nickname?: string;
  /** A question to begin with; empty for none. */
  content: string;
  /** A skill to open. */
  skillId?: string;
  /** The conversation to go on with. */
  threadId?: string;
  newChat?: boolean;
  /** The user has left a conversation for an empty one: what couldn't be sent there waits for the next opening. */
  withoutUnsent?: boolean;
  /** Where the chat was opened from, which decides how its thread is found. */
  source?: 'profile' | 'daily_guidance' | 'relationship_match' | 'shortcut';
  /** Goes along with the first question. */
  initialProfile?: Profile;
  /** With the source "daily_guidance". */
  dailyGuidance?: {
    profileId: string;
    date: CalendarDay;
    prompt: string;
    threadTitle: string;
    profile?: Profile;
  };
  /** With the source "relationship_match". */
  relationshipMatch?: {
    /** One for each visit to the matches; see `relationshipMatchChatSessions` of the agents store. */
    entrySessionId: string;
    assetId: string;
    title: string;
    relationType: string;
    participants: MatchParticipant[];
    prompt: string;
    threadTitle: string;
  };
}

export interface MatchParticipant {
  profileId?: string;
  profileName?: string;
  role?: string;
  roleLabel?: string;
  zodiac?: string;
  gender?: number;
  genderLabel?: string;
  birthday?: string;
  birthYear?: number;
}
