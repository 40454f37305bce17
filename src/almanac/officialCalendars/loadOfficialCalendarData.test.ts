import { createHash } from 'node:crypto';
import type { TransportRequest } from '@/platform/transport';
import { withConfiguration } from '@/testing/withConfiguration';

const HOST = 'https://files.example';
const DAY = 86_400_000;
const directory = (region: string, environment = 'dev') =>
  `${HOST}/${environment}/calendar/v1/regions/${region}/`;

interface File {
  region: string;
  year: number;
  revision?: number;
  /** What stands in the manifest, if not the truth. */
  url?: string;
  sha256?: string;
  /** What the host serves in its place. */
  served?: string;
}

/** A device of its own with a file host beside it. */
function start(APP_ENV = 'development') {
  const { transport, keyValue, ...calendars } = withConfiguration({ ASSET_HOST_URL: HOST, APP_ENV }, () => ({
    ...jest.requireActual<typeof import('./loadOfficialCalendarData')>('./loadOfficialCalendarData'),
    ...jest.requireActual<typeof import('@/platform/transport')>('@/platform/transport'),
    ...jest.requireActual<typeof import('@/platform/keyValue')>('@/platform/keyValue'),
  }));
  const host = new Map<string, string>();
  const asked: string[] = [];
  const send = jest
    .spyOn(transport, 'send')
    .mockImplementation(async ({ url, headers }: TransportRequest) => {
      asked.push(url.replace(/.*regions\//, ''));
      const body = host.get(url);
      const etag = `"${digest(body ?? '')}"`;
      const status = body === undefined ? 404 : headers['If-None-Match'] === etag ? 304 : 200;
      return {
        status,
        statusText: '',
        headers: { etag },
        text: async () => (status === 200 ? (body ?? '') : ''),
        bytes: async () => new ArrayBuffer(0),
        stream: async () => {},
      };
    });

  function publish(region: string, ...files: Omit<File, 'region'>[]) {
    const years = files.map(({ year, revision = 1, served, ...told }) => {
      const body = JSON.stringify(yearFile({ region, year, revision }));
      const url = `${directory(region)}${year}/r${revision}.json`;
      host.set(url, served ?? body);
      const current = { revision, url, sha256: digest(body), ...dated(year), ...told };
      return [year, { current }];
    });
    const manifest = {
      schemaVersion: 1,
      region,
      publishedAt: '2026-01-01',
      years: Object.fromEntries(years),
    };
    host.set(`${directory(region)}manifest.json`, JSON.stringify(manifest));
  }

  const name = (file: { region: string; year: number; revision: number }) =>
    `${file.region} ${file.year} r${file.revision}`;
  type Options = Parameters<typeof calendars.loadOfficialCalendarData>[0];
  return {
    host,
    asked,
    send,
    keyValue,
    publish,
    load: async (options: Options) => (await calendars.loadOfficialCalendarData(options)).map(name),
    loadCached: async (options: Options) =>
      (await calendars.loadCachedOfficialCalendarData(options)).map(name),
    address: calendars.getOfficialCalendarManifestUrl,
  };
}

const digest = (text: string) => createHash('sha256').update(text).digest('hex');
const dated = (year: number) => ({
  publishedAt: '2026-01-01',
  sourceUrl: 'https://office.example',
  coverage: { from: `${year}-01-01`, to: `${year}-12-31` },
});
const yearFile = ({ region, year, revision = 1 }: File) => ({
  schemaVersion: 1,
  ...{ region, year, revision },
  ...dated(year),
  days: [{ date: `${year}-01-01`, dayType: 'public-holiday', holidayId: 'new-years-day' }],
});

const TW = { regions: ['TW'], years: [2026] };
const force = { ...TW, forceManifestRefresh: true };
let warn: jest.SpyInstance;

beforeEach(() => {
  warn = jest.spyOn(console, 'warn').mockImplementation();
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

it('loads what is published of the regions and years, and asks again after a day', async () => {
  jest.useFakeTimers();
  const { publish, asked, load, loadCached } = start();
  publish('TW', { year: 2026 }, { year: 2025 });
  publish('KR', { year: 2026 });
  const options = { regions: ['TW', 'TW', 'Atlantis', 'KR'], years: [2026, 2025, 2025.5] };
  const files = ['TW 2025 r1', 'TW 2026 r1', 'KR 2026 r1'];
  expect(await Promise.all([load(options), load(options)])).toEqual([files, files]);
  expect(asked.sort()).toEqual([
    ...['KR/2026/r1.json', 'KR/manifest.json', 'TW/2025/r1.json', 'TW/2026/r1.json', 'TW/manifest.json'],
  ]);

  asked.length = 0;
  jest.setSystemTime(Date.now() + DAY - 1);
  expect(await load(options)).toEqual(files);
  expect(await loadCached(options)).toEqual(files);
  expect(asked).toEqual([]);
  // An unchanged manifest is good for another day.
  for (const wait of [1, DAY - 1]) {
    jest.setSystemTime(Date.now() + wait);
    expect(await load(TW)).toEqual(['TW 2026 r1']);
  }
  expect(asked).toEqual(['TW/manifest.json']);
  await load(force);
  expect(asked).toHaveLength(2);
  // A clock that was a year ahead is set right.
  jest.setSystemTime(Date.now() - 365 * DAY);
  await load(TW);
  expect(asked).toHaveLength(3);
  expect(warn).not.toHaveBeenCalled();
});

it.each<[string, Partial<File>]>([
  ['Dataset SHA-256 mismatch', { served: JSON.stringify(yearFile({ region: 'TW', year: 2026 })) + ' ' }],
  ['Dataset URL is outside the requested region/year path', { url: `${directory('HK')}2026/r2.json` }],
  [
    'Dataset URL is outside the requested region/year path',
    { url: `${directory('TW')}2026/../2025/r2.json` },
  ],
  ['Dataset URL is outside the requested region/year path', { url: 'https://else.example/TW/2026/r2.json' }],
  [
    'Dataset URL is outside the requested region/year path',
    { url: `${directory('TW')}2026/r2.json`.replace('https', 'http') },
  ],
  ['Dataset request failed with 404', { url: `${directory('TW')}2026/lost.json` }],
  ['Invalid official calendar year', { served: '{}', sha256: digest('{}') }],
  [
    'Dataset region/year/revision mismatch',
    ((served) => ({ served, sha256: digest(served) }))(
      JSON.stringify(yearFile({ region: 'HK', year: 2026 })),
    ),
  ],
])('keeps the last good file: %s', async (error, bad) => {
  const { publish, load } = start();
  publish('TW', { year: 2026 });
  await load(TW);
  publish('TW', { year: 2026, revision: 2, ...bad });
  expect(await load(force)).toEqual(['TW 2026 r1']);
  expect(warn).toHaveBeenCalledWith('[almanac-calendar] Dataset refresh failed', {
    ...{ environment: 'dev', region: 'TW', year: 2026, revision: 2 },
    error,
  });

  publish('TW', { year: 2026, revision: 2 });
  expect(await load(force)).toEqual(['TW 2026 r2']);
  // A return to a file that is still there needs no download.
  publish('TW', { year: 2026 });
  expect(await load(force)).toEqual(['TW 2026 r1']);
});

it('forgets a year that is withdrawn', async () => {
  const { publish, load, loadCached, keyValue } = start();
  const both = { regions: ['TW'], years: [2025, 2026] };
  publish('TW', { year: 2025 }, { year: 2026 });
  await load(both);
  publish('TW', { year: 2026 });
  expect(await load({ ...both, forceManifestRefresh: true })).toEqual(['TW 2026 r1']);
  expect(await loadCached(both)).toEqual(['TW 2026 r1']);
  expect(await keyValue.get('almanac:dev:v1:TW:active:2025')).toBeNull();
});

it('lives on what the device keeps, and without it on nothing', async () => {
  const first = start();
  first.publish('TW', { year: 2026 });
  await first.load(TW);

  const later = start();
  for (const [key, text] of Object.entries(await first.keyValue.getMany(await first.keyValue.keys()))) {
    await later.keyValue.set(key, text ?? '');
  }
  await later.keyValue.set('almanac:dev:v1:KR:manifest', '{"manifest"');
  expect(await later.loadCached({ regions: ['KR', 'TW'], years: [2026] })).toEqual(['TW 2026 r1']);
  expect(later.asked).toEqual([]);
  expect(await later.load({ ...force, regions: ['KR'] })).toEqual([]);
  expect(await later.load(force)).toEqual(['TW 2026 r1']);
  expect(warn.mock.calls.map(([what, { region }]) => [what, region])).toEqual([
    ...Array(2).fill(['[almanac-calendar] Failed to read cache', undefined]),
    ['[almanac-calendar] Region load failed', 'KR'],
    ['[almanac-calendar] Using cached manifest', 'TW'],
  ]);
});

it('ends a request that hangs, so that the next load can ask again', async () => {
  jest.useFakeTimers();
  const { publish, load, send } = start();
  publish('TW', { year: 2026 });
  send.mockImplementationOnce(
    ({ signal }) =>
      new Promise((_, reject) => signal?.addEventListener('abort', () => reject(new Error('aborted')))),
  );
  const hanging = load(TW);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(await hanging).toEqual([]);
  expect(await load(TW)).toEqual(['TW 2026 r1']);
});

it('reads a store build and all others from trees of their own', () => {
  expect(start('production').address('JP')).toBe(`${directory('JP', 'main')}manifest.json`);
  expect(start('staging').address('JP')).toBe(`${directory('JP', 'dev')}manifest.json`);
});
