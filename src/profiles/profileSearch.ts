import { escapeRegExp, type SearchQuery } from '@/core/http/search';
import { DEFAULT_PROFILE_SORT_RULE, getPinnedProfileSortFromRule } from './profileList';
import type { ProfileSortRule } from './types';

export const PROFILE_SEARCH_PAGE_SIZE = 20;

/** One page of the profiles whose name contains the text; of all of them without a text. */
export function buildProfilesPayload({
  searchText = '',
  sortRule = DEFAULT_PROFILE_SORT_RULE,
  offset,
  limit,
}: {
  searchText?: string;
  sortRule?: ProfileSortRule;
  offset: number;
  limit: number;
}): SearchQuery {
  const text = searchText.trim();
  return {
    pagination: { offset, limit },
    ...(text && { filter: { nickname: { $regex: escapeRegExp(text) } } }),
    sort: getPinnedProfileSortFromRule(sortRule),
  };
}
