import type { ApiEnvelope } from '@/core/http/types';
import { isRecord, recordOf } from '@/core/util/json';

/** What screens read out of a refused sign-in, code or password. */

/** The status of an HTTP failure, or the code with which the back end refused; `null` when it never answered. */
export function getApiErrorStatusCode(error: unknown): number | null {
  const { status, code, data, response } = recordOf(error);
  const answer = recordOf(response);
  const statuses = [status, answer.status].map(numberOf);
  const codes = [code, recordOf(data).code, answer.code].map(numberOf);
  return statuses.find((number) => number >= 400) ?? codes.find((number) => number > 0) ?? null;
}

export function isResetPasswordResponseSuccess({ code, data }: ApiEnvelope): boolean {
  if (code !== 1) return false;
  const result = isRecord(data) ? data.result : data;
  return typeof result === 'boolean' ? result : true;
}

/** Whole minutes until the account opens again, at least one; `null` when it isn't locked. */
export function getAccountLockRemainingMinutes(error: unknown): number | null {
  const { status, code, data, errorMessage } = recordOf(error);
  const envelope = recordOf(data);
  const isForbidden = numberOf(status) === 403 || numberOf(code ?? envelope.code) === 403;
  if (!isForbidden || (envelope.errorMessage ?? errorMessage) !== 'ACCOUNT_LOCKED') return null;

  const { lockedUntil } = recordOf(envelope.errorData);
  const remaining = typeof lockedUntil === 'string' ? Date.parse(lockedUntil) - Date.now() : NaN;
  return Number.isNaN(remaining) ? 1 : Math.max(1, Math.ceil(remaining / 60_000));
}

/** Servers send some codes as text. Anything else is `NaN`, which no comparison holds for. */
function numberOf(value: unknown): number {
  const number = typeof value === 'string' && value.trim() !== '' ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : NaN;
}
