// What the user has chosen so far for a new match.
import { buildRelationMatchRequest, getMaximumProfileCount, rolesFor } from '../matchForm';
import type { RelationMatchType, RelationRole } from '../types';

export interface MatchDraft<Person extends { id: string }> {
  type: RelationMatchType;
  /** In the order of their places. */
  people: readonly Person[];
  roles: ReadonlyMap<string, RelationRole>;
}

/** Roles of one kind of relation mean nothing in another. */
export function chooseType<P extends { id: string }>(
  draft: MatchDraft<P>,
  type: RelationMatchType,
): MatchDraft<P> {
  if (type === draft.type) return draft;
  return { type, people: draft.people.slice(0, getMaximumProfileCount(type)), roles: new Map() };
}

/** Who stays keeps their role. */
export function choosePeople<P extends { id: string }>(
  draft: MatchDraft<P>,
  chosen: readonly P[],
): MatchDraft<P> {
  const isFirst = ({ id }: P, index: number) => chosen.findIndex((one) => one.id === id) === index;
  const distinct = chosen.filter((person, index) => person.id && isFirst(person, index));
  const people = distinct.slice(0, getMaximumProfileCount(draft.type));
  const roles = [...draft.roles].filter(([id]) => people.some((person) => person.id === id));
  return { ...draft, people, roles: new Map(roles) };
}

export const removePerson = <P extends { id: string }>(draft: MatchDraft<P>, id: string): MatchDraft<P> =>
  choosePeople(
    draft,
    draft.people.filter((person) => person.id !== id),
  );

/** Nobody has the same role as another: in a family the other one loses it, at work the two take turns. */
export function chooseRole<P extends { id: string }>(
  draft: MatchDraft<P>,
  id: string,
  role: RelationRole,
): MatchDraft<P> {
  if (!rolesFor(draft.type).includes(role)) return draft;
  const others = draft.people.filter((person) => person.id !== id);
  const roles = new Map(draft.roles);
  for (const other of others) {
    if (draft.type === 'leader_subordinate')
      roles.set(other.id, role === 'leader' ? 'subordinate' : 'leader');
    else if (roles.get(other.id) === role) roles.delete(other.id);
  }
  return { ...draft, roles: roles.set(id, role) };
}

export const requestOf = ({ type, people, roles }: MatchDraft<{ id: string }>) =>
  buildRelationMatchRequest({
    relationType: type,
    profileIds: people.map(({ id }) => id),
    roles: people.map(({ id }) => roles.get(id)),
  });
