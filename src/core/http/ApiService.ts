import { API_QUEUE_CONFIG, getCurrentApiBaseUrl } from '@/core/config/ApiConfig';
import {
  getAuthStoreSnapshotForDiagnostics,
  logAuthDiagnostics,
  markPendingAuthDiagnosticsUpload,
  serializeErrorForDiagnostics,
  shouldAutoUploadAuthDiagnostics,
  shouldRecordFailureDiagnosticsForReason,
} from '@/core/logs/AuthDiagnostics';
import { logFailure } from '@/core/logs/logFailure';
import type { TokenPair } from '@/core/session/AuthRefreshCoordinator';
import {
  createAuthRecoveryPendingError,
  getAccessTokenRemainingMs,
  isAccessTokenExpired,
} from '@/core/session/AuthRefreshFailure';
import { assertCurrentAuthSession, currentAuthVersion } from '@/core/session/authSession';
import { forgetUser } from '@/core/session/forgetUser';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import { isRecord } from '@/core/util/json';
import { decodeJwtPayload } from '@/core/util/jwt';
import { AuthRecovery, type RenewableSession } from './authRecovery';
import { HttpClient } from './HttpClient';
import { getLocalTimeIsoWithOffset, getResolvedTimeZone } from './localTime';
import { summarizeRequest, summarizeTokens } from './summaries';
import type { Headers, RequestOptions } from './types';

type MaybePromise<T> = T | Promise<T>;

/**
 * The one way to the back end. It gives every request the sign-in, the language and the time, has a refused sign-in
 * renewed, and ends the signed-in state for the whole app.
 */
export class ApiService implements RenewableSession {
  /** Follows the auth store. */
  authTokens: TokenPair | null = null;
  getAccessTokenCallback: (() => Promise<string | null>) | null = null;
  getLogtoAuthenticatedCallback: (() => boolean) | null = null;
  private ensureAccessTokenFreshCallback: (() => Promise<boolean>) | null = null;
  private getLocaleCallback: (() => MaybePromise<string | null>) | null = null;
  private setTokenCallback = storeTokens;
  private sessionEndCallback = () => {};
  private getAttributionMetadataCallback: () => Promise<Record<string, unknown>> = async () => ({});

  private readonly client: HttpClient;
  private readonly recovery: AuthRecovery;

  constructor(baseURL = getCurrentApiBaseUrl()) {
    this.client = new HttpClient(baseURL);
    this.recovery = new AuthRecovery(this, this.client);
    this.syncAuthStateFromStore();
    useAuthStore.subscribe(() => this.syncAuthStateFromStore());

    this.client.setQueueConcurrency(API_QUEUE_CONFIG.INIT_QUEUE_ID, API_QUEUE_CONFIG.INIT_QUEUE_CONCURRENCY);
    this.client.addRequestInterceptor({ onFulfilled: (options) => this.prepareRequest(options) });
    this.client.addResponseInterceptor({ onRejected: (error) => this.recovery.onRejected(error) });
    // A request may wait long in its queue. After a sign-out the old user's token must not go out any more.
    this.client.setSendGuard(({ _authVersion }) => {
      if (_authVersion !== undefined) assertCurrentAuthSession(_authVersion);
    });
  }

  getHttpClient(): HttpClient {
    return this.client;
  }

  // What higher rooms register. A further call replaces the earlier one.

  setAccessTokenGetter(getter: () => Promise<string | null>): void {
    this.getAccessTokenCallback = getter;
    console.log('已设置accessToken获取回调函数');
  }

  /** The function renews an expired access token and answers whether the token can be used. */
  setAccessTokenFreshEnsurer(ensurer: () => Promise<boolean>): void {
    this.ensureAccessTokenFreshCallback = ensurer;
    console.log('已设置accessToken刷新恢复回调函数');
  }

  setLogtoAuthenticatedGetter(getter: () => boolean): void {
    this.getLogtoAuthenticatedCallback = getter;
    console.log('已设置Logto登录状态获取回调函数');
  }

  setLocaleGetter(getter: () => MaybePromise<string | null>): void {
    this.getLocaleCallback = getter;
    console.log('已设置locale获取回调函数');
  }

