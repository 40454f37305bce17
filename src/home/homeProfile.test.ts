// The app's calls and its default profile, against the local back end.
import { localBackend } from '@/testing/localBackend';
import { withConfiguration } from '@/testing/withConfiguration';

const backend = localBackend();

function loadApp() {
  return withConfiguration({ API_BASE_URL_DEFAULT: backend.url, API_BASE_URL_BACKUP: backend.url }, () => ({
    ...jest.requireActual<typeof import('./homeProfile')>('./homeProfile'),
    ...jest.requireActual<typeof import('@/core/http/ApiService')>('@/core/http/ApiService'),
    ...jest.requireActual<typeof import('@/core/session/useAuthStore')>('@/core/session/useAuthStore'),
    ...jest.requireActual<typeof import('@/profiles/useMainProfileStore')>('@/profiles/useMainProfileStore'),
    ...jest.requireActual<typeof import('@/profiles/api/createProfile')>('@/profiles/api/createProfile'),
    ...jest.requireActual<typeof import('@/profiles/api/deleteProfiles')>('@/profiles/api/deleteProfiles'),
    ...jest.requireActual<typeof import('@/profiles/api/getBirth')>('@/profiles/api/getBirth'),
    ...jest.requireActual<typeof import('@/profiles/api/getProfileDetails')>(
      '@/profiles/api/getProfileDetails',
    ),
    ...jest.requireActual<typeof import('@/profiles/api/searchProfiles')>('@/profiles/api/searchProfiles'),
    ...jest.requireActual<typeof import('@/profiles/api/setDefaultProfile')>(
      '@/profiles/api/setDefaultProfile',
    ),
    ...jest.requireActual<typeof import('@/profiles/api/updateProfile')>('@/profiles/api/updateProfile'),
    analytics: jest.requireActual<typeof import('@/analytics/FirebaseAnalyticsService')>(
      '@/analytics/FirebaseAnalyticsService',
    ).default,
  }));
}

let app: ReturnType<typeof loadApp>;
const shown = () => app.useMainProfileStore.getState().mainProfile;
const create = async (nickname: string) => {
  const solarTime = { year: 1990, month: 3, day: 5, hour: 12, minute: 0, second: 0 };
  return (await app.createProfile({ nickname, gender: 1, solarTime })).data!;
};
/** Everything that the app asks for from now on fails like this. */
const fail = (fault: object) => backend.post('/test/faults', { path: '/rest/profiles*', ...fault });

beforeEach(async () => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await backend.post('/test/reset');
  app = loadApp();
  const { accessToken, refreshToken } = await backend.signInByCode('a@example.com');
  await app.useAuthStore.getState().setTokens(accessToken, refreshToken, '{}');
});
afterEach(() => jest.restoreAllMocks());

test('every call does what it says, and a create is counted with its outcome', async () => {
  const events = jest.spyOn(app.analytics, 'trackCoreEvent');
  const { id } = await create('a');
  const other = await create('b');
  expect(events).toHaveBeenCalledWith('chart_create_success', { duration_ms: expect.any(Number) });
  await app.updateProfile({ profileId: id, data: { nickname: 'c' } });
  expect((await app.getProfileDetails({ profileId: id })).data).toMatchObject({
    nickname: 'c',
    basicInfo: { 八字: expect.stringMatching(/^.{8}$/) },
  });
  await app.deleteProfiles({ id: { $in: [id] } });
  await expect(app.getProfileDetails({ profileId: id })).rejects.toMatchObject({ code: 404 });
  const { data } = await app.searchProfiles({ filter: { nickname: { $regex: 'B' } } });
  expect(data.results).toMatchObject([{ id: other.id }]);
  expect((await app.getBirth({ userInput: '1998-07-31, LA' })).data).toMatchObject({ type: 'solar' });

  const version = () => app.useMainProfileStore.getState().defaultProfileRefreshVersion;
  await app.setDefaultProfile({ profileId: other.id });
  expect(version()).toBe(1);
  await expect(app.setDefaultProfile({ profileId: id })).rejects.toMatchObject({ code: 404 });
  expect(version()).toBe(1);

  await fail({ code: 422 });
  await expect(create('d')).rejects.toMatchObject({ code: 422 });
  expect(events).toHaveBeenLastCalledWith(
    'chart_create_fail',
    expect.objectContaining({ failure_reason: 'request_rejected' }),
  );
});

