// The order of profile lists: the user's own profile first, whatever the rest is sorted by.
import type { SearchSort } from '@/core/http/search';
import { SortOptionEnum, type Profile, type ProfileSortRule } from './types';

export const DEFAULT_PROFILE_SORT_RULE: ProfileSortRule = SortOptionEnum.CreatedAtDesc;

export function getPinnedProfileSortFromRule(rule?: ProfileSortRule): SearchSort[] {
  const pinned: SearchSort = { field: 'isDefault', order: -1 };
  if (!rule) return [pinned];
  const field = rule.replace('_desc', '').replace('_asc', '');
  return [pinned, { field, order: rule.endsWith('_desc') ? -1 : 1 }];
}

/** A copy with the default profile first and all others in their old order. */
export const pinDefaultProfile = <T extends Pick<Profile, 'isDefault'>>(profiles: readonly T[]): T[] => [
  ...profiles.filter((profile) => profile.isDefault),
  ...profiles.filter((profile) => !profile.isDefault),
];
