import { isUnanswered } from '@/core/http/sentOnce';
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

export function describeCodeFailure(type: IdentifierType, error: unknown): Failure {
  if (refusalOf(error) === null) return NOT_ANSWERED;
  return [REFUSED_CODES[type][String(recordOf(error).code)] ?? 'me:login.desc5'];
}

export function describePasswordFailure(error: unknown): Failure {
  const minutes = getAccountLockRemainingMinutes(error);
  if (minutes !== null) return ['me:login.passwordLoginAccountLockedWithMinutes', { minutes }];
  const code = refusalOf(error);
  if (code === null) return NOT_ANSWERED;
  return [code === 401 ? 'me:login.passwordLoginInvalidCredentials' : 'me:login.passwordFailed'];
}

export function describeResetFailure(type: IdentifierType, error: unknown): Failure {
  if (isUnanswered(error)) return NOT_ANSWERED;
  switch (getApiErrorStatusCode(error)) {
    case 401:
      return [type === 'phone' ? 'me:login.smsLoginError401' : 'me:login.emailCodeLoginInvalidCode'];
    case 422:
      return ['me:login.resetPasswordUnregisteredAccount'];
    default:
      return ['me:login.resetPasswordFailed'];
  }
}

/** Whoever closes a provider's page knows it. A button that leads nowhere has to say so. */
export function describeProviderFailure(
  method: 'google' | 'naver' | 'apple',
  error: unknown,
): Failure | null {
  const { code, message } = recordOf(error);
  if (message === 'apple_sign_in_not_available') return ['me:login.oauthAppleNotAvailable'];
  if (code !== 401) return null;
  if (method === 'google') return ['me:login.oauthGoogleEmailNotVerified'];
  if (method === 'naver') return ['me:login.oauthNaverCredentialInvalidOrExpired'];
  return null;
}

/** `null` when nobody has judged what was typed: without network, or when the back end itself fails. */
function refusalOf(error: unknown): number | null {
  const code = getApiErrorStatusCode(error);
  return code !== null && code >= 400 && code < 500 ? code : null;
}

const NOT_ANSWERED: Failure = ['global:error.custom'];
