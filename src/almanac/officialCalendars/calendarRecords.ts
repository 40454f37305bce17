// What the device keeps of the official calendars: each region's manifest, every year file that was ever verified, and
// which of them is in use. A file's key holds its digest, so that it never changes.
import { recordOf, textOf } from '@/core/util/json';
import { keyValue } from '@/platform/keyValue';
import { parseOfficialCalendarRegionManifest, parseOfficialCalendarYear } from '../engine/officialDocuments';
import {
  isHolidayRegion,
  type HolidayRegion,
  type OfficialCalendarManifest,
  type OfficialCalendarYear,
} from '../engine/types';
import { CALENDAR_ENVIRONMENT, CALENDAR_LAYOUT_VERSION, warn } from './calendarEnvironment';

export interface ManifestRecord {
  manifest: OfficialCalendarManifest;
  /** When the file host last confirmed it. */
  lastCheckedAt: number;
  etag?: string;
}

export interface YearFileName {
  region: HolidayRegion;
  year: number;
  revision: number;
  sha256: string;
}

export interface YearFileRecord extends YearFileName {
  url: string;
  dataset: OfficialCalendarYear;
}

const keyOf = (region: HolidayRegion, ...parts: (string | number)[]) =>
  ['almanac', CALENDAR_ENVIRONMENT, `v${CALENDAR_LAYOUT_VERSION}`, region, ...parts].join(':');
const manifestKey = (region: HolidayRegion) => keyOf(region, 'manifest');
const activeKey = (region: HolidayRegion, year: number) => keyOf(region, 'active', year);
const fileKey = ({ region, year, revision, sha256 }: YearFileName) =>
  keyOf(region, 'year', year, `r${revision}`, sha256);

/** Records of one kind, read from the device once. */
class Records<T> {
  private readonly known = new Map<string, T>();

  constructor(private readonly decode: (value: unknown) => T) {}

  async read(key: string): Promise<T | undefined> {
    const known = this.known.get(key);
    if (known) return known;
    try {
      const text = await keyValue.get(key);
      if (!text) return undefined;
      const value = this.decode(JSON.parse(text));
      this.known.set(key, value);
      return value;
    } catch (error) {
      warn('Failed to read cache', { key }, error);
      return undefined;
    }
  }

  async write(key: string, value: T): Promise<void> {
    await keyValue.set(key, JSON.stringify(value));
    this.known.set(key, value);
  }

  async remove(key: string): Promise<void> {
    this.known.delete(key);
    await keyValue.remove(key);
  }
}

const manifests = new Records<ManifestRecord>((value) => {
  const { manifest, lastCheckedAt, etag } = recordOf(value);
  return {
    manifest: parseOfficialCalendarRegionManifest(manifest),
    lastCheckedAt: Number(lastCheckedAt) || 0,
    ...(typeof etag === 'string' && { etag }),
  };
});

const activeFiles = new Records(fileNameOf);

const files = new Records<YearFileRecord>((value) => {
  const { url, dataset } = recordOf(value);
  return { ...fileNameOf(value), url: textOf(url), dataset: parseOfficialCalendarYear(dataset) };
});

function fileNameOf(value: unknown): YearFileName {
  const { region, year, revision, sha256 } = recordOf(value);
  if (!isHolidayRegion(region)) throw new Error('The record names no region');
  return { region, year: Number(year), revision: Number(revision), sha256: textOf(sha256) };
}

export const readManifest = (region: HolidayRegion) => manifests.read(manifestKey(region));

export const writeManifest = (region: HolidayRegion, record: ManifestRecord) =>
  manifests.write(manifestKey(region), record);

export async function readYearFile(name: YearFileName): Promise<YearFileRecord | undefined> {
  const file = await files.read(fileKey(name));
  return file && fileKey(file) === fileKey(name) ? file : undefined;
}

export const writeYearFile = (file: YearFileRecord) => files.write(fileKey(file), file);

/** The file in use for a year. */
export async function readActiveYear(
  region: HolidayRegion,
  year: number,
): Promise<YearFileRecord | undefined> {
  const name = await activeFiles.read(activeKey(region, year));
  return name && readYearFile(name);
}

export const setActiveYear = (name: YearFileName) =>
  activeFiles.write(activeKey(name.region, name.year), name);

export const removeActiveYear = (region: HolidayRegion, year: number) =>
  activeFiles.remove(activeKey(region, year));
