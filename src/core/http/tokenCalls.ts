import { EXCHANGE_TOKEN_ACCESS_TOKEN_EXPIRES_IN_SECONDS } from '@/core/config/ApiConfig';
import {
  logAuthDiagnostics,
  serializeErrorForDiagnostics,
  summarizeTokenForDiagnostics,
} from '@/core/logs/AuthDiagnostics';
import { logFailure } from '@/core/logs/logFailure';
import type { TokenPair } from '@/core/session/AuthRefreshCoordinator';
import { classifyAuthRefreshFailure } from '@/core/session/AuthRefreshFailure';
import { assertCurrentAuthSession, currentAuthVersion } from '@/core/session/authSession';
import { isRecord, textOf } from '@/core/util/json';
import type { HttpClient } from './HttpClient';
import { summarizeRequest } from './summaries';
import type { RequestOptions } from './types';

const EXCHANGE_PATH = '/rest/users/exchange-token';
const USER_PATH = '/rest/users/me';

/** The answers to these paths say themselves whether a token is good. */
export const isTokenEndpoint = (url = '') =>
  url.includes(EXCHANGE_PATH) || url.includes('/rest/users/refresh-token');

export const isCoreAuthEndpoint = (url = '') => url.includes(USER_PATH);

/** Spends a refresh token on a new pair. A server that sends no new refresh token lets the old one live on. */
export async function exchangeToken(
  client: HttpClient,
  refreshToken: string,
  getAttributionMetadata: () => Promise<Record<string, unknown>>,
): Promise<TokenPair> {
  const authVersion = currentAuthVersion();
  const startedAt = Date.now();
  logAuthDiagnostics('api_refresh_token_request_start', {}, 'warn');
  try {
    const body = {
      refreshToken,
      expiresInSeconds: EXCHANGE_TOKEN_ACCESS_TOKEN_EXPIRES_IN_SECONDS,
      metadata: await getAttributionMetadata(),
    };
    assertCurrentAuthSession(authVersion);
    const options = { skipAuthRefresh: true, enableLog: true, retry: 0, timeout: 15_000 };
    const { data: envelope, status } = await client.post<unknown>(EXCHANGE_PATH, body, options);
    const { code, data } = isRecord(envelope) ? envelope : {};
    console.log('refresh token response code', code);
    const about = { code, status, data: envelope };
    if (Number(code) >= 400) throw Object.assign(new Error(`code ${code}`), about);

    const tokens = isRecord(data) ? data : {};
    const accessToken = textOf(tokens.accessToken) || textOf(tokens.access_token);
    if (!accessToken) throw Object.assign(new Error('exchange token response missing accessToken'), about);
    logAuthDiagnostics('api_refresh_token_request_success', { durationMs: Date.now() - startedAt });
    return {
      accessToken,
      refreshToken: textOf(tokens.refreshToken) || textOf(tokens.refresh_token) || refreshToken,
    };
  } catch (error) {
    const summary = serializeErrorForDiagnostics(error);
    logFailure('刷新令牌失败:', error);
    const details = { durationMs: Date.now() - startedAt, error: summary };
    logAuthDiagnostics('api_refresh_token_request_failed', details, 'error');
    throw error;
  }
}

export type TokenVerdict = 'valid' | 'invalid' | 'unknown';

/** Tells a dead token from an endpoint that refuses a good one. */
export async function verifyCurrentAccessTokenAfterRetried401(
  client: HttpClient,
  accessToken: string,
  refused: RequestOptions,
): Promise<TokenVerdict> {
  const request = summarizeRequest(refused);
  const token = summarizeTokenForDiagnostics(accessToken);
  logAuthDiagnostics('api_401_verify_current_token_start', { request, token }, 'warn');
  try {
    const answer = await client.post(
      USER_PATH,
      {},
      {
        skipAuthRefresh: true,
        useAccessToken: false,
        retry: 0,
        timeout: 10_000,
        acceptStatus: UNAUTHORIZED,
        acceptCode: UNAUTHORIZED,
        tags: ['auth', 'verify-token'],
        headers: { Authorization: `Bearer ${accessToken}` },
      },
    );
    const details = { request, verifyStatus: answer.status, verifyCode: answer.code };
    if (UNAUTHORIZED.includes(answer.status) || UNAUTHORIZED.includes(Number(answer.code))) {
      logAuthDiagnostics('api_401_verify_current_token_unauthorized', details, 'error');
      return 'invalid';
    }
    logAuthDiagnostics('api_401_verify_current_token_success', details, 'warn');
    return 'valid';
  } catch (error) {
    const refreshFailureKind = classifyAuthRefreshFailure(error);
    const details = { request, error: serializeErrorForDiagnostics(error), refreshFailureKind };
    logAuthDiagnostics('api_401_verify_current_token_failed', details, 'warn');
    return refreshFailureKind === 'transient' ? 'unknown' : 'invalid';
  }
}

const UNAUTHORIZED = [401, 403];
