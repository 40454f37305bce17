/*
 * Holds the validation and the request to the same rules: a faulty form must give exactly its
 * listed errors and no request, a good one the exact body.
 */
import { buildRelationMatchRequest, validateRelationMatchForm } from './matchForm';
import type { RelationMatchForm, RelationMatchType, RelationRole } from './types';

const form = (
  relationType: RelationMatchType,
  profileIds: RelationMatchForm['profileIds'],
  roles?: (RelationRole | undefined)[],
): RelationMatchForm => ({ relationType, profileIds, roles });

// The errors stand in the order in which the validation finds them. Ids are trimmed first, so 'a'
// and ' a ' are duplicates. An empty leader_subordinate form has nobody without a role, hence no
// roles_required, yet both of its roles are missing.
it.each([
  [form('lover', ['a', ' a ']), 'duplicate_profiles'],
  [form('lover', ['a', 'b', 'c']), 'too_many_profiles'],
  [form('friend', ['a', 'b', 'c', 'd']), 'too_many_profiles'],
  [form('family', []), 'too_few_profiles'],
  [form('leader_subordinate', []), 'too_few_profiles leader_subordinate_roles_required'],
  [form('family', ['a', 'b'], ['father', 'father']), 'duplicate_roles'],
  [form('family', ['a', 'b'], ['father', 'leader']), 'invalid_role'],
  [form('family', ['a', 'b', 'c'], ['father', 'mother', 'son']), 'too_many_profiles'],
  [
    form('leader_subordinate', ['a', 'b'], ['leader', 'leader']),
    'duplicate_roles leader_subordinate_roles_required',
  ],
  [form('leader_subordinate', ['a', 'b'], ['leader']), 'roles_required'],
])('finds all that is wrong with a form: %j', (given, errors) => {
  // toEqual compares the order as well, so moving a check in the validation breaks these rows.
  expect(validateRelationMatchForm(given).errors).toEqual(errors.split(' '));
  expect(buildRelationMatchRequest(given).request).toBeNull();
});

it('asks for a match of people with their own roles, and sends no role among equals', () => {
  // The first place is empty, and its role goes with it.
  const family = form('family', [' ', ' a', 'b '], ['son', 'father', 'daughter']);
  expect(buildRelationMatchRequest(family).request).toEqual({
    relationType: 'family',
    participants: [
      { profileId: 'a', role: 'father' },
      { profileId: 'b', role: 'daughter' },
    ],
  });
  // The gap is skipped, which leaves three people, the most that friends allow. The roles were
  // filled in but do not reach the request.
  const friends = form('friend', ['a', undefined, 'b', 'c'], ['father', 'mother', 'son', 'daughter']);
  expect(buildRelationMatchRequest(friends).request).toEqual({
    relationType: 'friend',
    profileIds: ['a', 'b', 'c'],
  });
});