  /** The sign-in provider stores new tokens itself, since it plans the next renewal by them. */
  setTokenSetter(setter: (accessToken: string, refreshToken: string) => Promise<void>): void {
    this.setTokenCallback = setter;
  }

  /** Hears when the back end, and not the user, has ended the sign-in. */
  setSessionEndListener(listener: () => void): void {
    this.sessionEndCallback = listener;
  }

  setAttributionMetadataGetter(getter: () => Promise<Record<string, unknown>>): void {
    this.getAttributionMetadataCallback = getter;
  }

  // Tokens

  getAttributionMetadata(): Promise<Record<string, unknown>> {
    return this.getAttributionMetadataCallback();
  }

  async setAuthTokens(pair: TokenPair): Promise<void> {
    this.holdTokens(pair);
    logAuthDiagnostics('api_set_auth_tokens', { tokens: summarizeTokens(pair) });
    await this.setTokenCallback(pair.accessToken, pair.refreshToken);
  }

  private syncAuthStateFromStore(): void {
    const { accessToken, refreshToken } = useAuthStore.getState();
    if (accessToken) {
      this.holdTokens({ accessToken, refreshToken: refreshToken ?? this.authTokens?.refreshToken ?? '' });
    } else {
      this.authTokens = null;
      this.client.clearAuthToken();
    }
  }

  private holdTokens(pair: TokenPair): void {
    this.authTokens = pair;
    this.client.setAuthToken(pair.accessToken);
  }

  // Preparing requests

  /** The server's name of the language that the app shows; `null` before the language is known. */
  async getCurrentLocale(): Promise<string | null> {
    try {
      return (await this.getLocaleCallback?.()) || null;
    } catch {
      return null;
    }
  }

  private async prepareRequest(options: RequestOptions): Promise<RequestOptions> {
    const authVersion = currentAuthVersion();
    const headers: Headers = { ...options.headers };
    try {
      if (this.shouldEnsureFreshAccessToken(options)) await this.ensureFreshAccessToken(options);
      await this.authorise(headers, options, authVersion);
    } catch (error) {
      const code = isRecord(error) ? error.code : undefined;
      if (options.requireAccessToken || code === 'CANCELLED' || code === 'AUTH_RECOVERY_PENDING') throw error;
      logFailure('设置Authorization失败，使用默认token:', error);
    }
    const locale = await this.getCurrentLocale();
    // What is sent again keeps its language: the answer may be stored under that.
    if (locale && !options._retried) headers['x-locale'] = locale;
    headers['X-Time'] = getLocalTimeIsoWithOffset();
    const timeZone = getResolvedTimeZone();
    if (timeZone) headers['X-Timezone'] ||= timeZone;
    assertCurrentAuthSession(authVersion);
    return { ...options, headers, _authVersion: authVersion };
  }

  private async authorise(headers: Headers, options: RequestOptions, authVersion: number): Promise<void> {
    if (wantsAccessToken(options) && this.getAccessTokenCallback) {
      const accessToken = await this.getAccessTokenCallback();
      assertCurrentAuthSession(authVersion);
      if (accessToken) {
        this.holdTokens({ accessToken, refreshToken: this.authTokens?.refreshToken ?? '' });
        headers.Authorization = `Bearer ${accessToken}`;
      }
    }
    if (this.authTokens) headers.Authorization ||= `Bearer ${this.authTokens.accessToken}`;
    else if (options.requireAccessToken) {
      throw Object.assign(new Error('Authentication required'), {
        code: 'AUTHENTICATION_REQUIRED',
        status: 401,
      });
    }
  }

  private shouldEnsureFreshAccessToken(options: RequestOptions): boolean {
    const { accessToken, refreshToken } = this.authTokens ?? {};
    return (
      !options.skipAuthRefresh &&
      wantsAccessToken(options) &&
      !!refreshToken &&
      isAccessTokenExpired(accessToken)
    );
  }

