import { isDevelopmentEnv } from '@/core/config/RuntimeConfig';
import { appUpdates } from '@/platform/appUpdates';
import { buildInfo } from '@/platform/buildInfo';

// New scripts over the air. New versions of the whole app come from the stores: see `getVersion.ts`.

export const UpdateStatus = {
  CHECKING: 'checking',
  AVAILABLE: 'available',
  UNAVAILABLE: 'unavailable',
  DOWNLOADING: 'downloading',
  READY: 'ready',
  ERROR: 'error',
} as const;
// eslint-disable-next-line @typescript-eslint/no-redeclare -- the values and their type share a name
export type UpdateStatus = (typeof UpdateStatus)[keyof typeof UpdateStatus];

export interface UpdateCheckResult {
  status: UpdateStatus;
  /** In Chinese, for developers. */
  message: string;
  isUpdateAvailable: boolean;
  /** Describes the update. */
  manifest?: unknown;
}

export interface UpdateInfo {
  channel: string;
  runtimeVersion: string;
  platformVersion: string;
  nativeAppVersion: string;
}

/** Never fails: a failure is a result with the status ERROR. */
export async function checkForUpdates(): Promise<UpdateCheckResult> {
  if (isDevelopmentEnv) return nothing('开发环境不支持热更新');
  try {
    const { channel, runtimeVersion, updateId, createdAt, isEmbeddedLaunch, isEmergencyLaunch } =
      buildInfo.runningUpdate();
    console.log('当前更新信息:', {
      channel,
      runtimeVersion,
      updateId,
      createdAt,
      isEmbeddedLaunch,
      isEmergencyLaunch,
    });
    const { isNew, manifest } = await appUpdates.check();
    return isNew ? found(UpdateStatus.AVAILABLE, '发现新版本', manifest) : nothing('当前已是最新版本');
  } catch (error) {
    // The update test screen knows this case by how the message begins.
    if (isWithoutUpdates(error)) return nothing('开发构建不支持热更新，请使用预览或生产构建');
    return failed('检查更新失败', error);
  }
}

/** Never fails either. The update runs from the next start on, or after `reloadApp`. */
export async function downloadUpdate(): Promise<UpdateCheckResult> {
  if (isDevelopmentEnv) return simulateDownload('开发环境模拟');
  try {
    const { isNew, manifest } = await appUpdates.fetch();
    return isNew ? found(UpdateStatus.READY, DOWNLOADED, manifest) : nothing('没有可用的更新');
  } catch (error) {
    if (isWithoutUpdates(error)) return simulateDownload('开发构建模拟');
    return failed('下载更新失败', error);
  }
}

export async function reloadApp(): Promise<void> {
  if (isDevelopmentEnv) return console.log('开发环境不支持重新加载');
  try {
    await appUpdates.reload();
  } catch (error) {
    if (isWithoutUpdates(error)) return console.log('开发构建不支持重新加载');
    console.error('重新加载应用失败:', error);
    throw error;
  }
}

export function getUpdateInfo(): UpdateInfo {
  const platformVersion = isDevelopmentEnv ? 'development' : 'unknown';
  const info = { runtimeVersion: '1.0.0', platformVersion, nativeAppVersion: '1.0.0' };
  if (isDevelopmentEnv) return { ...info, channel: 'development' };
  try {
    const { channel, runtimeVersion } = buildInfo.runningUpdate();
    return {
      ...info,
      channel: channel || 'production',
      runtimeVersion: runtimeVersion || info.runtimeVersion,
    };
  } catch {
    return { ...info, channel: 'production' };
  }
}

const UpdateService = { checkForUpdates, downloadUpdate, reloadApp, getUpdateInfo, UpdateStatus };
export default UpdateService;

const DOWNLOADED = '更新已下载，重启应用后生效';
const SIMULATED_DOWNLOAD_MS = 2000;

const found = (status: UpdateStatus, message: string, manifest: unknown): UpdateCheckResult => ({
  status,
  message,
  isUpdateAvailable: true,
  manifest,
});

const nothing = (message: string): UpdateCheckResult => ({
  status: UpdateStatus.UNAVAILABLE,
  message,
  isUpdateAvailable: false,
});

const failed = (what: string, error: unknown): UpdateCheckResult => ({
  status: UpdateStatus.ERROR,
  message: `${what}: ${messageOf(error)}`,
  isUpdateAvailable: false,
});

/** Lets developers try the update test screen without an update. */
async function simulateDownload(by: string): Promise<UpdateCheckResult> {
  await new Promise((resolve) => setTimeout(resolve, SIMULATED_DOWNLOAD_MS));
  return found(UpdateStatus.READY, `${DOWNLOADED}（${by}）`, {
    id: 'mock-update-id',
    createdAt: new Date().toISOString(),
    runtimeVersion: '1.0.0',
    extra: { releaseChannel: 'development' },
  });
}

const isWithoutUpdates = (error: unknown) =>
  ['not supported in development builds', 'Updates module is not available'].some((text) =>
    messageOf(error).includes(text),
  );

const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));
