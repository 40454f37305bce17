import { API_CACHE_CONFIG, API_QUEUE_CONFIG, API_REQUEST_CONFIG } from '@/core/config/ApiConfig';
import { HttpMethod } from '@/core/config/apiTypes';
import { getXDeviceHeader } from '@/core/config/DeviceUtils';
import { AppDistributionChannel } from '@/core/config/RuntimeConfig';
import { getAppVersion } from '@/core/config/VersionUtils';
import { AbortHandle } from './abortHandle';
import { ActiveRequests } from './activeRequests';
import { CancelTokenFactory } from './cancelToken';
import { refusalOf } from './failures';
import { InterceptorChain, ResponseInterceptorChain } from './interceptors';
import { RequestLog, type RequestLogEntry } from './requestLog';
import { RequestMetrics } from './requestMetrics';
import { RequestQueues } from './requestQueues';
import { RequestSender } from './requestSender';
import { ResponseCache } from './responseCache';
import type { Headers, HttpInterceptor, HttpResponse, QueryParams, RequestOptions } from './types';
import { buildUrl } from './url';

/**
 * Talks JSON with the back end. A request passes the request interceptors, waits in its queue if it names one, and is
 * tried until it is answered, refused or cancelled. What goes wrong reaches the caller as an `ApiError`.
 */
export class HttpClient {
  /** Copied by the chat streams, which have a transport of their own. */
  readonly defaultHeaders: Headers = {
    'Content-Type': 'application/json',
    Accept: 'application/json',
    'x-source': sourceHeader(),
    'x-device': getXDeviceHeader(),
  };
  private readonly requestInterceptors = new InterceptorChain<RequestOptions>();
  private readonly responseInterceptors = new ResponseInterceptorChain();
  private readonly queues = new RequestQueues();
  private readonly active = new ActiveRequests();
  private readonly metrics = new RequestMetrics();
  private readonly cache = new ResponseCache();
  private readonly log = new RequestLog((url) => this.buildUrl(url));
  private readonly sender = new RequestSender(
    this.defaultHeaders,
    this.responseInterceptors,
    this.active,
    this.log,
    this.metrics,
  );

  constructor(readonly baseURL: string) {
    void this.log.initLogs();
    void this.metrics.initMetrics();
    void this.cache.initCache();
  }

  // Sending. `T` is what the caller expects of the answer's body; the client can't check it.

  get<T>(url: string, params?: QueryParams, options?: RequestOptions) {
    return this.request<T>(url, { method: HttpMethod.GET, params, ...options });
  }

  delete<T>(url: string, params?: QueryParams, options?: RequestOptions) {
    return this.request<T>(url, { method: HttpMethod.DELETE, params, ...options });
  }

  post<T>(url: string, data?: unknown, options?: RequestOptions) {
    return this.request<T>(url, { method: HttpMethod.POST, data, ...options });
  }

  put<T>(url: string, data?: unknown, options?: RequestOptions) {
    return this.request<T>(url, { method: HttpMethod.PUT, data, ...options });
  }

  patch<T>(url: string, data?: unknown, options?: RequestOptions) {
    return this.request<T>(url, { method: HttpMethod.PATCH, data, ...options });
  }

  getQueued<T>(url: string, params?: QueryParams, ...place: PlaceInQueue) {
    return this.get<T>(url, params, inQueue(...place));
  }

  deleteQueued<T>(url: string, params?: QueryParams, ...place: PlaceInQueue) {
    return this.delete<T>(url, params, inQueue(...place));
  }

  postQueued<T>(url: string, data?: unknown, ...place: PlaceInQueue) {
    return this.post<T>(url, data, inQueue(...place));
  }

  putQueued<T>(url: string, data?: unknown, ...place: PlaceInQueue) {
    return this.put<T>(url, data, inQueue(...place));
  }

  patchQueued<T>(url: string, data?: unknown, ...place: PlaceInQueue) {
    return this.patch<T>(url, data, inQueue(...place));
  }

  async request<T>(url: string, options: RequestOptions = {}): Promise<HttpResponse<T>> {
    const { method = HttpMethod.GET, params, data, headers } = options;
    const entry: RequestLogEntry = {
      id: Date.now().toString(36) + Math.random().toString(36).slice(2),
      url,
      method,
      params,
      data,
      headers: { ...this.defaultHeaders, ...headers },
      startTime: Date.now(),
    };
    const prepared = this.requestInterceptors.run({ ...options, method, url });
    const config = await unlessCancelled(prepared, options);
    return (await this.answer(entry, config)) as HttpResponse<T>;
  }

