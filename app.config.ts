import type { ExpoConfig } from 'expo/config';

/**
 * The build configuration. Every key can be set in the environment or in `.env`; `.env.example` explains each one.
 * Everything in `extra` ends up in the app that people download: nothing here may be secret by itself, and nothing
 * that belongs to one maker has a built-in value. The defaults run the app with its local back end.
 */
const setting = (key: string, fallback?: string) => process.env[key] ?? fallback;

const localBackend = setting('LOCAL_BACKEND_URL', 'http://127.0.0.1:8787')!;
const androidPackage = setting('ANDROID_PACKAGE', 'app.quilmar.android')!;
const iosBundleIdentifier = setting('IOS_BUNDLE_IDENTIFIER', 'app.quilmar.ios')!;
const scheme = setting('DEEP_LINK_SCHEME', 'quilmarapp')!;
const linkDomains = [setting('ASSOCIATED_DOMAIN_1'), setting('ASSOCIATED_DOMAIN_2')].filter(
  (domain) => domain !== undefined && domain !== '',
) as string[];

const extra = {
  APP_ENV: setting('APP_ENV', 'development'),
  APP_REGION: setting('APP_REGION', 'global'),
  API_BASE_URL_DEFAULT: setting('API_BASE_URL_DEFAULT', localBackend),
  API_BASE_URL_BACKUP: setting('API_BASE_URL_BACKUP', localBackend),

  AUTH_API_ENDPOINT: setting('AUTH_API_ENDPOINT', localBackend),
  AUTH_APP_ID: setting('AUTH_APP_ID'),
  AUTH_REDIRECT_URI: setting('AUTH_REDIRECT_URI'),
  AUTH_WECHAT_CONNECTOR_ID: setting('AUTH_WECHAT_CONNECTOR_ID'),
  OAUTH_GOOGLE_CLIENT_ID: setting('OAUTH_GOOGLE_CLIENT_ID', 'local-google'),
  OAUTH_GOOGLE_REDIRECT_URI: setting('OAUTH_GOOGLE_REDIRECT_URI', `${localBackend}/oauth/relay/google`),
  OAUTH_GOOGLE_AUTHORIZE_URL: setting('OAUTH_GOOGLE_AUTHORIZE_URL', `${localBackend}/o/oauth2/v2/auth`),
  OAUTH_NAVER_CLIENT_ID: setting('OAUTH_NAVER_CLIENT_ID', 'local-naver'),
  OAUTH_NAVER_REDIRECT_URI: setting('OAUTH_NAVER_REDIRECT_URI', `${localBackend}/oauth/relay/naver`),
  OAUTH_NAVER_AUTHORIZE_URL: setting('OAUTH_NAVER_AUTHORIZE_URL', `${localBackend}/oauth2.0/authorize`),
  WECHAT_APP_ID: setting('WECHAT_APP_ID'),
  WECHAT_UNIVERSAL_LINK: setting('WECHAT_UNIVERSAL_LINK'),
  HASH_SECRET_KEY: setting('HASH_SECRET_KEY'),

  UMENG_CHANNEL_TYPE: setting('UMENG_CHANNEL_TYPE'),
  UMENG_CHANNEL: setting('UMENG_CHANNEL'),
  UMENG_IOS_APP_KEY: setting('UMENG_IOS_APP_KEY'),
  UMENG_ANDROID_APP_KEY: setting('UMENG_ANDROID_APP_KEY'),
  SINGULAR_SDK_KEY: setting('SINGULAR_SDK_KEY'),
  SINGULAR_SDK_SECRET: setting('SINGULAR_SDK_SECRET'),
  SINGULAR_LINK_DOMAIN: setting('SINGULAR_LINK_DOMAIN'),
  SINGULAR_ENABLED: setting('SINGULAR_ENABLED'),
  SINGULAR_ATT_WAIT_SECONDS: setting('SINGULAR_ATT_WAIT_SECONDS'),
  SINGULAR_DDL_TIMEOUT_SECONDS: setting('SINGULAR_DDL_TIMEOUT_SECONDS'),
  SINGULAR_LIMIT_DATA_SHARING: setting('SINGULAR_LIMIT_DATA_SHARING'),

  USER_POLICY: setting('USER_POLICY', `${localBackend}/policies`),
  USER_ABOUT: setting('USER_ABOUT', `${localBackend}/about`),
  WEB_DOMAIN: setting('WEB_DOMAIN'),
  PRODUCT_WEBSITE_URL: setting('PRODUCT_WEBSITE_URL', localBackend),
  STORE_PAGE_URL: setting('STORE_PAGE_URL', localBackend),
  WIKI_BASE_URL: setting('WIKI_BASE_URL'),

  ANDROID_PACKAGE: androidPackage,
  IOS_BUNDLE_IDENTIFIER: iosBundleIdentifier,
  ANDROID_APP_VERSION: setting('ANDROID_APP_VERSION'),
  HUAWEI_APP_VERSION: setting('HUAWEI_APP_VERSION'),
  DEEP_LINK_SCHEME: scheme,
  ASSOCIATED_DOMAIN_1: setting('ASSOCIATED_DOMAIN_1'),
  ASSOCIATED_DOMAIN_2: setting('ASSOCIATED_DOMAIN_2'),

  ALIYUN_CAPTCHA_SCENE_ID: setting('ALIYUN_CAPTCHA_SCENE_ID', 'local'),
  ALIYUN_CAPTCHA_REGION: setting('ALIYUN_CAPTCHA_REGION'),
  ALIYUN_CAPTCHA_PREFIX: setting('ALIYUN_CAPTCHA_PREFIX', 'local'),
  ALIYUN_CAPTCHA_SCRIPT_URL: setting('ALIYUN_CAPTCHA_SCRIPT_URL', `${localBackend}/captcha.js`),
  GOOGLE_PLACES_API_KEY: setting('GOOGLE_PLACES_API_KEY', 'local'),
  GOOGLE_PLACES_API_URL: setting('GOOGLE_PLACES_API_URL', `${localBackend}/places`),
};

const config: ExpoConfig = {
  name: 'Quilmar',
  slug: 'quilmar',
  version: '1.0.0',
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  backgroundColor: '#ffffff',
  scheme,
  icon: './assets/icon.png',
  ios: {
    bundleIdentifier: iosBundleIdentifier,
    supportsTablet: true,
    usesAppleSignIn: true,
    associatedDomains: linkDomains.map((domain) => `applinks:${domain.replace(/^applinks:/, '')}`),
  },
  android: {
    package: androidPackage,
    adaptiveIcon: { foregroundImage: './assets/adaptive-icon.png', backgroundColor: '#f7efe2' },
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/favicon.png' },
  plugins: [
    ['expo-router', { asyncRoutes: { web: 'production', default: false } }],
    'expo-font',
    'expo-apple-authentication',
    'expo-localization',
    'expo-secure-store',
    'expo-web-browser',
    [
      'expo-splash-screen',
      { image: './assets/splash-icon.png', imageWidth: 200, backgroundColor: '#FEFBF6' },
    ],
  ],
  experiments: { typedRoutes: false, reactCompiler: false },
  extra,
};

export default config;
