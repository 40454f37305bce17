import { textOf } from '@/core/util/json';
import { extra, isDevelopmentEnv } from './RuntimeConfig';

if (!extra) {
  throw new Error(
    'The app configuration has no key-value section ("extra"). Check the app configuration file of this build.',
  );
}

const setting = (key: string): string | undefined => textOf(extra?.[key]) || undefined;

/** `APP_ENV` as the build wrote it, without a default. */
export const CURRENT_API_ENVIRONMENT = setting('APP_ENV');

export const API_BASE_URLS = {
  default: setting('API_BASE_URL_DEFAULT'),
  /** For the calls about users, profiles, charts, reports, luck cycles and agents. */
  backup: setting('API_BASE_URL_BACKUP'),
};

export const AUTH_API_CONFIG = {
  ENDPOINT: setting('AUTH_API_ENDPOINT'),
  APP_ID: setting('AUTH_APP_ID'),
  REDIRECT_URI: setting('AUTH_REDIRECT_URI'),
  WECHAT_CONNECTOR_ID: setting('AUTH_WECHAT_CONNECTOR_ID'),
};

export const OAUTH_CONFIG = {
  GOOGLE_CLIENT_ID: setting('OAUTH_GOOGLE_CLIENT_ID'),
  GOOGLE_REDIRECT_URI: setting('OAUTH_GOOGLE_REDIRECT_URI'),
  GOOGLE_AUTHORIZE_URL: setting('OAUTH_GOOGLE_AUTHORIZE_URL'),
  NAVER_CLIENT_ID: setting('OAUTH_NAVER_CLIENT_ID'),
  NAVER_REDIRECT_URI: setting('OAUTH_NAVER_REDIRECT_URI'),
  NAVER_AUTHORIZE_URL: setting('OAUTH_NAVER_AUTHORIZE_URL'),
};

export const WECHAT_CONFIG = {
  APP_ID: setting('WECHAT_APP_ID'),
  UNIVERSAL_LINK: setting('WECHAT_UNIVERSAL_LINK'),
};

/** Without a scene and a prefix the captcha can't open. */
export const CAPTCHA_CONFIG = {
  SCENE_ID: setting('ALIYUN_CAPTCHA_SCENE_ID') ?? '',
  REGION: setting('ALIYUN_CAPTCHA_REGION') ?? 'sgp',
  PREFIX: setting('ALIYUN_CAPTCHA_PREFIX') ?? '',
  SCRIPT_URL: setting('ALIYUN_CAPTCHA_SCRIPT_URL'),
};

/** Places are searched only where there is a key. */
export const PLACES_CONFIG = {
  API_KEY: setting('GOOGLE_PLACES_API_KEY')?.trim() ?? '',
  API_URL: setting('GOOGLE_PLACES_API_URL') ?? 'https://places.googleapis.com/v1/places',
};

export const HASH_CONFIG = { SECRET_KEY: setting('HASH_SECRET_KEY') };

/** The lifetime of an access token that a token exchange asks for: 30 days. */
export const EXCHANGE_TOKEN_ACCESS_TOKEN_EXPIRES_IN_SECONDS = 30 * 24 * 60 * 60;

/** Times in milliseconds, here and below. */
export const API_REQUEST_CONFIG = {
  TIMEOUT: 30_000,
  RETRY_COUNT: 3,
  RETRY_DELAY: 1000,
  DEFAULT_PRIORITY: 10,
  DEFAULT_CONCURRENCY: 6,
};

export const API_CACHE_CONFIG = { ENABLED: false, DEFAULT_TTL: 5 * 60_000 };

export const API_LOG_CONFIG = {
  ENABLED: isDevelopmentEnv,
  MAX_LOGS: 100,
  LOG_LEVEL: 'info',
  STORAGE_KEY: 'api_logs',
};

export const API_METRICS_CONFIG = {
  ENABLED: true,
  MAX_METRICS: 100,
  STORAGE_KEY: 'api_metrics',
  SLOW_REQUEST_THRESHOLD: 3000,
  AUTO_ALERT_SLOW_REQUESTS: true,
  PERFORMANCE_BUDGET: { TOTAL_DURATION: 5000, FIRST_BYTE: 2000, CONTENT_TRANSFER: 3000 },
  /** The share of requests that are measured, 0 to 1. */
  SAMPLING_RATE: 1,
};

export const API_QUEUE_CONFIG = {
  ENABLED: true,
  DEFAULT_QUEUE_ID: 'default',
  INIT_QUEUE_ID: 'init_queue',
  INIT_QUEUE_CONCURRENCY: 3,
};

export const API_ERROR_CODES = {
  UNAUTHORIZED: 401,
  FORBIDDEN: 403,
  NOT_FOUND: 404,
  INTERNAL_SERVER_ERROR: 500,
  BAD_GATEWAY: 502,
  SERVICE_UNAVAILABLE: 503,
  GATEWAY_TIMEOUT: 504,
};

/** The base URL under `key`; the default one for an unknown key. */
export function getApiUrlForRequest(key = 'default'): string {
  const urls: Record<string, string | undefined> = API_BASE_URLS;
  const name = key || 'default';
  const url = urls[name];
  if (url) return url;
  console.warn(`URL key "${name}" not found, falling back to default`);
  return API_BASE_URLS.default ?? '';
}

export const getApiUrl = getApiUrlForRequest;

export const getCurrentApiBaseUrl = () => getApiUrlForRequest('default');
