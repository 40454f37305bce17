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
import { getToken } from '@/core/session/TokenStorage';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import { throttle } from '@/core/util/Helpers';
import { useBootstrapStore } from '../useBootstrapStore';
import { ensureValidToken } from './ensureValidToken';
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
  apiService.setAccessTokenFreshEnsurer(ensureValidToken);
  apiService.setTokenSetter(setRenewedToken);
  apiService.setAttributionMetadataGetter(getAuthAttributionMetadata);
}

export const getAccessToken = (): string | null => useAuthStore.getState().accessToken || null;

/** Takes up the stored session, whatever state its token is in. Never fails. */
export async function checkAuthStatus(): Promise<void> {
  try {
    await useAuthStore.getState().initAuthState();
    const { initUserInfo, clearUserInfo, setUserInfo } = useUserStore.getState();
    await initUserInfo();
    const { isAuthenticated, accessToken } = useAuthStore.getState();
    if (!isAuthenticated || !accessToken) return await clearUserInfo();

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
  const recheck = throttle(
    () => setTimeout(() => void ensureValidToken(), FOREGROUND_CHECK_DELAY_MS),
    FOREGROUND_CHECK_INTERVAL_MS,
  );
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
