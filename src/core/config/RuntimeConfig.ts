import { buildInfo } from '@/platform/buildInfo';
import { readRuntimeConfig } from './readRuntimeConfig';

/**
 * What kind of build this is: environment, market, distribution channel, attribution and policy pages. All of it is
 * read once, as the app starts.
 */
const config = readRuntimeConfig(buildInfo.configuration());
export default config;

export const {
  extra,
  AppVersion,
  AppEnv,
  isDevelopmentEnv,
  isProductionEnv,
  AppRegion,
  isCnRegion,
  isGlobalRegion,
  AppDistributionChannel,
  isGooglePlayChannel,
  isHuaweiChannel,
  isIosPackage,
  isGooglePlayPackage,
  isGenericAndroidApk,
  isSingularSupportedPackage,
  isPolicyClassAPackage,
  isDomesticAndroidStoreChannel,
  SingularDistributionChannel,
  SingularSdkKey,
  SingularSdkSecret,
  SingularLinkDomain,
  isSingularEnabled,
  SingularAttWaitSeconds,
  SingularDdlTimeoutSeconds,
  SingularLimitDataSharing,
  AppPackageId,
  SecureStorageService,
  WebDomain,
  ProductWebsiteUrl,
  SupportEmail,
  InviteLinkUrl,
  StorePageUrl,
  AssetHostUrl,
  DiagramScript,
  getPolicyDocumentUrl,
} = config;
