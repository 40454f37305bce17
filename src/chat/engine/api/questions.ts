import { getApiUrlForRequest } from '@/core/config/ApiConfig';
import { apiService } from '@/core/http/ApiService';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';

/** Questions that people might ask. */
export async function getSentenses(
  body?: object,
  options?: RequestOptions,
): Promise<ApiEnvelope<{ results?: string[] } | null>> {
  const url = `${getApiUrlForRequest('backup')}/rest/profiles/get-sentenses`;
  const { data } = await apiService
    .getHttpClient()
    .post<ApiEnvelope<{ results?: string[] } | null>>(url, body, { enableLog: false, ...options });
  return data;
}
