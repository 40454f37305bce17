import { recordOf } from '@/core/util/json';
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

export const describeCodeFailure = (type: IdentifierType, error: unknown): Failure => [
  REFUSED_CODES[type][String(recordOf(error).code)] ?? 'me:login.desc5',
];

export function describePasswordFailure(error: unknown): Failure {
  const minutes = getAccountLockRemainingMinutes(error);
  if (minutes !== null) return ['me:login.passwordLoginAccountLockedWithMinutes', { minutes }];
  const code = getApiErrorStatusCode(error);
  if (code === 401) return ['me:login.passwordLoginInvalidCredentials'];
  // Nobody has judged the password when the back end can't be reached or fails.
  const isRefused = code !== null && code >= 400 && code < 500;
  return [isRefused ? 'me:login.passwordFailed' : 'global:error.custom'];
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

/** Whoever closes a provider's page knows it. Only a refused account needs a word. */
export function describeProviderFailure(
  method: 'google' | 'naver' | 'apple',
  error: unknown,
): Failure | null {
  if (recordOf(error).code !== 401) return null;
  if (method === 'google') return ['me:login.oauthGoogleEmailNotVerified'];
  if (method === 'naver') return ['me:login.oauthNaverCredentialInvalidOrExpired'];
  return null;
}
