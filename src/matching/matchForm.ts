// Who can be compared with whom, and as what.
import {
  FAMILY_ROLES,
  LEADER_SUBORDINATE_ROLES,
  RELATION_TYPES,
  type RelationMatchForm,
  type RelationMatchRequest,
  type RelationMatchType,
  type RelationRole,
} from './types';

/**
 * Several can apply at once. They are reported in a fixed order: number of people, repeated
 * people, then roles.
 */
export type RelationMatchFormError =
  | 'too_few_profiles'
  | 'too_many_profiles'
  | 'duplicate_profiles'
  | 'roles_required'
  | 'invalid_role'
  | 'duplicate_roles'
  | 'leader_subordinate_roles_required';

/**
 * Makes a type guard from a list. The value may be anything, and null or a number simply matches
 * no entry.
 */
const isOneOf =
  <T extends string>(list: readonly T[]) =>
  (value: unknown): value is T =>
    list.some((entry) => entry === value);

export const isRelationType = isOneOf(RELATION_TYPES);
export const isFamilyRole = isOneOf(FAMILY_ROLES);
export const isLeaderSubordinateRole = isOneOf(LEADER_SUBORDINATE_ROLES);
/**
 * Accepts a role from either list, so it doesn't tell whether the role suits a given relation;
 * roleErrors checks that through rolesFor.
 */
export const isRelationRole = isOneOf([...FAMILY_ROLES, ...LEADER_SUBORDINATE_ROLES]);

/**
 * Follows from rolesFor, so giving a relation roles there also makes them required here. An
 * unknown type needs none.
 */
export const requiresRoleSelection = (type: string): boolean => rolesFor(type).length > 0;
export const supportsThreeProfiles = (type: string): boolean =>
  type === 'friend' || type === 'business_partner';
/**
 * An unknown type gets the stricter limit of 2.
 */
export const getMaximumProfileCount = (type: string): number => (supportsThreeProfiles(type) ? 3 : 2);

/** The roles that people choose from; none where all are equals. */
export function rolesFor(type: string): readonly RelationRole[] {
  if (type === 'family') return FAMILY_ROLES;
  return type === 'leader_subordinate' ? LEADER_SUBORDINATE_ROLES : [];
}

/** Finds everything that is wrong, not just the first fault. */
export function validateRelationMatchForm(form: RelationMatchForm) {
  // Counting starts after the empty places are gone: [' ', ' a', 'b '] is two people, 'a' and 'b'.
  const people = peopleOf(form);
  const profileIds = people.map(({ profileId }) => profileId);
  const errors: RelationMatchFormError[] = [];
  if (people.length < 2) errors.push('too_few_profiles');
  if (people.length > getMaximumProfileCount(form.relationType)) errors.push('too_many_profiles');
  if (hasRepeats(profileIds)) errors.push('duplicate_profiles');
  if (requiresRoleSelection(form.relationType)) {
    errors.push(
      ...roleErrors(
        form.relationType,
        people.map(({ role }) => role),
      ),
    );
  }
  return { valid: errors.length === 0, errors, profileIds };
}

function roleErrors(
  type: RelationMatchType,
  roles: readonly (RelationRole | undefined)[],
): RelationMatchFormError[] {
  // Ends here because a gap would also count as an invalid role, and two gaps as duplicates. An
  // empty list has no gap and goes on: it passes the next two checks, and only leader_subordinate
  // still reports an error.
  if (roles.includes(undefined)) return ['roles_required'];
  const allowed = rolesFor(type);
  const errors: RelationMatchFormError[] = [];
  if (!roles.every((role) => role !== undefined && allowed.includes(role))) errors.push('invalid_role');
  if (hasRepeats(roles)) errors.push('duplicate_roles');
  // Worked out for every type but used for one. Two leaders give both duplicate_roles and
  // leader_subordinate_roles_required, as the subordinate role is absent.
  const isOneMissing = !LEADER_SUBORDINATE_ROLES.every((role) => roles.includes(role));
  if (type === 'leader_subordinate' && isOneMissing) errors.push('leader_subordinate_roles_required');
  return errors;
}

/** The body of the call that creates the match; none while the form has faults. */
export function buildRelationMatchRequest(form: RelationMatchForm): {
  /**
   * True exactly when `request` is not null, and `errors` is empty then.
   */
  valid: boolean;
  request: RelationMatchRequest | null;
  errors: RelationMatchFormError[];
} {
  const { valid, errors, profileIds } = validateRelationMatchForm(form);
  if (!valid) return { valid, request: null, errors };
  const { relationType } = form;
  if (!requiresRoleSelection(relationType)) {
    // These are the trimmed ids from the validation, without the gaps. Roles left in the form from
    // another relation are not sent.
    return { valid, request: { relationType, profileIds }, errors };
  }
  // After a successful validation each person has a role, so nobody is dropped; the check is what
  // lets the compiler see `role` as defined.
  const participants = peopleOf(form).flatMap(({ profileId, role }) => (role ? [{ profileId, role }] : []));
  return { valid, request: { relationType, participants }, errors };
}

/** Empty places of the form are left out, with their roles. */
const peopleOf = ({ profileIds, roles }: RelationMatchForm) =>
  profileIds
    .map((id, index) => ({ profileId: id?.trim() ?? '', role: roles?.[index] }))
    .filter(({ profileId }) => profileId !== '');

/**
 * A Set keeps equal values once: ['a', 'a'] shrinks from 2 to 1. Strings must match exactly, so
 * ids have to be trimmed beforehand. An empty list has no repeats.
 */
export const hasRepeats = (list: readonly unknown[]): boolean => new Set(list).size < list.length;
