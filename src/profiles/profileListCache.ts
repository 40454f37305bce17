// The profile list as last loaded, so that lists show at once when they are opened again. It never grows too old: each
// opening also loads the list anew.
import { attempt, logFailure } from '@/core/logs/logFailure';
import { currentAuthVersion } from '@/core/session/authSession';
import { PROFILE_LIST_CACHE_KEY } from '@/core/storage/StorageKeys';
import { isRecord, parseJson } from '@/core/util/json';
import { foremostThatFit } from '@/core/util/newestThatFit';
import { keyValue } from '@/platform/keyValue';
import type { Profile } from './types';

/** The rest of a longer list comes with its next pages. */
const MOST_PROFILES = 500;

/** The list that was stored for this user. Empty when there is none, and when it can't be read. */
export async function loadProfileListFromCache(userId?: string | null): Promise<Profile[]> {
  try {
    const text = await keyValue.get(PROFILE_LIST_CACHE_KEY);
    if (!text) return [];
    const record = parseJson(text);
    if (!isRecord(record)) throw new Error('The stored list is damaged');
    // Records of early versions name no user.
    return !record.userId || record.userId === userId ? withId(record.items) : [];
  } catch (error) {
    logFailure('加载档案列表缓存失败:', error);
    return [];
  }
}

/** Keeps nothing while the user isn't known: the next one would see it. */
export async function saveProfileListToCache(
  profiles: readonly Profile[],
  userId: string | null | undefined,
): Promise<void> {
  if (!userId) return;
  const items = foremostThatFit(withId(profiles), MOST_PROFILES);
  const record = { userId, timestamp: Date.now(), items };
  await attempt('保存档案列表缓存失败:', () => keyValue.set(PROFILE_LIST_CACHE_KEY, JSON.stringify(record)));
}

/** For what changes between two loads. Nothing is stored where nothing was. */
export async function changeProfileListInCache(
  userId: string | null | undefined,
  change: (profiles: readonly Profile[]) => readonly Profile[],
): Promise<void> {
  const authVersion = currentAuthVersion();
  const cached = await loadProfileListFromCache(userId);
  if (cached.length === 0 || currentAuthVersion() !== authVersion) return;
  await saveProfileListToCache(change(cached), userId);
}

export const clearProfileListCache = (): Promise<void> =>
  attempt('清空档案列表缓存失败:', () => keyValue.remove(PROFILE_LIST_CACHE_KEY));

/** Entries without an id can't be opened, and would clash as rows of a list. */
function withId(items: unknown): Profile[] {
  return Array.isArray(items) ? items.filter((item) => isRecord(item) && item.id) : [];
}
