import {
  logAuthDiagnostics,
  sanitizeUrlForDiagnostics,
  shouldRecordFailureDiagnosticsForReason,
} from '@/core/logs/AuthDiagnostics';
import type { AbortHandle } from './abortHandle';
import type { RequestOptions } from './types';

export interface ActiveRequest {
  id: string;
  method: string;
  /** With its query. */
  url: string;
  startTime: number;
  config: RequestOptions;
  /** Of the attempt that runs, or of the last one while the request waits for the next. */
  abort: AbortHandle;
}

/** The requests that have started and not ended: who is on the way, and how to call them back. */
export class ActiveRequests {
  private readonly requests = new Map<string, ActiveRequest>();

  add(request: ActiveRequest): void {
    this.requests.set(request.id, request);
  }

  remove(id: string): void {
    this.requests.delete(id);
  }

  getActiveRequestsSnapshot() {
    return [...this.requests.values()].map((request) => ({
      id: request.id,
      method: request.method,
      url: sanitizeUrlForDiagnostics(request.url),
      ageMs: Date.now() - request.startTime,
      tags: request.config.tags,
      hasCancelToken: Boolean(request.config.cancelToken),
    }));
  }

  cancelRequest(id: string, reason = '用户取消'): boolean {
    return this.cancelWhere((request) => request.id === id, reason, 'http_cancel_request') > 0;
  }

  cancelAllRequests(reason = '用户取消所有请求'): number {
    if (this.requests.size > 0 && shouldRecordFailureDiagnosticsForReason(reason)) {
      const activeRequests = this.getActiveRequestsSnapshot();
      const details = { reason, activeRequestCount: activeRequests.length, activeRequests };
      logAuthDiagnostics('http_cancel_all_requests', details, 'warn');
    }
    return this.cancelWhere(() => true, reason);
  }

  cancelRequestsByUrl(pattern: string | RegExp, reason = `按URL模式取消: ${pattern}`): number {
    const matches = ({ url }: ActiveRequest) =>
      typeof pattern === 'string' ? url.includes(pattern) : url.search(pattern) >= 0;
    return this.cancelWhere(matches, reason, 'http_cancel_request_by_url', { urlPattern: String(pattern) });
  }

  cancelRequestsByTag(tag: string, reason = `按标签取消: ${tag}`): number {
    const matches = ({ config }: ActiveRequest) => config.tags?.includes(tag) ?? false;
    return this.cancelWhere(matches, reason, 'http_cancel_request_by_tag', { tag });
  }

  private cancelWhere(
    matches: (request: ActiveRequest) => boolean,
    reason: string,
    event?: string,
    details?: Record<string, unknown>,
  ): number {
    const reached = [...this.requests.values()].filter(matches);
    for (const request of reached) {
      const { cancelToken } = request.config;
      if (event && shouldRecordFailureDiagnosticsForReason(reason)) {
        const about = {
          reason,
          ...describeRequest(request),
          hasCancelToken: Boolean(cancelToken),
          ...details,
        };
        logAuthDiagnostics(event, about, 'warn');
      }
      request.abort.abort(reason);
      this.requests.delete(request.id);
      try {
        if (cancelToken && cancelToken.reason === undefined) cancelToken.cancel(reason);
      } catch (error) {
        console.error('触发取消令牌失败:', error);
      }
      console.log(`请求 ${request.id} 已取消: ${reason}`);
    }
    return reached.length;
  }
}

/** A request as diagnostics may show it: its address without the query. */
export const describeRequest = ({ id, method, url, startTime, config }: Omit<ActiveRequest, 'abort'>) => ({
  requestId: id,
  method,
  url: sanitizeUrlForDiagnostics(url),
  ageMs: Date.now() - startTime,
  tags: config.tags,
});
