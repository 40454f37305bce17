import { withConfiguration } from './withConfiguration';

/**
 * For tests: the app's sign-in as after a launch, talking to the back end at `url`. Each launch has modules of its own,
 * and with them an empty device.
 */
export const launchSession = (url: string, extra: Record<string, string> = {}) =>
  withConfiguration(
    { APP_ENV: 'test', API_BASE_URL_DEFAULT: url, API_BASE_URL_BACKUP: url, ...extra },
    () => ({
      ...jest.requireActual<typeof import('@/auth/session/ensureValidToken')>('@/auth/session/ensureValidToken'),
      ...jest.requireActual<typeof import('@/auth/session/lifecycle')>('@/auth/session/lifecycle'),
      ...jest.requireActual<typeof import('@/auth/session/signIn')>('@/auth/session/signIn'),
      ...jest.requireActual<typeof import('@/auth/session/signOut')>('@/auth/session/signOut'),
      ...jest.requireActual<typeof import('@/auth/session/tokens')>('@/auth/session/tokens'),
      ...jest.requireActual<typeof import('@/auth/session/userRecord')>('@/auth/session/userRecord'),
      ...jest.requireActual<typeof import('@/core/http/ApiService')>('@/core/http/ApiService'),
      ...jest.requireActual<typeof import('@/core/session/useAuthStore')>('@/core/session/useAuthStore'),
      ...jest.requireActual<typeof import('@/core/session/useUserStore')>('@/core/session/useUserStore'),
      ...jest.requireActual<typeof import('@/platform/router')>('@/platform/router'),
    }),
  );
