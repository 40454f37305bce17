import * as Application from 'expo-application';
import Constants from 'expo-constants';
import type { BuildInfo } from './buildInfo';

const updates = (() => {
  try {
    // eslint-disable-next-line @typescript-eslint/no-require-imports -- An app binary without the module still runs.
    return require('expo-updates') as typeof import('expo-updates');
  } catch {
    return null;
  }
})();

const updateExtra = () => {
  const manifest = updates?.manifest;
  return manifest && 'extra' in manifest ? manifest.extra : undefined;
};

export const buildInfo: BuildInfo = {
  configuration: () => ({
    appConfig: reachableFromHere(Constants.expoConfig),
    updateAppConfig: Constants.manifest2?.extra?.expoClient ?? updateExtra()?.expoClient,
    updateExtra: updateExtra(),
    legacyManifest: Constants.manifest,
  }),
  buildNumber: () => Application.nativeBuildVersion,
  host: () => ({
    appOwnership: Constants.appOwnership,
    executionEnvironment: Constants.executionEnvironment,
    sessionId: Constants.sessionId,
    hostVersion: Constants.expoVersion,
    nativeAppVersion: Application.nativeApplicationVersion,
    nativeBuildVersion: Application.nativeBuildVersion,
  }),
  runningUpdate: () => updates ?? {},
};

/**
 * A development build names the back end of the computer "127.0.0.1", which on a phone is the phone itself. The
 * computer is where the phone got the app from.
 */
function reachableFromHere<T extends typeof Constants.expoConfig>(config: T): T {
  const computer = __DEV__ && config?.hostUri?.replace(/:\d+$/, '');
  return computer ? JSON.parse(JSON.stringify(config).replaceAll('//127.0.0.1:', `//${computer}:`)) : config;
}
