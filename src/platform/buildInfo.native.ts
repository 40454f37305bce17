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
    appConfig: Constants.expoConfig,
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
