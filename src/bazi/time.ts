// Solar and lunar date-times: one turned into the other, and both as text. In a lunar one the month is negative for a
// leap month. An impossible date-time fails with the calendar library's error, which begins with "illegal".
import { LunarHour, SolarTime } from 'tyme4ts';
import { formatLunarTime } from './DateUtils';
import { isoDate } from './dates/isoDate';
import { padZero } from './dates/padZero';
import { hasKnownBirthTime, type DateTimeParts } from './pillars';
import type { BirthDateTime } from './types';

export { getTranslatedLunarTime } from './dates/lunarDateLine';
export { padZero };

type FullDateTime = Required<BirthDateTime>;

/** "1998-07-31", with a known time "1998-07-31 14:10:00"; a lunar one in Chinese words. */
export function transformTimeToString(time: DateTimeParts, kind: 'solar' | 'lunar'): string {
  if (kind === 'lunar') return formatLunarTime(time);
  const date = isoDate(time);
  if (!date || !hasKnownBirthTime(time)) return date;
  return `${date} ${[time.hour, time.minute, time.second ?? 0].map(padZero).join(':')}`;
}

/** Whether a time lies in the late 子 hour, before midnight, or in the early one after it. */
export function checkZiShi({ hour }: Pick<DateTimeParts, 'hour' | 'minute'>): 'wan' | 'zao' | undefined {
  if (hour === 23) return 'wan';
  return hour === 0 ? 'zao' : undefined;
}

/** Without a birth time the date is read at midnight. */
export function getLunarTimeFromSolarTime(time: BirthDateTime): { lunarTime: FullDateTime };
export function getLunarTimeFromSolarTime(
  time: BirthDateTime | null | undefined,
): { lunarTime: FullDateTime } | undefined;
export function getLunarTimeFromSolarTime(time: BirthDateTime | null | undefined) {
  if (!time) return undefined;
  const { year, month, day, hour, minute, second } = time;
  const solarTime = SolarTime.fromYmdHms(year, month, day, hour ?? 0, minute ?? 0, second ?? 0);
  return { lunarTime: fieldsOf(solarTime.getLunarHour()) };
}

/** The same for what is stored or sent; nothing for a date that no calendar has. */
export function findLunarTime(time: BirthDateTime | null | undefined): FullDateTime | undefined {
  try {
    return getLunarTimeFromSolarTime(time)?.lunarTime;
  } catch {
    return undefined;
  }
}

/** Without a birth time the date is read at noon. */
export function getSolarTimeFromLunarTime(time: BirthDateTime): FullDateTime;
export function getSolarTimeFromLunarTime(time: BirthDateTime | null | undefined): FullDateTime | undefined;
export function getSolarTimeFromLunarTime(time: BirthDateTime | null | undefined) {
  if (!time) return undefined;
  const { year, month, day, hour, minute, second } = time;
  return fieldsOf(
    LunarHour.fromYmdHms(year, month, day, hour ?? 12, minute ?? 0, second ?? 0).getSolarTime(),
  );
}

function fieldsOf(time: SolarTime | LunarHour): FullDateTime {
  return {
    year: time.getYear(),
    month: time.getMonth(),
    day: time.getDay(),
    hour: time.getHour(),
    minute: time.getMinute(),
    second: time.getSecond(),
  };
}
