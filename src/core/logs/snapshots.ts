import { buildInfo } from '@/platform/buildInfo';
import { device } from '@/platform/device';
import { AppDistributionChannel, AppRegion, isDevelopmentEnv } from '@/core/config/RuntimeConfig';
import { getAppVersion } from '@/core/config/VersionUtils';
import { getToken, type StoredTokens } from '@/core/session/TokenStorage';
import { useAuthStore } from '@/core/session/useAuthStore';
import {
  fingerprintStringForDiagnostics,
  serializeErrorForDiagnostics,
  summarizeOpaqueToken,
  summarizeTokenForDiagnostics,
  type ErrorSummary,
} from './diagnosticSummaries';

/** The state of the app at this moment, as diagnostics may show it. A part that can't be read gives its error. */
type Snapshot<T> = T | { error: ErrorSummary | null };

function snapshot<T>(read: () => T): Snapshot<T> {
  try {
    return read();
  } catch (error) {
    return { error: serializeErrorForDiagnostics(error) };
  }
}

export const getAuthStoreSnapshotForDiagnostics = () =>
  snapshot(() => {
    const state = useAuthStore.getState();
    const { isAuthenticated, isInitialized } = state;
    return { isAuthenticated, isInitialized, ...summarizeTokens(state) };
  });

export async function getSecureTokenSnapshotForDiagnostics() {
  try {
    return summarizeTokens(await getToken());
  } catch (error) {
    return { error: serializeErrorForDiagnostics(error) };
  }
}

const summarizeTokens = ({ accessToken, refreshToken, tokenClaims }: StoredTokens) => ({
  hasAccessToken: Boolean(accessToken),
  hasRefreshToken: Boolean(refreshToken),
  hasTokenClaims: Boolean(tokenClaims),
  accessToken: summarizeTokenForDiagnostics(accessToken),
  refreshToken: summarizeOpaqueToken(refreshToken),
});

let getNavigation: () => unknown = () => null;

/** Where the user is: registered by the room that knows the routes. The getter names parameters without their values. */
export function setNavigationSnapshotGetter(getter: () => unknown): void {
  getNavigation = getter;
}

export const getRuntimeSnapshotForDiagnostics = () => {
  const { name, version } = device.os();
  return {
    appVersion: getAppVersion(),
    appRegion: AppRegion,
    distributionChannel: AppDistributionChannel,
    isDevelopmentEnv,
    host: snapshot(readHost),
    updates: snapshot(readUpdates),
    navigation: snapshot(getNavigation),
    platform: name,
    platformVersion: version,
    appState: device.appState(),
    window: device.window(),
    screen: device.screen(),
  };
};

function readHost() {
  const host = buildInfo.host();
  return {
    appOwnership: host.appOwnership ?? null,
    executionEnvironment: host.executionEnvironment ?? null,
    sessionIdFingerprint: fingerprintStringForDiagnostics(host.sessionId),
    installationIdFingerprint: fingerprintStringForDiagnostics(host.installationId),
    hostVersion: host.hostVersion ?? null,
    nativeAppVersion: host.nativeAppVersion ?? null,
    nativeBuildVersion: host.nativeBuildVersion ?? null,
  };
}

function readUpdates() {
  const update = buildInfo.runningUpdate();
  const { createdAt = null } = update;
  return {
    channel: update.channel ?? null,
    runtimeVersion: update.runtimeVersion ?? null,
    updateId: update.updateId ?? null,
    createdAt: createdAt instanceof Date ? createdAt.toISOString() : createdAt,
    isEmbeddedLaunch: update.isEmbeddedLaunch,
    isEmergencyLaunch: update.isEmergencyLaunch,
    emergencyLaunchReason: update.emergencyLaunchReason ?? null,
  };
}
