import { API_LOG_CONFIG } from '@/core/config/ApiConfig';
import { consoleLevelOf } from '@/core/logs/logFailure';
import { maskCredentials, maskSentCredentials } from './maskCredentials';
import { StoredList } from './storedList';
import type { ApiError, Headers, QueryParams, RequestOptions } from './types';

const LEVELS = ['debug', 'info', 'warn', 'error'] as const;
export type LogLevel = (typeof LEVELS)[number];

export interface RequestLogEntry {
  id: string;
  url: string;
  method: string;
  params?: QueryParams;
  data?: unknown;
  headers?: Headers;
  startTime: number;
  endTime?: number;
  duration?: number;
  status?: number;
  statusText?: string;
  response?: unknown;
  error?: ApiError;
  level?: LogLevel;
  timestamp?: number;
}

const list = new StoredList<RequestLogEntry>(API_LOG_CONFIG.STORAGE_KEY, API_LOG_CONFIG.MAX_LOGS, '日志');

/** What went over the wire, for developers. It exists in development builds only, and holds no credentials. */
export class RequestLog {
  constructor(private readonly addressOf: (url: string) => string) {}

  async initLogs(): Promise<void> {
    if (API_LOG_CONFIG.ENABLED) await list.load();
  }

  addLog(entry: RequestLogEntry, level: LogLevel = 'info'): void {
    if (!API_LOG_CONFIG.ENABLED || rank(level) < rank(API_LOG_CONFIG.LOG_LEVEL)) return;
    try {
      const masked = { ...maskEntry(entry), level, timestamp: Date.now() };
      if (level === 'error') this.logToConsole(masked);
      list.add(masked);
    } catch (error) {
      // Such as a body that contains itself. The request that is logged must not fail for it.
      console.error('持久化日志失败:', error);
    }
  }

  getLogs(): RequestLogEntry[] {
    return list.all;
  }

  clearLogs(): Promise<void> {
    return list.clear();
  }

  private logToConsole({ url, method, status, duration, ...entry }: RequestLogEntry): void {
    const summary = `[HTTP ${method}] ${this.addressOf(url)}${status ? ` ${status}` : ''}${duration ? ` (${duration}ms)` : ''}`;
    const { params, data, headers, response, error } = entry;
    console[consoleLevelOf(error)](
      `\n${summary}\n${JSON.stringify({ params, data, headers, response, error }, null, 2)}`,
    );
  }
}

const rank = (level: string) => LEVELS.findIndex((known) => known === level);

const maskEntry = ({ error, ...entry }: RequestLogEntry): RequestLogEntry => ({
  ...entry,
  ...maskSent(entry),
  response: maskCredentials(entry.response),
  error: error && {
    ...error,
    data: maskCredentials(error.data),
    config: error.config && maskOptions(error.config),
  },
});

const maskOptions = ({ cancelToken: _, ...options }: RequestOptions) => ({
  ...options,
  ...maskSent(options),
});

const maskSent = ({ headers, params, data }: Pick<RequestOptions, 'headers' | 'params' | 'data'>) => ({
  headers: maskCredentials(headers),
  params: maskSentCredentials(params),
  data: maskSentCredentials(data),
});
