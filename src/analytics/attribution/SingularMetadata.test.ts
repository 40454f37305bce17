import {
  isSingularDeepLinkMetadataActive,
  normalizeSingularDeepLink,
  normalizeSingularDeviceAttribution,
  normalizeStoredSingularDeepLink,
  normalizeStoredSingularDeviceAttribution,
} from './SingularMetadata';

const TIME = '2026-03-01T08:00:00.000Z';
const a = (length: number) => 'a'.repeat(length);

test.each([
  ['https://x.test/p?ref=1&access_token=t&Auth-Code=c&code=2#part', 'https://x.test/p?ref=1'],
  ['https://x.test/?author=a&zipcode=9&barcode=8', 'https://x.test/?author=a&zipcode=9&barcode=8'],
  ['/me/invite?token=t&ref=b%20c#part', '/me/invite?ref=b+c'],
  ['quilmarapp://ai/home?idToken=t', 'quilmarapp://ai/home'],
  ['not an address?token=t', 'not an address'],
  [' ?token=t', undefined],
  [`/${a(3000)}`, `/${a(2047)}`],
  [{ href: '/me' }, undefined],
])('link target %p', (deeplink, cleaned) => {
  const link = normalizeSingularDeepLink({ deeplink, passthrough: 'kept' }, TIME);
  expect(link).toEqual({ deeplink: cleaned, passthrough: 'kept', isDeferred: false, receivedAt: TIME });
});

const nested = (depth: number): unknown => (depth === 0 ? 'deep' : { inner: nested(depth - 1) });

test.each([
  ['a JSON object', { campaign: 'c', password: 'p', __proto__x: 1 }, { campaign: 'c', __proto__x: 1 }],
  ['a long list and a long text', { n: Array(60).fill(7), t: a(600) }, { n: Array(50).fill(7), t: a(512) }],
  ['deep nesting', nested(7), { inner: { inner: { inner: { inner: { inner: {} } } } } }],
  ['keys that coincide once cut', { [`${a(128)}1`]: 1, [`${a(128)}2`]: 2 }, { [a(128)]: 2 }],
  ['what lies in a list', [[[[[['deep']]]]], null, { 'refresh token': 't' }], [[[[[[]]]]], null, {}]],
])('passthrough: %s', (_what, given, cleaned) => {
  const link = normalizeSingularDeepLink({ passthrough: JSON.stringify(given) });
  expect(JSON.parse(link?.passthrough ?? '')).toEqual(cleaned);
});

test.each([
  ['from=friend&barcode=1', true],
  ['100%', true],
  ['7301482211934567890', true],
  [a(4096), true],
  [a(4097), false],
  ['from=friend&token=t', false],
  ['from%3Dfriend%26refresh-token%20%3D%20t', false],
  ['{"token":"cut off', false],
  [encodeURIComponent('{"auth_code":"c"}'), false],
  ['Code: 123', false],
])('plain passthrough %p stays as it came: %p', (passthrough, isKept) => {
  const link = normalizeSingularDeepLink({ passthrough });
  expect(link?.passthrough).toBe(isKept ? passthrough : undefined);
});

test('URL parameters come from maps and objects, sorted, bounded and without credentials', () => {
  const parametersOf = (urlParameters: unknown): unknown =>
    JSON.parse(normalizeSingularDeepLink({ urlParameters })?.urlParameters ?? 'null');

  expect(
    parametersOf(
      new Map<unknown, unknown>([
        ['b', true],
        [' a ', ' 1 '],
        ['', 'x'],
        ['secretKey', 's'],
        ['c', null],
      ]),
    ),
  ).toEqual({ a: ' 1 ', b: 'true' });
  expect(parametersOf({ code: '1' })).toBeNull();
  expect(parametersOf(['a'])).toBeNull();

  const names = Array.from({ length: 60 }, (_, i) => `k${String(i).padStart(2, '0')}`);
  const short = Object.fromEntries(names.map((name) => [name, '']).reverse());
  expect(Object.keys(parametersOf(short) as object)).toEqual(names.slice(0, 50));

  // Seven long values fit, the eighth doesn't, and the short one behind it does.
  const long = Object.fromEntries(names.slice(0, 8).map((name) => [name, a(600)]));
  expect(parametersOf({ ...long, z: 'last' })).toEqual({
    ...Object.fromEntries(names.slice(0, 7).map((name) => [name, a(512)])),
    z: 'last',
  });
});

test('a device attribution takes the first name that has a text', () => {
  const raw = { network: ' ', source: ' Ads ', campaign_id: 42, campaign: a(600), click_timestamp: null };
  expect(normalizeSingularDeviceAttribution(raw, 'March 1, 2026 08:00 UTC')).toEqual({
    network: 'Ads',
    campaignId: '42',
    campaignName: a(512),
    receivedAt: TIME,
  });
  expect(normalizeSingularDeviceAttribution({ other: 'x' })).toBeNull();
  expect(normalizeSingularDeviceAttribution([raw])).toBeNull();
});

test('stored records come back as they were, or not at all', () => {
  const link = normalizeSingularDeepLink(
    { deeplink: '/home?a=b+c', passthrough: '{"a":[1]}', isDeferred: true, urlParameters: { a: 'b' } },
    TIME,
  );
  const attribution = normalizeSingularDeviceAttribution({ network: 'Ads' }, TIME);
  const reload = (value: unknown): unknown => JSON.parse(JSON.stringify(value));
  expect(normalizeStoredSingularDeepLink(reload(link))).toEqual(link);
  expect(normalizeStoredSingularDeviceAttribution(reload(attribution))).toEqual(attribution);

  for (const receivedAt of [undefined, 'soon', `${TIME}${' '.repeat(64)}`]) {
    expect(normalizeStoredSingularDeepLink({ ...link, receivedAt })).toBeNull();
    expect(normalizeStoredSingularDeviceAttribution({ ...attribution, receivedAt })).toBeNull();
  }
});

test.each([
  ['a year old', -365 * 24 * 3600_000, true],
  ['five minutes ahead', 300_000, true],
  ['further ahead', 300_001, false],
  ['without a time', NaN, false],
])('a link record %s', (_what, offset, isActive) => {
  const now = Date.parse(TIME);
  const receivedAt = Number.isNaN(offset) ? '' : new Date(now + offset).toISOString();
  expect(isSingularDeepLinkMetadataActive({ isDeferred: false, receivedAt }, now)).toBe(isActive);
});
