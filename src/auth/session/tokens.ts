import { getAuthAttributionMetadata } from '@/analytics/attribution/AttributionService';
import { EXCHANGE_TOKEN_ACCESS_TOKEN_EXPIRES_IN_SECONDS } from '@/core/config/ApiConfig';
import { apiService } from '@/core/http/ApiService';
import type { RequestOptions } from '@/core/http/types';
import {
  getAuthStoreSnapshotForDiagnostics,
  logAuthDiagnostics,
  serializeErrorForDiagnostics,
  summarizeTokenForDiagnostics,
} from '@/core/logs/AuthDiagnostics';
import { taggedError } from '@/core/logs/TaggedLogger';
import { runRefreshTokenSingleFlight, type TokenPair } from '@/core/session/AuthRefreshCoordinator';
import { getAccessTokenExpMs, isTransientAuthRefreshError } from '@/core/session/AuthRefreshFailure';
import { assertCurrentAuthSession, currentAuthVersion } from '@/core/session/authSession';
import { getToken } from '@/core/session/TokenStorage';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import { decodeJwtPayload } from '@/core/util/jwt';
import { SingleFlight } from '@/core/util/singleFlight';
import { postRefreshTokenResponse } from '../api/auth';
import { useBootstrapStore } from '../useBootstrapStore';
import { settleRefreshFailure } from './refreshFailure';
import { getUserInfoHandle, type SetUserInfo } from './userRecord';
import { watchSession } from './watchSession';

/**
 * Keeps the user signed in: stores each new pair of tokens, and exchanges it shortly before it expires. One timer
 * waits for the next exchange, be it the planned one or another attempt after a failure.
 */

/** A token that has no more time than this left is due. */
export const REFRESH_LEAD_MS = 3 * 60_000;
const REFRESH_RECHECK_MS = 60_000;
const MAX_REFRESH_DELAY_MS = 24 * 60 * 60_000;
/** For tokens that don't say when they expire. */
const FALLBACK_TOKEN_LIFETIME_MS = 60 * 60_000;
const EXCHANGE_TIMEOUT_MS = 15_000;
/** The last one holds for all further attempts. */
const TRANSIENT_RETRY_DELAYS_MS = [3000, 15_000, 60_000] as const;

let timer: ReturnType<typeof setTimeout> | undefined;
let failedAttempts = 0;
let exchange = { refreshToken: '', flight: new SingleFlight<boolean>() };
let renewal = { accessToken: '', at: 0 };

// Storing

/** Never fails: a token that can't be read ends the session. */
export const setToken = (accessToken: string, refreshToken: string): Promise<void> =>
  storePair({ accessToken, refreshToken }, 0);

/**
 * For a pair that an exchange has brought. On a device whose clock runs far ahead even that seems to be due: it gets
 * a minute, or the app would exchange without a pause.
 */
export function setRenewedToken(accessToken: string, refreshToken: string): Promise<void> {
  renewal = { accessToken, at: Date.now() };
  return storePair({ accessToken, refreshToken }, REFRESH_RECHECK_MS);
}

export const isJustRenewed = (accessToken: string | null): boolean =>
  accessToken === renewal.accessToken && Math.abs(Date.now() - renewal.at) < REFRESH_RECHECK_MS;

async function storePair({ accessToken, refreshToken }: TokenPair, leastDelayMs: number): Promise<void> {
  const isCurrent = watchSession();
  try {
    const claims = JSON.stringify(decodeJwtPayload(accessToken));
    await useAuthStore.getState().setTokens(accessToken, refreshToken, claims);
    if (!isCurrent()) return;
    planRefresh(accessToken, leastDelayMs);
    failedAttempts = 0;
    const summary = summarizeTokenForDiagnostics(accessToken);
    logAuthDiagnostics('auth_set_token_success', {
      accessToken: summary,
      hasRefreshToken: refreshToken !== '',
    });
  } catch (error) {
    if (!isCurrent()) return;
    const reason = 'auth_set_token_failed';
    const details = {
      error: serializeErrorForDiagnostics(error),
      hasAccessToken: accessToken !== '',
      hasRefreshToken: refreshToken !== '',
    };
    logAuthDiagnostics(reason, details, 'error');
    await apiService.clearAuthState(reason, details).catch(ignore);
  }
}

// The timer

/** Plans the exchange of a new or restored token. */
export function planRefresh(accessToken: string, leastDelayMs = 0): void {
  const expiry = getAccessTokenExpMs(accessToken) ?? Date.now() + FALLBACK_TOKEN_LIFETIME_MS;
  lookAgainIn(Math.max(expiry - REFRESH_LEAD_MS - Date.now(), leastDelayMs));
}

/** A sign-out leaves nothing to renew. */
export function stopRefreshing(): void {
  clearTimeout(timer);
  failedAttempts = 0;
}

