import { useVerifyCode } from '@/auth/account/useVerifyCodeStore';
import { useBootstrapStore } from '@/auth/useBootstrapStore';
import { routerCore } from '@/platform/routerCore';

/** These see the user off, or let the next one in, and lead on by themselves. */
const SCREENS_OF_LEAVING = ['me/index', 'me/settings/deleteAccountSuccess', '(auth)'];

/**
 * A session takes its screens with it, whatever has ended it: no way back leads to them, and nothing that was typed or
 * shown there waits for the next user. Home is opened anew.
 */
export function closeScreensOfUser(): void {
  // Until then there is only the splash screen, which chooses where to go.
  if (useBootstrapStore.getState().preprocessingComplete) routerCore.startAnew(SCREENS_OF_LEAVING);
  // After its screen, which would ask for another code.
  useVerifyCode.setState(useVerifyCode.getInitialState(), true);
}
