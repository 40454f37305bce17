import { findNativeModule } from './nativeModules';

/**
 * The native module around the update check of Huawei's AppGallery. Huawei publishes no package for it: a build for
 * that store brings a module of this name and operation.
 */
export interface HuaweiUpdateModule {
  /** With `showDialog` the store may offer the update in a dialog of its own. */
  checkUpdate(showDialog: boolean): Promise<HuaweiUpdateResult>;
}

export interface HuaweiUpdateResult {
  dialogShown?: boolean;
}

export const findHuaweiUpdateModule = () => findNativeModule('HuaweiAppUpdate') as HuaweiUpdateModule | null;