function startTimer(delayMs: number, task: () => Promise<unknown>): void {
  const isCurrent = watchSession();
  clearTimeout(timer);
  timer = setTimeout(
    () =>
      task().catch((error) => {
        if (!isCurrent()) return;
        taggedError('AuthContext', 'Token refresh scheduling error:', serializeErrorForDiagnostics(error));
        lookAgainIn(REFRESH_RECHECK_MS);
      }),
    Math.min(delayMs, MAX_REFRESH_DELAY_MS),
  );
}

/** Timers stop while the device sleeps. So the last stretch is walked in short steps, each with a look at the clock. */
function lookAgainIn(delayMs: number): void {
  const isCurrent = watchSession();
  startTimer(delayMs, async () => {
    const { accessToken } = await getToken();
    if (!isCurrent()) return;
    if (!accessToken) return logAuthDiagnostics('auth_refresh_timer_no_access_token');
    const { exp } = decodeJwtPayload(accessToken);
    const untilDue = (Number(exp) || 0) * 1000 - REFRESH_LEAD_MS - Date.now();
    if (untilDue > 0) return lookAgainIn(Math.min(untilDue, REFRESH_RECHECK_MS));
    // The looks before this one come every minute, and would push everything else out of the log.
    logAuthDiagnostics('auth_refresh_timer_check', { remainingMs: untilDue + REFRESH_LEAD_MS });
    await refreshToken();
  });
}

function tryAgainLater(): void {
  const retryDelayMs = TRANSIENT_RETRY_DELAYS_MS[failedAttempts] ?? TRANSIENT_RETRY_DELAYS_MS[2];
  failedAttempts += 1;
  const storeSnapshot = getAuthStoreSnapshotForDiagnostics();
  const details = { attempt: failedAttempts, retryDelayMs, storeSnapshot };
  logAuthDiagnostics('auth_context_refresh_retry_scheduled', details, 'warn');
  startTimer(retryDelayMs, refreshToken);
}

// Exchanging

/** Answers whether a new pair was stored. Who asks while the same token is being exchanged shares that exchange. */
export async function refreshToken(setUserInfo?: SetUserInfo): Promise<boolean> {
  const { refreshToken: held } = useAuthStore.getState();
  if (!held) return false;
  if (exchange.refreshToken !== held) exchange = { refreshToken: held, flight: new SingleFlight() };
  return exchange.flight.run(() => renew(held, setUserInfo ?? useUserStore.getState().setUserInfo));
}

async function renew(held: string, setUserInfo: SetUserInfo): Promise<boolean> {
  const startedAt = Date.now();
  const isCurrent = watchSession();
  const wasStarted = useBootstrapStore.getState().preprocessingComplete;
  logAuthDiagnostics('auth_context_refresh_token_start', {}, 'warn');
  try {
    const pair = await runRefreshTokenSingleFlight(held, requestRefreshTokens);
    if (!isCurrent()) return false;
    await setRenewedToken(pair.accessToken, pair.refreshToken);
    if (!isCurrent()) return false;
    logAuthDiagnostics('auth_context_refresh_token_success', { durationMs: Date.now() - startedAt });
  } catch (error) {
    if (!isCurrent()) return false;
    const kind = await settleRefreshFailure(error, { startedAt, wasStarted });
    if (kind === 'try again') tryAgainLater();
    else failedAttempts = 0;
    return false;
  }
  if (useBootstrapStore.getState().preprocessingComplete) await getUserInfoHandle(setUserInfo).catch(ignore);
  return true;
}

/** Whether the server still knows the session. Ends it in no case, and fails when nobody can tell. */
export async function isSessionKnown(): Promise<boolean> {
  const isCurrent = watchSession();
  const { refreshToken: held } = useAuthStore.getState();
  try {
    // As an answer: the API service ends the session at a refusal.
    const ask = (token: string) => requestRefreshTokens(token, { acceptCode: [401] });
    const pair = await runRefreshTokenSingleFlight(held ?? '', ask);
    if (isCurrent()) await setRenewedToken(pair.accessToken, pair.refreshToken);
    return true;
  } catch (error) {
    if (isTransientAuthRefreshError(error)) throw error;
    return false;
  }
}

async function requestRefreshTokens(held: string, options?: RequestOptions): Promise<TokenPair> {
  const authVersion = currentAuthVersion();
  const metadata = await getAuthAttributionMetadata();
  assertCurrentAuthSession(authVersion);
  const envelope = await postRefreshTokenResponse(
    { refreshToken: held, expiresInSeconds: EXCHANGE_TOKEN_ACCESS_TOKEN_EXPIRES_IN_SECONDS, metadata },
    { skipAuthRefresh: true, retry: 0, timeout: EXCHANGE_TIMEOUT_MS, ...options },
  );
  const { code, data } = envelope;
  const refused = (message: string) =>
    Object.assign(new Error(message), { status: 200, code, data: envelope });
  if (code !== 1) throw refused('Invalid refresh response');
  const accessToken = data?.access_token || data?.accessToken;
  if (!accessToken) throw refused('refresh response missing access token');
  return { accessToken, refreshToken: data?.refresh_token || data?.refreshToken || held };
}

const ignore = () => undefined;
