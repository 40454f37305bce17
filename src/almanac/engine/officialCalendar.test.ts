/*
 * Checks how year files and region manifests are read, and then what the accepted files do to the
 * events of a day. One valid document of each kind serves as a pattern, and the cases lay their
 * changes over a copy of it, so that a refusal can be put down to the change. The last group
 * passes parsed years to a provider and merges its answers with calculated events, which also
 * shows that the parsed form is what the provider works with.
 */
import { getKoreanHoliday } from './koreanHolidays';
import {
  createOfficialCalendarProvider,
  mergeOfficialCalendarEvents,
  parseOfficialCalendarRegionManifest,
  parseOfficialCalendarYear,
} from './officialCalendar';
import type { AlmanacEvent, OfficialCalendarDay } from './types';

/**
 * A valid document that the cases copy. Its days stand in the wrong order, 20 before 17 February,
 * so that sorting them makes a visible difference.
 */
const year = {
  schemaVersion: 1,
  region: 'TW',
  year: 2026,
  revision: 2,
  publishedAt: '2025-06-01T08:00:00+08:00',
  sourceUrl: 'https://office.example/2026',
  sourcePublishedAt: '2025-05-30',
  coverage: { from: '2026-01-01', to: '2026-12-31' },
  days: [
    { date: '2026-02-20', dayType: 'observed-holiday', holidayId: 'lunar-new-year' },
    { date: '2026-02-17', dayType: 'public-holiday', holidayId: 'lunar-new-year' },
  ],
};
/**
 * 17 February, a public holiday: the day on which the changes of `withDays` are laid.
 */
const day = year.days[1];
/**
 * One day for each argument, all on 17 February unless a change says otherwise. So `withDays({})`
 * has a single valid day, and a second argument without a date makes a duplicate.
 */
const withDays = (...days: object[]) => ({ ...year, days: days.map((other) => ({ ...day, ...other })) });

/**
 * Valid, though at the edges of the rules: 64 digits in upper case, a publishing time that is a
 * bare date, and a source without https.
 */
const file = {
  revision: 2,
  url: 'https://files.example/TW/2026/r2.json',
  sha256: 'AB'.repeat(32),
  publishedAt: '2025-06-01',
  sourceUrl: 'http://office.example',
  coverage: { from: '2026-01-01', to: '2026-12-31' },
};
const manifest = {
  schemaVersion: 1,
  region: 'TW',
  publishedAt: '2025-06-01T00:00:00Z',
  years: { 2026: { current: file } },
};
/**
 * Replaces `years` as a whole, so the changed file is the one file in the manifest.
 */
const withFile = (changes: object) => ({
  ...manifest,
  years: { 2026: { current: { ...file, ...changes } } },
});

