/*
 * Checks the small rules for assets by direct calls with literal inputs: what may be deleted,
 * whether an answer means success, which text a failed retry gets, and which picture, cache key
 * and type label an asset has. No state passes from one test to the next, so they can run in any
 * order.
 */
import { AssetActionError, unwrapAssetActionResponse } from './api/assetActions';
import { hasDeleted, type AssetTypeName } from './api/assets';
import { getAssetRetryMessageKey, getDeletableAssetIds, isAssetRetryCard } from './assetGeneration';
import { getAssetThumbnailSource, thumbnailCacheKey } from './assetThumbnail';
import { typeOptions } from './list/queries';

// Jest moves this call above the imports, so the covers are already plain numbers when
// assetThumbnail loads them.
jest.mock('@/ui/theme/Images', () => ({
  ASSET_COVERS: { ANNUAL_REPORT_2027: 27, RELATION_MATCH: { colleague: 6 } },
}));

test('only what is listed and finished, or has failed, can be deleted', () => {
  const assets = [{ id: 'a' }, { id: 'b', status: 'PROCESSING' }, { id: 'c', status: 'FAILED' }] as const;
  // The result follows the order of the chosen ids and drops the second a. An asset without a
  // status counts as SUCCESS, so a may go, while b is still being made.
  expect(getDeletableAssetIds(['c', 'a', 'a', 'b', 'gone'], assets)).toEqual(['c', 'a']);
});

test.each([
  [{ code: 1, data: { result: true } }, true],
  [{ code: 1, data: null }, true],
  [{ code: 1, data: { result: false } }, false],
  [{ code: 0, data: { result: true } }, true],
  [{ code: 0, data: null }, false],
])('a deletion that was answered with %j: %s', (answer, expected) => {
  // A given result outranks the code in both directions; the code decides only when there is none.
  expect(hasDeleted(answer)).toBe(expected);
});

test('a conversation shows a card for what failed and for what is made again', () => {
  const cards = [
    { status: 'FAILED' },
    { status: 'PROCESSING', retryCount: 1 },
    { status: 'PROCESSING' },
    { status: 'SUCCESS', retryCount: 1 },
    {},
  ] as const;
  expect(cards.map(isAssetRetryCard)).toEqual([true, true, false, false, false]);
});

test('an action without a result has failed, and says so with the code that counts', () => {
  expect(unwrapAssetActionResponse({ data: 'made' })).toBe('made');
  const failure = (answer?: object) => {
    try {
      return unwrapAssetActionResponse(answer);
    } catch (error) {
      return error;
    }
  };
  // A code of success isn't enough: without data the call still throws.
  expect(failure({ code: 1 })).toMatchObject({ code: 1, message: 'Asset action failed: 1' });
  expect(failure()).toMatchObject({ code: -1 });
  expect(failure({ code: 429, data: {}, msg: 'enough' })).toMatchObject({ code: 429, message: 'enough' });

  const keys = [
    { data: { code: '404' }, code: 429 },
    new AssetActionError(429),
    { status: 400 },
    new Error('no'),
  ];
  // In the first case data.code comes before the outer 429, and its string is turned into a
  // number.
  expect(keys.map((error) => getAssetRetryMessageKey(error).split('.')[1])).toEqual([
    'assetNotRetryable',
    'maxRetryCount',
    'assetNotRetryable',
    'retryUnavailable',
  ]);
});

test('covers come with the app or from the server, and keep their key while they are the same', () => {
  const uri = 'https://files/a.png?signed=1';
  const cover = (asset: object) => getAssetThumbnailSource({ id: 'a', thumbnailUrl: uri, ...asset });
  expect(cover({ type: 'ANNUAL_REPORT', name: 'Report 2027' })).toBe(27);
  expect(cover({ type: 'ANNUAL_REPORT', name: 'Report 2026' })).toEqual({ uri });
  expect(cover({ type: 'RELATION_MATCH', data: { relationType: 'colleague' } })).toBe(6);
  // Plain objects inherit toString, so only a check for own keys keeps it from being taken for a
  // cover.
  expect(cover({ type: 'RELATION_MATCH', data: { relationType: 'toString' } })).toEqual({ uri });
  expect(cover({ thumbnailUrl: '' })).toBeUndefined();
  // Without thumbnailKey and updatedAt the key falls back to the address, minus its signed query.
  expect(thumbnailCacheKey('mei', { id: 'a', thumbnailUrl: uri })).toBe(
    'user:mei:asset-thumbnail:a:https%3A%2F%2Ffiles%2Fa.png',
  );
});

test('each kind is offered once, under the best name there is', () => {
  const types: AssetTypeName[] = [
    { type: 'A', name: 'Plain' },
    { type: ' A ', name: 'Again' },
    { type: ' ' },
    { type: 'B', name: { zh: '中文', ja: '日本語' } },
    { type: 'C', name: { ja: '', fr: 'Français' } },
    { type: 'D', name: null },
    { type: 'E', name: { ja: {} } } as unknown as AssetTypeName,
  ];
  expect(typeOptions(types, 'ja').map(({ label }) => label)).toEqual(['Plain', '日本語', 'C', 'D', 'E']);
  expect(typeOptions(types, 'ko')[1]).toEqual({ value: 'B', label: '中文' });
});
