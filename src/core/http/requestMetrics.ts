import { API_METRICS_CONFIG } from '@/core/config/ApiConfig';
import { StoredList } from './storedList';

/** How long one request took, in milliseconds. What it never reached is absent. */
export interface RequestMetric {
  id: string;
  url: string;
  method: string;
  startTime: number;
  /** From the call until the last attempt was sent: renewals, queues and earlier attempts count. */
  tcpConnection?: number;
  firstByte?: number;
  contentTransfer?: number;
  endTime?: number;
  duration?: number;
  /** 0 when no answer came. */
  status?: number;
}

const { PERFORMANCE_BUDGET, SLOW_REQUEST_THRESHOLD } = API_METRICS_CONFIG;

const list = new StoredList<RequestMetric>(
  API_METRICS_CONFIG.STORAGE_KEY,
  API_METRICS_CONFIG.MAX_METRICS,
  '性能指标',
);

/** Measures every request and warns developers of the slow ones. */
export class RequestMetrics {
  async initMetrics(): Promise<void> {
    if (API_METRICS_CONFIG.ENABLED) await list.load();
  }

  addMetric(metric: RequestMetric): void {
    if (!API_METRICS_CONFIG.ENABLED) return;
    if (API_METRICS_CONFIG.SAMPLING_RATE < 1 && Math.random() > API_METRICS_CONFIG.SAMPLING_RATE) return;
    checkPerformanceBudget(metric);
    checkSlowRequest(metric);
    list.add(metric);
  }

  /** The newest first. */
  getMetrics(limit = 0, urlFilter?: string, method?: string): RequestMetric[] {
    const chosen = list.all
      .filter(
        (metric) => (!urlFilter || metric.url.includes(urlFilter)) && (!method || metric.method === method),
      )
      .sort((a, b) => (b.startTime || 0) - (a.startTime || 0));
    return limit > 0 ? chosen.slice(0, limit) : chosen;
  }

  getMetricsStats(urlFilter?: string, method?: string): MetricsStats {
    return statsOf(this.getMetrics(0, urlFilter, method));
  }

  exportMetricsToCSV(): string {
    return csvOf(list.all);
  }

  clearMetrics(): Promise<void> {
    return list.clear();
  }
}

function checkPerformanceBudget({
  method,
  url,
  duration = 0,
  firstByte = 0,
  contentTransfer = 0,
}: RequestMetric) {
  const { TOTAL_DURATION, FIRST_BYTE, CONTENT_TRANSFER } = PERFORMANCE_BUDGET;
  const lines: string[] = [];
  if (duration > TOTAL_DURATION) lines.push(`总响应时间 ${duration}ms 超过预算 ${TOTAL_DURATION}ms`);
  if (firstByte > FIRST_BYTE) lines.push(`首字节时间 ${firstByte}ms 超过预算 ${FIRST_BYTE}ms`);
  if (contentTransfer > CONTENT_TRANSFER)
    lines.push(`内容传输时间 ${contentTransfer}ms 超过预算 ${CONTENT_TRANSFER}ms`);
  if (lines.length > 0) console.warn(`[性能预算警告] ${method} ${url}:\n${lines.join('\n')}`);
}

function checkSlowRequest({ method, url, duration = 0, ...parts }: RequestMetric) {
  if (!API_METRICS_CONFIG.AUTO_ALERT_SLOW_REQUESTS || duration <= SLOW_REQUEST_THRESHOLD) return;
  const details = [
    parts.tcpConnection && `TCP连接: ${parts.tcpConnection}ms`,
    parts.firstByte && `首字节: ${parts.firstByte}ms`,
    parts.contentTransfer && `内容传输: ${parts.contentTransfer}ms`,
  ];
  console.warn(
    `[慢请求警告] ${method} ${url} 响应时间: ${duration}ms (阈值: ${SLOW_REQUEST_THRESHOLD}ms)\n` +
      `详情: ${details.filter(Boolean).join(', ')}`,
  );
}

export interface MetricsStats {
  totalRequests: number;
  successRequests: number;
  failedRequests: number;
  avgDuration: number;
  minDuration: number;
  maxDuration: number;
  avgFirstByte: number;
  avgContentTransfer: number;
  avgTcpConnection: number;
  p95Duration: number;
  p99Duration: number;
  errorRate: number;
  timeoutRate: number;
}

function statsOf(metrics: RequestMetric[]): MetricsStats {
  const total = metrics.length;
  const successes = metrics.filter(({ status = 0 }) => status >= 200 && status < 300).length;
  const timeouts = metrics.filter(({ status }) => status === 0 || status === 408).length;
  const valuesOf = (field: 'duration' | 'firstByte' | 'contentTransfer' | 'tcpConnection') =>
    metrics.flatMap((metric) => metric[field] ?? []);
  const durations = valuesOf('duration').sort((a, b) => a - b);
  const maxDuration = durations.at(-1) ?? 0;
  const percentile = (share: number) => durations[Math.floor(durations.length * share)] || maxDuration;
  const rate = (count: number) => (total === 0 ? 0 : count / total);
  return {
    totalRequests: total,
    successRequests: successes,
    failedRequests: total - successes,
    avgDuration: mean(durations),
    minDuration: durations[0] ?? 0,
    maxDuration,
    avgFirstByte: mean(valuesOf('firstByte')),
    avgContentTransfer: mean(valuesOf('contentTransfer')),
    avgTcpConnection: mean(valuesOf('tcpConnection')),
    p95Duration: percentile(0.95),
    p99Duration: percentile(0.99),
    errorRate: rate(total - successes),
    timeoutRate: rate(timeouts),
  };
}

const mean = (values: number[]) =>
  values.length === 0 ? 0 : values.reduce((sum, value) => sum + value, 0) / values.length;

/** The columns that other tools expect; what this client can't measure stays empty. */
const CSV_COLUMNS: [string, (metric: RequestMetric) => unknown][] = [
  ['ID', ({ id }) => id],
  ['URL', ({ url }) => url],
  ['Method', ({ method }) => method],
  ['Status', ({ status }) => status],
  ['Start Time', ({ startTime }) => isoTime(startTime)],
  ['End Time', ({ endTime }) => isoTime(endTime)],
  ['Duration (ms)', ({ duration }) => duration],
  ['DNS Lookup (ms)', () => ''],
  ['TCP Connection (ms)', ({ tcpConnection }) => tcpConnection],
  ['TLS Handshake (ms)', () => ''],
  ['First Byte (ms)', ({ firstByte }) => firstByte],
  ['Content Transfer (ms)', ({ contentTransfer }) => contentTransfer],
  ['Redirect Time (ms)', () => ''],
];

const isoTime = (time: number | undefined) => (time ? new Date(time).toISOString() : '');

function csvOf(metrics: RequestMetric[]): string {
  if (metrics.length === 0) return 'No metrics data available';
  const header = CSV_COLUMNS.map(([title]) => title).join(',');
  return [
    header,
    ...metrics.map((metric) => CSV_COLUMNS.map(([, read]) => read(metric) || '').join(',')),
  ].join('\n');
}
