import { device } from '@/platform/device';
import { withConfiguration } from '@/testing/withConfiguration';
import {
  compareAppVersions,
  parseMinimumAppVersion,
  resolveMinimumAppVersionForPlatform,
} from './appVersion';

afterEach(() => jest.restoreAllMocks());

test.each([
  ['1.2', '1.2.0', 0],
  ['1.10', ' 1.9 ', 1],
  ['2', '10', -1],
  ['1.2.3', 'N/A', 0],
  ['1..2', '9', 0],
])('%p against %p', (a, b, sign) => {
  expect(Math.sign(compareAppVersions(a, b))).toBe(sign);
});

test.each([
  [null, undefined],
  [[], null],
  [{ ios: '2' }, null],
  [{ android: null }, null],
  [{ android: ' ', other: 1 }, undefined],
  [
    { android: ' 1.5.0 ', googlePlay: '1.6' },
    { android: '1.5.0', googlePlay: '1.6' },
  ],
])('minimum version %j', (value, versions) => {
  expect(parseMinimumAppVersion(value)).toEqual(versions);
});

test('a minimum for Google Play holds there alone', () => {
  const versions = { ios: '1.1', android: '1.2', googlePlay: '1.3' };
  const resolve = resolveMinimumAppVersionForPlatform;
  expect(resolve(versions, 'android', true)).toBe('1.3');
  expect(resolve(versions, 'android', false)).toBe('1.2');
  expect(resolve({ android: '1.2' }, 'android', true)).toBe('1.2');
  expect(resolve(versions, 'ios', true)).toBe('1.1');
  expect(resolve(versions, 'web', true)).toBeUndefined();
});

const loadVersions = () => ({
  ...jest.requireActual<typeof import('./VersionUtils')>('./VersionUtils'),
  ...jest.requireActual<typeof import('@/platform/links')>('@/platform/links'),
});

test('the version shown is that of the channel', () => {
  const versions = { ANDROID_APP_VERSION: ' 2.5 ', HUAWEI_APP_VERSION: ' ' };
  const of = (extra: Record<string, unknown>) =>
    withConfiguration(extra, loadVersions, '2.4.1').getAppVersion();
  expect(of(versions)).toBe('2.5');
  expect(of({ ...versions, UMENG_CHANNEL_TYPE: 'huawei' })).toBe('2.4.1');
});

test('the store opens with the first address that works, else with the first one anyway', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const store = withConfiguration(
    { UMENG_CHANNEL_TYPE: 'huawei', ANDROID_PACKAGE: 'a.b', PRODUCT_WEBSITE_URL: 'https://site.test' },
    loadVersions,
  );
  const open = jest.spyOn(store.links, 'open').mockRejectedValue(new Error('no store'));
  const canOpen = jest.spyOn(store.links, 'canOpen').mockResolvedValue(false);
  await store.openAppStore(' https://given.test ');
  expect(open.mock.calls.flat()).toEqual([
    'appmarket://details?id=a.b',
    'market://details?id=a.b',
    'https://given.test',
  ]);
  expect(warn).toHaveBeenCalledWith('Failed to open store URL:', expect.any(Error));

  open.mockReset().mockResolvedValue();
  canOpen.mockImplementation(async (url) => url === 'https://given.test');
  await store.openAppStore('https://given.test');
  expect(open.mock.calls).toEqual([['https://given.test']]);
});

test('the device header is plain ASCII, holds what is known, and stays for the life of the process', () => {
  const load = () => jest.requireActual<typeof import('./DeviceUtils')>('./DeviceUtils');
  expect(withConfiguration({}, load).getDeviceHeaderPayload()).toEqual({
    device: 'unknown',
    os: 'unknown',
    brand: 'unknown',
    manufacturer: 'unknown',
    apiLevel: null,
    totalMemoryGB: null,
    buildVersion: 'unknown',
    updateId: null,
  });

  const { getDeviceHeaderPayload, getXDeviceHeader } = load();
  const facts = { modelName: '小明的 phone', brand: ' ', platformApiLevel: 34, totalMemory: 3_000_000_000 };
  jest.spyOn(device, 'facts').mockReturnValueOnce(facts);
  const header = getXDeviceHeader();
  expect(header).toMatch(/^{"device":"\\u5c0f[ -~]+}$/);
  expect(JSON.parse(header)).toMatchObject({
    device: '小明的 phone',
    brand: 'unknown',
    apiLevel: 34,
    totalMemoryGB: 2.8,
  });
  getDeviceHeaderPayload().device = 'changed by a caller';
  expect(getXDeviceHeader()).toBe(header);
  expect(getDeviceHeaderPayload().device).toBe('小明的 phone');
});
