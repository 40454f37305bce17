import { getApiUrlForRequest } from '@/core/config/ApiConfig';
import { apiService } from '@/core/http/ApiService';
import { SENT_ONCE } from '@/core/http/sentOnce';
import type { ApiEnvelope, HttpResponse, RequestOptions } from '@/core/http/types';
import type { UserInfo } from './useUserStore';

/** The server's calls about the signed-in account. A failure is the client's `ApiError`. */

export async function getUserInfo(
  body: { lang?: string } = {},
  options?: RequestOptions,
): Promise<ApiEnvelope<UserInfo>> {
  const defaults = { enableLog: true, useAccessToken: true, retry: 0 };
  const { data } = await post<UserInfo>(onBackup('/rest/users/me'), body, { ...defaults, ...options });
  return data;
}

/** Sends a code to the bound phone, or to the e-mail address. */
export const accountDeactivationRequest = (body: { usePhone: boolean }, options?: RequestOptions) =>
  post(onBackup('/rest/users/account-deactivation-request'), body, {
    enableLog: true,
    useAccessToken: true,
    ...SENT_ONCE,
    ...options,
  });

/** Deletes the account. An empty body does for an account without phone and e-mail address. */
export const accountDeactivationConfirm = (
  body: { usePhone?: boolean; code?: string },
  options?: RequestOptions,
) => post('/rest/users/account-deactivation-confirm', body, { enableLog: true, ...SENT_ONCE, ...options });

export const bindInvitedCode = (body: { inviteCode: string }, options?: RequestOptions) =>
  post<{ result?: boolean }>('/rest/users/accept-invite', body, { enableLog: false, ...options });

const onBackup = (path: string) => getApiUrlForRequest('backup') + path;

const post = <T = unknown>(
  url: string,
  body: object,
  options: RequestOptions,
): Promise<HttpResponse<ApiEnvelope<T>>> =>
  apiService.getHttpClient().post<ApiEnvelope<T>>(url, body, options);
