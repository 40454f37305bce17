// Holidays that governments announce year by year, and how they join the events that the almanac works out itself.
import { formatAlmanacDateKey } from './date';
import { eventIn } from './eventIn';
import type {
  AlmanacDate,
  AlmanacEvent,
  HolidayRegion,
  OfficialCalendarCoverage,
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
  const years = new Map<
    string,
    { days: ReadonlyMap<string, OfficialCalendarDay> } & OfficialCalendarCoverage
  >();
  for (const { region, year, days, coverage } of files) {
    years.set(`${region}:${year}`, { days: new Map(days.map((day) => [day.date, day])), ...coverage });
  }
  const provider: OfficialCalendarProvider = (date, regions) =>
    regions.flatMap((region) => {
      const day = years.get(`${region}:${date.year}`)?.days.get(formatAlmanacDateKey(date));
      return day ? [{ ...day, region }] : [];
    });
  provider.covers = (date, region) => {
    const year = years.get(`${region}:${date.year}`);
    const key = formatAlmanacDateKey(date);
    return year !== undefined && key >= year.from && key <= year.to;
  };
  return provider;
}

/**
 * An official holiday confirms the event of its name, or is one of its own. Where the official calendar knows better, what
 * was only estimated goes.
 */
export function mergeOfficialCalendarEvents(
  events: AlmanacEvent[],
  date: AlmanacDate,
  regions: readonly HolidayRegion[],
  provider?: OfficialCalendarProvider,
): AlmanacEvent[] {
  if (!provider) return events;
  const holidays = provider(date, regions).filter(isHoliday).map(officialEvent);
  const merged = events.filter(
    ({ confidence, region, nameKey }) =>
      confidence !== 'estimated' ||
      !provider.covers?.(date, region) ||
      holidays.some((official) => official.nameKey === nameKey),
  );
  for (const official of holidays) {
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
