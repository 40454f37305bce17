// Days that were fetched once, here and on the device. They hang on the chart: with other birth data they are wrong.
import { getDeviceLocalDate } from '@/almanac/engine/deviceLocalDate';
import { addAlmanacDays, formatAlmanacDateKey } from '@/almanac/engine/date';
import { readTimedCache, writeTimedCache } from '@/core/storage/homeCache';
import { HOME_DAILY_CACHE_KEY_PREFIX } from '@/core/storage/StorageKeys';
import { keyValue } from '@/platform/keyValue';

const KEPT_DAYS = 60;

/** What this run of the app has read: a screen that opens again shows it with its first picture. */
const known = new Map<string, unknown>();

export const peekGuidance = (key: string): unknown => known.get(key);

export async function readGuidance(key: string): Promise<unknown> {
  const data = (await readTimedCache<unknown>(key))?.data;
  if (data != null) known.set(key, data);
  return data;
}

export async function writeGuidance(key: string, data: unknown): Promise<void> {
  known.set(key, data);
  await writeTimedCache(key, data);
}

/** Counts the charts that have changed. Guidance that was asked for before the last change may be that of an old one. */
let changes = 0;
export const chartChanges = (): number => changes;

/** For whoever changes a chart. */
export function forgetGuidanceOf(profileId: string): Promise<void> {
  changes++;
  return remove((key) => key.split(':')[2] === profileId);
}

/** For an account that is deleted. */
export const forgetGuidanceOfUser = (userId: string): Promise<void> =>
  remove((key) => key.split(':')[1] === userId);

/** Nobody turns back so far, and the device's store is small. */
export function forgetOldGuidance(): Promise<void> {
  const oldest = formatAlmanacDateKey(addAlmanacDays(getDeviceLocalDate(), -KEPT_DAYS));
  return remove((key) => (key.split(':')[3] ?? '') < oldest);
}

async function remove(isMeant: (key: string) => boolean): Promise<void> {
  const isGone = (key: string) => key.startsWith(`${HOME_DAILY_CACHE_KEY_PREFIX}:`) && isMeant(key);
  [...known.keys()].filter(isGone).forEach((key) => known.delete(key));
  const stored = (await keyValue.keys()).filter(isGone);
  if (stored.length > 0) await keyValue.removeMany(stored);
}
