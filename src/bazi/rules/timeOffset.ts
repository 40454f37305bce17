// Birth times are never converted. Instead the solar terms are brought into the time scale in which the birth time
// was written: standard time of a zone, or true solar time at a longitude.
import { Datetime } from './Datetime';
import { SolarTerm } from './SolarTerm';
import { SOLAR_TERM_EOT_MS } from './solarTermTable';

/** Milliseconds by which the local time scale runs ahead of UTC at a term. */
export type TimeOffsetAt = (term: SolarTerm) => number;

const HOUR_MS = 3_600_000;
const UTC_8 = 8 * HOUR_MS;
const MS_PER_DEGREE = 240_000;

interface TimeOffsetOptions {
  /** Offset of the zone's standard time at a UTC instant, in milliseconds; UTC+8 when left out. */
  utcOffset?: (timestamp: number) => number;
  /** Degrees east: mean solar time of that meridian. */
  longitude?: number;
  /** Adds the equation of time: apparent in place of mean solar time. */
  useEot?: boolean;
}

export function createTimeOffsetAt({
  utcOffset = () => UTC_8,
  longitude,
  useEot = false,
}: TimeOffsetOptions = {}): TimeOffsetAt {
  return (term) => {
    // The meridian alone fixes solar time: the zone would only be added and taken away again.
    const clock = longitude === undefined ? utcOffset(term.timestamp) : longitude * MS_PER_DEGREE;
    return clock + (useEot ? SOLAR_TERM_EOT_MS.at(term.year, term.index) : 0);
  };
}

/** The offset of every chart whose caller names none: a constant UTC+8. */
export const defaultTimeOffsetAt = createTimeOffsetAt();

/** Standard time of a zone of the IANA database, daylight saving included; UTC+8 without a name. */
export function createStandardTimeOffsetAt(timezone?: string): TimeOffsetAt {
  return timezone ? createTimeOffsetAt({ utcOffset: zoneOffset(timezone) }) : defaultTimeOffsetAt;
}

/** True solar time of a meridian. The zone that a birth time was written in makes no difference to it. */
export function createTrueSolarTermTimeOffsetAt({
  longitude,
}: {
  longitude: number;
  timezone?: string;
  utcOffset?: number;
}): TimeOffsetAt {
  return createTimeOffsetAt({ longitude, useEot: true });
}

/** A term's start on the local clock, as a count of whole seconds in milliseconds: all comparisons use this rounding. */
function localTimestamp(term: SolarTerm, timeOffsetAt: TimeOffsetAt): number {
  return Math.floor((term.timestamp + timeOffsetAt(term)) / 1000) * 1000;
}

export function localStart(term: SolarTerm, timeOffsetAt: TimeOffsetAt): Datetime {
  return Datetime.fromTimestamp(localTimestamp(term, timeOffsetAt), 0);
}

/** The term in force at a civil date-time. */
export function findTermInForce(datetime: Datetime, timeOffsetAt: TimeOffsetAt, south: boolean): SolarTerm {
  const timestamp = datetime.toUtcTimestamp();
  // Reading the civil fields as UTC is off by the offset: the guess may be one term too late or too early.
  let term = SolarTerm.fromTimestamp(timestamp, { south });
  while (localTimestamp(term, timeOffsetAt) > timestamp) term = term.next(-1);
  for (;;) {
    const following = term.next();
    if (localTimestamp(following, timeOffsetAt) > timestamp) return term;
    term = following;
  }
}

/** The term in force at a civil date-time, with the term's own local start. */
export function getSolarTermAtDatetime(
  datetime: Datetime,
  timeOffsetAt: TimeOffsetAt,
  south: boolean,
): { solarTerm: SolarTerm; datetime: Datetime } {
  const solarTerm = findTermInForce(datetime, timeOffsetAt, south);
  return { solarTerm, datetime: localStart(solarTerm, timeOffsetAt) };
}

/**
 * Offset of a zone at an instant, found by reading its clock: not every phone can name the offset itself. Day numbers
 * tell whether the clock stands on another day than UTC, so no year or era has to be read.
 */
function zoneOffset(timezone: string): (timestamp: number) => number {
  const clock = new Intl.DateTimeFormat('en-US', {
    timeZone: timezone,
    hourCycle: 'h23',
    day: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
    second: 'numeric',
  });
  return (timestamp) => {
    const text = clock.format(timestamp);
    const [day = NaN, shownHour = NaN, minute = NaN, second = NaN] = (text.match(/\d+/g) ?? []).map(Number);
    // Some engines don't heed `hourCycle`: their midnight is 12 AM, or 24.
    const half = /[AP]M/.exec(text)?.[0];
    const hour = half ? (shownHour % 12) + (half === 'PM' ? 12 : 0) : shownHour % 24;
    const utc = Datetime.fromTimestamp(timestamp, 0);
    const daysAhead = day === utc.day ? 0 : day === utc.day + 1 || (day === 1 && utc.day > 27) ? 1 : -1;
    const seconds =
      daysAhead * 86_400 + (hour - utc.hour) * 3600 + (minute - utc.minute) * 60 + (second - utc.second);
    // Local mean time, in use before a zone had a standard time, runs off by odd seconds.
    if (!(seconds % 60 === 0)) throw new Error(`Unsupported timezone offset: ${shortForm(seconds)}`);
    return seconds * 1000;
  };
}

/** GMT+8, GMT-3:30, GMT+8:05:43. */
function shortForm(offsetSeconds: number): string {
  const seconds = Math.abs(offsetSeconds);
  const parts = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60];
  while (parts.length > 1 && parts.at(-1) === 0) parts.pop();
  const [hours, ...rest] = parts;
  return `GMT${offsetSeconds < 0 ? '-' : '+'}${[hours, ...rest.map((part) => String(part).padStart(2, '0'))].join(':')}`;
}
