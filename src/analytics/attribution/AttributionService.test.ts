import { keyValue } from '@/platform/keyValue';
import { getAttributionMetadata, getAuthAttributionMetadata } from './AttributionService';
import { buildSingularMetadata } from './SingularMetadata';
import singularService from './SingularService';

const RECEIVED = '2026-03-01T08:00:00.000Z';
const storeAppleRecord = (text: string) => keyValue.set('apple_ads_attribution', text);

beforeEach(() => {
  for (const level of ['log', 'warn'] as const) jest.spyOn(console, level).mockImplementation();
});
afterEach(async () => {
  jest.restoreAllMocks();
  await keyValue.remove('apple_ads_attribution');
});

test('nothing known gives an empty map, also when the stored record is damaged', async () => {
  expect(await getAuthAttributionMetadata()).toEqual({});
  await storeAppleRecord('{');
  expect(await getAuthAttributionMetadata()).toEqual({});
  expect(console.warn).toHaveBeenCalledWith('读取 Apple Ads 归因缓存失败:', expect.any(SyntaxError));
});

test('a stored Apple record is told with its ids as texts', async () => {
  const payload = { attribution: true, orgId: 1234, adId: '', keywordId: null, clickDate: '2026-02-01' };
  await storeAppleRecord(JSON.stringify({ status: 'attributed', payload, resolvedAt: RECEIVED }));
  expect(await getAttributionMetadata({ extra: 1, none: null })).toEqual({
    attributionProvider: 'apple_adservices',
    attributionSource: 'apple_ads',
    attributionStatus: 'attributed',
    appleAdsAttribution: true,
    appleAdsOrgId: '1234',
    appleAdsClickDate: '2026-02-01',
    appleAdsResolvedAt: RECEIVED,
    extra: 1,
  });
});

test('the record of the attribution SDK lies flat, as texts', async () => {
  const record = buildSingularMetadata({
    distributionChannel: 'google_play',
    deviceAttribution: { network: 'Organic', receivedAt: RECEIVED },
    deepLink: { deeplink: '/me', isDeferred: false, urlParameters: '{"a":"1"}', receivedAt: RECEIVED },
  });
  jest.spyOn(singularService, 'getAttributionMetadata').mockResolvedValue(record);
  expect(await getAuthAttributionMetadata()).toEqual({
    singular_channel: 'google_play',
    singular_attribution_network: 'Organic',
    singular_attribution_receivedAt: RECEIVED,
    singular_deepLink_deeplink: '/me',
    singular_deepLink_isDeferred: 'false',
    singular_deepLink_urlParameters: '{"a":"1"}',
    singular_deepLink_receivedAt: RECEIVED,
  });
});
