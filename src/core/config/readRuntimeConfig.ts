import type { ConfigurationSources } from '@/platform/buildInfo';
import { isRecord, textOf, type JsonRecord } from '@/core/util/json';

const DEFAULT_PACKAGE_ID = 'app.quilmar.android';

const CHANNELS = ['ios', 'android', 'google', 'huawei', 'xiaomi'] as const;
export type DistributionChannel = (typeof CHANNELS)[number] | 'unknown';

/** The rules behind `RuntimeConfig`: what a build configuration says, with a sound value for each key that it lacks. */
export function readRuntimeConfig(sources: ConfigurationSources) {
  const record = chooseConfiguration(sources);
  const extra = record && isRecord(record.extra) ? record.extra : undefined;
  const text = (key: string) => textOf(extra?.[key]).trim();

  const AppEnv = textOf(extra?.APP_ENV) || 'development';
  const isProductionEnv = AppEnv === 'production';
  const AppRegion = textOf(extra?.APP_REGION) || 'cn';

  const rawChannel = text('UMENG_CHANNEL_TYPE').toLowerCase();
  const AppDistributionChannel = channelOf(rawChannel);
  const isIosPackage = AppDistributionChannel === 'ios';
  const isGooglePlayPackage = AppDistributionChannel === 'google';
  const isGenericAndroidApk = ['', 'android', 'generic', 'default'].includes(rawChannel);
  const isOwnPackage = isIosPackage || isGooglePlayPackage || isGenericAndroidApk;

  const SingularSdkKey = text('SINGULAR_SDK_KEY');
  const SingularSdkSecret = text('SINGULAR_SDK_SECRET');
  const policyBase = text('USER_POLICY').replace(/\/+$/, '');

  return {
    record,
    extra,
    AppVersion: textOf(record?.version) || 'N/A',

    AppEnv,
    isDevelopmentEnv: AppEnv === 'development',
    isProductionEnv,
    AppRegion,
    isCnRegion: AppRegion === 'cn',
    isGlobalRegion: AppRegion === 'global',

    AppDistributionChannel,
    isGooglePlayChannel: isGooglePlayPackage,
    isHuaweiChannel: AppDistributionChannel === 'huawei',
    isIosPackage,
    isGooglePlayPackage,
    isGenericAndroidApk,
    isSingularSupportedPackage: isOwnPackage,
    isPolicyClassAPackage: isOwnPackage,
    isDomesticAndroidStoreChannel: !isOwnPackage,

    SingularDistributionChannel: isIosPackage
      ? 'ios_app_store'
      : isGooglePlayPackage
        ? 'google_play'
        : isGenericAndroidApk
          ? 'website_apk'
          : 'unsupported',
    SingularSdkKey,
    SingularSdkSecret,
    SingularLinkDomain: hostOf(text('SINGULAR_LINK_DOMAIN')),
    isSingularEnabled:
      isProductionEnv &&
      isOwnPackage &&
      isOnUnlessSet(extra?.SINGULAR_ENABLED) &&
      SingularSdkKey !== '' &&
      SingularSdkSecret !== '',
    SingularAttWaitSeconds: secondsOf(extra?.SINGULAR_ATT_WAIT_SECONDS, { min: 30, max: 300, absent: 300 }),
    SingularDdlTimeoutSeconds: secondsOf(extra?.SINGULAR_DDL_TIMEOUT_SECONDS, {
      min: 5,
      max: 120,
      absent: 60,
    }),
    SingularLimitDataSharing: isOn(extra?.SINGULAR_LIMIT_DATA_SHARING),

    AppPackageId: text('ANDROID_PACKAGE') || DEFAULT_PACKAGE_ID,
    /** The name under which the tokens lie in the keychain or keystore. */
    SecureStorageService: text('IOS_BUNDLE_IDENTIFIER') || text('ANDROID_PACKAGE') || DEFAULT_PACKAGE_ID,
    /** The maker's own host, without scheme; "" when the build has none. */
    WebDomain: hostOf(text('WEB_DOMAIN')),
    ProductWebsiteUrl: text('PRODUCT_WEBSITE_URL'),
    SupportEmail: text('SUPPORT_EMAIL'),
    /** What an invitation begins with: the code of the inviting person follows as a parameter. */
    InviteLinkUrl: text('INVITE_LINK_URL').replace(/\/+$/, ''),
    /** The page of the app in the store's web site. */
    StorePageUrl: text('STORE_PAGE_URL'),
    /** The root of the host that serves generated documents with their styles and fonts; ends in "/". */
    AssetHostUrl: `${text('ASSET_HOST_URL').replace(/\/+$/, '')}/`,
    /** The public copy of the script that draws diagrams. It runs only if it matches its digest. */
    DiagramScript: { url: text('DIAGRAM_SCRIPT_URL'), integrity: text('DIAGRAM_SCRIPT_INTEGRITY') },

    /** Only packages of our own channels have policies in each language; store partners take the Chinese ones. */
    getPolicyDocumentUrl(document: string, language = 'en'): string {
      if (policyBase === '') return '';
      return isOwnPackage
        ? `${policyBase}/${language}/${document}.html`
        : `${policyBase}/zh_cn/${document}_cn.html`;
    },
  } as const;
}

/** The first record that looks like ours, else the first that holds anything. */
function chooseConfiguration(sources: ConfigurationSources): JsonRecord | undefined {
  const wrappedExtra = { extra: sources.updateExtra };
  const candidates = [
    sources.appConfig,
    sources.updateAppConfig,
    isConfiguration(wrappedExtra) ? wrappedExtra : undefined,
    sources.legacyManifest,
  ].filter(isRecord);
  return (
    candidates.find(isConfiguration) ?? candidates.find((candidate) => Object.keys(candidate).length > 0)
  );
}

const isConfiguration = ({ extra }: JsonRecord) =>
  isRecord(extra) && ['APP_ENV', 'APP_REGION', 'API_BASE_URL_DEFAULT'].some((key) => key in extra);

function channelOf(raw: string): DistributionChannel {
  if (raw === 'googleplay') return 'google';
  return CHANNELS.find((channel) => channel === raw) ?? 'unknown';
}

const isOn = (value: unknown) =>
  typeof value === 'string' ? /^(1|true|yes|on)$/i.test(value.trim()) : value === true;

const isOnUnlessSet = (value: unknown) =>
  value == null || (typeof value === 'string' && value.trim() === '') || isOn(value);

function secondsOf(
  value: unknown,
  { min, max, absent }: { min: number; max: number; absent: number },
): number {
  const seconds = typeof value === 'string' ? parseInt(value, 10) : value;
  if (typeof seconds !== 'number' || !Number.isFinite(seconds)) return absent;
  return Math.min(max, Math.max(min, Math.trunc(seconds)));
}

function hostOf(address: string): string {
  if (address === '') return '';
  try {
    return new URL(address.includes('://') ? address : `https://${address}`).hostname.toLowerCase();
  } catch {
    return (address.replace(/^[a-z]+:\/\//i, '').split('/')[0] ?? '').toLowerCase();
  }
}
