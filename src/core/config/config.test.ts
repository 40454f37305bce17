import { withConfiguration } from '@/testing/withConfiguration';
import { readRuntimeConfig } from './readRuntimeConfig';

const build = (extra: Record<string, unknown>) =>
  readRuntimeConfig({ appConfig: { version: '2.4.1', extra } });

test('the first record that looks like ours holds, else the first that holds anything', () => {
  const ours = { version: '2.0.0', extra: { API_BASE_URL_DEFAULT: 'https://a.test' } };
  expect(readRuntimeConfig({ appConfig: {}, updateAppConfig: ours }).record).toBe(ours);
  expect(readRuntimeConfig({ appConfig: { name: 'host' }, updateExtra: ours.extra })).toMatchObject({
    extra: ours.extra,
    AppVersion: 'N/A',
  });
  expect(
    readRuntimeConfig({ appConfig: null, updateExtra: { scopeKey: 'x' }, legacyManifest: { version: '1' } }),
  ).toMatchObject({ extra: undefined, AppVersion: '1', AppEnv: 'development', AppRegion: 'cn' });
});

test.each([
  [undefined, 'unknown', 'website_apk', true],
  [' GooglePlay ', 'google', 'google_play', true],
  ['ios', 'ios', 'ios_app_store', true],
  ['android', 'android', 'website_apk', true],
  ['generic', 'unknown', 'website_apk', true],
  ['xiaomi', 'xiaomi', 'unsupported', false],
  ['another store', 'unknown', 'unsupported', false],
])('channel %p', (raw, channel, attribution, ownPackage) => {
  const config = build({
    APP_ENV: 'production',
    UMENG_CHANNEL_TYPE: raw,
    USER_POLICY: 'https://p.test/x// ',
  });
  expect(config).toMatchObject({
    AppDistributionChannel: channel,
    SingularDistributionChannel: attribution,
    isSingularSupportedPackage: ownPackage,
    isDomesticAndroidStoreChannel: !ownPackage,
  });
  expect(config.getPolicyDocumentUrl('terms')).toBe(
    ownPackage ? 'https://p.test/x/en/terms.html' : 'https://p.test/x/zh_cn/terms_cn.html',
  );
});

test.each([
  [undefined, true],
  ['  ', true],
  [' Yes ', true],
  ['0', false],
  ['OFF', false],
  [1, false],
  [false, false],
])('attribution switch %p', (SINGULAR_ENABLED, on) => {
  const keys = { APP_ENV: 'production', SINGULAR_SDK_KEY: 'k', SINGULAR_SDK_SECRET: 's', SINGULAR_ENABLED };
  expect(build(keys).isSingularEnabled).toBe(on);
  expect(build({ ...keys, SINGULAR_SDK_SECRET: ' ' }).isSingularEnabled).toBe(false);
  expect(build({ ...keys, APP_ENV: 'staging' }).isSingularEnabled).toBe(false);
});

test.each([
  [undefined, 300, 60],
  ['10', 30, 10],
  [45.9, 45, 45],
  ['400', 300, 120],
  ['2s', 30, 5],
  ['soon', 300, 60],
])('seconds %p', (value, attWait, linkTimeout) => {
  expect(build({ SINGULAR_ATT_WAIT_SECONDS: value, SINGULAR_DDL_TIMEOUT_SECONDS: value })).toMatchObject({
    SingularAttWaitSeconds: attWait,
    SingularDdlTimeoutSeconds: linkTimeout,
  });
});

test.each([
  ['HTTPS://Go.Example.COM/path', 'go.example.com'],
  ['go.example.com:8080', 'go.example.com'],
  ['https://bad host/path', 'bad host'],
  [7, ''],
])('link host of %p', (address, host) => {
  expect(build({ SINGULAR_LINK_DOMAIN: address }).SingularLinkDomain).toBe(host);
});

test('base URLs fall back to the default one, and a build without settings cannot start', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const load = () => jest.requireActual<typeof import('./ApiConfig')>('./ApiConfig');
  const api = withConfiguration(
    { API_BASE_URL_DEFAULT: 'https://a.test', API_BASE_URL_BACKUP: 'https://b.test' },
    load,
  );
  expect(['', 'default', 'backup'].map(api.getApiUrlForRequest)).toEqual([
    'https://a.test',
    'https://a.test',
    'https://b.test',
  ]);
  expect(warn).not.toHaveBeenCalled();
  expect(api.getApiUrl('third')).toBe('https://a.test');
  expect(warn).toHaveBeenCalledWith('URL key "third" not found, falling back to default');

  expect(() => withConfiguration(undefined, load)).toThrow(/configuration/);
});
