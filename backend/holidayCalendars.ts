// The holidays that governments announce year by year, as files: a list for each region, and a file for each year.
import { createHash } from 'node:crypto';
import { Hono, type Context } from 'hono';
import { HOLIDAY_REGIONS, type HolidayRegion } from '../src/almanac/engine/types';
import { announcedHolidays, type AnnouncedYear } from './holidays/announced';
import type { Env } from './lib/call';

/**
 * Both environments lead to the same handlers and get the same holidays.
 */
const ROOT = '/:environment{main|dev}/calendar/v1/regions/:region';

export const holidayCalendars = new Hono<Env>()
  .get(`${ROOT}/manifest.json`, (c) => {
    // Looking the text up in the list also gives it the type HolidayRegion. Others get a 404.
    const region = HOLIDAY_REGIONS.find((known) => known === c.req.param('region'));
    if (!region) return c.notFound();
    // Cuts off the file name and any query, so the year files are addressed at the host and
    // environment that was asked: ".../regions/TW/manifest.json?x=1" becomes ".../regions/TW/".
    const directory = c.req.url.replace(/manifest\.json.*$/, '');
    const manifest = {
      schemaVersion: 1,
      region,
      publishedAt: PUBLISHED_AT,
      years: Object.fromEntries(
        announcedHolidays(region).map((announced) => [
          announced.year,
          { current: publishedFile(region, announced, directory) },
        ]),
      ),
    };
    // A known region without announced years still gets a manifest, with empty years.
    return answer(c, JSON.stringify(manifest));
  })
  .get(`${ROOT}/:year{\\d{4}}/r1.json`, (c) => {
    const region = HOLIDAY_REGIONS.find((known) => known === c.req.param('region'));
    const announced =
      region && announcedHolidays(region).find(({ year }) => `${year}` === c.req.param('year'));
    return region && announced ? answer(c, yearFile(region, announced)) : c.notFound();
  });

/**
 * Stands in the manifest and in each year file, so a new value changes their digests and ETags
 * too.
 */
const PUBLISHED_AT = '2026-12-01T00:00:00Z';

/**
 * The manifest's entry for a year. The digest is taken from the same yearFile text that the year
 * route serves, so the two agree as long as both go through that function.
 */
function publishedFile(region: HolidayRegion, announced: AnnouncedYear, directory: string) {
  const { revision, publishedAt, sourceUrl, coverage } = describe(announced);
  const url = `${directory}${announced.year}/r${revision}.json`;
  return { revision, url, sha256: digest(yearFile(region, announced)), publishedAt, sourceUrl, coverage };
}

/** The text that is served, to the byte: the app checks it against its digest. */
const yearFile = (region: HolidayRegion, announced: AnnouncedYear): string =>
  JSON.stringify({ schemaVersion: 1, region, ...describe(announced), days: announced.days }, null, 1);

/**
 * Used for the manifest and the year file alike. The revision becomes part of the address, so it
 * has to agree with "r1.json" in the route above.
 */
const describe = ({ year, sourceUrl }: AnnouncedYear) => ({
  year,
  revision: 1,
  publishedAt: PUBLISHED_AT,
  sourceUrl,
  coverage: { from: `${year}-01-01`, to: `${year}-12-31` },
});

/**
 * The ETag is the digest of the body, in the quotes that HTTP asks for, so it changes exactly when
 * the text does. "no-cache" lets a copy be kept but has it checked before each use; a match costs
 * a 304 without a body.
 */
function answer(c: Context<Env>, body: string) {
  const etag = `"${digest(body)}"`;
  const headers = { ETag: etag, 'Cache-Control': 'no-cache', 'Access-Control-Expose-Headers': 'ETag' };
  if (c.req.header('If-None-Match') === etag) return c.body(null, 304, headers);
  return c.body(body, 200, { ...headers, 'Content-Type': 'application/json; charset=utf-8' });
}

const digest = (text: string) => createHash('sha256').update(text).digest('hex');
