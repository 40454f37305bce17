import type { ExpoConfig } from 'expo/config';
import en from './src/i18n/locales/en/global.json';
import ja from './src/i18n/locales/ja/global.json';
import ko from './src/i18n/locales/ko/global.json';
import vi from './src/i18n/locales/vi/global.json';
import zhHans from './src/i18n/locales/zh_cn/global.json';
import zhHant from './src/i18n/locales/zh_tw/global.json';

// The build configuration. Every key can be set in the environment or in `.env`; `.env.example` explains each one.
// Everything in `extra` ends up in the app that people download: nothing here may be secret by itself, and nothing
// that belongs to one maker has a built-in value. The defaults run the app with its local back end.

const localBackend = process.env.LOCAL_BACKEND_URL ?? 'http://127.0.0.1:8787';

/** Every setting with its default. */
const defaults = {
  APP_ENV: 'development',
  APP_REGION: 'global',
  API_BASE_URL_DEFAULT: localBackend,
  API_BASE_URL_BACKUP: localBackend,

  AUTH_API_ENDPOINT: localBackend,
  AUTH_APP_ID: undefined,
  AUTH_REDIRECT_URI: undefined,
  AUTH_WECHAT_CONNECTOR_ID: undefined,
  OAUTH_GOOGLE_CLIENT_ID: 'local-google',
  OAUTH_GOOGLE_REDIRECT_URI: `${localBackend}/oauth/relay/google`,
  OAUTH_GOOGLE_AUTHORIZE_URL: `${localBackend}/o/oauth2/v2/auth`,
  OAUTH_NAVER_CLIENT_ID: 'local-naver',
  OAUTH_NAVER_REDIRECT_URI: `${localBackend}/oauth/relay/naver`,
  OAUTH_NAVER_AUTHORIZE_URL: `${localBackend}/oauth2.0/authorize`,
  WECHAT_APP_ID: undefined,
  WECHAT_UNIVERSAL_LINK: undefined,
  HASH_SECRET_KEY: undefined,

  UMENG_CHANNEL_TYPE: undefined,
  UMENG_CHANNEL: undefined,
  UMENG_IOS_APP_KEY: undefined,
  UMENG_ANDROID_APP_KEY: undefined,
  SINGULAR_SDK_KEY: undefined,
  SINGULAR_SDK_SECRET: undefined,
  SINGULAR_LINK_DOMAIN: undefined,
  SINGULAR_ENABLED: undefined,
  SINGULAR_ATT_WAIT_SECONDS: undefined,
  SINGULAR_DDL_TIMEOUT_SECONDS: undefined,
  SINGULAR_LIMIT_DATA_SHARING: undefined,

  USER_POLICY: `${localBackend}/policies`,
  USER_ABOUT: `${localBackend}/about`,
  SUPPORT_EMAIL: 'support@example.com',
  INVITE_LINK_URL: localBackend,
  WEB_DOMAIN: undefined,
  PRODUCT_WEBSITE_URL: localBackend,
  STORE_PAGE_URL: localBackend,
  // The app shows only secure addresses among its explanations; src/platform/localPages.ts tells how this one is read.
  WIKI_BASE_URL: process.env.PRODUCT_WEBSITE_URL ?? localBackend.replace('http:', 'https:'),
  ASSET_HOST_URL: localBackend,
  DIAGRAM_SCRIPT_URL: `${localBackend}/public/mermaid.min.js`,
  DIAGRAM_SCRIPT_INTEGRITY: 'sha384-C21M+hYzDJXD/DX5WsUXM3HXXjl7OoOhRmMQBk65O3qx1sIILZV4074xRvGbt6+K',

  ANDROID_PACKAGE: 'app.quilmar.android',
  IOS_BUNDLE_IDENTIFIER: 'app.quilmar.ios',
  ANDROID_APP_VERSION: undefined,
  HUAWEI_APP_VERSION: undefined,
  DEEP_LINK_SCHEME: 'quilmarapp',
  ASSOCIATED_DOMAIN_1: undefined,
  ASSOCIATED_DOMAIN_2: undefined,
  UPDATES_URL: undefined,
  RUNTIME_VERSION: undefined,

  ALIYUN_CAPTCHA_SCENE_ID: 'local',
  ALIYUN_CAPTCHA_REGION: undefined,
  ALIYUN_CAPTCHA_PREFIX: 'local',
  ALIYUN_CAPTCHA_SCRIPT_URL: `${localBackend}/captcha.js`,
  GOOGLE_PLACES_API_KEY: 'local',
  GOOGLE_PLACES_API_URL: `${localBackend}/places`,
};

