import { apiService } from '@/core/http/ApiService';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import { keepKnown } from '../knownProfiles';
import type { Profile } from '../types';
import { profileUrl } from './profilesCall';

export { RelationType } from '@/bazi/types';

/** One profile with its chart. Rejects with code 404 when it no longer exists. */
export async function getProfileDetails(
  params: { profileId: string },
  options?: RequestOptions,
): Promise<ApiEnvelope<Profile | null>> {
  const keep = keepKnown();
  const { data } = await apiService
    .getHttpClient()
    .get<ApiEnvelope<Profile | null>>(profileUrl(params.profileId), params, { enableLog: false, ...options });
  return data.data?.id === params.profileId ? { ...data, data: keep(data.data) } : data;
}
