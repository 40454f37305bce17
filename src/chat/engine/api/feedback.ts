import { getApiUrlForRequest } from '@/core/config/ApiConfig';
import { apiService } from '@/core/http/ApiService';
import { SENT_ONCE } from '@/core/http/sentOnce';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';

/** Only for people who have signed in. It was stored when `result` is true. */
export async function createFeedback(
  body: { text: string; contact?: string },
  options?: RequestOptions,
): Promise<ApiEnvelope<{ result?: boolean } | null>> {
  const url = `${getApiUrlForRequest('backup')}/rest/misc/feedbacks/create`;
  const { data } = await apiService
    .getHttpClient()
    .post<ApiEnvelope<{ result?: boolean } | null>>(url, body, {
      ...SENT_ONCE,
      ...options,
      enableLog: false,
      useAccessToken: true,
      requireAccessToken: true,
    });
  return data;
}
