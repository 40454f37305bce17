import { router } from '@/platform/router';
import { apiService } from '@/core/http/ApiService';
import {
  getAuthStoreSnapshotForDiagnostics,
  logAuthDiagnostics,
  markPendingAuthDiagnosticsUpload,
  serializeErrorForDiagnostics,
} from '@/core/logs/AuthDiagnostics';
import { taggedLog } from '@/core/logs/TaggedLogger';
import { classifyAuthRefreshFailure, getAccessTokenRemainingMs } from '@/core/session/AuthRefreshFailure';
import { currentAuthVersion } from '@/core/session/authSession';
import { useAuthStore } from '@/core/session/useAuthStore';
import { isRecord } from '@/core/util/json';
import i18n from '@/i18n/i18n';
import ToastManager from '@/ui/overlay/ToastManager';
import { useBootstrapStore } from '../useBootstrapStore';

const AUTH_RECOVERY_TOAST_INTERVAL_MS = 15_000;
let lastRecoveryToastAt = 0;

/**
 * A failed exchange either passes, and the session stays and tries again, or it ends the session. Fails only when the
 * stored tokens can't be deleted.
 */
export async function settleRefreshFailure(
  error: unknown,
  { startedAt, wasStarted }: { startedAt: number; wasStarted: boolean },
): Promise<'try again' | 'over'> {
  const { isAuthenticated, accessToken, refreshToken, tokenClaims } = useAuthStore.getState();
  const accessTokenRemainingMs = getAccessTokenRemainingMs(accessToken);
  const refreshFailureKind = classifyAuthRefreshFailure(error);
  const details = {
    durationMs: Date.now() - startedAt,
    error: serializeErrorForDiagnostics(error),
    refreshFailureKind,
    accessTokenRemainingMs,
    storeSnapshot: getAuthStoreSnapshotForDiagnostics(),
  };
  logAuthDiagnostics('auth_context_refresh_token_failed', details, 'error');

  if (refreshFailureKind === 'transient') {
    const reason = 'auth_context_refresh_transient_failure';
    logAuthDiagnostics(reason, details, 'warn');
    if (!isAuthenticated || !refreshToken) {
      logAuthDiagnostics('auth_context_refresh_transient_ignored_signed_out', details, 'warn');
      return 'over';
    }
    if (accessTokenRemainingMs !== null && accessTokenRemainingMs <= 0)
      void markPendingAuthDiagnosticsUpload(reason, details);
    showRecoveryToast(accessTokenRemainingMs);
    return 'try again';
  }

  const isRefused = isRecord(error) && error.code === 401;
  if (isAuthenticated || accessToken || refreshToken || tokenClaims) {
    if (isRefused) tellExpiry();
    await handleTokenRefreshFailure(wasStarted);
  } else {
    const downstreamClearReason = isRefused ? 'api_401_skip_auth_refresh' : undefined;
    const about = { ...details, downstreamClearReason };
    logAuthDiagnostics('auth_context_refresh_failure_already_cleared', about, 'warn');
  }
  return 'over';
}

/** Tells the user why nothing loads, once the token has expired. */
export function showRecoveryToast(accessTokenRemainingMs: number | null): void {
  if (accessTokenRemainingMs !== null && accessTokenRemainingMs > 0) return;
  const now = Date.now();
  // Either way: a clock that was set back must not silence it.
  if (Math.abs(now - lastRecoveryToastAt) < AUTH_RECOVERY_TOAST_INTERVAL_MS) return;
  lastRecoveryToastAt = now;
  ToastManager.show(i18n.t('me:login.authRecovering'));
}

async function handleTokenRefreshFailure(wasStarted: boolean): Promise<void> {
  const authVersion = currentAuthVersion();
  const storeSnapshot = getAuthStoreSnapshotForDiagnostics();
  logAuthDiagnostics('auth_context_handle_refresh_failure', { storeSnapshot }, 'error');
  await apiService.clearAuthState('auth_context_refresh_failure');
  // Somebody else may have signed out meanwhile, and chosen the screen to go to.
  if (currentAuthVersion() !== authVersion + 1) return;
  openSignIn(wasStarted);
}

/** A session that was ended elsewhere. Without a word the user would find themselves a guest in the middle of the app. */
export function handleSessionEnd(): void {
  const wasStarted = useBootstrapStore.getState().preprocessingComplete;
  if (wasStarted) tellExpiry();
  openSignIn(wasStarted);
}

/** Whatever ends with the session complains of that a moment later. That must not take the place of the reason. */
function tellExpiry(): void {
  const text = i18n.t('me:login.refreshTokenUnauthorized');
  let isNew = true;
  setTimeout(() => (isNew = false), LAST_COMPLAINTS_MS);
  const onHidden = () => {
    // Two that both insist would replace each other for ever.
    if (isNew && ToastManager.current?.message !== text) ToastManager.show(text, { onHidden });
  };
  ToastManager.show(text, { onHidden });
}

const LAST_COMPLAINTS_MS = 1000;

function openSignIn(wasStarted: boolean): void {
  if (!wasStarted) {
    taggedLog('AuthContext', '启动阶段刷新令牌失败，由启动页决定去向');
    return;
  }
  try {
    router.replace('/(auth)/login');
  } catch {
    // There is no screen yet to be replaced.
  }
}
