/*
 * Checks which line noticeLine reads from a file, and how loadNotices fetches that file. The first
 * tests pass in plain objects; the last sends real requests to a local back end before it makes
 * the transport fail.
 */
import { localBackend } from '@/testing/localBackend';
import { withConfiguration } from '@/testing/withConfiguration';
import { noticeLine } from './notices';

const backend = localBackend();

// Languages don't stand in for one another: Traditional Chinese without its own list stays empty.
// A bare string or an array in the wrong place gives an empty line, not an error.
test.each([
  [{ zh: ['A', 'B'], 'zh-TW': ['C'] }, 'zh_cn', 'A B'],
  [{ zh: ['A', 'B'], 'zh-TW': ['C'] }, 'zh_tw', 'C'],
  [{ zh: ['A'] }, 'zh_tw', ''],
  [{ zh: ['A'] }, 'en', ''],
  [{ en: 'A' }, 'en', ''],
  [['A'], 'en', ''],
] as const)('of %j, %s reads "%s"', (android, language, line) => {
  expect(noticeLine({ android }, language, 'android')).toBe(line);
});

test('a platform without notices of its own reads the common ones', () => {
  const file = { android: { en: ['all'] }, ios: { en: ['own'] } };
  // 'web' has no entry and falls back to `android`.
  expect([noticeLine(file, 'en', 'ios'), noticeLine(file, 'en', 'web')]).toEqual(['own', 'all']);
  expect(noticeLine(undefined, 'en', 'ios')).toBe('');
});

test.each([
  ['development', 'notification-dev.json'],
  ['production', 'notification.json'],
])('the %s build asks for %s, past every cache, and a failure is silence', async (APP_ENV, file) => {
  const { loadNotices, latestNotices, transport } = withConfiguration(
    { ASSET_HOST_URL: backend.url, APP_ENV },
    () => ({
      ...jest.requireActual<typeof import('./notices')>('./notices'),
      ...jest.requireActual<typeof import('@/platform/transport')>('@/platform/transport'),
    }),
  );
  // Only watches at first: the request still reaches the back end.
  const send = jest.spyOn(transport, 'send');
  expect(noticeLine(await loadNotices(), 'en', 'android')).toMatch(/./);
  expect(latestNotices()).toBeDefined();
  expect(send.mock.calls[0]![0].url).toMatch(new RegExp(`/public/${file}\\?t=\\d+$`));

  // The earlier file must not linger after a failure.
  send.mockRejectedValue(new Error('no network'));
  expect(await loadNotices()).toBeUndefined();
});
