import { TransportError } from '@/platform/transport';
import { shouldRecordFailureDiagnosticsForReason } from '@/core/logs/AuthDiagnostics';
import { isRecord, textOf } from '@/core/util/json';
import type { AbortHandle } from './abortHandle';
import { createApiError } from './apiError';
import type { ApiError, HttpResponse, RequestOptions } from './types';

/** Turns whatever ended a request into the one record that its caller gets. */
export const handleRequestError = (
  error: unknown,
  config: RequestOptions,
  cancellation: RequestCancellationInfo,
): ApiError => {
  const status = isRecord(error) && typeof error.status === 'number' ? error.status : 0;
  return createApiError({ status, config, ...messageAndCodeOf(error, cancellation) });
};

function messageAndCodeOf(
  error: unknown,
  { isCancelled, reason, shouldRecordDiagnostics }: RequestCancellationInfo,
): Pick<ApiError, 'message' | 'code'> {
  if (isCancelled && reason) {
    if (isTimeoutReason(reason)) return { message: reason, code: 'TIMEOUT' };
    // A reason that tells of a failure, such as a lost sign-in, is no silent end and has no code.
    return shouldRecordDiagnostics ? { message: reason } : { message: reason, code: 'CANCELLED' };
  }
  if (!(error instanceof TransportError)) return { message: messageOf(error) || '请求失败' };
  return error.kind === 'aborted'
    ? { message: TIMEOUT_REASON, code: 'TIMEOUT' }
    : { message: '网络请求失败，请检查网络连接', code: 'NETWORK_ERROR' };
}

export const TIMEOUT_REASON = '请求超时';

export interface RequestCancellationInfo {
  isCancelled: boolean;
  reason?: string;
  signalReason?: string;
  cancelTokenReason?: string;
  /** Whether the reason tells of a failure that somebody will want to read about. */
  shouldRecordDiagnostics: boolean;
}

export function getRequestCancellationInfo(
  error: unknown,
  abort: AbortHandle,
  options: RequestOptions,
): RequestCancellationInfo {
  const cancelTokenReason = getStringReason(options.cancelToken?.reason);
  const signalReason = abort.reason;
  const reason = cancelTokenReason ?? getStringReason(signalReason);
  const isCancelled =
    reason !== undefined ||
    (error instanceof TransportError && error.kind === 'aborted') ||
    isCancelMessage(messageOf(error));
  return {
    isCancelled,
    reason,
    signalReason,
    cancelTokenReason,
    shouldRecordDiagnostics: reason ? shouldRecordFailureDiagnosticsForReason(reason) : isCancelled,
  };
}

/** The back end refuses inside an HTTP 200: with an envelope code of 400 or more that the caller didn't ask for. */
export function refusalOf({ status, data }: HttpResponse, config: RequestOptions): ApiError | null {
  const code = isRecord(data) ? data.code : undefined;
  const number = typeof code === 'string' ? Number(code) : code;
  if (status !== 200 || typeof number !== 'number' || !(number >= 400)) return null;
  if (config.acceptCode?.includes(number)) return null;
  return createApiError({ message: `Business error: code ${code}`, status, code, data, config });
}

const getStringReason = (value: unknown): string | undefined =>
  typeof value === 'string' && value.trim() !== '' ? value : undefined;

const isCancelMessage = (text: string): boolean => /canceled|cancelled/i.test(text) || text.includes('取消');

const isTimeoutReason = (text: string): boolean => /timeout/i.test(text) || text.includes('超时');

export const messageOf = (error: unknown): string => (isRecord(error) ? textOf(error.message) : '');
