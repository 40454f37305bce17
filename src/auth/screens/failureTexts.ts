import { isRecord } from '@/core/util/json';
import { getAccountLockRemainingMinutes, getApiErrorStatusCode } from '../AuthErrorUtils';
import type { IdentifierType } from './accountForms';

/** What people read when the back end refuses them, or can't be reached. */

/** The key of a text, and the values that belong in it. */
export type Failure = [key: string, values?: Record<string, number>];

const REFUSED_CODES: Record<IdentifierType, Partial<Record<string, string>>> = {
  email: {
    401: 'me:login.emailCodeLoginInvalidCode',
    422: 'me:login.emailCodeLoginBlockedEmailDomain',
  },
  phone: { 400: 'me:login.smsLoginError400', 401: 'me:login.smsLoginError401' },
};

export function describeCodeFailure(type: IdentifierType, error: unknown): Failure {
  return [REFUSED_CODES[type][String(codesOf(error).code)] ?? 'me:login.desc5'];
}

export function describePasswordFailure(error: unknown): Failure {
  const minutes = getAccountLockRemainingMinutes(error);
  if (minutes !== null) return ['me:login.passwordLoginAccountLockedWithMinutes', { minutes }];
  const { code, status } = codesOf(error);
  const isRefused = code === 401 || status === 401;
  return [isRefused ? 'me:login.passwordLoginInvalidCredentials' : 'me:login.passwordFailed'];
}

export function describeResetFailure(type: IdentifierType, error: unknown): Failure {
  switch (getApiErrorStatusCode(error)) {
    case 401:
      return [type === 'phone' ? 'me:login.smsLoginError401' : 'me:login.emailCodeLoginInvalidCode'];
    case 422:
      return ['me:login.resetPasswordUnregisteredAccount'];
    default:
      return ['me:login.resetPasswordFailed'];
  }
}

/** A provider's own failures, such as a closed page, need no words. */
export function describeProviderFailure(
  method: 'google' | 'naver' | 'apple',
  error: unknown,
): Failure | null {
  if (codesOf(error).code !== 401) return null;
  if (method === 'google') return ['me:login.oauthGoogleEmailNotVerified'];
  if (method === 'naver') return ['me:login.oauthNaverCredentialInvalidOrExpired'];
  return null;
}

const codesOf = (error: unknown): { code?: unknown; status?: unknown } => (isRecord(error) ? error : {});
