// What a chat was opened about. Its first question goes to a thread of that topic, and takes the topic along.
import type { Profile } from '@/profiles/types';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import type { ChatEntryIntent } from '../ChatEntryIntent';
import type { MessagePart } from '../types';
import { buildRelationshipMatchSendMessages } from './relationshipMatchMessages';
import { buildDailyGuidanceThreadTag, buildRelationshipMatchThreadTag } from './threadTags';

export interface Topic {
  isProfile: boolean;
  guidance?: ChatEntryIntent['dailyGuidance'];
  match?: ChatEntryIntent['relationshipMatch'];
}

/** To be read afresh for each question: what has been asked about is taken out of the entry. */
export function topicOf({ source, dailyGuidance, relationshipMatch }: ChatEntryIntent): Topic {
  return {
    isProfile: source === 'profile',
    guidance: source === 'daily_guidance' && dailyGuidance?.profileId.trim() ? dailyGuidance : undefined,
    match:
      source === 'relationship_match' && relationshipMatch?.assetId.trim() ? relationshipMatch : undefined,
  };
}

/** Tells conversations apart that have no thread yet. Empty for a plain chat. */
export function topicTag({ isProfile, guidance, match }: Topic): string {
  if (guidance) return buildDailyGuidanceThreadTag(guidance.profileId, guidance.date);
  if (match) return buildRelationshipMatchThreadTag(match.assetId);
  return (isProfile && useProfilesDashboard.getState().profileUserId.id) || '';
}

/** Nothing where the question goes as it is. */
export function messagesAbout(
  { guidance, match }: Topic,
  text: string,
  selectedProfiles: readonly Profile[],
): MessagePart[] | undefined {
  if (match) return buildRelationshipMatchSendMessages({ assetId: match.assetId, text, selectedProfiles });
  if (!guidance) return undefined;
  return [
    { type: 'RESOURCE', resource: { type: 'PROFILE', id: guidance.profileId } },
    { type: 'TEXT', text },
  ];
}
