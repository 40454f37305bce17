// Holidays that governments announce year by year, and how they join the events that the almanac works out itself.
import { formatAlmanacDateKey } from './date';
import { eventIn } from './eventIn';
import type {
  AlmanacDate,
  AlmanacEvent,
  HolidayRegion,
  OfficialCalendarDay,
  OfficialCalendarEntry,
  OfficialCalendarProvider,
  OfficialCalendarYear,
} from './types';

export { parseOfficialCalendarRegionManifest, parseOfficialCalendarYear } from './officialDocuments';

/** Of two files for a region and year the later one counts. */
export function createOfficialCalendarProvider(
  files: readonly OfficialCalendarYear[],
): OfficialCalendarProvider {
  const years = new Map<string, ReadonlyMap<string, OfficialCalendarDay>>();
  for (const { region, year, days } of files) {
    years.set(`${region}:${year}`, new Map(days.map((day) => [day.date, day])));
  }
  return (date, regions) =>
    regions.flatMap((region) => {
      const day = years.get(`${region}:${date.year}`)?.get(formatAlmanacDateKey(date));
      return day ? [{ ...day, region }] : [];
    });
}

/** An official holiday confirms the event of its name, or is one of its own. What a file doesn't list stays. */
export function mergeOfficialCalendarEvents(
  events: AlmanacEvent[],
  date: AlmanacDate,
  regions: readonly HolidayRegion[],
  provider?: OfficialCalendarProvider,
): AlmanacEvent[] {
  if (!provider) return events;
  const merged = [...events];
  for (const official of provider(date, regions).filter(isHoliday).map(officialEvent)) {
    const at = merged.findIndex(({ nameKey }) => nameKey === official.nameKey);
    const known = merged[at];
    if (known) {
      const { id, region } = known;
      const everywhere = [...new Set([...known.regions, official.region])];
      merged[at] = { ...official, id, region, regions: everywhere };
    } else {
      merged.push(official);
    }
  }
  return merged;
}

/** Days off and working days that were moved only tell who works. */
const isHoliday = ({ dayType }: OfficialCalendarEntry) =>
  dayType === 'public-holiday' || dayType === 'observed-holiday';

const officialEvent = ({ region, date, holidayId }: OfficialCalendarEntry) =>
  eventIn(region, `official:${region}:${date}:${holidayId}`, holidayId, 'public-holiday', 'official');