describe('a year file', () => {
  it('is taken with its days in order, and nothing that it adds', () => {
    // The extra keys sit at both levels, because the document and its days are rebuilt separately.
    const document = { ...year, comment: 'x', days: year.days.map((other) => ({ ...other, note: 'x' })) };
    expect(parseOfficialCalendarYear(document)).toEqual({ ...year, days: [...year.days].reverse() });
    // `toEqual` treats a key holding undefined like an absent one, so that the key is really left
    // out needs a check of its own.
    expect(parseOfficialCalendarYear({ ...year, sourcePublishedAt: undefined })).not.toHaveProperty(
      'sourcePublishedAt',
    );
  });

  const INVALID = 'Invalid official calendar year';
  const INVALID_DAY = 'Invalid official calendar day for 2026';
  const INVALID_COVERAGE = 'Invalid official calendar coverage';
  // Most rows change one thing. `[null]` is a proper list, so it passes the checks of the document
  // and fails as a day; 29 February fails because 2026 is no leap year; and a public holiday
  // becomes invalid merely by moving to CN, which has other day types.
  it.each<[string, unknown]>([
    [INVALID, null],
    [INVALID, [year]],
    [INVALID, { ...year, schemaVersion: '1' }],
    [INVALID, { ...year, region: 'US' }],
    [INVALID, { ...year, year: '2026' }],
    [INVALID, { ...year, revision: 0 }],
    [INVALID, { ...year, revision: 1.5 }],
    [INVALID, { ...year, publishedAt: 'soon' }],
    [INVALID, { ...year, sourceUrl: 'javascript:alert(1)' }],
    [INVALID, { ...year, sourceUrl: '/2026' }],
    [INVALID, { ...year, sourcePublishedAt: '2025-02-30' }],
    [INVALID, { ...year, sourcePublishedAt: null }],
    [INVALID, { ...year, days: {} }],
    [INVALID_DAY, { ...year, days: [null] }],
    [INVALID_DAY, withDays({ date: '2025-02-17' })],
    [INVALID_DAY, withDays({ date: '2026-02-29' })],
    [INVALID_DAY, withDays({ date: '2026-2-17' })],
    [INVALID_DAY, withDays({ dayType: 'rest' })],
    [INVALID_DAY, { ...withDays({}), region: 'CN' }],
    [INVALID_DAY, withDays({ holidayId: 'Lunar New Year' })],
    [INVALID_DAY, withDays({ holidayId: '-new' })],
    ['Official calendar contains duplicate dates', withDays({}, { holidayId: 'other' })],
    [INVALID_COVERAGE, { ...year, coverage: undefined }],
    [INVALID_COVERAGE, { ...year, coverage: { from: '2026-02-01', to: '2026-01-01' } }],
    [INVALID_COVERAGE, { ...year, coverage: { from: '2026-01-01', to: '2027-01-01' } }],
    // The first broken rule is the one that is told.
    [INVALID_DAY, { ...withDays({ dayType: 'rest' }), coverage: null }],
  ])('is refused: %s (%j)', (complaint, document) => {
    // Given an Error, `toThrow` compares the whole message; a plain string would also match a part
    // of it.
    expect(() => parseOfficialCalendarYear(document)).toThrow(new Error(complaint));
  });

  it('may move working days in China and Vietnam only', () => {
    // Turns a refusal into false, so that the regions can be filtered. The region comes after the
    // spread, or the TW of the pattern would win.
    const accepts = (region: string, dayType: string) => {
      try {
        return Boolean(parseOfficialCalendarYear({ ...withDays({ dayType }), region }));
      } catch {
        return false;
      }
    };
    const regions = ['CN', 'TW', 'HK', 'MO', 'KR', 'JP', 'VN'];
    expect(regions.filter((region) => accepts(region, 'makeup-workday'))).toEqual(['CN', 'VN']);
    expect(regions.filter((region) => accepts(region, 'rest'))).toEqual(['CN']);
  });
});

describe('a manifest', () => {
  it('is taken with its digests in lower case, and nothing that it adds', () => {
    // `size` is added to the file and `comment` to the manifest; neither may come through.
    const { years } = parseOfficialCalendarRegionManifest({ ...withFile({ size: 3 }), comment: 'x' }, 'TW');
    expect(years).toEqual({ 2026: { current: { ...file, sha256: 'ab'.repeat(32) } } });
  });

  const INVALID = 'Invalid official calendar region manifest';
  const INVALID_FILE = 'Invalid official calendar published file';
  const INVALID_COVERAGE = 'Invalid official calendar coverage';
  // The year keys matter here: 26 hasn't four digits, and under 2025 the otherwise valid file
  // fails, since its coverage lies in 2026. An empty record for a year is accepted as a record,
  // but then has no current file to read.
  it.each<[string, unknown]>([
    [INVALID, [manifest]],
    [INVALID, { ...manifest, schemaVersion: 2 }],
    [INVALID, { ...manifest, region: 'HK' }],
    [INVALID, { ...manifest, publishedAt: 20250601 }],
    [INVALID, { ...manifest, years: [] }],
    ['Invalid manifest year: 26', { ...manifest, years: { 26: { current: file } } }],
    ['Invalid official calendar manifest year', { ...manifest, years: { 2026: [] } }],
    [INVALID_FILE, { ...manifest, years: { 2026: {} } }],
    [INVALID_FILE, withFile({ revision: 1.5 })],
    [INVALID_FILE, withFile({ url: 'file:///etc/passwd' })],
    [INVALID_FILE, withFile({ sha256: 'a'.repeat(63) })],
    [INVALID_FILE, withFile({ publishedAt: '' })],
    [INVALID_COVERAGE, withFile({ coverage: {} })],
    [INVALID_COVERAGE, { ...manifest, years: { 2025: { current: file } } }],
  ])('is refused: %s (%j)', (complaint, document) => {
    // With TW expected, a manifest for HK is refused although HK is a known region.
    expect(() => parseOfficialCalendarRegionManifest(document, 'TW')).toThrow(new Error(complaint));
  });
});

