import type { AlmanacDate } from '@/almanac/engine/types';
import { apiService } from '@/core/http/ApiService';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';

/** What a day has for a person. The texts come in the language of the app. */
export async function searchdaily(
  body: { profileId: string; date: AlmanacDate },
  options?: RequestOptions,
): Promise<ApiEnvelope> {
  const response = await apiService
    .getHttpClient()
    .post<ApiEnvelope>('/rest/profiles/get-daily', body, { enableLog: true, ...options });
  return response.data;
}