  /** An expired token would only be refused: the request waits for a new one, or fails without being sent. */
  private async ensureFreshAccessToken(options: RequestOptions): Promise<void> {
    const request = summarizeRequest(options);
    const beforeRemainingMs = getAccessTokenRemainingMs(this.authTokens?.accessToken);
    const waiting = { request, beforeRemainingMs, storeSnapshot: getAuthStoreSnapshotForDiagnostics() };
    logAuthDiagnostics('auth_request_wait_for_token_recovery', waiting, 'warn');
    if (await this.ensureAccessTokenFreshCallback?.()) return;
    // Somebody else may have renewed the token meanwhile, or signed out.
    const accessToken = this.authTokens?.accessToken;
    if (!isAccessTokenExpired(accessToken)) return;

    const afterRemainingMs = getAccessTokenRemainingMs(accessToken);
    const error = createAuthRecoveryPendingError(options, { beforeRemainingMs, afterRemainingMs });
    const blocked = {
      request,
      error: serializeErrorForDiagnostics(error),
      storeSnapshot: getAuthStoreSnapshotForDiagnostics(),
    };
    logAuthDiagnostics('auth_request_blocked_recovery_pending', blocked, 'warn');
    throw error;
  }

  // Signing out

  /**
   * Ends the signed-in state for the whole app, whatever the cause. In memory that always succeeds; it fails at the
   * end when the stored tokens could not be deleted.
   */
  async clearAuthState(reason = 'unknown', details?: Record<string, unknown>): Promise<void> {
    const auth = useAuthStore.getState();
    const hadSession = Boolean(
      this.authTokens ||
      auth.accessToken ||
      auth.refreshToken ||
      auth.isAuthenticated ||
      useUserStore.getState().userInfo,
    );
    const isFailure = shouldRecordFailureDiagnosticsForReason(reason);
    if (isFailure) {
      const activeRequests = this.client.getActiveRequestsSnapshot();
      logAuthDiagnostics(
        'api_clear_auth_state_start',
        {
          reason,
          details,
          apiServiceAuthTokens: summarizeTokens(this.authTokens),
          storeSnapshot: getAuthStoreSnapshotForDiagnostics(),
          activeRequestCount: activeRequests.length,
          activeRequests,
        },
        'warn',
      );
    }
    if (shouldAutoUploadAuthDiagnostics(reason)) void markPendingAuthDiagnosticsUpload(reason, details);

    // From here on all work of the old sign-in ends at its next check, and this service holds no tokens.
    const deletion = useAuthStore.getState().clearAuthState();
    deletion.catch(() => undefined); // Its failure is for the end.
    this.recovery.forgetRefresh();
    void this.client.clearLogs();
    const cancelledCount = this.client.cancelAllRequests(reason);
    if (isFailure && cancelledCount > 0) {
      logAuthDiagnostics('api_clear_auth_state_cancel_requests_done', { reason, cancelledCount }, 'warn');
    }
    await forgetUser({ hadSession });
    await deletion;
  }

  /** The back end takes neither token any more. */
  async endSession(reason: string, details: Record<string, unknown>): Promise<void> {
    const authVersion = currentAuthVersion();
    try {
      await this.clearAuthState(reason, details);
    } finally {
      // Unless somebody else has signed in or out meanwhile.
      if (currentAuthVersion() === authVersion + 1) this.sessionEndCallback();
    }
  }

  /** Tells the server before it signs out here. */
  async logout(): Promise<void> {
    try {
      if (this.authTokens) await this.client.post('/auth/logout');
    } catch (error) {
      await this.clearAuthState('api_service_logout_failed', { error: serializeErrorForDiagnostics(error) });
      throw error;
    }
    await this.clearAuthState('api_service_logout_success');
  }
}

export const apiService = new ApiService();

const wantsAccessToken = ({ useAccessToken, requireAccessToken }: RequestOptions) =>
  Boolean(useAccessToken || requireAccessToken);

/** Until the sign-in provider is there, new tokens go straight into the auth store. */
async function storeTokens(accessToken: string, refreshToken: string): Promise<void> {
  const claims = JSON.stringify(decodeJwtPayload(accessToken));
  await useAuthStore.getState().setTokens(accessToken, refreshToken, claims);
}
