import { API_ERROR_CODES } from '@/core/config/ApiConfig';
import {
  getAuthStoreSnapshotForDiagnostics,
  logAuthDiagnostics,
  markPendingAuthDiagnosticsUpload,
  serializeErrorForDiagnostics,
  summarizeTokenForDiagnostics,
} from '@/core/logs/AuthDiagnostics';
import { logFailure } from '@/core/logs/logFailure';
import { taggedLog } from '@/core/logs/TaggedLogger';
import { runRefreshTokenSingleFlight, type TokenPair } from '@/core/session/AuthRefreshCoordinator';
import { classifyAuthRefreshFailure, isTransientAuthRefreshError } from '@/core/session/AuthRefreshFailure';
import { assertCurrentAuthSession, currentAuthVersion } from '@/core/session/authSession';
import { SingleFlight } from '@/core/util/singleFlight';
import type { HttpClient } from './HttpClient';
import { summarizeRequest, summarizeTokens } from './summaries';
import {
  exchangeToken,
  isCoreAuthEndpoint,
  isTokenEndpoint,
  verifyCurrentAccessTokenAfterRetried401,
} from './tokenCalls';
import type { ApiError, HttpResponse, RequestOptions } from './types';

/** What the recovery needs of the API service. The callbacks are `null` until the sign-in provider is there. */
export interface RenewableSession {
  readonly authTokens: TokenPair | null;
  readonly getAccessTokenCallback: (() => Promise<string | null>) | null;
  readonly getLogtoAuthenticatedCallback: (() => boolean) | null;
  getAttributionMetadata(): Promise<Record<string, unknown>>;
  setAuthTokens(pair: TokenPair): Promise<void>;
  endSession(reason: string, details: Record<string, unknown>): Promise<void>;
}

/** One refused request on its way to a new token. */
interface Recovery {
  refusal: ApiError;
  request: RequestOptions;
  /** The sign-in for which it runs. Every wait may outlive it. */
  authVersion: number;
  /** Why the sign-in ends, or stays, if the recovery fails from here on. */
  reason: string;
  endsSession: boolean;
}

/**
 * The back end refuses an access token with the envelope code 401. The token is then renewed, once for all requests
 * that were refused, and each of them is sent again, once. When there is no good token to be had, the sign-in ends.
 */
export class AuthRecovery {
  private readonly refreshInFlight = new SingleFlight<TokenPair>();

  constructor(
    private readonly session: RenewableSession,
    private readonly client: HttpClient,
  ) {}

  /** After a sign-out nobody may join the old user's renewal. */
  forgetRefresh(): void {
    this.refreshInFlight.forget();
  }

  /** Answers in place of a refused request. When it fails, the client gives the caller the refusal. */
  async onRejected(error: unknown): Promise<HttpResponse> {
    // Anything but a refusal has no code 401 and is handed on below.
    const refusal = error as ApiError;
    const request = refusal.config ?? {};
    if (request._authVersion !== undefined) assertCurrentAuthSession(request._authVersion);
    const { authTokens } = this.session;
    if (refusal.code !== API_ERROR_CODES.UNAUTHORIZED || !authTokens) throw refusal;

    const recovery: Recovery = {
      refusal,
      request,
      authVersion: currentAuthVersion(),
      reason: 'api_401_refresh_failed',
      endsSession: true,
    };
    report('api_unauthorized_detected', recovery, {
      hasRefreshInFlight: this.refreshInFlight.isRunning,
      authTokens: summarizeTokens(authTokens),
    });
    const accessToken = await this.findNewToken(recovery).catch((failure) => this.settle(recovery, failure));
    assertCurrentAuthSession(recovery.authVersion);
    // What becomes of the request from here on tells nothing about the sign-in.
    return this.sendAgain(request, accessToken);
  }

  private async findNewToken(recovery: Recovery): Promise<string> {
    const { refusal, request } = recovery;
    const tokens = this.session.authTokens;
    if (!tokens?.refreshToken) return this.askProviderForToken(recovery);

    if (request.skipAuthRefresh || isTokenEndpoint(request.url)) {
      recovery.reason = 'api_401_skip_auth_refresh';
      report(recovery.reason, recovery);
      throw refusal;
    }
    if (request._retried) return this.judgeSecondRefusal(recovery);

    // Refused late, with a token that has been replaced meanwhile: one renewal serves all.
    const sentWith = request.headers?.Authorization;
    if (sentWith && sentWith !== `Bearer ${tokens.accessToken}`) return tokens.accessToken;
    return (await this.refresh(recovery)).accessToken;
  }

