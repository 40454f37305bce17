import {
  getAuthStoreSnapshotForDiagnostics,
  logAuthDiagnostics,
  serializeErrorForDiagnostics,
} from '@/core/logs/AuthDiagnostics';
import { taggedLog } from '@/core/logs/TaggedLogger';
import { getAccessTokenExpMs, getAccessTokenRemainingMs } from '@/core/session/AuthRefreshFailure';
import { getToken, type StoredTokens } from '@/core/session/TokenStorage';
import { useAuthStore } from '@/core/session/useAuthStore';
import { isRecord, parseJson } from '@/core/util/json';
import { handleSessionEnd, showRecoveryToast } from './refreshFailure';
import { signOut } from './signOut';
import { isJustRenewed, REFRESH_LEAD_MS, refreshToken } from './tokens';
import { watchSession } from './watchSession';

/**
 * Whether requests can go out: with a good access token, renewed first when it is due, or with none because nobody is
 * signed in. A session that can't be renewed any more ends here. Never fails.
 */
export async function ensureValidToken(): Promise<boolean> {
  const isCurrent = watchSession();
  if (!useAuthStore.getState().isInitialized) {
    taggedLog('AuthContext', 'ensureValidToken skipped: not initialized');
    logAuthDiagnostics('auth_ensure_valid_token_skipped_not_initialized');
    return false;
  }
  logAuthDiagnostics('auth_ensure_valid_token_start');
  try {
    const isValid = await check(isCurrent);
    return isValid && isCurrent();
  } catch (error) {
    if (!isCurrent()) return false;
    const details = { error: serializeErrorForDiagnostics(error) };
    logAuthDiagnostics('auth_ensure_valid_token_exception', details, 'error');
    await signOut('ensure_valid_token_exception', details).catch(() => undefined);
    handleSessionEnd();
    return false;
  }
}

async function check(isCurrent: () => boolean): Promise<boolean> {
  // A keychain that can't be read for a moment ends no session: the store holds the same tokens.
  const stored: StoredTokens = await getToken().catch(() => useAuthStore.getState());
  if (!isCurrent()) return false;
  if (!stored.accessToken && !stored.refreshToken) {
    logAuthDiagnostics('auth_ensure_valid_token_no_previous_login');
    return true;
  }

  const timeRemainingMs = remainingTimeOf(stored);
  if (timeRemainingMs !== null && timeRemainingMs > REFRESH_LEAD_MS) {
    logAuthDiagnostics('auth_ensure_valid_token_valid', { timeRemainingMs });
    return true;
  }
  if (!stored.refreshToken) {
    taggedLog('AuthContext', '令牌已失效且无法刷新');
    const details = { timeRemainingMs, hadStoredRefreshToken: false };
    logAuthDiagnostics('auth_ensure_valid_token_sign_out', details, 'error');
    await signOut('ensure_valid_token_failed', details);
    handleSessionEnd();
    return false;
  }
  // The clock of this device runs ahead: an exchange before every request would bring nothing better.
  if (isJustRenewed(stored.accessToken)) return true;

  logAuthDiagnostics('auth_ensure_valid_token_refresh_needed', { timeRemainingMs }, 'warn');
  const isRefreshed = await refreshToken();
  if (isRefreshed) logAuthDiagnostics('auth_ensure_valid_token_refresh_success');
  else if (isCurrent()) reportFailure(timeRemainingMs);
  return isRefreshed;
}

function remainingTimeOf({ accessToken, tokenClaims }: StoredTokens): number | null {
  const claims = parseJson(tokenClaims);
  if (isRecord(claims) && typeof claims.exp === 'number') return claims.exp * 1000 - Date.now();
  const expiry = getAccessTokenExpMs(accessToken);
  return expiry === null ? null : expiry - Date.now();
}

function reportFailure(timeRemainingMs: number | null): void {
  const { isAuthenticated, refreshToken: held, accessToken } = useAuthStore.getState();
  const details = { timeRemainingMs, hadStoredRefreshToken: true };
  if (!isAuthenticated || !held) {
    const about = { ...details, authStateAlreadyCleared: true };
    logAuthDiagnostics('auth_ensure_valid_token_sign_out', about, 'error');
    return;
  }
  const updatedTimeRemainingMs = getAccessTokenRemainingMs(accessToken);
  showRecoveryToast(updatedTimeRemainingMs);
  const about = {
    ...details,
    updatedTimeRemainingMs,
    storeSnapshot: getAuthStoreSnapshotForDiagnostics(),
  };
  logAuthDiagnostics('auth_ensure_valid_token_recovery_pending', about, 'warn');
}