const extra: Partial<Record<string, string>> = Object.fromEntries(
  Object.entries(defaults).map(([key, value]) => [key, process.env[key] ?? value]),
);

const linkHosts = [extra.ASSOCIATED_DOMAIN_1, extra.ASSOCIATED_DOMAIN_2]
  .map((domain = '') => domain.trim().toLowerCase())
  .map((domain) => domain.replace(/^applinks:/, ''))
  .filter(Boolean);

const config: ExpoConfig = {
  name: 'Quilmar',
  slug: 'quilmar',
  version: '1.0.0',
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  backgroundColor: '#ffffff',
  scheme: extra.DEEP_LINK_SCHEME,
  icon: './assets/icon.png',
  ios: {
    bundleIdentifier: extra.IOS_BUNDLE_IDENTIFIER,
    supportsTablet: true,
    usesAppleSignIn: true,
    associatedDomains: linkHosts.map((host) => `applinks:${host}`),
    infoPlist: { CFBundleAllowMixedLocalizations: true },
  },
  // What iOS asks people, in their language. It then also speaks that where it shows something of its own, such as the
  // choice of a picture.
  locales: Object.fromEntries(
    Object.entries({ en, 'zh-Hans': zhHans, 'zh-Hant': zhHant, ja, ko, vi }).map(([tag, { ios }]) => [
      tag,
      { ios },
    ]),
  ),
  android: {
    package: extra.ANDROID_PACKAGE,
    intentFilters: linkHosts.map((host) => ({
      action: 'VIEW',
      autoVerify: true,
      category: ['BROWSABLE', 'DEFAULT'],
      data: { scheme: 'https', host },
    })),
    adaptiveIcon: { foregroundImage: './assets/adaptive-icon.png', backgroundColor: '#f7efe2' },
    // Packages bring them along. The app draws over no other one, and only adds pictures to the phone's own.
    blockedPermissions: [
      'SYSTEM_ALERT_WINDOW',
      'READ_EXTERNAL_STORAGE',
      'READ_MEDIA_IMAGES',
      'READ_MEDIA_VIDEO',
      'READ_MEDIA_AUDIO',
      'READ_MEDIA_VISUAL_USER_SELECTED',
    ].map((name) => `android.permission.${name}`),
  },
  ...(extra.UPDATES_URL && {
    runtimeVersion: extra.RUNTIME_VERSION || { policy: 'appVersion' },
    // The app asks by itself once it has started. After a crash it may not get that far: then the package asks.
    updates: { url: extra.UPDATES_URL, checkAutomatically: 'ON_ERROR_RECOVERY' },
  }),
  web: { bundler: 'metro', output: 'single', favicon: './assets/favicon.png' },
  plugins: [
    ['expo-router', { sitemap: false, asyncRoutes: { web: 'production', default: false } }],
    'expo-font',
    'expo-apple-authentication',
    'expo-localization',
    [
      'expo-media-library',
      {
        savePhotosPermission: en.ios.NSPhotoLibraryAddUsageDescription,
        photosPermission: en.ios.NSPhotoLibraryUsageDescription,
        granularPermissions: ['photo'],
      },
    ],
    // People choose pictures that they have; the app takes none.
    ['expo-image-picker', { cameraPermission: false, microphonePermission: false }],
    // Tokens are read without a question to the user.
    ['expo-secure-store', { faceIDPermission: false }],
    'expo-web-browser',
    [
      'expo-splash-screen',
      { image: './assets/splash-icon.png', imageWidth: 200, backgroundColor: '#FEFBF6' },
    ],
  ],
  experiments: { typedRoutes: false, reactCompiler: true },
  extra,
};

export default config;
