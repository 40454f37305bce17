// The documents in which the official calendars arrive. They come from outside: one that breaks a rule is refused whole.
import { isRecord, type JsonRecord } from '@/core/util/json';
import { getDaysInMonth } from './date';
import {
  isHolidayRegion,
  type HolidayRegion,
  type OfficialCalendarCoverage,
  type OfficialCalendarDay,
  type OfficialCalendarDayType,
  type OfficialCalendarManifest,
  type OfficialCalendarPublishedFile,
  type OfficialCalendarYear,
} from './types';

/**
 * The two types that become events when official days are merged; the other types only tell who
 * works.
 */
const HOLIDAYS: readonly OfficialCalendarDayType[] = ['public-holiday', 'observed-holiday'];

/** Only China and Vietnam move working days. */
const DAY_TYPES: Readonly<Record<HolidayRegion, readonly OfficialCalendarDayType[]>> = {
  CN: ['rest', 'makeup-workday'],
  VN: [...HOLIDAYS, 'makeup-workday'],
  TW: HOLIDAYS,
  HK: HOLIDAYS,
  MO: HOLIDAYS,
  KR: HOLIDAYS,
  JP: HOLIDAYS,
};

/** Which year files a region has; `expectedRegion` is the one that was asked for. */
export function parseOfficialCalendarRegionManifest(
  document: unknown,
  expectedRegion?: HolidayRegion,
): OfficialCalendarManifest {
  // The order matters: until `isRecord` has passed, no field can be read. Without an expected
  // region, any known one will do.
  if (
    !isRecord(document) ||
    document.schemaVersion !== 1 ||
    !isHolidayRegion(document.region) ||
    (expectedRegion && document.region !== expectedRegion) ||
    !isDateTime(document.publishedAt) ||
    !isRecord(document.years)
  ) {
    throw new Error('Invalid official calendar region manifest');
  }
  // Only fields named here go into the result, so whatever else a document carries is dropped.
  const { region, publishedAt, years } = document;
  return {
    schemaVersion: 1,
    region,
    publishedAt,
    years: Object.fromEntries(
      Object.entries(years).map(([year, entry]) => {
        // Keys of a record are text, so the year is checked as text and stays so.
        if (!/^\d{4}$/.test(year)) throw new Error(`Invalid manifest year: ${year}`);
        if (!isRecord(entry)) throw new Error('Invalid official calendar manifest year');
        // The key goes along because the coverage of the file must lie in that year.
        return [year, { current: parsePublishedFile(entry.current, year) }];
      }),
    ),
  };
}

/**
 * Checks the entry that describes a year file; the file itself isn't fetched here. The digest must
 * have 64 hexadecimal digits, in either case.
 */
function parsePublishedFile(file: unknown, year: string): OfficialCalendarPublishedFile {
  if (
    !isRecord(file) ||
    !isRevision(file.revision) ||
    !isWebAddress(file.url) ||
    !isText(file.sha256) ||
    !/^[\da-f]{64}$/i.test(file.sha256) ||
    !isDateTime(file.publishedAt) ||
    !isWebAddress(file.sourceUrl)
  ) {
    throw new Error('Invalid official calendar published file');
  }
  const { revision, url, sha256, publishedAt, sourceUrl } = file;
  // Read after the other fields have passed, so a bad digest is reported before a bad coverage.
  const coverage = parseCoverage(file.coverage, year);
  // Lower case gives each digest a single spelling to compare with.
  return { revision, url, sha256: sha256.toLowerCase(), publishedAt, sourceUrl, coverage };
}

/**
 * Complaints come in a fixed order: the fields of the document, its days, duplicate dates, then
 * the coverage. The first one ends the reading.
 */
