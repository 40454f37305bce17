import { currentAuthVersion } from '@/core/session/authSession';

/**
 * Notes the sign-in of now. The function it answers tells whether that has not been ended since: to be asked after
 * every wait, so that late work neither revives a session nor harms the next one.
 */
export function watchSession(): () => boolean {
  const authVersion = currentAuthVersion();
  return () => authVersion === currentAuthVersion();
}
