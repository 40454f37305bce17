import { formatAlmanacDateKey } from '@/almanac/engine/date';
import type { AlmanacDate } from '@/almanac/engine/types';
import { getHomeDailyCacheKey } from '@/core/storage/homeCache';
import { SingleFlights } from '@/core/util/singleFlight';
import {
  DAILY_GUIDANCE_UNAVAILABLE_CODE,
  isDailyGuidanceUnavailableApiResponse,
} from './dailyGuidanceAvailability';
import { searchdaily } from './searchdaily';
import { chartChanges, peekGuidance, readGuidance, writeGuidance } from './storedGuidance';

/** Whose day it is, and in which language it is told. */
export interface PersonalDay {
  /** The owner of the profile. */
  userId: string;
  profileId: string;
  date: AlmanacDate;
  language: string;
}

export type DailyResult<T> =
  { status: 'success'; data: T } | { status: 'unavailable' } | { status: 'failed' };

/**
 * Days as one screen keeps them: once fetched they stay on the device. Whoever asks for a day that is on its way waits
 * for the same answer.
 */
export function dailyRecords<T>(normalize: (raw: unknown) => T, keySuffix = '') {
  const running = new SingleFlights<DailyResult<T>>();

  const keyOf = ({ userId, profileId, date, language }: PersonalDay): string =>
    getHomeDailyCacheKey({ userId, profileId, dateKey: formatAlmanacDateKey(date), language }) + keySuffix;

  const restore = (stored: unknown): T | null => (stored == null ? null : normalize(stored));
  /** What is known without waiting. */
  const peek = (day: PersonalDay): T | null => restore(peekGuidance(keyOf(day)));
  const readCached = async (day: PersonalDay): Promise<T | null> => restore(await readGuidance(keyOf(day)));

  /** Never fails. */
  const request = (day: PersonalDay): Promise<DailyResult<T>> => {
    const asked = chartChanges();
    return running.run(`${asked} ${keyOf(day)}`, async () => {
      const { profileId, date } = day;
      const { year, month, day: dayOfMonth } = date;
      try {
        const answer = await searchdaily({ profileId, date: { year, month, day: dayOfMonth } }, ASKED_ONCE);
        if (answer.code !== 1 || answer.data == null) return failureOf(answer);
        const data = normalize(answer.data);
        if (asked === chartChanges()) void writeGuidance(keyOf(day), data).catch(() => {});
        return { status: 'success', data };
      } catch (error) {
        return failureOf(error);
      }
    });
  };

  /** From the device, or else from the back end. Fails when the device's store does. */
  const prefetch = async (day: PersonalDay): Promise<DailyResult<T>> => {
    const data = await readCached(day);
    return data ? { status: 'success', data } : request(day);
  };
  /** The same, but never fails. */
  const load = (day: PersonalDay) => prefetch(day).catch(() => request(day));

  return { keyOf, peek, readCached, request, prefetch, load };
}

/** A day without guidance is an answer too. */
const ASKED_ONCE = { acceptStatus: [400], acceptCode: [DAILY_GUIDANCE_UNAVAILABLE_CODE], retry: 0 };

const failureOf = (answer: unknown): { status: 'unavailable' | 'failed' } => ({
  status: isDailyGuidanceUnavailableApiResponse(answer) ? 'unavailable' : 'failed',
});