export function parseOfficialCalendarYear(document: unknown): OfficialCalendarYear {
  // `sourcePublishedAt` may be absent, but null is refused. An empty list of days is valid.
  if (
    !isRecord(document) ||
    document.schemaVersion !== 1 ||
    !isHolidayRegion(document.region) ||
    !isWhole(document.year) ||
    !isRevision(document.revision) ||
    !isDateTime(document.publishedAt) ||
    !isWebAddress(document.sourceUrl) ||
    !(document.sourcePublishedAt === undefined || isDate(document.sourcePublishedAt)) ||
    !Array.isArray(document.days)
  ) {
    throw new Error('Invalid official calendar year');
  }
  const { region, year, revision, publishedAt, sourceUrl, sourcePublishedAt } = document;
  // Region and year go along, as they decide which day types and dates are allowed.
  const days = document.days.map((day) => parseDay(day, region, year));
  // The provider keeps days by date, where a second one would silently replace the first. Two days
  // on 17 February make a set of one, and 1 < 2 is refused.
  if (new Set(days.map(({ date }) => date)).size < days.length) {
    throw new Error('Official calendar contains duplicate dates');
  }
  // An absent `sourcePublishedAt` leaves no key behind. Dates of fixed width sort correctly as
  // text, and as duplicates are ruled out, the comparison needs no case for equal ones. The sorted
  // array is the new one from `map`, so the caller's document keeps its order.
  return {
    schemaVersion: 1,
    region,
    year,
    revision,
    publishedAt,
    sourceUrl,
    ...(sourcePublishedAt !== undefined && { sourcePublishedAt }),
    coverage: parseCoverage(document.coverage, String(year)),
    days: days.sort((a, b) => (a.date < b.date ? -1 : 1)),
  };
}

function parseDay(day: unknown, region: HolidayRegion, year: number): OfficialCalendarDay {
  // Anything but a record is read as an empty one, whose undefined date then fails below with the
  // usual message.
  const { date, dayType, holidayId }: JsonRecord = isRecord(day) ? day : {};
  // `find` hands back the allowed value itself, which has the narrow type that `dayType` lacks.
  const type = DAY_TYPES[region].find((allowed) => allowed === dayType);
  // The id becomes part of an event's id and name, so it is held to lower-case letters, digits and
  // hyphens, with no hyphen in front.
  if (
    !isDate(date) ||
    !isInYear(date, String(year)) ||
    !type ||
    !isText(holidayId) ||
    !/^[a-z\d][a-z\d-]*$/.test(holidayId)
  ) {
    throw new Error(`Invalid official calendar day for ${year}`);
  }
  return { date, dayType: type, holidayId };
}

function parseCoverage(coverage: unknown, year: string): OfficialCalendarCoverage {
  const { from, to }: JsonRecord = isRecord(coverage) ? coverage : {};
  // Text comparison is enough for dates of this form. A single day, with `from` equal to `to`, is
  // allowed.
  if (!isDate(from) || !isDate(to) || from > to || !isInYear(from, year) || !isInYear(to, year)) {
    throw new Error('Invalid official calendar coverage');
  }
  return { from, to };
}

const isText = (value: unknown): value is string => typeof value === 'string';
/**
 * Converts nothing: the text "2026" is refused, as is 1.5.
 */
const isWhole = (value: unknown): value is number => Number.isInteger(value);
const isRevision = (value: unknown): value is number => isWhole(value) && value >= 1;
/**
 * Takes whatever `Date.parse` can read, a bare date included, and the text is kept as it came.
 */
const isDateTime = (value: unknown): value is string => isText(value) && !Number.isNaN(Date.parse(value));
const isInYear = (date: string, year: string) => date.slice(0, 4) === year;

/** "2026-02-28": a day that exists. */
function isDate(value: unknown): value is string {
  // Two digits each for month and day, so "2026-2-17" is refused; the text comparisons elsewhere
  // rely on that width.
  if (!isText(value) || !/^\d{4}-\d\d-\d\d$/.test(value)) return false;
  const [year = 0, month = 0, day = 0] = value.split('-').map(Number);
  // The month is checked first, so that `getDaysInMonth` is asked about a real one. For
  // "2026-02-29" it gives 28, and 29 is too many.
  return month >= 1 && month <= 12 && day >= 1 && day <= getDaysInMonth(year, month);
}

function isWebAddress(value: unknown): value is string {
  // Needs a full http or https address: "/2026" and other schemes stop here.
  if (!isText(value) || !/^https?:\/\//i.test(value)) return false;
  // `new URL` throws on text that it can't read, which here just means no.
  try {
    return Boolean(new URL(value).host);
  } catch {
    return false;
  }
}
