import { isRecord } from '@/core/util/json';
import { decodeJwtPayload } from '@/core/util/jwt';

/** The only forms in which tokens, identifiers, addresses and errors enter a log. */

export interface TokenSummary {
  present: boolean;
  length?: number;
  fingerprint?: string | null;
  /** In seconds, as in the token. */
  exp?: number | null;
  iat?: number | null;
  expIso?: string | null;
  iatIso?: string | null;
  remainingMs?: number | null;
  /** Fingerprint of the user id. */
  subHash?: string | null;
  decodeError?: ErrorSummary | null;
}

export function summarizeTokenForDiagnostics(token: string | null | undefined): TokenSummary {
  const summary: TokenSummary = summarizeOpaqueToken(token);
  if (!token) return summary;
  try {
    const payload = decodeJwtPayload(token);
    summary.exp = numberOrNull(payload.exp);
    summary.iat = numberOrNull(payload.iat);
    summary.expIso = isoOfSeconds(summary.exp);
    summary.iatIso = isoOfSeconds(summary.iat);
    summary.remainingMs = summary.exp === null ? null : summary.exp * 1000 - Date.now();
    summary.subHash = typeof payload.sub === 'string' ? fingerprintStringForDiagnostics(payload.sub) : null;
  } catch (error) {
    summary.decodeError = serializeErrorForDiagnostics(error);
  }
  return summary;
}

/** For refresh tokens, which are never decoded. */
export const summarizeOpaqueToken = (token: string | null | undefined): TokenSummary =>
  token
    ? { present: true, length: token.length, fingerprint: fingerprintStringForDiagnostics(token) }
    : { present: false };

const numberOrNull = (value: unknown) => (typeof value === 'number' ? value : null);
const isoOfSeconds = (seconds: number | null) => (seconds ? new Date(seconds * 1000).toISOString() : null);

/** Tells whether two entries speak of the same value, without telling the value. */
export function fingerprintStringForDiagnostics(text: string | null | undefined): string | null {
  if (!text) return null;
  let hash = 0;
  for (let i = 0; i < text.length; i++) hash = (Math.imul(hash, 31) + text.charCodeAt(i)) | 0;
  return Math.abs(hash).toString(36);
}

/** Origin and path: queries, fragments and user names stay out. */
export function sanitizeUrlForDiagnostics(url: string | null | undefined): string | null {
  if (!url) return null;
  try {
    const { protocol, host, pathname } = new URL(url);
    return `${protocol}//${host}${pathname}`;
  } catch {
    return url.split('?')[0] ?? '';
  }
}

export interface ErrorSummary {
  name: unknown;
  message: string;
  code?: unknown;
  status?: unknown;
  /** The request that failed. */
  config?: {
    url: string | null;
    method: unknown;
    retried: boolean;
    skipAuthRefresh: boolean;
    useAccessToken: boolean;
    timeout: unknown;
    retry: unknown;
  };
  /** What the server answered. */
  data?: { code: unknown; message: unknown };
}

export function serializeErrorForDiagnostics(error: unknown): ErrorSummary | null {
  if (error == null) return null;
  const { name, message, code, status, config, data } = isRecord(error) ? error : {};
  return {
    name,
    message: typeof message === 'string' && message !== '' ? message : String(error),
    code,
    status,
    config: isRecord(config)
      ? {
          url: typeof config.url === 'string' ? sanitizeUrlForDiagnostics(config.url) : null,
          method: config.method,
          retried: config._retried === true,
          skipAuthRefresh: config.skipAuthRefresh === true,
          useAccessToken: config.useAccessToken === true,
          timeout: config.timeout,
          retry: config.retry,
        }
      : undefined,
    data: isRecord(data) ? { code: data.code, message: data.message ?? data.msg } : undefined,
  };
}
