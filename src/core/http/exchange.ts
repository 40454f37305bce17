import { transport, TransportError, type TransportAnswer, type TransportRequest } from '@/platform/transport';
import { isRecord, withoutNulls } from '@/core/util/json';
import type { AbortHandle } from './abortHandle';
import type { RequestMetric } from './requestMetrics';
import { noteServerTime } from './serverClock';
import type { Headers, HttpResponse, RequestOptions } from './types';

/** Sends a request once and reads the whole answer, whatever its status. */
export async function exchange(
  url: string,
  config: RequestOptions,
  outgoing: Outgoing,
  abort: AbortHandle,
  metric: RequestMetric,
): Promise<HttpResponse> {
  const sentAt = Date.now();
  metric.tcpConnection = sentAt - metric.startTime;
  const answer = await transport.send({ url, method: metric.method, ...outgoing, signal: abort.signal });
  const headAt = Date.now();
  noteServerTime(answer.headers.date);
  metric.firstByte = headAt - sentAt;
  const data = await readBody(answer, config);
  metric.contentTransfer = Date.now() - headAt;
  const { status, statusText, headers } = answer;
  const code = (isRecord(data) ? data.code : null) ?? status;
  return { data, status, statusText, headers, config, code };
}

async function readBody(answer: TransportAnswer, { keepNulls }: RequestOptions): Promise<unknown> {
  const type = answer.headers['content-type'] ?? '';
  if (type.includes('application/json')) {
    const body: unknown = JSON.parse(await answer.text());
    return keepNulls ? body : withoutNulls(body);
  }
  if (!type.includes('text/')) return answer.bytes();
  const text = await answer.text();
  if (answer.status === 200 && isWebPage(text)) {
    // The back end writes none: it was never reached. Read as an answer, this would pass for an empty list.
    throw new TransportError('network', 'A web page came in place of the answer');
  }
  return text;
}

const isWebPage = (text: string) => /^\s*<(!doctype|html)\b/i.test(text);

export interface Outgoing {
  headers: Headers;
  body?: TransportRequest['body'];
}

export function encodeBody(data: unknown, headers: Headers): Outgoing {
  if (!data) return { headers };
  if (data instanceof FormData) {
    // The platform writes the type itself, with the boundary that it chose.
    const { 'Content-Type': _, ...others } = headers;
    return { headers: others, body: data };
  }
  if (headers['Content-Type'] === 'application/json') return { headers, body: JSON.stringify(data) };
  // The caller named another type, and with it promised a body that the platform can send.
  return { headers, body: data as Outgoing['body'] };
}
