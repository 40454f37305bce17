import { openAppStore } from '@/core/config/VersionUtils';
import { logFailure } from '@/core/logs/logFailure';
import { loadStartupUpdateConfig } from '@/updates/getVersion';
import { checkHuaweiAppUpdate } from '@/updates/HuaweiUpdateService';

/** Opens the store at this app, unless the store has a dialog of its own for it. `knownUrl` serves without a network. */
export async function goToNewestVersion(knownUrl?: string): Promise<void> {
  try {
    const answer = await checkHuaweiAppUpdate({ showDialog: true });
    if (answer?.dialogShown) return;
    const { updateUrl } = await loadStartupUpdateConfig();
    await openAppStore(updateUrl);
  } catch (error) {
    logFailure('检查更新跳转失败:', error);
    await openAppStore(knownUrl);
  }
}
