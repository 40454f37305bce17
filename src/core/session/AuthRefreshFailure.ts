import { createApiError } from '@/core/http/apiError';
import type { ApiError, RequestOptions } from '@/core/http/types';
import { isRecord } from '@/core/util/json';
import { decodeJwtPayload } from '@/core/util/jwt';

/** "transient": the network or the server failed for a while, the sign-in stays. "hard": it is no longer valid. */
export type AuthRefreshFailureKind = 'transient' | 'hard';

const TRANSIENT_CODES = ['NETWORK_ERROR', 'TIMEOUT', 'ABORT_ERR'];
const TRANSIENT_STATUSES = [408, 425, 429];
const HARD_STATUSES = [400, 401, 403];
const TRANSIENT_NAMES = ['aborterror', 'typeerror'];
const TRANSIENT_PHRASES = [
  'network request failed',
  'fetch failed',
  'tls',
  'ssl',
  '安全连接',
  '网络请求失败',
  '网络连接',
  '请求超时',
  'aborted',
  'aborterror',
];

export const classifyAuthRefreshFailure = (error: unknown): AuthRefreshFailureKind =>
  isTransientAuthRefreshError(error) ? 'transient' : 'hard';

export function isTransientAuthRefreshError(error: unknown): boolean {
  if (!isRecord(error)) return false;
  const { code, status, name, message } = error;
  const numbers = [status, code, codeOfData(error)].map(numberOf);
  return (
    (typeof code === 'string' && TRANSIENT_CODES.includes(code.toUpperCase())) ||
    numberOf(status) === 0 ||
    numbers.some(
      (number) => number !== null && (TRANSIENT_STATUSES.includes(number) || isServerError(number)),
    ) ||
    // A page where an answer should be comes from something on the way: the back end has judged nothing.
    typeof error.data === 'string' ||
    (typeof name === 'string' && TRANSIENT_NAMES.includes(name.toLowerCase())) ||
    (typeof message === 'string' &&
      TRANSIENT_PHRASES.some((phrase) => message.toLowerCase().includes(phrase)))
  );
}

export function isHardAuthRefreshError(error: unknown): boolean {
  if (!isRecord(error)) return false;
  const numbers = [error.code, error.status, codeOfData(error)].map(numberOf);
  return numbers.some((number) => number !== null && HARD_STATUSES.includes(number));
}

/** Gateways have numbers of their own for a server that they can't reach, such as 520 to 530. */
const isServerError = (number: number) => number >= 500 && number < 600;

const codeOfData = ({ data }: Record<string, unknown>) => (isRecord(data) ? data.code : undefined);

/** Servers send some codes as text. */
function numberOf(value: unknown): number | null {
  if (typeof value === 'string' && /^[0-9]+$/.test(value)) return Number(value);
  return typeof value === 'number' && Number.isFinite(value) ? value : null;
}

/** What a request fails with that needs a fresh token while none can be had. */
export const createAuthRecoveryPendingError = (config: RequestOptions, cause?: unknown): ApiError =>
  createApiError({
    message: '登录状态恢复中，请稍后重试',
    code: 'AUTH_RECOVERY_PENDING',
    status: 0,
    config,
    ...(cause === undefined ? {} : { data: { cause } }),
  });

export function getAccessTokenExpMs(token: string | null | undefined): number | null {
  if (!token) return null;
  try {
    const { exp } = decodeJwtPayload(token);
    return typeof exp === 'number' && exp !== 0 ? exp * 1000 : null;
  } catch {
    return null;
  }
}

/** Negative once the token has expired; `null` when it doesn't say. */
export function getAccessTokenRemainingMs(token: string | null | undefined): number | null {
  const expiry = getAccessTokenExpMs(token);
  return expiry === null ? null : expiry - Date.now();
}

/** A token that doesn't say when it ends never counts as expired. */
export function isAccessTokenExpired(token: string | null | undefined): boolean {
  const remaining = getAccessTokenRemainingMs(token);
  return remaining !== null && remaining <= 0;
}
