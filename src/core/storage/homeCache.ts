import { keyValue } from '@/platform/keyValue';
import { isRecord, parseJson } from '@/core/util/json';
import {
  HOME_AGENTS_CACHE_KEY,
  HOME_ASSET_PREVIEW_CACHE_KEY_PREFIX,
  HOME_DAILY_CACHE_KEY_PREFIX,
  HOME_QUICK_ACTIONS_CACHE_KEY,
  HOME_SHORTCUTS_CACHE_KEY,
} from './StorageKeys';

/** A value with the time of its writing, so that a reader can show the last copy at once and judge its age itself. */
export interface TimedCacheRecord<T> {
  timestamp: number;
  data?: T;
}

/** The record under `key`, however old, or `null`. `T` is what the same caller wrote; nothing checks it. */
export async function readTimedCache<T>(key: string): Promise<TimedCacheRecord<T> | null> {
  const record = parseJson(await keyValue.get(key));
  return isRecord(record) && typeof record.timestamp === 'number'
    ? (record as unknown as TimedCacheRecord<T>)
    : null;
}

export async function writeTimedCache<T>(key: string, data: T): Promise<void> {
  const record: TimedCacheRecord<T> = { timestamp: Date.now(), data };
  await keyValue.set(key, JSON.stringify(record));
}

export const isCacheFresh = (timestamp: number, maxAgeMs: number) => Date.now() - timestamp <= maxAgeMs;

const join = (...parts: string[]) => parts.join(':');
const languageOrDefault = (language?: string | null) => language || 'default';

export const getHomeAgentsCacheKey = (language?: string | null) =>
  join(HOME_AGENTS_CACHE_KEY, languageOrDefault(language));

export const getHomeShortcutsCacheKey = (language?: string | null) =>
  join(HOME_SHORTCUTS_CACHE_KEY, languageOrDefault(language));

export const getHomeQuickActionsCacheKey = () => HOME_QUICK_ACTIONS_CACHE_KEY;

export const getHomeAssetPreviewCacheKey = (userId: string) =>
  join(HOME_ASSET_PREVIEW_CACHE_KEY_PREFIX, userId);

interface HomeDailyCacheOwner {
  userId: string;
  profileId: string;
  /** YYYY-MM-DD */
  dateKey: string;
  language?: string | null;
}

export const getHomeDailyCacheKey = ({ userId, profileId, dateKey, language }: HomeDailyCacheOwner) =>
  join(HOME_DAILY_CACHE_KEY_PREFIX, userId, profileId, dateKey, languageOrDefault(language));
