import { apiService } from '@/core/http/ApiService';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import type { ProfileChanges } from '../types';
import { profileUrl } from './profilesCall';

/** Changes the given fields alone. */
export async function updateProfile(
  { profileId, data: changes }: { profileId: string; data: ProfileChanges },
  options?: RequestOptions,
): Promise<ApiEnvelope> {
  const { data } = await apiService
    .getHttpClient()
    .patch<ApiEnvelope>(profileUrl(profileId), changes, options);
  return data;
}
