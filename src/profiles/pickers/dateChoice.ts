// What date and time wheels may say together: a day that its month has, a leap month that its year has, and a birth time
// that is known to the minute or not at all.
import { getLocalizedLunarMonthOptionsForYear, getLunarDays, getSolarDays } from '@/bazi/DateUtils';
import { hasKnownBirthTime, type DateTimeParts } from '@/bazi/pillars';
import { padZero } from '@/bazi/time';

export type DateKind = 'solar' | 'lunar';

export interface DateParts {
  year: number;
  /** Lunar: a leap month is the negative of the month that it follows. */
  month: number;
  day: number;
}

/** Brings month and day back into the year: a missing leap month becomes its ordinary one, a missing day the last. */
export function normalizeDateParts({
  dateKind,
  year,
  month,
  day,
}: DateParts & { dateKind: DateKind }): DateParts {
  const fittingMonth = dateKind === 'lunar' ? nearestLunarMonth(year, month) : clamp(Math.abs(month), 12);
  const days = dateKind === 'lunar' ? getLunarDays(year, fittingMonth) : getSolarDays(year, fittingMonth);
  return { year, month: fittingMonth, day: days.length > 0 ? clamp(day, days.length) : Math.max(day, 1) };
}

function nearestLunarMonth(year: number, month: number): number {
  const months = getLocalizedLunarMonthOptionsForYear(year).map(({ value }) => value);
  return [month, Math.abs(month)].find((each) => months.includes(each)) ?? months[0] ?? 1;
}

const clamp = (value: number, last: number) => Math.min(Math.max(value, 1), last);

/** On both time wheels, the row for a birth time that nobody remembers. */
export const UNKNOWN_TIME = 'unknown';

/** Where the five wheels stand. */
export interface DateChoice extends DateParts {
  /** Two digits, or `UNKNOWN_TIME` on both. */
  hour: string;
  minute: string;
}

interface StartOptions {
  defaultDate: Date;
  allowUnknownTime: boolean;
}

export function startingChoice(
  dateKind: DateKind,
  value: DateTimeParts | null | undefined,
  { defaultDate, allowUnknownTime }: StartOptions,
): DateChoice {
  const date = {
    year: value?.year ?? defaultDate.getFullYear(),
    month: value?.month ?? defaultDate.getMonth() + 1,
    day: value?.day ?? defaultDate.getDate(),
  };
  const isUnknown = !hasKnownBirthTime(value) && allowUnknownTime;
  const clock = hasKnownBirthTime(value)
    ? value
    : { hour: defaultDate.getHours(), minute: defaultDate.getMinutes() };
  return {
    ...normalizeDateParts({ dateKind, ...date }),
    hour: isUnknown ? UNKNOWN_TIME : padZero(clock.hour),
    minute: isUnknown ? UNKNOWN_TIME : padZero(clock.minute),
  };
}

/** After a wheel was turned, the others follow where they must. */
export function changeChoice(
  dateKind: DateKind,
  choice: DateChoice,
  change: Partial<DateChoice>,
): DateChoice {
  const next = { ...choice, ...change };
  const isUnknown = [change.hour, change.minute].includes(UNKNOWN_TIME);
  const isKnown = !isUnknown && (change.hour ?? change.minute) !== undefined;
  const clockText = (text: string) =>
    isUnknown ? UNKNOWN_TIME : isKnown && text === UNKNOWN_TIME ? '00' : text;
  return {
    ...normalizeDateParts({ dateKind, ...next }),
    hour: clockText(next.hour),
    minute: clockText(next.minute),
  };
}

/** Without hour and minute when the birth time isn't known. */
export interface ChosenTime extends DateParts {
  hour?: number;
  minute?: number;
}

export function chosenTime({ year, month, day, hour, minute }: DateChoice): ChosenTime {
  const date = { year, month, day };
  return hour === UNKNOWN_TIME ? date : { ...date, hour: Number(hour), minute: Number(minute) };
}
