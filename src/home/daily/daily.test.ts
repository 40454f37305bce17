// The days of a person, on the device and against the local back end.
import { localBackend } from '@/testing/localBackend';
import { withConfiguration } from '@/testing/withConfiguration';
import { formatCardGanZhiText } from './calendarMeta';
import { normalizeDailyResponse } from './dailyDetailData';
import {
  isDailyGuidanceBeforeBirthDate,
  isDailyGuidanceUnavailableApiResponse,
} from './dailyGuidanceAvailability';
import { buildDateMeta } from './dateMeta';

/**
 * One back end serves all the tests here, so beforeEach has to reset it, or the counts and faults
 * of one test would reach the next.
 */
const backend = localBackend();

/**
 * The modules are required inside the callback rather than imported above, so that they load while
 * both base URLs point to the local back end. They are spread into one object, so of two exports
 * with the same name the later would win.
 */
function loadApp() {
  return withConfiguration({ API_BASE_URL_DEFAULT: backend.url, API_BASE_URL_BACKUP: backend.url }, () => ({
    ...jest.requireActual<typeof import('./dailyGuidanceData')>('./dailyGuidanceData'),
    ...jest.requireActual<typeof import('./dailyDetailData')>('./dailyDetailData'),
    ...jest.requireActual<typeof import('./storedGuidance')>('./storedGuidance'),
    ...jest.requireActual<typeof import('@/core/session/useAuthStore')>('@/core/session/useAuthStore'),
    ...jest.requireActual<typeof import('@/platform/keyValue')>('@/platform/keyValue'),
    ...jest.requireActual<typeof import('@/profiles/api/createProfile')>('@/profiles/api/createProfile'),
    ...jest.requireActual<typeof import('@/profiles/api/updateProfile')>('@/profiles/api/updateProfile'),
  }));
}

let app: ReturnType<typeof loadApp>;
let day: Parameters<typeof app.requestDailyData>[0];
/**
 * How many requests for a day reached the back end. A path that was not called has no entry, which
 * counts as 0.
 */
const asked = async () => (await backend.get('/test/calls')).data['/rest/profiles/get-daily'] ?? 0;

// The order matters: the reset comes before the sign-in, the tokens are set before the profile is
// created in that session, and the day needs the id of that profile. The birth date of 1990 lies
// well before the day asked for in 2027.
beforeEach(async () => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await backend.post('/test/reset');
  app = loadApp();
  const { accessToken, refreshToken } = await backend.signInByCode('a@example.com');
  await app.useAuthStore.getState().setTokens(accessToken, refreshToken, '{}');
  const { data } = await app.createProfile({ gender: 1, solarTime: { year: 1990, month: 3, day: 5 } });
  day = { userId: 'u', profileId: data!.id, date: { year: 2027, month: 3, day: 4 }, language: 'en' };
});
afterEach(() => jest.restoreAllMocks());

test('a day is fetched once for all who wait for it, and then comes from the device', async () => {
  const [first, second] = await Promise.all([app.loadDailyDetailData(day), app.loadDailyDetailData(day)]);
  expect(first).toMatchObject({ status: 'success', data: { wisdom: expect.stringMatching(/./) } });
  // The very same object, because the second caller joined the request of the first. The third
  // call below gets an equal but new object, normalized again from the stored record.
  expect(second).toBe(first);
  expect(await app.loadDailyDetailData(day)).toEqual(first);
  expect(await asked()).toBe(1);

  // The card of the home screen keeps a record of its own.
  await Promise.all([app.requestDailyData(day), app.prefetchDailyData(day)]);
  await app.prefetchDailyData(day);
  // One call for the detail and one for the card. The keys of the detail end in ':detail_v1', so
  // its record can't serve the card, while request and prefetch share a single call and the later
  // prefetch finds the stored record.
  expect(await asked()).toBe(2);
  expect(app.peekDailyData(day)?.wisdom).toBe(app.peekDailyDetail(day)?.wisdom);
});

test('other birth data make the stored days wrong, and old ones only take room', async () => {
  const stored = async () => (await app.keyValue.keys()).filter((key) => key.startsWith('home_daily_cache:'));
  await Promise.all([app.requestDailyData(day), app.loadDailyDetailData(day)]);
  await app.updateProfile({ profileId: day.profileId, data: { nickname: 'b' } });
  // A nickname doesn't touch the chart, so the card's record and the detail's both stay. Nor does
  // a change to another profile remove them, whether or not that update succeeds.
  expect(await stored()).toHaveLength(2);
  await app.updateProfile({ profileId: 'other', data: { gender: 0 } }).catch(() => {});
  expect(await stored()).toHaveLength(2);
  await app.updateProfile({ profileId: day.profileId, data: { gender: 0 } });
  expect([await stored(), app.peekDailyData(day)]).toEqual([[], null]);

  // Nor may an answer stay that was on its way when the chart changed.
  const late = app.requestDailyData(day);
  // The request noted chartChanges() before it was sent. By the time the answer arrives that value
  // has moved on, so the caller still gets the data but nothing is written.
  await app.forgetGuidanceOf(day.profileId);
  expect(await late).toMatchObject({ status: 'success' });
  expect([await stored(), app.peekDailyData(day)]).toEqual([[], null]);

  // The clock stands at 3 May 2027, as months count from 0. The functions left real are those that
  // pending promises and I/O rely on, so that awaits still finish.
  jest.useFakeTimers({
    now: new Date(2027, 4, 3),
    doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'],
  });
  // On 3 May, 3 March is 61 days past and 4 March 60, so the limit falls between them. The third
  // key shows that the suffix of a detail record doesn't hide its date.
  const keys = ['2027-03-03:en', '2027-03-04:en', '2027-03-03:en:detail_v1'].map(
    (end) => `home_daily_cache:u:p:${end}`,
  );
  // All the records have the same empty content, so their age can only be told from the date in
  // the key.
  for (const key of keys) await app.keyValue.set(key, '{}');
  await app.forgetOldGuidance();
  expect(await stored()).toEqual([keys[1]]);
  jest.useRealTimers();
});

