import type { HttpMethod } from '@/core/config/apiTypes';
import type { CancelToken } from './cancelToken';

export type Headers = Record<string, string>;
export type QueryParams = Record<string, unknown>;

/** What a caller may say about one request. The client fills `method` and `url`. */
export interface RequestOptions {
  method?: HttpMethod;
  /** As the caller gave it, so that a request can be sent again from its options. */
  url?: string;
  params?: QueryParams;
  /** A record or list goes out as JSON; a form, a text or bytes as they are. */
  data?: unknown;
  headers?: Headers;
  /** Left out: the request is sent at once. An empty one means the queue "default". */
  queueId?: string | null;
  /** Lower runs first. */
  priority?: number;
  tags?: string[];
  cancelToken?: CancelToken;
  cache?: boolean;
  cacheTTL?: number;
  /** Keeps the answer's body in the development log. */
  enableLog?: boolean;
  enableMetrics?: boolean;
  /** Further attempts after a failure that may pass. */
  retry?: number;
  retryDelay?: number;
  /** For each attempt. */
  timeout?: number;
  /** HTTP statuses outside 2xx that count as answers. */
  acceptStatus?: number[];
  /** Envelope codes of 400 or more that count as answers. */
  acceptCode?: number[];
  /** In this answer a null says something. In all others it is the same as nothing, and read as `undefined`. */
  keepNulls?: boolean;

  // Read by the API service alone.
  /** Sends the newest access token, renewed first when it has expired. */
  useAccessToken?: boolean;
  /** The same, and fails without one. */
  requireAccessToken?: boolean;
  /** Neither waits for a renewal nor starts one. */
  skipAuthRefresh?: boolean;
  /** The sign-in for which the request was prepared. */
  _authVersion?: number;
  /** The request was sent again after a renewal. */
  _retried?: boolean;
}

export interface HttpResponse<T = unknown> {
  /** JSON, text or bytes, by the answer's content type. */
  data: T;
  status: number;
  statusText: string;
  /** Names in lower case. */
  headers: Headers;
  config: RequestOptions;
  /** The envelope's code, or the status of an answer without one. */
  code: unknown;
}

/** The body of every answer of the back end. Code 1 is success; 400 and more is a refusal. */
export interface ApiEnvelope<T = unknown> {
  code: number;
  data: T;
  errorMessage?: string;
  errorData?: unknown;
  message?: string;
}

/** What a failed request rejects with: a plain record, no `Error`. */
export interface ApiError {
  message: string;
  /** 0 when no answer came; 200 when the envelope refused. */
  status: number;
  /** "TIMEOUT", "NETWORK_ERROR", "CANCELLED", a code of the API service, or the envelope's. */
  code?: unknown;
  /** The envelope that refused. */
  data?: unknown;
  config?: RequestOptions;
  timestamp: number;
}

/** The handlers of one place in the client's chains. */
export interface HttpInterceptor<T> {
  onFulfilled?: (value: T) => Promise<T>;
  onRejected?: (error: unknown) => Promise<T>;
}
