import { useEffect, useState } from 'react';
import { compareAppVersions, getAppVersion } from '@/core/config/VersionUtils';
import { logFailure } from '@/core/logs/logFailure';
import { firstValue, loadStartupUpdateConfig, type StartupUpdateConfig } from './getVersion';

export interface VersionCheckResult {
  currentVersion: string;
  /** The one that the installed version was compared with; "" for none. */
  latestVersion: string;
  shouldUpdate: boolean;
  isLatest: boolean;
}

export function getVersionCheckResult(version: unknown): VersionCheckResult {
  const currentVersion = getAppVersion();
  const latestVersion = firstValue(version) ?? '';
  const shouldUpdate = latestVersion !== '' && compareAppVersions(currentVersion, latestVersion) < 0;
  return { currentVersion, latestVersion, shouldUpdate, isLatest: !shouldUpdate };
}

export interface AppUpdateAvailability {
  isChecking: boolean;
  hasUpdate: boolean;
  /** After a check that succeeded. */
  updateConfig?: StartupUpdateConfig;
}

/** Asks once, as the screen appears, whether the store has a newer version. */
export function useAppUpdateAvailability(): AppUpdateAvailability {
  const [availability, setAvailability] = useState<AppUpdateAvailability>({
    isChecking: true,
    hasUpdate: false,
  });
  useEffect(() => {
    let hasLeft = false;
    void checkAvailability().then((found) => {
      if (!hasLeft) setAvailability(found);
    });
    return () => {
      hasLeft = true;
    };
  }, []);
  return availability;
}

async function checkAvailability(): Promise<AppUpdateAvailability> {
  try {
    const updateConfig = await loadStartupUpdateConfig();
    const { shouldUpdate } = getVersionCheckResult(updateConfig.latestVersion);
    return { isChecking: false, hasUpdate: shouldUpdate, updateConfig };
  } catch (error) {
    logFailure('检查应用更新失败:', error);
    return { isChecking: false, hasUpdate: false };
  }
}
