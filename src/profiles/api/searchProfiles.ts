import type { SearchQuery, SearchResultPage } from '@/core/http/search';
import type { RequestOptions } from '@/core/http/types';
import type { Profile } from '../types';
import { postToProfiles } from './profilesCall';

/** The signed-in user's profiles, without their charts. */
export const searchProfiles = (query: SearchQuery, options?: RequestOptions) =>
  postToProfiles<SearchResultPage<Profile>>('/search', query, { enableLog: false, ...options });
