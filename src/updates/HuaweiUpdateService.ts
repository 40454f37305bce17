import { isHuaweiChannel } from '@/core/config/RuntimeConfig';
import { findHuaweiUpdateModule, type HuaweiUpdateResult } from '@/platform/huaweiUpdate';

const store = isHuaweiChannel ? findHuaweiUpdateModule() : null;

export const canUseHuaweiUpdate = store !== null;

/** Asks Huawei's store for a newer version. `null` in builds for other stores, and when the store fails. */
export async function checkHuaweiAppUpdate(
  options?: { showDialog?: boolean | null } | null,
): Promise<HuaweiUpdateResult | null> {
  if (!store) return null;
  try {
    return await store.checkUpdate(options?.showDialog ?? true);
  } catch (error) {
    console.error('华为应用市场检查更新失败:', error);
    return null;
  }
}

const HuaweiUpdateService = { canUseHuaweiUpdate, checkHuaweiAppUpdate };
export default HuaweiUpdateService;
