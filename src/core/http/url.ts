import { encodePercent } from '@/core/util/percentEncoding';
import type { QueryParams } from './types';

const isAbsoluteUrl = (url: string) => url.startsWith('http');

/** An absolute URL stays as it is; a path goes behind the base URL. */
export function buildUrl(baseURL: string, url: string, params: QueryParams = {}): string {
  const address = isAbsoluteUrl(url) ? url : `${baseURL}${url.startsWith('/') ? '' : '/'}${url}`;
  const query = Object.entries(params)
    .flatMap(([name, value]) => parametersOf(name, value))
    .map(([name, value]) => `${encodePercent(name)}=${encodePercent(value)}`)
    .join('&');
  if (query === '') return address;
  return `${address}${address.includes('?') ? '&' : '?'}${query}`;
}

function parametersOf(name: string, value: unknown): [string, string][] {
  if (value == null) return [];
  if (Array.isArray(value)) return value.map((item) => [`${name}[]`, String(item)]);
  return [[name, typeof value === 'object' ? JSON.stringify(value) : String(value)]];
}
