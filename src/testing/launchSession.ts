import { withConfiguration } from './withConfiguration';

/**
 * For tests: the app's sign-in as after a launch, talking to the back end at `url`. Each launch has modules of its own,
 * and with them an empty device.
 */
export const launchSession = (url: string, extra: Record<string, string> = {}) =>
  withConfiguration(
    // A development build also keeps its log of requests, where no secret may show.
    { APP_ENV: 'development', API_BASE_URL_DEFAULT: url, API_BASE_URL_BACKUP: url, ...extra },
    () => jest.requireActual<typeof import('./sessionModules')>('./sessionModules'),
  );
