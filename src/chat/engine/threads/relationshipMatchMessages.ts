import type { MessagePart } from '../types';

/** The first question about a match: the match, the people chosen with it, and the text. */
export const buildRelationshipMatchSendMessages = ({
  assetId,
  text,
  selectedProfiles,
}: {
  assetId: string;
  text: string;
  selectedProfiles: readonly WithId[];
}): MessagePart[] => [
  { type: 'RESOURCE', resource: { type: 'ASSET', id: assetId.trim() } },
  ...buildSelectedProfileResources(selectedProfiles).map((resource) => ({
    type: 'RESOURCE' as const,
    resource,
  })),
  { type: 'TEXT', text: text.trim() },
];

/** Each profile once, in the order of the list. */
export function buildSelectedProfileResources(profiles: readonly WithId[]) {
  const ids = new Set(profiles.map(({ id }) => String(id ?? '').trim()));
  return [...ids].filter(Boolean).map((id) => ({ type: 'PROFILE' as const, id }));
}

interface WithId {
  id?: string | number;
}
