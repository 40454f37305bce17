/*
 * Lets the app's own loader read the calendar files from the server under test, so that both sides
 * of the format are checked together: addresses, digests and holiday ids. The second test asks for
 * a manifest directly and looks at the headers by which a copy is kept and checked again.
 */
import { HOLIDAY_REGIONS } from '../src/almanac/engine/types';
import { recordOf } from '../src/core/util/json';
import { mergeTranslations } from '../src/i18n/resources';
import { withConfiguration } from '../src/testing/withConfiguration';
import { testClient } from './lib/testClient';

type Loader = typeof import('../src/almanac/officialCalendars/loadOfficialCalendarData');

it('publishes files that the app accepts, with holidays that it can name', async () => {
  const { app } = testClient();
  // The loader's requests go straight to the routes in memory, with no network between.
  const fetch = jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async (address, init) => app.request(String(address), init));
  // The loader is required inside the callback, while the test's host is configured.
  const { loadOfficialCalendarData } = withConfiguration({ ASSET_HOST_URL: 'http://files' }, () =>
    jest.requireActual<Loader>('../src/almanac/officialCalendars/loadOfficialCalendarData'),
  );
  // 2023 and 2028 have no file for any region: the loader should pass over them and not fail.
  const years = [2023, 2024, 2025, 2026, 2027, 2028];
  const files = await loadOfficialCalendarData({ regions: HOLIDAY_REGIONS, years });
  expect(files.map(({ region, year }) => `${region} ${year}`)).toEqual([
    ...['CN 2024', 'CN 2025', 'CN 2026', 'TW 2026', 'TW 2027', 'KR 2026', 'KR 2027'],
  ]);
  fetch.mockRestore();

  // China's days only tell who works.
  const texts = (['zh_tw', 'ko'] as const).map((language) => mergeTranslations(language).almanac_calendar);
  // Ids from both languages in one list: a holiday passes if either language names it.
  const named = texts.flatMap(({ events }) => Object.keys(recordOf(events)));
  const shown = files.flatMap(({ region, days }) => (region === 'CN' ? [] : days));
  expect(shown.filter(({ holidayId }) => !named.includes(holidayId))).toEqual([]);
});

it('answers a known manifest with 304, and lets a page read its mark', async () => {
  const { app } = testClient();
  const ask = (headers: Record<string, string>) =>
    app.request('/main/calendar/v1/regions/TW/manifest.json', { headers });
  const first = await ask({ Origin: 'http://app' });
  // Scripts of another origin can't read ETag unless the server exposes it.
  expect(first.headers.get('Access-Control-Expose-Headers')).toBe('ETag');
  const mark = first.headers.get('ETag') ?? '';
  expect((await ask({ 'If-None-Match': mark })).status).toBe(304);
  expect((await ask({ 'If-None-Match': '"older"' })).status).toBe(200);
});
