/**
 * The names under which records shared between modules live on the device.
 * A changed stored form gets a new key with a higher version. Keys for one user, language or item are made of a
 * name from here and their parts, joined with ":".
 */

// In the secure store.
export const ACCESS_TOKEN_STORAGE_KEY = 'access_token';
export const REFRESH_TOKEN_STORAGE_KEY = 'refresh_token';
export const TOKEN_CLAIMS_STORAGE_KEY = 'token_claims';

export const USER_INFO_STORAGE_KEY = 'user_info';
/** One for each user id. */
export const ACCOUNT_VISIBILITY_STORAGE_KEY_PREFIX = 'account_visibility';
export const PROFILE_STORAGE_KEY = 'profile_info';
export const PROFILE_LIST_CACHE_KEY = 'profile_list_cache';
export const APP_LANGUAGE_STORAGE_KEY = 'appLanguage';
export const PRIVACY_AGREEMENT_KEY = 'privacy_agreement_accepted';
export const CHAT_LIST_CACHE_KEY = 'chat_list_cache';
export const THREADS_CACHE_KEY = 'threads_cache';

// Timed records of the home screen; homeCache.ts builds the composite keys.
export const HOME_AGENTS_CACHE_KEY = 'home_agents_cache';
export const HOME_SHORTCUTS_CACHE_KEY = 'home_shortcuts_cache';
export const HOME_QUICK_ACTIONS_CACHE_KEY = 'home_quick_actions_cache_v1';
export const HOME_FEATURE_CONFIG_CACHE_KEY = 'home_feature_config_cache_v3';
export const HOME_RECOMMENDATION_BUNDLE_CACHE_KEY = 'home_recommendation_bundle_cache_v1';
export const HOME_ASSET_PREVIEW_CACHE_KEY_PREFIX = 'home_asset_preview_cache';
export const HOME_RECENT_CONVERSATIONS_VISIBLE_KEY = 'home_recent_conversations_visible';
export const HOME_DAILY_CACHE_KEY_PREFIX = 'home_daily_cache';

// Attribution and analytics.
export const APPLE_ADS_ATTRIBUTION_STORAGE_KEY = 'apple_ads_attribution';
export const SINGULAR_SDID_STORAGE_KEY = 'singular_sdid';
export const SINGULAR_DEVICE_ATTRIBUTION_STORAGE_KEY = 'singular_device_attribution';
export const SINGULAR_DEEP_LINK_STORAGE_KEY = 'singular_deep_link';
/** Ends with its ":": the event name follows directly. */
export const FIREBASE_FIRST_EVENT_STORAGE_KEY_PREFIX = 'firebase_first_event_v1:';
export const FIREBASE_FIRST_REPORT_PENDING_KEY = 'firebase_first_report_pending_v1';
export const FIREBASE_REPORT_PENDING_KEY = 'firebase_report_pending_v1';
export const FIREBASE_SKILL_ASSET_PENDING_KEY = 'firebase_skill_asset_pending_v1';
