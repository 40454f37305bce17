// The holidays of Japan. As far as the government has published them, its list says which days are off; the rules name
// them more exactly, and go on where the list ends.
import { formatAlmanacDateKey } from './date';
import { eventIn } from './eventIn';
import {
  computeJapanHolidays,
  HOLIDAY_OF_PUBLISHED_NAME,
  LAST_PUBLISHED_YEAR,
  type JapanHolidayId,
} from './japanHolidayRules';
import { JAPAN_OFFICIAL_HOLIDAYS } from './japanHolidaySnapshot';
import type { AlmanacDate, AlmanacEvent } from './types';

const years = new Map<number, ReadonlyMap<string, JapanHolidayId>>();

/** None or one. */
export function getJapanHoliday(date: AlmanacDate): AlmanacEvent[] {
  const key = formatAlmanacDateKey(date);
  const isPublished = date.year <= LAST_PUBLISHED_YEAR;
  const publishedName = JAPAN_OFFICIAL_HOLIDAYS.get(key);
  if (isPublished && publishedName === undefined) return [];
  const id = holidaysOf(date.year).get(key) ?? holidayNamed(publishedName);
  const confidence = isPublished ? 'official' : 'estimated';
  return id ? [eventIn('JP', `jp:${key}`, id, 'public-holiday', confidence)] : [];
}

function holidaysOf(year: number): ReadonlyMap<string, JapanHolidayId> {
  const known = years.get(year);
  if (known) return known;
  const holidays = computeJapanHolidays(year);
  years.set(year, holidays);
  return holidays;
}

/** For a published day that no rule knows, as one declared for a single event. */
function holidayNamed(name: string | undefined): JapanHolidayId | undefined {
  if (name === undefined) return undefined;
  const holidays: Readonly<Record<string, JapanHolidayId>> = HOLIDAY_OF_PUBLISHED_NAME;
  return holidays[name] ?? 'jp-holiday';
}
