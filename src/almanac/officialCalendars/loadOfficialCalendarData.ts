// Brings the holidays that governments announce to the device. Nothing is used that isn't verified; whatever fails, the
// last good file stays, and without one the days keep the holidays that the almanac works out itself.
import { SingleFlights } from '@/core/util/singleFlight';
import { isHolidayRegion, type HolidayRegion, type OfficialCalendarYear } from '../engine/types';
import { CALENDAR_ENVIRONMENT, warn } from './calendarEnvironment';
import {
  readActiveYear,
  readManifest,
  readYearFile,
  removeActiveYear,
  setActiveYear,
  writeManifest,
  writeYearFile,
  type ManifestRecord,
  type YearFileName,
} from './calendarRecords';
import { downloadManifest, downloadYearFile } from './calendarRequests';

export { getOfficialCalendarManifestUrl } from './calendarRequests';

export interface OfficialCalendarLoadOptions {
  /** Texts that are no region are left out. */
  regions: readonly string[];
  years: readonly number[];
  /** Asks also when the last check is less than a day old. */
  forceManifestRefresh?: boolean;
}

type Manifest = ManifestRecord['manifest'];

const MANIFEST_LIFETIME = 86_400_000;

const loads = new SingleFlights<OfficialCalendarYear[]>();

/** The year files of the regions, region by region and the earliest year first. A year without a file is left out. */
export function loadOfficialCalendarData(
  options: OfficialCalendarLoadOptions,
): Promise<OfficialCalendarYear[]> {
  const { regions, years } = normalise(options);
  const isForced = Boolean(options.forceManifestRefresh);
  const key = [CALENDAR_ENVIRONMENT, regions.join(), years.join(), isForced ? 'force' : 'cached'].join('|');
  return loads.run(key, async () => {
    const files = await Promise.all(regions.map((region) => loadRegion(region, years, isForced)));
    return files.flat();
  });
}

/** The same from the device alone, however old. */
export async function loadCachedOfficialCalendarData(
  options: OfficialCalendarLoadOptions,
): Promise<OfficialCalendarYear[]> {
  const { regions, years } = normalise(options);
  const files = await Promise.all(
    regions.map(async (region) => {
      const published = (await readManifest(region))?.manifest.years ?? {};
      const listed = years.filter((year) => published[year]);
      return Promise.all(listed.map(async (year) => (await readActiveYear(region, year))?.dataset));
    }),
  );
  return files.flat().filter(isPresent);
}

const normalise = ({ regions, years }: OfficialCalendarLoadOptions) => ({
  regions: [...new Set(regions.filter(isHolidayRegion))],
  years: [...new Set(years.filter(Number.isInteger))].sort((a, b) => a - b),
});

const isPresent = <T>(value: T | undefined): value is T => value !== undefined;

async function loadRegion(
  region: HolidayRegion,
  years: readonly number[],
  isForced: boolean,
): Promise<OfficialCalendarYear[]> {
  try {
    const manifest = await getManifest(region, isForced);
    const files = await Promise.all(years.map((year) => getDataset(manifest, year)));
    return files.filter(isPresent);
  } catch (error) {
    warn('Region load failed', { region }, error);
    return [];
  }
}

async function getManifest(region: HolidayRegion, isForced: boolean): Promise<Manifest> {
  const known = await readManifest(region);
  // Either way: a clock that was set back must not stop the checks.
  const isRecent = known && Math.abs(Date.now() - known.lastCheckedAt) < MANIFEST_LIFETIME;
  if (isRecent && !isForced) return known.manifest;
  try {
    return await refreshManifest(region, known);
  } catch (error) {
    if (!known) throw error;
    warn('Using cached manifest', { region }, error);
    return known.manifest;
  }
}

async function refreshManifest(region: HolidayRegion, known?: ManifestRecord): Promise<Manifest> {
  const answer = await downloadManifest(region, known?.etag);
  const lastCheckedAt = Date.now();
  if (answer === 'unchanged') {
    if (!known) throw new Error('Received 304 without a cached manifest');
    await writeManifest(region, { ...known, lastCheckedAt });
    return known.manifest;
  }
  await writeManifest(region, { ...answer, lastCheckedAt });
  const withdrawn = Object.keys(known?.manifest.years ?? {}).filter((year) => !answer.manifest.years[year]);
  await Promise.all(withdrawn.map((year) => removeActiveYear(region, Number(year))));
  return answer.manifest;
}

async function getDataset(
  { region, years }: Manifest,
  year: number,
): Promise<OfficialCalendarYear | undefined> {
  const published = years[year]?.current;
  if (!published) return undefined;
  const { revision, sha256, url } = published;
  const wanted: YearFileName = { region, year, revision, sha256 };
  const active = await readActiveYear(region, year);
  if (active?.revision === revision && active.sha256 === sha256) return active.dataset;
  const stored = await readYearFile(wanted);
  if (stored) {
    await setActiveYear(wanted);
    return stored.dataset;
  }
  try {
    const file = await downloadYearFile(wanted, url);
    await writeYearFile(file);
    await setActiveYear(wanted);
    return file.dataset;
  } catch (error) {
    warn('Dataset refresh failed', { region, year, revision }, error);
    return active?.dataset;
  }
}
