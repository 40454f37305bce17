import type { Profile } from '@/profiles/types';
import type { ConversationState } from '../Conversation';
import { uniqueId } from '../rows';
import type { ChatSendOptions } from '../sending';
import { findThread, threadHeading } from '../threadLists';
import type { AgentMessage, MessagePart, MessageResource } from '../types';

/** What a send carries besides its text decides what the conversation is called, and what the composer lets go. */
export interface SentSubject {
  heading: { threadTitle: string; isTopicThread: boolean };
  /** Also ends the entry to the chat that asked for this send. */
  reset?: ComposerReset;
  /** Shown with the asset of a match. */
  match?: { assetId: string; data: MessageResource['data'] };
}

export type ComposerReset =
  | { clearPendingDailyGuidance: true; dailyGuidanceProfileId: string; threadId: string }
  | { clearPendingRelationshipMatch: true; relationshipMatchAssetId: string; threadId: string };

export function subjectOf(
  { messages = [] }: ChatSendOptions,
  { agentId, entry }: Pick<ConversationState, 'agentId' | 'entry'>,
  threadId: string,
): SentSubject {
  const { source, dailyGuidance, relationshipMatch } = entry;
  const carries = (type: MessageResource['type'], id: string) =>
    messages.some(
      (part) => part.type === 'RESOURCE' && part.resource.type === type && part.resource.id === id,
    );

  if (source === 'relationship_match' && relationshipMatch && carries('ASSET', relationshipMatch.assetId)) {
    const { assetId, threadTitle, title, relationType, participants } = relationshipMatch;
    return {
      heading: { threadTitle: threadTitle || title || '', isTopicThread: true },
      reset: { clearPendingRelationshipMatch: true, relationshipMatchAssetId: assetId, threadId },
      match: { assetId, data: { assetType: 'RELATION_MATCH', title, relationType, participants } },
    };
  }
  if (source === 'daily_guidance' && dailyGuidance && carries('PROFILE', dailyGuidance.profileId)) {
    const { profileId, threadTitle } = dailyGuidance;
    return {
      heading: {
        threadTitle: threadTitle || findThread(agentId, threadId)?.title || '',
        isTopicThread: true,
      },
      reset: { clearPendingDailyGuidance: true, dailyGuidanceProfileId: profileId, threadId },
    };
  }
  return { heading: threadHeading(agentId, threadId) };
}

/** What goes along with the question, and then its text, if there is any. */
export function partsToSend(
  text: string,
  profiles: readonly Pick<Profile, 'id'>[],
  { messages }: ChatSendOptions,
): readonly MessagePart[] {
  const given: readonly MessagePart[] = messages?.length
    ? messages
    : [
        ...profiles
          .filter(({ id }) => !!id)
          .map(({ id }) => ({ type: 'RESOURCE', resource: { type: 'PROFILE', id } }) as const),
        { type: 'TEXT', text },
      ];
  return given.filter((part) => part.type === 'RESOURCE' || part.text.trim());
}

interface Question {
  text: string;
  parts: readonly MessagePart[];
  match?: SentSubject['match'];
  place: { agentId: string; threadId: string; userId: string };
  /** In milliseconds. The rows follow it one by one, for rows are put in order by their time. */
  sentAt: number;
}

/** The rows of a question as it leaves. The list tells turns apart by the form of their ids. */
export const questionRows = ({ text, parts, match, place, sentAt }: Question): AgentMessage[] =>
  parts.map((part, index) => ({
    ...place,
    clientId: uniqueId('local_user', place.threadId || 'new', sentAt, index + 1),
    createdAt: new Date(sentAt + index + 1).toISOString(),
    from: 'USER',
    ...(part.type === 'TEXT'
      ? { type: 'TEXT', content: part.text, text: part.text }
      : { type: 'RESOURCE', content: text, resource: withMatch(part.resource, match) }),
  }));

const withMatch = (resource: MessageResource, match: SentSubject['match']): MessageResource =>
  match && resource.type === 'ASSET' && resource.id === match.assetId
    ? { ...resource, data: match.data }
    : resource;
