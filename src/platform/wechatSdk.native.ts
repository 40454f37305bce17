import { findNativeModule } from './nativeModules';
import type { WechatSdk } from './wechatSdk';

export async function loadWechatSdk(): Promise<Partial<WechatSdk> | null> {
  // Without its native half, the package loads and then fails at every call.
  if (!findNativeModule('WeChat') && !findNativeModule('WechatLib')) return null;
  try {
    return await import('react-native-wechat-lib');
  } catch (error) {
    console.error('加载微信 SDK 失败:', error);
    return null;
  }
}
