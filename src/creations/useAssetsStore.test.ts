/*
 * Runs the asset store against a search whose promises the tests settle by hand, so that answers
 * can come late, out of order or not at all. A call of the store adds an entry to `requests`; the
 * test answers or fails it and then reads the state. The store outlives a test, so its memory, the
 * pile of requests and the preview kept for `mei` are emptied before the next one.
 */
import { keyValue } from '@/platform/keyValue';
import { searchAssets, type AssetSearchAnswer } from './api/assets';
import { DEFAULT_ASSET_QUERY_KEY } from './assetPages';
import type { Asset } from './types';
import { useAssetsStore } from './useAssetsStore';

jest.mock('./api/assets', () => ({ ...jest.requireActual('./api/assets'), searchAssets: jest.fn() }));

const store = () => useAssetsStore.getState();
const shown = () => store().assets.map(({ id }) => id);
const previewed = () => store().previewAssets.map(({ id }) => id);
const named = (...ids: string[]): Asset[] => ids.map((id) => ({ id }));
/**
 * The ids are the numbers as text: `many(50, 49)` runs from '49' to '98'.
 */
const many = (count: number, from = 0) =>
  named(...Array.from({ length: count }, (_, index) => `${from + index}`));

/** Every request waits until its test answers it, in whatever order. */
const requests: { answer: (results: Asset[], total?: number) => Promise<void>; fail: () => Promise<void> }[] =
  [];
/**
 * `setImmediate` fires after the waiting promise callbacks, so the store has dealt with an answer
 * by then. A preview refresh also needs this pause before its request can be found in `requests`.
 */
const settle = () => new Promise((resolve) => setImmediate(resolve));
const last = () => requests.at(-1)!;

beforeEach(async () => {
  store().clearAssets();
  requests.length = 0;
  // `clearAssets` empties only the memory; what lies on the device would reach the next test.
  await keyValue.remove('home_asset_preview_cache:mei');
  jest
    .mocked(searchAssets)
    .mockReset()
    .mockImplementation(
      () =>
        new Promise((resolve, reject) => {
          requests.push({
            answer(results, total) {
              resolve({ code: 1, data: { results, pagination: { total } } } as AssetSearchAnswer);
              return settle().then(() => undefined);
            },
            fail() {
              reject({ message: 'offline' });
              return settle().then(() => undefined);
            },
          });
        }),
    );
});
afterEach(() => jest.restoreAllMocks());

test('answers in the wrong order show neither another filter’s assets nor another user’s', async () => {
  void store().refreshAssets({ userId: 'mei' });
  void store().refreshAssets({ userId: 'mei', status: 'FAILED' });
  const [all, failed] = requests;
  // The second refresh has raised the request counter, so this answer is dropped. It leaves
  // `isLoading` alone, which now belongs to the newer request.
  await all!.answer(named('a'), 1);
  expect([shown(), store().isLoading]).toEqual([[], true]);
  await failed!.answer(named('f'), 1);
  expect([shown(), store().isLoading]).toEqual([['f'], false]);

  void store().refreshAssets({ userId: 'mei' });
  const late = last();
  void store().refreshAssets({ userId: 'jun' });
  // A change of owner empties the list and the cached pages before any answer has come.
  expect([shown(), store().assetsCache]).toEqual([[], {}]);
  await last().answer(named('j'), 1);
  await late.answer(named('a'), 1);
  expect([shown(), previewed(), store().previewUserId]).toEqual([['j'], ['j'], 'jun']);

  void store().refreshAssets({ userId: 'jun' });
  void store().refreshPreviewAssets({ userId: 'jun', force: true });
  await settle();
  store().clearAssets();
  // Clearing doesn't raise the counter; here the missing owner is what makes the list's answer
  // stale. Requests that were answered earlier are in the loop too, but a settled promise ignores
  // a second answer.
  for (const request of requests) await request.answer(named('j'), 1);
  expect([shown(), previewed(), store().ownerUserId, store().previewUserId]).toEqual([[], [], null, null]);
});

test('pages follow each other, and one that a new beginning has overtaken is dropped', async () => {
  void store().refreshAssets({ userId: 'mei' });
  // Without a total, a full page of 50 counts as a sign of more.
  await last().answer(many(50));
  expect(store().hasMore).toBe(true);

  void store().loadMoreAssets();
  void store().loadMoreAssets();
  // One refresh and one further page: the second `loadMoreAssets` finds `isLoadingMore` already
  // set, since that happens before the first wait.
  expect(requests).toHaveLength(2);
  expect(jest.mocked(searchAssets).mock.lastCall?.[0].pagination).toEqual({ offset: 50, limit: 50 });
  const overtaken = last();
  void store().refreshAssets({ userId: 'mei' });
  await last().answer(many(50), 120);
  await overtaken.answer(many(50, 50), 120);
  expect([shown().length, store().isLoadingMore]).toEqual([50, false]);

  void store().loadMoreAssets();
  // One was made meanwhile, and moved the others on.
  await last().answer(many(50, 49), 120);
  // The page held '49' to '98' and '49' was known, so 50 + 50 rows make 99 assets. The offset
  // counts rows as the server does, hence 100, and 100 of 120 leaves more to load.
  expect([shown().length, new Set(shown()).size, store().offset, store().hasMore]).toEqual([
    99,
    99,
    100,
    true,
  ]);
  void store().loadMoreAssets();
  await last().fail();
  // A failed page leaves `hasMore` as it was, so the same offset can be tried again.
  expect([shown().length, store().hasMore, store().isLoadingMore]).toEqual([99, true, false]);
  void store().loadMoreAssets();
  // These are '0' to '19', all held already. The offset reaches 120 of 200, yet loading ends
  // because the list didn't grow.
  await last().answer(many(20), 200);
  expect(store().hasMore).toBe(false);
});

