/*
 * Creates, searches and fetches matches through the server's asset endpoints. A creation runs
 * under `settleSentOnce`, which gets a search through the newest matches as its means of finding
 * one whose answer was lost. Fetching a single match is a search as well, and both kinds of
 * request end in `post`, which takes the server's envelope out of the HTTP response.
 */
import { apiService } from '@/core/http/ApiService';
import type { SearchQuery, SearchResultPage } from '@/core/http/search';
import { SENT_ONCE, settleSentOnce } from '@/core/http/sentOnce';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import { isRelationMatchListAsset } from '../matchRecord';
import { normalizeRelationMatchAsset } from '../matchRepair';
import type { RelationMatchAsset, RelationMatchRequest } from '../types';

/** Success is code 1 with `data.id`. A lost answer makes no second match. */
export const createRelationMatchAsset = (request: RelationMatchRequest, options?: RequestOptions) => {
  // The caller's options are spread after these, so they win where both set the same key.
  const fixed = { enableLog: true, ...SENT_ONCE };
  return settleSentOnce(
    `match ${JSON.stringify(request)}`,
    () => post<{ id?: string } | null>('create-relation-match-asset', request, { ...fixed, ...options }),
    (since) => findCreated(request, since),
  );
};

async function findCreated(
  request: RelationMatchRequest,
  since: number,
): Promise<ApiEnvelope<{ id: string }> | undefined> {
  // A request that has only profile ids names no roles, so its people are compared by id alone.
  const people: { profileId: string; role?: string }[] =
    'participants' in request ? request.participants : request.profileIds.map((profileId) => ({ profileId }));
  const { data } = await searchRelationshipMatches({
    filter: { 'data.relationType': request.relationType },
    sort: [{ field: 'createdAt', order: -1 }],
    pagination: { offset: 0, limit: 10 },
  });
  // A match counts when it isn't older than `since` and has the same people in any order: a
  // request for A and B doesn't find a match of A, B and C, as the numbers differ. A missing
  // `createdAt` parses to NaN, which fails the comparison, so a record without a date is never
  // taken.
  const created = data?.results
    ?.filter(isRelationMatchListAsset)
    .find(
      ({ createdAt = '', data: { participants } }) =>
        Date.parse(createdAt) >= since &&
        participants.length === people.length &&
        people.every(({ profileId, role }) =>
          participants.some((one) => one.profileId === profileId && (!role || one.role === role)),
        ),
    );
  // Shaped like the answer that got lost, with the code for success, so callers needn't tell the
  // two apart.
  return created && { code: 1, data: { id: created.id } };
}

/** The records are as the server sends them: they have to be tested before they are shown. */
export const searchRelationshipMatches = (query: SearchQuery = {}, options?: RequestOptions) =>
  post<Partial<SearchResultPage<unknown>> | null>(
    'search',
    { ...query, filter: { ...query.filter, type: 'RELATION_MATCH' } },
    { enableLog: false, keepNulls: true, ...options },
  );

/** Nothing when there is no such match, or when it can't be shown. */
export async function getRelationshipMatchAsset(
  id: string,
  options?: RequestOptions,
): Promise<RelationMatchAsset | null> {
  const query = { filter: { id }, pagination: { offset: 0, limit: 1 } };
  const { data } = await searchRelationshipMatches(query, options);
  // An empty list means that there is no such match; an answer without a list is a failure and
  // must not pass for that.
  if (!data?.results) throw new Error('The answer has no list of matches');
  return normalizeRelationMatchAsset(data.results[0]);
}
export { getRelationshipMatchAsset as fetchRelationshipMatchAsset };

async function post<T>(path: string, body: object, options: RequestOptions): Promise<ApiEnvelope<T>> {
  const url = `/rest/assets/${path}`;
  return (await apiService.getHttpClient().post<ApiEnvelope<T>>(url, body, options)).data;
}
