import { appStateEvents } from '@/platform/appState';
import { device } from '@/platform/device';
import { getAuthAttributionMetadata } from '@/analytics/attribution/AttributionService';
import { apiService } from '@/core/http/ApiService';
import {
  flushPendingAuthDiagnosticsUpload,
  getAuthStoreSnapshotForDiagnostics,
  logAuthDiagnostics,
  serializeErrorForDiagnostics,
} from '@/core/logs/AuthDiagnostics';
import { taggedError } from '@/core/logs/TaggedLogger';
import { getAccessTokenRemainingMs } from '@/core/session/AuthRefreshFailure';
import { forgetUser } from '@/core/session/forgetUser';
import { getToken } from '@/core/session/TokenStorage';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import { finishDeletion } from '../account/forgetAccount';
import { useBootstrapStore } from '../useBootstrapStore';
import { ensureValidToken } from './ensureValidToken';
import { handleSessionEnd } from './refreshFailure';
import { planRefresh, refreshToken, setRenewedToken } from './tokens';
import { getUserInfoHandle } from './userRecord';
import { watchSession } from './watchSession';

/** What happens to the session by itself: at the start, after it was lost, and when the app comes back to the front. */

const FOREGROUND_CHECK_INTERVAL_MS = 5000;
const FOREGROUND_CHECK_DELAY_MS = 300;
const DIAGNOSTICS_DELAY_MS = 5000;

/** From here on the API service gets its tokens from this room, and brings those that it renews itself. */
export function connectApiService(): void {
  apiService.setAccessTokenGetter(async () => getAccessToken());
  apiService.setLogtoAuthenticatedGetter(() => useAuthStore.getState().isAuthenticated);
  apiService.setAccessTokenFreshEnsurer(renewCurrentToken);
  apiService.setTokenSetter(setRenewedToken);
  apiService.setSessionEndListener(handleSessionEnd);
  apiService.setAttributionMetadataGetter(getAuthAttributionMetadata);
}

export const getAccessToken = (): string | null => useAuthStore.getState().accessToken || null;

/** A request wants the token that is held, and that has expired. */
async function renewCurrentToken(): Promise<boolean> {
  logAuthDiagnostics('auth_get_current_token_refresh_attempt', {}, 'warn');
  const isValid = await ensureValidToken();
  logAuthDiagnostics('auth_get_current_token_refresh_result', { isValid });
  return isValid;
}

/** Takes up the stored session, whatever state its token is in. Never fails. */
export async function checkAuthStatus(): Promise<void> {
  logAuthDiagnostics('auth_check_status_start');
  try {
    await useAuthStore.getState().initAuthState();
    const { initUserInfo, setUserInfo } = useUserStore.getState();
    await initUserInfo();
    const { isAuthenticated, accessToken } = useAuthStore.getState();
    if (!isAuthenticated || !accessToken) {
      logAuthDiagnostics('auth_check_status_not_authenticated');
      // The app may have ended in the middle of a sign-out: the tokens went first, and the next user would find the rest.
      await forgetUser({ hadSession: useUserStore.getState().userInfo !== null });
      return await finishDeletion();
    }

    const accessTokenRemainingMs = getAccessTokenRemainingMs(accessToken);
    logAuthDiagnostics('auth_check_status_authenticated', { accessTokenRemainingMs });
    planRefresh(accessToken);
    if (useBootstrapStore.getState().preprocessingComplete)
      await getUserInfoHandle(setUserInfo).catch(() => undefined);
  } catch (error) {
    const about = serializeErrorForDiagnostics(error);
    taggedError('AuthContext', '恢复登录态失败:', about);
    const details = { error: about, storeSnapshot: getAuthStoreSnapshotForDiagnostics() };
    logAuthDiagnostics('auth_check_status_failed', details, 'error');
  }
}

/** Renews a session of which only the refresh token is left. */
export async function recoverSession(): Promise<void> {
  const isCurrent = watchSession();
  const stored = await getToken();
  const held = useAuthStore.getState();
  if (held.isAuthenticated || !isCurrent()) return;
  if (stored.refreshToken && stored.refreshToken === held.refreshToken) await refreshToken();
}

/** Looks after the session until the answered function is called. */
export function attendSession(): () => void {
  let checkedAt = 0;
  const recheck = () => {
    const now = Date.now();
    // Either way: a clock that was set back must not end the checks.
    if (Math.abs(now - checkedAt) < FOREGROUND_CHECK_INTERVAL_MS) {
      return logAuthDiagnostics('auth_app_state_token_check_throttled');
    }
    checkedAt = now;
    logAuthDiagnostics('auth_app_state_active_check_token');
    setTimeout(() => void ensureValidToken(), FOREGROUND_CHECK_DELAY_MS);
  };
  let wasInFront = device.appState() === 'active';
  const stopListening = appStateEvents.listen(() => {
    const isInFront = device.appState() === 'active';
    if (isInFront && !wasInFront) recheck();
    wasInFront = isInFront;
  });
  const flushing = setTimeout(
    () => void flushPendingAuthDiagnosticsUpload('auth_provider_startup'),
    DIAGNOSTICS_DELAY_MS,
  );
  return () => {
    stopListening();
    clearTimeout(flushing);
  };
}
