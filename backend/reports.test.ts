import { later, testClient } from './lib/testClient';

async function signedInClient() {
  const { app, post, signInByCode } = testClient();
  const { accessToken } = await signInByCode('a@example.com');
  const call = (path: string, body: object) => post(`/rest/${path}`, body, accessToken);
  const solarTime = { year: 1990, month: 5, day: 17 };
  const { id: profileId } = (await call('profiles', { gender: 1, solarTime, nickname: '小 明' })).data;
  const search = async () =>
    (await call('reports/search', { filter: { profileIds: profileId } })).data.results;
  const statuses = async () =>
    (await search()).map(({ type, version }: { type: string; version: { status: string } }) => [
      type,
      version.status,
    ]);
  const get = async (path: string) => {
    const answer = await app.request(path, { headers: { authorization: `Bearer ${accessToken}` } });
    return answer.json();
  };
  return { app, call, get, profileId, search, statuses };
}

let backToNow = () => {};
afterEach(() => backToNow());

it('writes reports one after the other, and a new version for each further wish', async () => {
  const { call, profileId, search, statuses } = await signedInClient();
  expect(await statuses()).toEqual([]);
  await call('reports/create-free-personality-report', { profileId });
  // A wish that is repeated while it is being fulfilled changes nothing.
  await call('reports/create-free-personality-report', { profileId });
  await call('reports/create-single-profile-reports', { profileId, types: ['LIFE', 'LOVE'] });
  expect(await statuses()).toEqual(['PERSONALITY', 'LIFE', 'LOVE'].map((type) => [type, 'PROCESSING']));

  backToNow = later(10_000);
  expect((await statuses()).map(([, status]: string[]) => status)).toEqual([
    'SUCCESS',
    'SUCCESS',
    'PROCESSING',
  ]);
  const [{ id, version }] = await search();
  expect(version.content.paragraphs[0]).toMatchObject({ key: expect.any(String), title: expect.any(String) });

  await call('reports/create-single-profile-reports', { profileId, types: ['PERSONALITY'] });
  const [again] = await search();
  expect(again).toMatchObject({ id, version: { status: 'PROCESSING' } });
  expect(again.version.id).not.toBe(version.id);
  const wanted = { reportId: id, reportVersionId: again.version.id };
  expect((await call('reports/fix', wanted)).data).toEqual({ result: false });
});

it('mends a report that failed, and has the others in the language of whoever reads them first', async () => {
  const { app, get, post } = testClient();
  const { password } = (await post('/test/seed')).data;
  const credentials = { identifier: 'mei@example.com', password, metadata: {} };
  const { accessToken } = (await post('/rest/users/login-password', credentials)).data;
  const failed = async () =>
    (await get('/test/stored/reports')).data.find(
      ({ version }: { version: { status: string } }) => version.status === 'FAILED',
    );
  const { id: reportId, version } = await failed();
  const wanted = { reportId, reportVersionId: version.id };
  expect((await post('/rest/reports/fix', wanted, accessToken)).data).toEqual({ result: true });
  expect(await failed()).toBeUndefined();

  const readIn = async (locale: string) => {
    const headers = { authorization: `Bearer ${accessToken}`, 'x-locale': locale };
    const options = { method: 'POST', headers, body: '{}' };
    const { data } = await (await app.request('/rest/reports/search', options)).json();
    return data.results[0].version;
  };
  const first = await readIn('vi');
  expect(first).toMatchObject({ status: 'SUCCESS', locale: 'vi' });
  expect(await readIn('en')).toEqual(first);
});

it('makes a file of finished reports, at an address that needs no token', async () => {
  const { app, call, get, profileId, search } = await signedInClient();
  await call('reports/create-free-personality-report', { profileId });
  const [{ id: reportId, version }] = await search();
  const wish = { profileId, reports: [{ reportId, versionId: version.id }], fileName: '小 明的报告' };
  expect(await call('exports/export-report', wish)).toMatchObject({ code: 400 });
  backToNow = later(10_000);
  await search();
  const id = `export_${version.id}`;
  expect(await get(`/rest/exports/${id}`)).toMatchObject({ code: 404 });
  expect((await call('exports/export-report', wish)).data).toEqual({ id, status: 'PROCESSING' });

  backToNow();
  backToNow = later(20_000);
  expect((await get(`/rest/exports/${id}`)).data.status).toBe('SUCCESS');
  const { downloadUrl } = (await call('exports/download-report', { id })).data;
  expect(downloadUrl).toContain(`/${encodeURIComponent('小 明的报告.pdf')}?`);
  const file = await app.request(downloadUrl);
  const bytes = Buffer.from(await file.arrayBuffer());
  expect(file.headers.get('content-length')).toBe(String(bytes.length));
  // Its table of contents says where every object begins.
  const text = bytes.toString('latin1');
  const table = Number(/startxref\n(\d+)/.exec(text)![1]);
  const places = [...text.slice(table).matchAll(/^(\d{10}) 00000 n/gm)].map(([, place]) => Number(place));
  places.forEach((place, index) => expect(text.slice(place)).toMatch(new RegExp(`^${index + 1} 0 obj\\n`)));
  expect((await app.request(downloadUrl.replace(/key=.*/, 'key=x'))).headers.get('content-type')).toMatch(
    /json/,
  );
});
