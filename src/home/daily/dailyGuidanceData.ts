// The little that the home screen shows of a day.
import { isRecord, recordOf, textOf } from '@/core/util/json';
import { dailyRecords } from './dailyRecords';

export interface DailyData {
  wisdom: string;
  /** These two are only kept. */
  wuxingColor: readonly unknown[];
  wuxingThing: object;
}

export const createEmptyDailyData = (): DailyData => ({ wisdom: '', wuxingColor: [], wuxingThing: {} });

/**
 * Turns anything, even null, into a complete DailyData, so readers need no checks. It runs on
 * fresh answers and on stored records alike, so it has to accept its own output.
 */
export function normalizeDailyData(raw: unknown): DailyData {
  const { wisdom, wuxingColor, wuxingThing } = recordOf(raw);
  return {
    wisdom: textOf(wisdom),
    wuxingColor: Array.isArray(wuxingColor) ? wuxingColor : [],
    wuxingThing: isRecord(wuxingThing) || Array.isArray(wuxingThing) ? wuxingThing : {},
  };
}

/**
 * Without a suffix these keys differ from those of the detail screen, so neither screen overwrites
 * the other's records.
 */
const records = dailyRecords(normalizeDailyData);

export const getDailyDataCacheKey = records.keyOf;
export const peekDailyData = records.peek;
export const readCachedDailyData = records.readCached;
export const requestDailyData = records.request;
export const prefetchDailyData = records.prefetch;
export const loadDailyData = records.load;
