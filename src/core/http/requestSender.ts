import { API_REQUEST_CONFIG } from '@/core/config/ApiConfig';
import { logAuthDiagnostics, shouldRecordFailureDiagnosticsForReason } from '@/core/logs/AuthDiagnostics';
import { isRecord } from '@/core/util/json';
import { AbortHandle } from './abortHandle';
import { describeRequest, type ActiveRequest, type ActiveRequests } from './activeRequests';
import { encodeBody, exchange } from './exchange';
import { getRequestCancellationInfo, handleRequestError, messageOf, TIMEOUT_REASON } from './failures';
import type { ResponseInterceptorChain } from './interceptors';
import type { LogLevel, RequestLog, RequestLogEntry } from './requestLog';
import type { RequestMetric, RequestMetrics } from './requestMetrics';
import type { Headers, HttpResponse, RequestOptions } from './types';

/** Takes one request through its attempts to an answer or an `ApiError`, and keeps the records of it. */
export class RequestSender {
  /** Asked when the request's turn has come. It throws when the request must not go out any more. */
  guard?: (options: RequestOptions) => void;

  constructor(
    private readonly defaultHeaders: Headers,
    private readonly interceptors: ResponseInterceptorChain,
    private readonly active: ActiveRequests,
    private readonly log: RequestLog,
    private readonly metrics: RequestMetrics,
  ) {}

  async send(request: ActiveRequest, entry: RequestLogEntry): Promise<HttpResponse> {
    const { cancelToken } = request.config;
    cancelToken?.throwIfRequested();
    this.guard?.(request.config);

    const stopListening = cancelToken?.onCancel((reason) => abortByToken(request, reason));
    this.active.add(request);
    try {
      return await this.attemptUntilSettled(request, entry);
    } finally {
      stopListening?.();
      this.active.remove(request.id);
    }
  }

  private async attemptUntilSettled(request: ActiveRequest, entry: RequestLogEntry): Promise<HttpResponse> {
    for (;;) {
      const { id, url, method, startTime } = entry;
      const metric: RequestMetric = { id, url, method, startTime };
      try {
        return await this.attempt(request, entry, metric);
      } catch (error) {
        if (await isWorthAnotherAttempt(request)) continue;
        throw await this.failureOf(error, request, entry, metric);
      }
    }
  }

  private async attempt(request: ActiveRequest, entry: RequestLogEntry, metric: RequestMetric) {
    const { config, abort } = request;
    const timer = startTimeout(request);
    let response: HttpResponse;
    try {
      const outgoing = encodeBody(config.data, { ...this.defaultHeaders, ...config.headers });
      entry.headers = outgoing.headers;
      const answer = await exchange(request.url, config, outgoing, abort, metric);
      response = await this.interceptors.run(answer, { repairIsFinal: true });
    } finally {
      clearTimeout(timer);
    }
    const { status, statusText } = response;
    if ((status < 200 || status > 299) && !config.acceptStatus?.includes(status)) {
      throw { message: `请求失败: ${status} ${statusText}`, status };
    }
    const body = config.enableLog === true ? response.data : undefined;
    this.record(config, metric, { ...entry, status, statusText, response: body });
    // While the answer was read, the caller may have lost interest or the user may have signed out.
    if (abort.isAborted) throw new Error(abort.reason);
    return response;
  }

  private async failureOf(
    error: unknown,
    request: ActiveRequest,
    entry: RequestLogEntry,
    metric: RequestMetric,
  ) {
    const { config, abort } = request;
    const cancellation = getRequestCancellationInfo(error, abort, config);
    const { isCancelled, shouldRecordDiagnostics, reason, ...reasons } = cancellation;
    if (isCancelled && shouldRecordDiagnostics) {
      const about = { errorMessage: messageOf(error), errorName: isRecord(error) ? error.name : undefined };
      const details = { ...describeRequest(request), ...reasons, cancelReason: reason, ...about };
      logAuthDiagnostics('http_request_aborted_caught', details, 'warn');
    }
    const failure = handleRequestError(error, config, cancellation);
    const isRecorded = metric.endTime !== undefined;
    if (!isRecorded) {
      const isSilent = isCancelled && !shouldRecordDiagnostics;
      this.record(
        config,
        metric,
        { ...entry, status: failure.status, error: failure },
        isSilent ? 'debug' : 'error',
      );
    }
    return failure;
  }

  private record(
    config: RequestOptions,
    metric: RequestMetric,
    entry: RequestLogEntry,
    level?: LogLevel,
  ): void {
    const endTime = Date.now();
    const ended = { endTime, duration: endTime - metric.startTime };
    Object.assign(metric, ended, { status: entry.status });
    if (config.enableMetrics !== false) this.metrics.addMetric(metric);
    this.log.addLog({ ...entry, ...ended }, level);
  }
}

function startTimeout(request: ActiveRequest) {
  const timeout = request.config.timeout || API_REQUEST_CONFIG.TIMEOUT;
  return setTimeout(() => {
    logAuthDiagnostics('http_request_timeout_abort', { ...describeRequest(request), timeout }, 'warn');
    request.abort.abort(TIMEOUT_REASON);
  }, timeout);
}

function abortByToken(request: ActiveRequest, reason: string) {
  if (!request.abort.isAborted && shouldRecordFailureDiagnosticsForReason(reason)) {
    logAuthDiagnostics('http_cancel_token_abort', { ...describeRequest(request), reason }, 'warn');
  }
  request.abort.abort(reason);
}

/** Waits before the next attempt and makes the request ready for it; a cancelled request gets none. */
async function isWorthAnotherAttempt(request: ActiveRequest): Promise<boolean> {
  const { retry = API_REQUEST_CONFIG.RETRY_COUNT, retryDelay = API_REQUEST_CONFIG.RETRY_DELAY } =
    request.config;
  if (!(retry > 0) || request.abort.isAborted) return false;
  console.log(`请求失败，将在${retryDelay}ms后重试，剩余重试次数: ${retry - 1}`);
  await request.abort.pause(retryDelay);
  if (request.abort.isAborted) return false;
  request.config = { ...request.config, retry: retry - 1 };
  request.abort = new AbortHandle();
  return true;
}
