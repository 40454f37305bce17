// The way that the calls about profiles share. A failure is the client's `ApiError`; nothing is hidden or retried here.
import { getApiUrlForRequest } from '@/core/config/ApiConfig';
import { apiService } from '@/core/http/ApiService';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';

const profilesUrl = (path = '') => `${getApiUrlForRequest('backup')}/rest/profiles${path}`;

/** A profile's own address. */
export const profileUrl = (profileId: string) => profilesUrl(`/${encodeURIComponent(profileId)}`);

export async function postToProfiles<T>(
  path: string,
  body: object,
  options: RequestOptions,
): Promise<ApiEnvelope<T>> {
  const { data } = await apiService.getHttpClient().post<ApiEnvelope<T>>(profilesUrl(path), body, options);
  return data;
}
