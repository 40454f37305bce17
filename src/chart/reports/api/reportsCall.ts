/*
 * Posts a body to a path under /rest/reports on the host that getApiUrlForRequest names for
 * 'backup', and unwraps the HTTP response to its envelope; a rejected post reaches the caller
 * unchanged.
 */
import { getApiUrlForRequest } from '@/core/config/ApiConfig';
import { apiService } from '@/core/http/ApiService';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';

/** The way that the calls about reports share. */
export async function postToReports<T>(
  path: string,
  body: object,
  options: RequestOptions,
): Promise<ApiEnvelope<T>> {
  const url = `${getApiUrlForRequest('backup')}/rest/reports${path}`;
  const { data } = await apiService.getHttpClient().post<ApiEnvelope<T>>(url, body, options);
  return data;
}
