/*
 * Checks how AssetDetail opens, remembers and refuses assets. The search is answered by hand, so a
 * test can look at the state before the reply, or close the sheet first.
 */
import type { Asset } from '@/creations/types';
import { answerByHand } from '@/testing/answerByHand';
import { AssetDetail } from './AssetDetail';

/**
 * The name must begin with mock: jest lifts the mock below above the imports and lets its factory
 * use only such names. The arrow function reads it when a search is made, after it has been set.
 */
const mockSearch = answerByHand<unknown[], unknown>();
jest.mock('@/creations/api/assets', () => ({
  searchAssets: (...query: unknown[]) => mockSearch.call(...query),
}));

/**
 * Opened matches and failures go into one list, so comparing it also proves that nothing else was
 * reported.
 */
function open() {
  const told: string[] = [];
  const detail = new AssetDetail({
    isKnownMatch: (id) => id === 'known match',
    openMatch: (id) => void told.push(`match ${id}`),
    onFailure: (text) => void told.push(text),
  });
  // No asset means an empty result list, as for a deleted one. The wait lets the pending promise
  // callbacks run before the test goes on.
  const answer = async (asset?: Partial<Asset>) => {
    mockSearch.answer({ code: 1, data: { results: asset ? [asset] : [] } });
    await new Promise(setImmediate);
  };
  const seen = () => {
    const { visible, isLoading, shown } = detail.state.getState();
    return [visible, isLoading, shown?.appScreen];
  };
  return { detail, told, answer, seen };
}

// The second call is dropped because the same id is still loading. The last one finds the kept
// result, so no further answer is needed.
test('a document is fetched once, and opens at once the next time', async () => {
  const { detail, answer, seen } = open();
  void detail.open({ resourceId: 'a' });
  void detail.open({ resourceId: 'a' });
  expect(seen()).toEqual([true, true, undefined]);
  await answer({ id: 'a', appScreen: 'Page' });
  expect(seen()).toEqual([true, false, 'Page']);
  detail.close();
  void detail.open({ resourceId: 'a' });
  expect(seen()).toEqual([true, false, 'Page']);
  detail.dispose();
});

test('an answer that comes after the sheet was closed opens nothing', async () => {
  const { detail, told, answer, seen } = open();
  void detail.open({ resourceId: 'a' });
  detail.close();
  await answer({ id: 'a', appScreen: 'Page' });
  expect([seen()[0], told]).toEqual([false, []]);
  detail.dispose();
});

test.each<[string, Partial<Asset> | undefined, string]>([
  ['gone', undefined, 'agent:agentchat.assetDeletedUnavailable'],
  ['not ready', { status: 'PROCESSING', appScreen: 'Page' }, 'global:error.custom'],
  ['empty', { appScreen: '' }, 'global:error.custom'],
  ['a match', { data: { assetType: 'RELATION_MATCH' } }, 'match a'],
])('what is %s closes the sheet again', async (_case, asset, expected) => {
  const { detail, told, answer, seen } = open();
  void detail.open({ resourceId: 'a' });
  await answer(asset);
  expect([seen()[0], told]).toEqual([false, [expected]]);
  detail.dispose();
});
