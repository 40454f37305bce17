import type { SearchQuery } from '@/core/http/search';
import { logFailure } from '@/core/logs/logFailure';
import { searchProfiles } from '../api/searchProfiles';
import type { LoadReason, ProfilePage } from './ProfilePager';

/** One page of profiles. A failure ends in the log and answers nothing: lists then keep what they show. */
export async function askForProfiles(
  query: SearchQuery,
  complaint = 'Failed to load profiles:',
): Promise<ProfilePage | undefined> {
  try {
    const { code, data, errorMessage: message } = await searchProfiles(query);
    if (code === 1) return data;
    logFailure(complaint, { code, message });
  } catch (error) {
    logFailure(complaint, error);
  }
  return undefined;
}

/** The same for the list screen, which writes down every step. */
export async function askForProfilesHistory(
  query: SearchQuery,
  source: LoadReason,
): Promise<ProfilePage | undefined> {
  const api = 'POST /rest/profiles/search';
  // Without the text that is searched for, which is somebody's name.
  const payload = { ...query, filter: query.filter && Object.keys(query.filter) };
  logProfilesHistory('request', { source, api, payload });
  const page = await askForProfiles(query, `[ProfilesHistory] request failed (${source}, ${api}):`);
  if (page) {
    logProfilesHistory('response', { source, count: page.results?.length, pagination: page.pagination });
  }
  return page;
}

function logProfilesHistory(label: string, record: object): void {
  console.log(`[ProfilesHistory] ${label}`, JSON.stringify(record, null, 2));
}
