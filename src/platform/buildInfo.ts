/** What the build says of itself: its configuration, its versions and the over-the-air update that is running. */
export interface BuildInfo {
  configuration(): ConfigurationSources;
  /** The Android version code or the iOS build number. */
  buildNumber(): string | null;
  /** What the platform doesn't know is left out. */
  host(): Partial<HostConstants>;
  runningUpdate(): Partial<RunningUpdate>;
}

/** The places where a build configuration may stand, each as the platform gives it. */
export interface ConfigurationSources {
  /** The app configuration of the running build. */
  appConfig: unknown;
  /** The app configuration inside the manifest of the running update. */
  updateAppConfig?: unknown;
  /** The key-value section of that manifest itself. */
  updateExtra?: unknown;
  legacyManifest?: unknown;
}

export interface HostConstants {
  appOwnership: string | null;
  executionEnvironment: string | null;
  /** Drawn anew at each launch. */
  sessionId: string | null;
  installationId: string | null;
  hostVersion: string | null;
  nativeAppVersion: string | null;
  nativeBuildVersion: string | null;
}

export interface RunningUpdate {
  channel: string | null;
  runtimeVersion: string | null;
  updateId: string | null;
  createdAt: Date | string | null;
  isEmbeddedLaunch: boolean;
  isEmergencyLaunch: boolean;
  emergencyLaunchReason: string | null;
}

let appConfig: unknown = {
  version: '1.0.0',
  extra: {
    APP_ENV: 'test',
    API_BASE_URL_DEFAULT: 'https://api.test',
    API_BASE_URL_BACKUP: 'https://backup.test',
  },
};

/**
 * Replaces the configuration that plain Node plays. The app reads it once, as its modules load: call this before
 * they do, or load them through `withConfiguration` of `src/testing`.
 */
export function setAppConfig(next: unknown) {
  appConfig = next;
}

export const buildInfo: BuildInfo = {
  configuration: () => ({ appConfig }),
  buildNumber: () => null,
  host: () => ({}),
  runningUpdate: () => ({}),
};