test('of two edits side by side the later one wins, and none goes out for another user', async () => {
  const { id } = await create('a');
  const rename = (nickname: string) => app.updateProfile({ profileId: id, data: { nickname } });
  await fail({ path: `/rest/profiles/${id}`, times: 1, delay: 100 });
  await Promise.all([rename('older'), rename('newer')]);
  expect((await app.getProfileDetails({ profileId: id })).data).toMatchObject({ nickname: 'newer' });

  await fail({ path: `/rest/profiles/${id}`, times: 1, delay: 100 });
  const late = [rename('old'), rename('new')].map((edit) => edit.catch(({ code }) => code));
  await app.apiService.clearAuthState();
  expect(await Promise.all(late)).toEqual(['CANCELLED', 'CANCELLED']);
});

test('the home screen gets the default profile with its summary, and asks again only when something changed', async () => {
  const [first, second] = [await create('a'), await create('b')];
  const searches = async () => (await backend.get('/test/calls')).data['/rest/profiles/search'];
  expect(await Promise.all([app.refreshDefaultHomeProfile(), app.refreshDefaultHomeProfile()])).toEqual([
    'has-profile',
    'has-profile',
  ]);
  await app.refreshDefaultHomeProfile();
  expect(await searches()).toBe(1);
  expect(shown()).toMatchObject({ id: first.id, 日柱天干: first.bazi![4], 颜色生肖说明: expect.any(String) });

  await app.setDefaultProfile({ profileId: second.id });
  await app.refreshDefaultHomeProfile({ shouldApply: () => false });
  expect(shown()).toMatchObject({ id: first.id });
  await app.refreshDefaultHomeProfile();
  expect(shown()).toMatchObject({ id: second.id });
  expect(await searches()).toBe(2);

  // What was asked before another change is not installed after it.
  const late = app.refreshDefaultHomeProfile({ force: true });
  app.useMainProfileStore.getState().invalidateDefaultProfileRefresh();
  await app.applyDefaultHomeProfileFromProfiles([first]);
  await late;
  expect(shown()).toMatchObject({ id: first.id, 日柱天干: first.bazi![4] });

  const overtaken = app.applyDefaultHomeProfileFromProfiles([second]);
  await app.apiService.clearAuthState();
  await app.useMainProfileStore.getState().clearMainProfile();
  await overtaken;
  expect(shown()).toBeNull();
});

test('without a network the last main profile stays; one that was deleted elsewhere goes', async () => {
  const { id } = await create('a');
  await app.refreshDefaultHomeProfile();
  await fail({ code: 500 });
  expect(await app.refreshDefaultHomeProfile({ force: true })).toBe('has-profile');
  expect(shown()).toMatchObject({ id });

  await backend.app.request('/test/faults', { method: 'DELETE' });
  await app.deleteProfiles({ id });
  await fail({ path: '/rest/profiles/search', code: 500 });
  expect(await app.refreshDefaultHomeProfile({ force: true })).toBe('error');
  expect(shown()).toBeNull();

  await backend.app.request('/test/faults', { method: 'DELETE' });
  expect(await app.refreshDefaultHomeProfile({ force: true })).toBe('empty');
});

test('the rarest talent gives its name; of each rarity only the first is looked at', () => {
  const talents = ['流通 A', '奇品 B', '珍品 ', '珍品 C'].map((text) => {
    const [rarity = '', tag] = text.split(' ');
    return { 格局标签: '', 格局标签T: tag, 稀有度: rarity };
  });
  expect([app.getGeJuTag(talents), app.getGeJuTag([])]).toEqual(['B', '']);
});
