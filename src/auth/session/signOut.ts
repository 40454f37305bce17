import { logAuthDiagnostics, serializeErrorForDiagnostics } from '@/core/logs/AuthDiagnostics';
import type { JsonRecord } from '@/core/util/json';
import { signOutLocally } from '../AuthSignOut';
import { showActivity } from './activity';
import { stopRefreshing } from './tokens';

/** A sign-out that ends sooner shows no loading state. */
const LOADING_DELAY_MS = 300;

/** `reason` is a snake_case text for diagnostics. Fails when the stored tokens can't be deleted. */
export async function signOut(
  reason = 'sign_out_called',
  details?: JsonRecord,
  { showLoading = true }: { showLoading?: boolean } = {},
): Promise<void> {
  stopRefreshing();
  const leave = () => signOutLocally(reason, details);
  try {
    await (showLoading ? showActivity(leave, LOADING_DELAY_MS) : leave());
  } catch (error) {
    const about = serializeErrorForDiagnostics(error);
    console.error('退出登录失败:', about);
    logAuthDiagnostics('auth_sign_out_failed', { reason, error: about }, 'error');
    throw error;
  }
}
