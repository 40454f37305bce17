// What the cards in a conversation show of a match. A long conversation may hold many cards of one match: they share
// one request, and none is needed after that.
import { SingleFlights } from '@/core/util/singleFlight';
import { getRelationshipMatchAsset } from '../api/relationshipMatch';
import { requiresRoleSelection } from '../matchForm';
import type { RelationMatchListParticipant } from '../types';

export interface RelationshipMatchCard {
  title?: string;
  relationType?: string;
  participants: readonly Partial<RelationMatchListParticipant>[];
}

const known = new Map<string, RelationshipMatchCard>();
const requests = new SingleFlights<RelationshipMatchCard | undefined>();

/** Nothing when it can't be had; the next card asks again. */
export async function loadRelationshipMatchCard(assetId: string): Promise<RelationshipMatchCard | undefined> {
  return known.get(assetId) ?? requests.run(assetId, () => requestCard(assetId));
}

async function requestCard(assetId: string): Promise<RelationshipMatchCard | undefined> {
  try {
    const match = await getRelationshipMatchAsset(assetId);
    if (!match) return undefined;
    const { title, relationType, participants } = match.data;
    const card = { title, relationType, participants };
    known.set(assetId, card);
    return card;
  } catch {
    return undefined; // the card shows what it was given
  }
}

/** Whether something is missing that the card would show. */
export const isCardIncomplete = ({ relationType, participants }: RelationshipMatchCard): boolean =>
  !relationType ||
  participants.length === 0 ||
  participants.some(
    ({ zodiac, gender, genderLabel, birthday, birthYear, role, roleLabel }) =>
      !zodiac ||
      (gender === undefined && !genderLabel) ||
      (!birthday && birthYear === undefined) ||
      (requiresRoleSelection(relationType) && !role && !roleLabel),
  );
