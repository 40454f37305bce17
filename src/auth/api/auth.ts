import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { getFirebaseFailureReason } from '@/analytics/FirebaseCoreEvents';
import { getCurrentApiBaseUrl } from '@/core/config/ApiConfig';
import { apiService } from '@/core/http/ApiService';
import { HttpClient } from '@/core/http/HttpClient';
import { SENT_ONCE } from '@/core/http/sentOnce';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import type { UserInfo } from '@/core/session/useUserStore';
import { fetchNumberingPlans } from '../phone/numberingPlans';
import { normalizePhoneIdentifier, parsePhoneNumber, requireInternationalPhoneNumber } from '../phoneNumber';

/**
 * The account calls of the back end. Each answers the whole envelope and leaves it to the caller what that means; a
 * code of 400 or more rejects as an `ApiError`. None is repeated by itself. Options of the caller win over those given
 * here.
 */

/** What a code is sent for. */
export type VerificationPurpose = 'LOGIN' | 'RESET_PASSWORD' | 'BIND_PHONE' | 'BIND_EMAIL';

type Metadata = Record<string, unknown>;

/** What every sign-in sends beside its credentials. */
export interface SignInExtras {
  returnRefreshToken: boolean;
  metadata: Metadata;
}

/** Servers differ in how they write the names. */
export interface TokenAnswer {
  accessToken?: string;
  access_token?: string;
  refreshToken?: string;
  refresh_token?: string;
}

export interface SignInAnswer extends TokenAnswer {
  isNewUser?: boolean;
  needSetPassword?: unknown;
  need_set_password?: unknown;
}

type SentCode = { result?: boolean } | null;

// Codes

export async function postSendSmsCodeResponse(
  body: { phone: string; purpose: VerificationPurpose; captcha: string },
  options?: RequestOptions,
): Promise<ApiEnvelope<SentCode>> {
  const { phone } = await withPhone(body);
  const about = { country_code: parsePhoneNumber(phone)?.countryCode, verification_purpose: body.purpose };
  const reportFailure = (failure_reason: string) =>
    void firebaseAnalytics.trackCoreEvent('sms_code_request_fail', { ...about, failure_reason });
  try {
    const answer = await post<SentCode>('send-sms-code', { ...body, phone }, options);
    if (answer.code === 1 && answer.data?.result)
      void firebaseAnalytics.trackCoreEvent('sms_code_request_success', about);
    else reportFailure('request_rejected');
    return answer;
  } catch (error) {
    reportFailure(getFirebaseFailureReason(error));
    throw error;
  }
}

export const postSendEmailCodeResponse = (
  body: { email: string; purpose: VerificationPurpose; captcha: string },
  options?: RequestOptions,
) => post<SentCode>('send-email-code', body, options);

// Signing in, staying signed in, signing out

export const postLoginSmsCodeResponse = async (
  body: SignInExtras & { phone: string; code: string },
  options?: RequestOptions,
) => post<SignInAnswer>('login-sms-code', await withPhone(body), options);

export const postLoginEmailCodeResponse = (
  body: SignInExtras & { email: string; code: string },
  options?: RequestOptions,
) => post<SignInAnswer>('login-email-code', body, options);

export const postLoginPasswordResponse = async (
  body: SignInExtras & { identifier: string; password: string },
  options?: RequestOptions,
) => post<SignInAnswer>('login-password', await withIdentifier(body), options);

export const postLoginOauthResponse = (
  body: SignInExtras & { target: 'GOOGLE' | 'NAVER' | 'APPLE'; credential: string },
  options?: RequestOptions,
) => post<SignInAnswer>('login-oauth', body, options);

export const postRefreshTokenResponse = (
  body: { refreshToken: string; expiresInSeconds: number; metadata: Metadata },
  options?: RequestOptions,
) => post<TokenAnswer>('exchange-token', body, options);

/** Has a client of its own: by the time it goes out, the shared one has dropped the user and all their requests. */
export async function postLogoutResponse(
  body: { refreshToken: string },
  options?: RequestOptions,
): Promise<ApiEnvelope> {
  const client = new HttpClient(getCurrentApiBaseUrl());
  const fixed = { enableLog: true, timeout: 5000, ...SENT_ONCE };
  const { data } = await client.post<ApiEnvelope>(`${USERS}logout`, body, { ...fixed, ...options });
  return data;
}

// Password and bound addresses

export const postResetPasswordResponse = async (
  body: { identifier: string; code: string; newPassword: string },
  options?: RequestOptions,
) => post<boolean | { result?: boolean } | null>('reset-password', await withIdentifier(body), options);

export const postSetPasswordResponse = (body: { password: string }, options?: RequestOptions) =>
  post<{ result?: boolean } | null>('set-password', body, { useAccessToken: true, ...options });

export const postBindPhoneResponse = async (
  body: { phone: string; code: string },
  options?: RequestOptions,
) => post<UserInfo>('bind-phone', await withPhone(body), { useAccessToken: true, ...options });

export const postBindEmailResponse = (body: { email: string; code: string }, options?: RequestOptions) =>
  post<UserInfo>('bind-email', body, { useAccessToken: true, ...options });

const USERS = '/rest/users/';

async function post<T>(name: string, body: object, options?: RequestOptions): Promise<ApiEnvelope<T>> {
  const client = apiService.getHttpClient();
  const fixed = { enableLog: true, ...SENT_ONCE };
  const { data } = await client.post<ApiEnvelope<T>>(USERS + name, body, { ...fixed, ...options });
  return data;
}

const withPhone = async <T extends { phone: string }>(body: T): Promise<T> => {
  await fetchNumberingPlans();
  return { ...body, phone: requireInternationalPhoneNumber(body.phone) };
};

const withIdentifier = async <T extends { identifier: string }>(body: T): Promise<T> => {
  await fetchNumberingPlans();
  return { ...body, identifier: normalizePhoneIdentifier(body.identifier) };
};
