/*
 * Calls the asset and export endpoints as one signed-in person and checks the answers, the files
 * behind them and the borders between two people. The seed is laid once, before the first test, so
 * the tests share what is stored and each finds what the earlier ones left. A retried asset stays
 * repaired, and the forty added for the retry limit are still there when exports and deletions are
 * tried.
 */
import { later, testClient } from './lib/testClient';

const client = testClient();
let mei: string;

beforeAll(async () => {
  await client.post('/test/seed');
  mei = (await client.signInByCode('mei@example.com')).accessToken;
});
const ask = (path: string, body: object = {}) => client.post(`/rest/${path}`, body, mei);
/**
 * Failed and unfinished assets are included by default, since the retry tests look for them. The
 * query is spread last and can override this.
 */
const find = async (query: object) =>
  (await ask('assets/search', { includeAllStatuses: true, ...query })).data;

test('lists bring what they ask for, and an opened document its text and pictures', async () => {
  const { results, pagination } = await find({
    includeFields: ['id', 'name', 'status'],
    pagination: { limit: 3 },
  });
  // The total counts all that match, not just the three on this page.
  expect(pagination.total).toBeGreaterThan(results.length);
  expect(Object.keys(results[0])).toEqual(['id', 'name', 'status']);
  expect(
    (await find({ filter: { status: 'FAILED', 'data.profileName': { $regex: 'jun' } } })).results,
  ).toHaveLength(1);

  const [year] = (await find({ filter: { type: { $eq: 'ANNUAL_REPORT' } } })).results;
  expect(year.appScreen.length).toBeGreaterThan(20_000);
  // Finds the first picture with a full address, which shows that the server's own paths got its
  // origin. The match can't run past a quotation mark, so the stylesheet's address isn't taken.
  // The fallback keeps the destructuring from throwing when there is no match.
  const [picture] = /http:[^"]+\.png/.exec(year.appScreen) ?? [''];
  const file = await client.app.request(picture, { headers: { Origin: 'http://app' } });
  expect([
    file.status,
    file.headers.get('content-type'),
    file.headers.get('access-control-allow-origin'),
  ]).toEqual([200, 'image/png', 'http://app']);
  expect((await client.app.request('/files/assets/lost/colours.png')).status).toBe(404);
});

test('a failed one is made again, three times at most', async () => {
  const [{ id }] = (await find({ filter: { status: 'FAILED' } })).results;
  expect((await ask('assets/retry', { id: 'unknown' })).code).toBe(404);
  expect((await ask('assets/retry', { id })).data).toEqual({ accepted: true, retryCount: 1 });
  // The first retry left it PROCESSING, and only a FAILED one can be retried.
  expect((await ask('assets/retry', { id })).code).toBe(400);
  // Ten seconds are more than the 8_000 ms that a retry takes. The status changes when the list is
  // read, so the search has to come before the clock is set back.
  const back = later(10_000);
  expect((await find({ filter: { id } })).results[0]).toMatchObject({ status: 'SUCCESS', retryCount: 1 });
  back();

  // Forty is the least that brings a failed one: only index 39 is seeded as FAILED, with its
  // retries used up. The earlier one has recovered by now, so the next search can't pick it.
  await client.post('/test/assets', { count: 40 }, mei);
  const [tired] = (await find({ filter: { status: 'FAILED' } })).results;
  expect((await ask('assets/retry', { id: tired.id })).code).toBe(429);
});

test('an annual report becomes a PDF after a while', async () => {
  const [{ id: assetId }] = (await find({ filter: { type: 'ANNUAL_REPORT' } })).results;
  const { id } = (await ask('exports/annual-report', { assetId })).data;
  const poll = async () => (await client.get(`/rest/exports/annual-report/${id}`, mei)).data;
  expect((await poll()).status).toBe('PROCESSING');
  const file = await client.app.request((await poll()).downloadUrl);
  expect((await file.text()).slice(0, 5)).toBe('%PDF-');
});

test('nobody reaches what was made for others', async () => {
  const [{ id }] = (await find({ filter: { type: 'ANNUAL_REPORT' } })).results;
  const made = (await ask('exports/annual-report', { assetId: id })).data;
  const { accessToken: jun } = await client.signInByCode('jun@example.com');
  const askAsJun = (path: string, body: object) => client.post(`/rest/${path}`, body, jun);

  // A filter by id lets every status through, so an empty list here is due to the owner alone.
  expect((await askAsJun('assets/search', { filter: { id } })).data.results).toEqual([]);
  expect((await askAsJun('assets/retry', { id })).code).toBe(404);
  expect((await askAsJun('exports/annual-report', { assetId: id })).code).toBe(404);
  expect((await client.get(`/rest/exports/annual-report/${made.id}`, jun)).code).toBe(404);
  // Deleting answers with success even if nothing matched, so only Mei's own list can show that
  // the asset survived.
  await askAsJun('assets/delete', { filter: { id } });
  expect((await find({ filter: { id } })).results).toHaveLength(1);
});

test('what is deleted is gone', async () => {
  const { results, pagination } = await find({ includeFields: ['id'] });
  const [first, second] = results.map(({ id }: { id: string }) => id);
  expect((await ask('assets/delete', { filter: { id: { $in: [first, 'unknown'] } } })).data.result).toBe(
    true,
  );
  // The filter takes a bare id as well as a list under $in. The total must fall by exactly two,
  // one for each form.
  await ask('assets/delete', { filter: { id: second } });
  expect((await find({ includeFields: ['id'] })).pagination.total).toBe(pagination.total - 2);
});
