// Nobody has guidance for a day before they were born.
import type { AlmanacDate } from '@/almanac/engine/types';
import { recordOf } from '@/core/util/json';
import type { Profile } from '@/profiles/types';

/** The back end has no guidance for this person on this day. */
export const DAILY_GUIDANCE_UNAVAILABLE_CODE = 40001;

type Born = Partial<Pick<Profile, 'solarTime'>>;

/** Midnight of the day of birth; `null` when that is missing, or no day at all. */
export function getProfileBirthDate({ solarTime }: Born): Date | null {
  if (!solarTime) return null;
  const { year, month, day } = solarTime;
  const date = new Date(Number(year), Number(month) - 1, Number(day));
  const isReal =
    date.getFullYear() === Number(year) &&
    date.getMonth() === Number(month) - 1 &&
    date.getDate() === Number(day);
  return isReal ? date : null;
}

/** A birth date that can't be read blocks nothing. */
export function isDailyGuidanceBeforeBirthDate(profile: Born, date: Date): boolean {
  const birth = getProfileBirthDate(profile);
  return birth !== null && new Date(date.getFullYear(), date.getMonth(), date.getDate()) < birth;
}

export const isDayBeforeBirth = (profile: Born, { year, month, day }: AlmanacDate): boolean =>
  isDailyGuidanceBeforeBirthDate(profile, new Date(year, month - 1, day));

/** Answers and failures alike carry the code, each in a place of its own. */
export function isDailyGuidanceUnavailableApiResponse(value: unknown): boolean {
  const { code, status, data, response } = recordOf(value);
  const { code: responseCode, data: responseData } = recordOf(response);
  return [code, status, recordOf(data).code, responseCode, recordOf(responseData).code].some(
    (each) => Number(each) === DAILY_GUIDANCE_UNAVAILABLE_CODE,
  );
}
