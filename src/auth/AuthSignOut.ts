import { apiService } from '@/core/http/ApiService';
import { logAuthDiagnostics, serializeErrorForDiagnostics } from '@/core/logs/AuthDiagnostics';
import type { TokenPair } from '@/core/session/AuthRefreshCoordinator';
import { useAuthStore } from '@/core/session/useAuthStore';
import type { JsonRecord } from '@/core/util/json';
import { SingleFlight } from '@/core/util/singleFlight';
import { postLogoutResponse } from './api/auth';

const signingOut = new SingleFlight<void>();

/**
 * Signs out on this device at once, and tells the server without waiting for it. Who signs out while that runs shares
 * it. Fails when the stored tokens can't be deleted.
 */
export const signOutLocally = (reason: string, details?: JsonRecord): Promise<void> =>
  signingOut.run(() => {
    const { accessToken, refreshToken } = useAuthStore.getState();
    logAuthDiagnostics('auth_sign_out_start', { reason }, 'warn');
    const clearing = apiService.clearAuthState(`sign_out:${reason}`, details);
    if (refreshToken) void tellServer({ accessToken: accessToken ?? '', refreshToken }, reason);
    else logAuthDiagnostics('auth_sign_out_no_refresh_token', { reason }, 'warn');
    return clearing.then(() => logAuthDiagnostics('auth_sign_out_completed', { reason }));
  });

async function tellServer({ accessToken, refreshToken }: TokenPair, reason: string): Promise<void> {
  const headers = accessToken ? { Authorization: `Bearer ${accessToken}` } : undefined;
  try {
    const { code } = await postLogoutResponse({ refreshToken }, { headers });
    if (code === 1) return;
    logAuthDiagnostics('auth_sign_out_logout_api_result', { reason, responseCode: code }, 'warn');
  } catch (error) {
    const details = { reason, error: serializeErrorForDiagnostics(error) };
    logAuthDiagnostics('auth_sign_out_logout_api_failed', details, 'warn');
  }
}