test('a query that was looked at before is there at once, with the pictures that it had', async () => {
  const cover = { id: 'a', thumbnailKey: 'k', thumbnailUrl: 'https://files/a?signed=1' };
  void store().refreshAssets({ userId: 'mei', type: 'PICTURE' });
  await last().answer([cover], 1);
  void store().refreshAssets({ status: 'FAILED' });
  // The type isn't carried over from the query before: what a refresh leaves out returns to its
  // default.
  expect(store().query).toMatchObject({ type: '', status: 'FAILED' });
  await last().answer([], 0);
  void store().refreshAssets({ type: 'PICTURE' });
  // Nothing has been answered yet; this comes from the page cached under the query's key.
  expect([store().assets, store().total]).toEqual([[cover], 1]);
  await last().answer([{ ...cover, thumbnailUrl: 'https://files/a?signed=2' }], 1);
  // The thumbnail's key is the same, so the address already in use stays, and `signed=2` is not
  // taken over.
  expect(store().assets).toEqual([cover]);
});

test('the typed name of a profile is found as it stands', async () => {
  void store().refreshAssets({ userId: 'mei', profileName: 'A.+(b)', type: 'PICTURE', status: 'FAILED' });
  // The name goes into a regular expression, so its special characters must be escaped to stand
  // for themselves. The search is called before the refresh first waits, so no answer is needed
  // here.
  expect(jest.mocked(searchAssets).mock.lastCall?.[0].filter).toEqual({
    type: { $eq: 'PICTURE' },
    status: 'FAILED',
    'data.profileName': { $regex: 'A\\.\\+\\(b\\)' },
  });
});

test('the preview is shown from the device, and asked for only when it is old', async () => {
  const clock = jest.spyOn(Date, 'now').mockReturnValue(1_000_000);
  void store().refreshPreviewAssets({ userId: 'mei' });
  await settle();
  await last().answer(named('a', 'b', 'c'), 9);
  expect([previewed(), store().previewTotal]).toEqual([['a', 'b', 'c'], 9]);

  store().clearAssets();
  clock.mockReturnValue(1_020_000);
  await store().refreshPreviewAssets({ userId: 'mei' });
  // 20,000 ms after the answer the kept preview is enough: it fills the emptied store without a
  // second request.
  expect([previewed(), store().previewTotal, requests.length]).toEqual([['a', 'b', 'c'], 9, 1]);
  clock.mockReturnValue(1_030_000);
  void store().refreshPreviewAssets();
  void store().refreshPreviewAssets();
  await settle();
  // At 30,000 ms it is old, and two calls in a row share one request.
  expect(requests).toHaveLength(2);

  // Deleted while the answer was on its way.
  store().removeAssets(['b', 'b', 'elsewhere']);
  // The total falls by the number of different ids, even for one that the preview doesn't hold: 9
  // − 2 = 7.
  expect([previewed(), store().previewTotal]).toEqual([['a', 'c'], 7]);
  await last().answer(named('a', 'b', 'c'), 7);
  // The server still named 'b', but an asset removed here must not come back with a late answer.
  expect(previewed()).toEqual(['a', 'c']);
  await store().refreshPreviewAssets();
  expect(requests).toHaveLength(2);
  store().invalidatePreviewAssets();
  void store().refreshPreviewAssets();
  await settle();
  await last().fail();
  // A failure is counted and ends the loading, but takes nothing off the screen.
  expect([previewed(), store().isPreviewLoading, store().previewFailures]).toEqual([['a', 'c'], false, 1]);
});

test('list and preview learn from each other, of changes and of the end', async () => {
  void store().refreshAssets({ userId: 'mei' });
  await last().answer(many(5), 5);
  // The default query lists all assets, so its first page also supplies the preview.
  expect([previewed(), store().previewTotal]).toEqual([['0', '1', '2'], 5]);

  store().updateAsset({ id: '1', status: 'PROCESSING' });
  // One asset is held in three places: the list, the preview and the cached page. A change that
  // missed one would bring the old status back.
  const held = [store().assets, store().previewAssets, store().assetsCache[DEFAULT_ASSET_QUERY_KEY]?.assets];
  expect(held.map((assets) => assets?.[1]?.status)).toEqual(Array(3).fill('PROCESSING'));
  store().removeAssets(['1', '4']);
  // Both removed assets were on the loaded page, so offset and total go from 5 to 3; a later page
  // would otherwise skip two rows.
  expect([shown(), store().total, store().offset, store().deletedAssetIds]).toEqual([
    ['0', '2', '3'],
    3,
    3,
    ['1', '4'],
  ]);

  void store().refreshPreviewAssets({ userId: 'mei', force: true });
  await settle();
  await last().answer([], 0);
  // An empty answer to the preview means that the user has no assets, so the list is emptied too
  // and stops asking for pages.
  expect([shown(), previewed(), store().hasMore]).toEqual([[], [], false]);
});
