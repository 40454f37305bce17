import type { RequestOptions } from '@/core/http/types';
import { isCacheFresh, readTimedCache, writeTimedCache } from '@/core/storage/homeCache';
import { HOME_FEATURE_CONFIG_CACHE_KEY } from '@/core/storage/StorageKeys';
import { SingleFlight } from '@/core/util/singleFlight';
import {
  parseHomeFeatureConfig,
  requestHomeFeatureConfig,
  type HomeFeatureConfig,
} from './homeFeatureConfig';

// The last known configuration, so that the home screen stands at once. It holds nothing of one user and carries every
// language: neither a sign-out nor another language touches it.

/** So long a configuration counts as fresh. */
export const HOME_FEATURE_CONFIG_CACHE_TTL_MS = 60 * 60_000;
const LEAST_GAP_MS = 5 * 60_000;

interface Snapshot {
  timestamp: number;
  data: HomeFeatureConfig;
}

let snapshot: Snapshot | undefined;
const listeners = new Set<(config: HomeFeatureConfig) => void>();
let lastRequestAt = 0;
const loads = new SingleFlight<HomeFeatureConfig | undefined>();
const requests = new SingleFlight<HomeFeatureConfig>();

/** What is known by now, however old. */
export const getHomeFeatureConfigSnapshot = (): HomeFeatureConfig | undefined => snapshot?.data;

/** Hears of every configuration that comes from the server, whoever asked for it. Answers how to stop. */
export function watchHomeFeatureConfig(onNews: (config: HomeFeatureConfig) => void): () => void {
  listeners.add(onNews);
  return () => void listeners.delete(onNews);
}

/** The newest configuration that can be had without troubling the server too often. Never fails. */
export async function loadHomeFeatureConfig(): Promise<HomeFeatureConfig | undefined> {
  return isFresh(snapshot) ? snapshot?.data : loads.run(load);
}

/** Asks the server. Who asks meanwhile shares the answer, whatever the options. Fails with the request. */
export const refreshHomeFeatureConfig = (options?: RequestOptions): Promise<HomeFeatureConfig> =>
  requests.run(async () => {
    lastRequestAt = Date.now();
    const data = await requestHomeFeatureConfig({ timeout: 8000, retry: 0, ...options });
    snapshot = { timestamp: Date.now(), data };
    writeTimedCache(HOME_FEATURE_CONFIG_CACHE_KEY, data).catch(() => undefined);
    listeners.forEach((onNews) => onNews(data));
    return data;
  });

async function load(): Promise<HomeFeatureConfig | undefined> {
  const known = snapshot ?? (await restore());
  if (isFresh(known) || isTooSoon()) return known?.data;
  return refreshHomeFeatureConfig().catch(() => known?.data);
}

async function restore(): Promise<Snapshot | undefined> {
  const record = await readTimedCache<unknown>(HOME_FEATURE_CONFIG_CACHE_KEY).catch(() => null);
  const data = parseHomeFeatureConfig(record?.data);
  // A refresh may have overtaken the reading.
  if (record && data && !(snapshot && snapshot.timestamp >= record.timestamp)) {
    snapshot = { timestamp: record.timestamp, data };
  }
  return snapshot;
}

const isFresh = (known: Snapshot | undefined) =>
  known !== undefined && isCacheFresh(known.timestamp, HOME_FEATURE_CONFIG_CACHE_TTL_MS);

// Either way: a clock that was set back must not stop the questions.
const isTooSoon = () => lastRequestAt !== 0 && Math.abs(Date.now() - lastRequestAt) < LEAST_GAP_MS;