describe('official holidays of a day', () => {
  // A calculated event for Hong Kong alone, whose name key is the one that the holiday id of 17
  // February leads to.
  const newYear: AlmanacEvent = {
    id: 'festival:lunar-new-year',
    nameKey: 'events.lunar-new-year',
    kind: 'festival',
    region: 'HK',
    regions: ['HK'],
    source: 'calculated-rule',
    confidence: 'calculated',
  };
  const february = (number: number) => ({ year: 2026, month: 2, day: number });
  // Same date and holiday id as Taiwan's day. The day type alone differs, so it must be what keeps
  // this one out of the events.
  const chinese: OfficialCalendarDay = { date: '2026-02-17', dayType: 'rest', holidayId: 'lunar-new-year' };
  // Taiwan has two files for 2026, the first without days. The holidays found below therefore show
  // that the later file replaced it.
  const provider = createOfficialCalendarProvider([
    parseOfficialCalendarYear({ ...year, days: [] }),
    parseOfficialCalendarYear(year),
    parseOfficialCalendarYear({ ...year, region: 'CN', days: [chinese] }),
  ]);

  it('are found for the regions asked for, in their order', () => {
    // Japan has no file and simply adds nothing, while the others keep the order of the question.
    expect(provider(february(17), ['CN', 'JP', 'TW']).map(({ region }) => region)).toEqual(['CN', 'TW']);
    expect(provider(february(18), ['CN', 'TW'])).toEqual([]);
  });

  it('confirm the event of the same name, which keeps its id', () => {
    // Id and region stay those of the known event, its regions gain TW, and kind, source and
    // confidence come from the official one.
    expect(mergeOfficialCalendarEvents([newYear], february(17), ['HK', 'TW'], provider)).toEqual([
      {
        ...newYear,
        kind: 'public-holiday',
        regions: ['HK', 'TW'],
        source: 'official-data',
        confidence: 'official',
      },
    ]);
    // The merge has to build a new event, since the caller still holds the old one.
    expect(newYear.kind).toBe('festival');
  });

  it('are events of their own on other days', () => {
    // 20 February is an observed holiday in the file, and still becomes an event of the kind
    // `public-holiday`.
    expect(mergeOfficialCalendarEvents([], february(20), ['TW'], provider)).toEqual([
      expect.objectContaining({
        id: 'official:TW:2026-02-20:lunar-new-year',
        kind: 'public-holiday',
        regions: ['TW'],
      }),
    ]);
  });

  // The coverage spans all of 2026, yet a day that isn't listed says nothing against an estimate.
  it('take no estimate away that a file leaves out', () => {
    const korean = createOfficialCalendarProvider([
      parseOfficialCalendarYear({
        ...year,
        region: 'KR',
        days: [
          { date: '2026-03-01', dayType: 'public-holiday', holidayId: 'kr-independence-movement-day' },
          { date: '2026-06-03', dayType: 'public-holiday', holidayId: 'kr-local-election-day' },
        ],
      }),
    ]);
    // Merges as the almanac would for Korea: the calculated holiday first, then the file. Name and
    // confidence together tell which of them had the last word.
    const namesOn = (month: number, number: number) => {
      const date = { year: 2026, month, day: number };
      return mergeOfficialCalendarEvents(getKoreanHoliday(date), date, ['KR'], korean).map(
        ({ nameKey, confidence }) => `${nameKey} ${confidence}`,
      );
    };
    // In turn: calculated but not listed, both, and listed but not calculated.
    expect(namesOn(1, 1)).toEqual(['events.kr-new-years-day estimated']);
    expect(namesOn(3, 1)).toEqual(['events.kr-independence-movement-day official']);
    expect(namesOn(6, 3)).toEqual(['events.kr-local-election-day official']);
  });

  it('leave the events alone where they only move work, or are not there yet', () => {
    // China's day has the matching name, but its type is `rest`, so the event stays a calculated
    // festival.
    expect(mergeOfficialCalendarEvents([newYear], february(17), ['CN'], provider)).toEqual([newYear]);
    const events = [newYear];
    // Without a provider the very same array comes back, not a copy, hence `toBe`.
    expect(mergeOfficialCalendarEvents(events, february(17), ['TW'])).toBe(events);
  });
});
