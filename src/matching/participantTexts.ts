import type { Lookup } from '@/i18n/textLookup';
import { getRelationshipMatchGenderKey } from './inChat/relationshipMatchChatAttachmentUtils';
import { isRelationRole, requiresRoleSelection } from './matchForm';

/** Empty when nothing is known. */
export function genderText(person: { gender?: number; genderLabel?: string }, t: Lookup): string {
  const key = getRelationshipMatchGenderKey(person);
  const label = person.genderLabel?.trim() ?? '';
  return key ? t(`home:reports.gender.${key}`, { defaultValue: label || key }) : label;
}

/** Only where people have chosen their roles: among equals these are numbers. */
export function roleText(
  { role = '', roleLabel = '' }: { role?: string; roleLabel?: string },
  relationType: string,
  t: Lookup,
): string {
  if (!requiresRoleSelection(relationType)) return '';
  const written = roleLabel.trim() || role;
  const key = roleTextKey(role);
  return key ? t(key, { defaultValue: written }) : written;
}

/** None for the numbers that stand for roles among equals. */
export const roleTextKey = (role: string | undefined): string | undefined =>
  isRelationRole(role)
    ? `relationship_match:roles.${role.replace(/_(.)/, (_, letter: string) => letter.toUpperCase())}`
    : undefined;
