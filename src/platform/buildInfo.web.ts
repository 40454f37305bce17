import Constants from 'expo-constants';
import type { BuildInfo } from './buildInfo';

// A browser has one source of configuration, and its updates are reloads.
export const buildInfo: BuildInfo = {
  configuration: () => ({ appConfig: Constants.expoConfig }),
  buildNumber: () => null,
  host: () => ({
    executionEnvironment: Constants.executionEnvironment,
    sessionId: Constants.sessionId,
    hostVersion: Constants.expoVersion,
  }),
  runningUpdate: () => ({}),
};