  /** Without a refresh token there is only the access token that the sign-in provider holds. */
  private async askProviderForToken(recovery: Recovery): Promise<string> {
    const { request, authVersion } = recovery;
    const { getAccessTokenCallback, getLogtoAuthenticatedCallback } = this.session;
    recovery.reason = 'api_401_missing_refresh_token';
    if (!getAccessTokenCallback) throw new Error(NO_REFRESH_TOKEN);

    taggedLog('ApiService', '401 detected, starting refreshToken');
    const accessToken = await getAccessTokenCallback();
    assertCurrentAuthSession(authVersion);
    if (!accessToken) throw new Error(NO_REFRESH_TOKEN);

    taggedLog('ApiService', 'refreshToken success, retrying original request');
    const heldToken = this.session.authTokens?.accessToken;
    report('api_401_access_token_getter_result', recovery, {
      currentToken: summarizeTokenForDiagnostics(heldToken),
      maybeAccessToken: summarizeTokenForDiagnostics(accessToken),
    });
    if (accessToken === heldToken && getLogtoAuthenticatedCallback?.() !== true) {
      taggedLog('ApiService', '返回的token和之前的token一致以及logto状态是登出状态，登出处理');
      await this.session.endSession('api_401_same_token_logto_signed_out', describe(recovery));
      throw recovery.refusal;
    }
    await this.session.setAuthTokens({ accessToken, refreshToken: '' });
    assertCurrentAuthSession(authVersion);
    if (request._retried) throw new Error(NO_REFRESH_TOKEN);
    return accessToken;
  }

  private refresh(recovery: Recovery): Promise<TokenPair> {
    const { authVersion } = recovery;
    report(
      this.refreshInFlight.isRunning ? 'api_401_wait_existing_refresh' : 'api_401_start_refresh',
      recovery,
    );
    return this.refreshInFlight.run(async () => {
      const { refreshToken = '' } = this.session.authTokens ?? {};
      const renewed = await runRefreshTokenSingleFlight(refreshToken, (token) =>
        exchangeToken(this.client, token, () => this.session.getAttributionMetadata()),
      );
      assertCurrentAuthSession(authVersion);
      await this.session.setAuthTokens(renewed);
      assertCurrentAuthSession(authVersion);
      return renewed;
    });
  }

  /** Refused with a fresh token too: is it the token, or only this endpoint? Either way the request has failed. */
  private async judgeSecondRefusal(recovery: Recovery): Promise<never> {
    const { refusal, request, authVersion } = recovery;
    const { accessToken } = await this.refresh(recovery);
    assertCurrentAuthSession(authVersion);
    const verificationResult = isCoreAuthEndpoint(request.url)
      ? 'invalid'
      : await verifyCurrentAccessTokenAfterRetried401(this.client, accessToken, request);
    assertCurrentAuthSession(authVersion);

    recovery.endsSession = verificationResult === 'invalid';
    recovery.reason = recovery.endsSession
      ? 'api_401_retried_request_still_unauthorized'
      : 'api_401_retried_request_endpoint_unauthorized';
    report(recovery.reason, recovery, { verificationResult }, recovery.endsSession ? 'error' : 'warn');
    throw refusal;
  }

  private sendAgain({ queueId: _, ...request }: RequestOptions, accessToken: string): Promise<HttpResponse> {
    logAuthDiagnostics('api_401_retry_original_request', { request: summarizeRequest(request) }, 'warn');
    // At once, not through the queue: the refused request still holds its place there.
    return this.client.request(request.url ?? '', {
      ...request,
      _retried: true,
      headers: { ...request.headers, Authorization: `Bearer ${accessToken}` },
    });
  }

  /** No new token: ends the sign-in, or keeps it when the trouble may pass. Always fails. */
  private async settle(recovery: Recovery, failure: unknown): Promise<never> {
    const { refusal, authVersion } = recovery;
    assertCurrentAuthSession(authVersion);
    const refreshError = serializeErrorForDiagnostics(failure);
    logFailure('刷新令牌失败:', failure);
    const details = {
      ...describe(recovery),
      refreshError,
      refreshFailureKind: classifyAuthRefreshFailure(failure),
    };
    if (isTransientAuthRefreshError(failure)) {
      const reason = 'api_401_refresh_transient_failure';
      const about = { ...details, storeSnapshot: getAuthStoreSnapshotForDiagnostics() };
      logAuthDiagnostics(reason, about, 'warn');
      await markPendingAuthDiagnosticsUpload(reason, about);
      throw failure;
    }
    if (!recovery.endsSession) throw failure;
    await this.session.endSession(recovery.reason, details);
    throw refusal;
  }
}

const NO_REFRESH_TOKEN = 'refreshToken为空';

const describe = ({ refusal, request }: Recovery) => ({
  originalError: serializeErrorForDiagnostics(refusal),
  request: summarizeRequest(request),
});

function report(
  event: string,
  { refusal, request }: Recovery,
  details: Record<string, unknown> = {},
  level: 'warn' | 'error' = 'warn',
): void {
  const error = serializeErrorForDiagnostics(refusal);
  logAuthDiagnostics(event, { error, request: summarizeRequest(request), ...details }, level);
}