  private async answer(entry: RequestLogEntry, config: RequestOptions): Promise<HttpResponse> {
    const isCached = (config.cache ?? API_CACHE_CONFIG.ENABLED) && config.method === HttpMethod.GET;
    const cacheKey = isCached ? this.cache.generateCacheKey(entry.url, config) : null;
    const cached = cacheKey && this.cache.getCachedResponse(cacheKey);
    if (cached) {
      this.recordCached(entry, cached);
      return cached;
    }

    const { id, method, startTime } = entry;
    const url = this.buildUrl(entry.url, config.params);
    const request = { id, method, startTime, url, config, abort: new AbortHandle() };
    const send = async () => {
      const response = await this.sender.send(request, entry);
      const refusal = refusalOf(response, request.config);
      // A repaired answer is not remembered: it belongs to the request that repaired it.
      if (refusal) return unlessCancelled(this.responseInterceptors.recover(refusal), request.config);
      if (cacheKey) this.cache.cacheResponse(cacheKey, response, config.cacheTTL);
      return response;
    };
    if (!API_QUEUE_CONFIG.ENABLED || config.queueId === undefined) return send();
    const queueId = config.queueId || API_QUEUE_CONFIG.DEFAULT_QUEUE_ID;
    return this.queues.enqueue(queueId, config.priority ?? API_REQUEST_CONFIG.DEFAULT_PRIORITY, send);
  }

  private recordCached(entry: RequestLogEntry, { status, statusText }: HttpResponse): void {
    const endTime = Date.now();
    const times = { endTime, duration: endTime - entry.startTime };
    this.log.addLog({ ...entry, status, statusText, response: { fromCache: true }, ...times });
  }

  buildUrl(url: string, params?: QueryParams): string {
    return buildUrl(this.baseURL, url, params);
  }

  // Headers and interceptors

  setDefaultHeaders(headers: Headers): void {
    Object.assign(this.defaultHeaders, headers);
  }

  setAuthToken(token: string): void {
    this.defaultHeaders.Authorization = `Bearer ${token}`;
  }

  clearAuthToken(): void {
    delete this.defaultHeaders.Authorization;
  }

  /** Answers the interceptor's position, by which it can be removed. */
  addRequestInterceptor(interceptor: HttpInterceptor<RequestOptions>): number {
    return this.requestInterceptors.add(interceptor);
  }

  addResponseInterceptor(interceptor: HttpInterceptor<HttpResponse>): number {
    return this.responseInterceptors.add(interceptor);
  }

  removeRequestInterceptor(position: number): void {
    this.requestInterceptors.remove(position);
  }

  removeResponseInterceptor(position: number): void {
    this.responseInterceptors.remove(position);
  }

  /** The guard is asked right before a request goes out, however long it has waited, and throws to stop it. */
  setSendGuard(guard: (options: RequestOptions) => void): void {
    this.sender.guard = guard;
  }

  // Cancelling. Only a token reaches a request that still waits in its queue.

  readonly createCancelToken = CancelTokenFactory.create;
  readonly cancelRequest = this.active.cancelRequest.bind(this.active);
  readonly cancelAllRequests = this.active.cancelAllRequests.bind(this.active);
  readonly cancelRequestsByUrl = this.active.cancelRequestsByUrl.bind(this.active);
  readonly cancelRequestsByTag = this.active.cancelRequestsByTag.bind(this.active);
  readonly getActiveRequestsSnapshot = this.active.getActiveRequestsSnapshot.bind(this.active);

  // Queues

  readonly getQueueStatus = this.queues.getQueueStatus.bind(this.queues);
  readonly clearQueue = this.queues.clearQueue.bind(this.queues);
  readonly pauseQueue = this.queues.pauseQueue.bind(this.queues);
  readonly resumeQueue = this.queues.resumeQueue.bind(this.queues);
  readonly setQueueConcurrency = this.queues.setQueueConcurrency.bind(this.queues);

  // For developers: what was sent lately, how long it took, and what is remembered.

  readonly getLogs = this.log.getLogs.bind(this.log);
  readonly clearLogs = this.log.clearLogs.bind(this.log);
  readonly getMetrics = this.metrics.getMetrics.bind(this.metrics);
  readonly getMetricsStats = this.metrics.getMetricsStats.bind(this.metrics);
  readonly exportMetricsToCSV = this.metrics.exportMetricsToCSV.bind(this.metrics);
  readonly clearMetrics = this.metrics.clearMetrics.bind(this.metrics);
  readonly clearCache = this.cache.clearCache.bind(this.cache);
}

/** For waits in which nothing is on its way, such as a renewal of the session: a cancellation ends them, whatever they brought. */
const unlessCancelled = <T>(wait: Promise<T>, { cancelToken }: RequestOptions): Promise<T> =>
  wait.finally(() => cancelToken?.throwIfRequested());

type PlaceInQueue = [queueId?: string, priority?: number, options?: RequestOptions];

const inQueue = (...[queueId, priority, options]: PlaceInQueue): RequestOptions => ({
  queueId: queueId ?? API_QUEUE_CONFIG.DEFAULT_QUEUE_ID,
  priority: priority ?? API_REQUEST_CONFIG.DEFAULT_PRIORITY,
  ...options,
});

/** The channel and version of this build, as in "google-2.4.1". */
function sourceHeader(): string {
  const channel = AppDistributionChannel === 'unknown' ? 'android' : AppDistributionChannel;
  const version = getAppVersion();
  return version === '' || version === 'N/A' ? channel : `${channel}-${version}`;
}
