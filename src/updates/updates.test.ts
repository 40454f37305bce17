import { withConfiguration } from '@/testing/withConfiguration';
import { resolveStartupUpdateConfig } from './getVersion';

beforeEach(() => {
  jest.spyOn(console, 'log').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

const config = {
  force_version: '1.0',
  latest: ' 9.0 ',
  update_url: 'apple',
  android: { force_version: '2.0', latest: '2.9', update_url: 'web' },
};

test.each([
  ['ios', 'ios', config, ['1.0', '9.0', 'apple']],
  ['android', 'unknown', config, ['2.0', '2.9', 'web']],
  ['android', 'google', config, []],
  ['android', 'google', { ...config, googleplay: { force_version: '3' } }, ['3']],
  ['android', 'huawei', config, ['2.0', '2.9', 'web']],
  ['android', 'huawei', { ...config, huawei: { force_version: '4', latest: ' ' } }, ['4', '9.0']],
  ['android', 'xiaomi', { ...config, xiaomi: {} }, [undefined, '9.0']],
  ['android', 'android', null, []],
] as const)(
  'on %s from %s: %j',
  (platform, channel, data, [forceVersion, latestVersion, updateUrl]: readonly (string | undefined)[]) => {
    expect(resolveStartupUpdateConfig(data, platform, channel)).toEqual({
      forceVersion,
      latestVersion,
      updateUrl,
    });
  },
);

const launch = (extra: Record<string, unknown>) =>
  withConfiguration({ API_BASE_URL_DEFAULT: 'https://api.test', ...extra }, () => ({
    ...jest.requireActual<typeof import('./useVersionCheck')>('./useVersionCheck'),
    ...jest.requireActual<typeof import('./UpdateService')>('./UpdateService'),
    ...jest.requireActual<typeof import('@/platform/appUpdates')>('@/platform/appUpdates'),
  }));

test.each([
  ['2.0.0', '2.0', false],
  ['2.0.0', '1.9.9', true],
  ['1.9.9', '1.10.0', false],
  ['2.0-beta', '1.0', false],
  [' ', '1.0', false],
  [undefined, '1.0', false],
])('with %p served, %s has to be updated: %p', (served, installed, shouldUpdate) => {
  const { getVersionCheckResult } = launch({ ANDROID_APP_VERSION: installed });
  expect(getVersionCheckResult(served)).toMatchObject({ shouldUpdate, isLatest: !shouldUpdate });
});

test('an update over the air is found and fetched, and no failure reaches the caller', async () => {
  const { appUpdates, checkForUpdates, downloadUpdate, reloadApp } = launch({ APP_ENV: 'production' });
  const manifest = { id: 'm' };
  jest.spyOn(appUpdates, 'check').mockResolvedValueOnce({ isNew: true, manifest });
  jest.spyOn(appUpdates, 'fetch').mockResolvedValueOnce({ isNew: true, manifest });
  expect(await checkForUpdates()).toMatchObject({ status: 'available', isUpdateAvailable: true, manifest });
  expect(await downloadUpdate()).toMatchObject({ status: 'ready', manifest });

  jest.spyOn(appUpdates, 'check').mockRejectedValue(new Error('offline'));
  jest.spyOn(appUpdates, 'fetch').mockRejectedValue('offline');
  jest.spyOn(appUpdates, 'reload').mockRejectedValue(new Error('offline'));
  const failure = { status: 'error', isUpdateAvailable: false };
  expect(await checkForUpdates()).toEqual({ ...failure, message: '检查更新失败: offline' });
  expect(await downloadUpdate()).toEqual({ ...failure, message: '下载更新失败: offline' });
  await expect(reloadApp()).rejects.toThrow('offline');
});

test('a build without updates says so', async () => {
  const production = launch({ APP_ENV: 'production' });
  expect((await production.checkForUpdates()).message).toMatch(/^开发构建不支持/);
  await production.reloadApp();

  const development = launch({});
  const check = jest.spyOn(development.appUpdates, 'check');
  expect(await development.checkForUpdates()).toMatchObject({ status: 'unavailable' });
  expect(check).not.toHaveBeenCalled();
});

test("Huawei's store is asked in its own packages alone, and may fail", async () => {
  const checkUpdate = jest.fn().mockResolvedValueOnce({ dialogShown: true }).mockRejectedValue(new Error());
  jest.doMock('@/platform/nativeModules', () => ({ findNativeModule: () => ({ checkUpdate }) }));
  const load = () => jest.requireActual<typeof import('./HuaweiUpdateService')>('./HuaweiUpdateService');
  const huawei = withConfiguration({ UMENG_CHANNEL_TYPE: 'huawei' }, load);
  expect(await huawei.checkHuaweiAppUpdate()).toEqual({ dialogShown: true });
  expect(await huawei.checkHuaweiAppUpdate({ showDialog: false })).toBeNull();
  expect(checkUpdate.mock.calls).toEqual([[true], [false]]);

  const other = withConfiguration({ UMENG_CHANNEL_TYPE: 'xiaomi' }, load);
  expect(await other.checkHuaweiAppUpdate()).toBeNull();
  expect(checkUpdate).toHaveBeenCalledTimes(2);
});
