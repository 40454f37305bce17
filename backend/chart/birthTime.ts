// From what the clocks showed at a birth to where the sun stood.
import { createTrueSolarTermTimeOffsetAt, Datetime, type TimeOffsetAt } from '../../src/bazi/rules';
import type { BirthDateTime } from '../../src/bazi/types';
import { cityIn, type City } from '../lib/cities';

const MINUTE_MS = 60_000;
const DAY_MS = 86_400_000;

export interface BirthClock {
  solarTime: BirthDateTime;
  location?: string;
  forceStandardTime?: boolean;
  /** False: the date was found by its pillars, and no correction may change them. */
  useTrueSolarTerm?: boolean;
}

interface SolarBirthTime {
  trueSolarTime: BirthDateTime;
  isDst: boolean;
  city?: City;
  /** Minutes by which the clock of the birth was ahead of UTC. */
  utcOffset: number;
  /** Puts the solar terms on the same clock as `trueSolarTime`. */
  timeOffsetAt?: TimeOffsetAt;
}

/** A place that the table lacks keeps its clock time, read at UTC+8. */
export function readBirthTime(birth: BirthClock): SolarBirthTime {
  const { solarTime, location = '', forceStandardTime = false, useTrueSolarTerm = true } = birth;
  const city = cityIn(location)?.city;
  if (!city) return { trueSolarTime: solarTime, isDst: false, utcOffset: 480 };

  const clock = toDatetime(solarTime).toUtcTimestamp();
  const zone = zoneClock(city.timezone);
  // The offset at the first guess may be that of the other side of a change.
  const offset = zone.offsetAt(clock - zone.offsetAt(clock));
  const daylightSaving = zone.daylightSavingAt(clock - offset);
  const utcOffset = offset - (forceStandardTime ? daylightSaving : 0);
  const place = { city, isDst: daylightSaving > 0, utcOffset: utcOffset / MINUTE_MS };
  if (!useTrueSolarTerm) return { ...place, trueSolarTime: solarTime };

  const utc = clock - utcOffset;
  const { longitude } = city;
  const solar = Datetime.fromTimestamp(utc, longitude * 4 * MINUTE_MS + equationOfTime(utc));
  return {
    ...place,
    trueSolarTime: solarTime.hour === undefined ? solarTime : { ...solar },
    timeOffsetAt: createTrueSolarTermTimeOffsetAt({ longitude }),
  };
}

/** A birth without a known time is read at noon. */
export function toDatetime({ hour = 12, ...time }: BirthDateTime): Datetime {
  return new Datetime({ hour, ...time });
}

function zoneClock(timezone: string) {
  const format = new Intl.DateTimeFormat('en-US', { timeZone: timezone, timeZoneName: 'longOffset' });
  /** Milliseconds ahead of UTC. */
  const offsetAt = (utc: number) => {
    const [, sign, hours, minutes = 0, seconds = 0] =
      /GMT([+-])(\d+):?(\d+)?:?(\d+)?/.exec(format.format(utc)) ?? [];
    if (!sign) return 0;
    const total = (Number(hours) * 3600 + Number(minutes) * 60 + Number(seconds)) * 1000;
    return sign === '+' ? total : -total;
  };
  /** Daylight saving passes: the clock was further back within a year before, and is again within a year after. */
  const daylightSavingAt = (utc: number) => {
    const quarters = [1, 2, 3, 4].map((quarter) => quarter * 91 * DAY_MS);
    const before = Math.min(...quarters.map((distance) => offsetAt(utc - distance)));
    const after = Math.min(...quarters.map((distance) => offsetAt(utc + distance)));
    return Math.max(0, offsetAt(utc) - Math.max(before, after));
  };
  return { offsetAt, daylightSavingAt };
}

/**
 * Apparent minus mean solar time in milliseconds, by the low-precision formulas for the sun of the astronomical
 * almanacs: good to a few seconds.
 */
function equationOfTime(utc: number): number {
  const days = (utc - Date.UTC(2000, 0, 1, 12)) / DAY_MS;
  const degrees = Math.PI / 180;
  const anomaly = (357.529 + 0.98560028 * days) * degrees;
  const mean = 280.459 + 0.98564736 * days;
  const longitude = (mean + 1.915 * Math.sin(anomaly) + 0.02 * Math.sin(2 * anomaly)) * degrees;
  const obliquity = (23.439 - 0.00000036 * days) * degrees;
  const rightAscension = Math.atan2(Math.cos(obliquity) * Math.sin(longitude), Math.cos(longitude)) / degrees;
  const difference = mean - rightAscension;
  return (difference - Math.round(difference / 360) * 360) * 4 * MINUTE_MS;
}