// Only code 40001 means that there is no guidance, with or without status 400. Code 1 with null
// data counts as failed, since success needs data as well.
test.each([
  ['no guidance', { code: 40001 }, 'unavailable'],
  ['no guidance, by its status', { status: 400, code: 40001 }, 'unavailable'],
  ['a wrong request', { status: 400, code: 400 }, 'failed'],
  ['nothing', { data: null, code: 1 }, 'failed'],
  ['a break-down', { status: 500 }, 'failed'],
])('the back end answers with %s', async (_, fault, status) => {
  await backend.post('/test/faults', { path: '/rest/profiles/get-daily', ...fault });
  expect(await app.requestDailyData(day)).toEqual({ status });
  // Exactly one call, because requests are sent with retry 0, and nothing stored, so a later
  // attempt asks the back end again.
  expect([await asked(), await app.readCachedDailyData(day)]).toEqual([1, null]);
});

test('nobody has guidance before they were born', () => {
  const isBefore = (year: number, month: number, dayOfMonth: number) =>
    isDailyGuidanceBeforeBirthDate({ solarTime: { year, month, day: dayOfMonth } }, new Date(2027, 2, 5, 9));
  // The date asked about is 5 March 2027 at nine. Its time of day is dropped, so being born that
  // same day is not "before". 30 February 2028 rolls over to 1 March, no longer matches its own
  // parts, and so blocks nothing.
  expect([isBefore(2027, 3, 5), isBefore(2027, 3, 6), isBefore(2028, 2, 30)]).toEqual([false, true, false]);
  expect(isDailyGuidanceBeforeBirthDate({}, new Date())).toBe(false);
  expect(isDailyGuidanceUnavailableApiResponse({ response: { data: { code: '40001' } } })).toBe(true);
});

test('of an answer only what can be drawn is taken', () => {
  const score = (key: string, value: unknown) => ({ key, score: value });
  // Each bad entry fails for its own reason: 'overall' isn't among the banded keys, 100.5 is above
  // 100, '50' is a string, and 'health' isn't among the scored keys. A score of 0 is valid and
  // must survive.
  const data = normalizeDailyResponse({
    wisdom: null,
    dimensions: [{ key: 'overall' }, { key: 'love', band: '4' }, null],
    dimensionScores: [score('love', 0), score('wealth', 100.5), score('career', '50'), score('health', 50)],
    actionSupport: {
      elements: { values: [{ key: 'wood' }, { key: 'air' }] },
      colors: { values: [{ name: '墨' }] },
    },
  });
  expect(data).toMatchObject({
    wisdom: '',
    dimensions: [{ key: 'love', band: '4' }],
    dimensionScores: [{ key: 'love', score: 0 }],
    actionSupport: {
      recommended: [],
      elements: { values: [{ key: 'wood' }], description: '' },
      colors: { values: [{ name: '墨' }] },
    },
  });
  // Normalizing twice must change nothing, because stored records pass through the same function
  // again whenever they are read.
  expect(normalizeDailyResponse(data)).toEqual(data);
  expect(normalizeDailyResponse(undefined)).not.toHaveProperty('actionSupport');
});

test('a date has its pillars in the words of each language, and its directions', () => {
  const units = { year: '年', month: '月', day: '日' };
  const date = { year: 2027, month: 2, day: 3 };
  expect(buildDateMeta(date, 'zh_cn', units)).toMatchObject({
    dateKey: '2027-02-03',
    shortWeekday: '周三',
    ganZhiText: '丙午年  辛丑月  癸丑日',
    directions: { wealth: 'south', joy: 'southeast', fortune: 'west', yangNoble: 'southeast' },
  });
  // The year turns with the beginning of spring.
  expect(buildDateMeta({ ...date, day: 4 }, 'en', units).ganZhiText).toBe('DingWei · RenYin · JiaYin');
  // No pillars exist for this year, so the text is empty and each direction falls back to the
  // center.
  expect(buildDateMeta({ year: 12000, month: 1, day: 1 }, 'en', units)).toMatchObject({
    ganZhiText: '',
    directions: { wealth: 'center' },
  });
  // With these words the line would have 9 + 7 + 6 characters and two double spaces, 26 in all.
  // That is over the limit of 18, so even Japanese drops the labels and uses dots.
  const long = { year: 'năm năm', month: 'tháng', day: 'ngày' };
  expect(formatCardGanZhiText(['甲子', '乙丑', '丙寅'], long, 'ja')).toBe('甲子 · 乙丑 · 丙寅');
});
