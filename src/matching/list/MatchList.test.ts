/*
 * Drives a real MatchList against a mocked HTTP post, so that requests, state changes and late
 * answers go through the same code as in use. Answers are either queued in advance with the
 * once-mocks or held back with nextAnswer, and the calls take them in the order in which they are
 * made. A test must therefore queue its answers in the order of the requests it sets off, and then
 * wait before it reads the state.
 */
import { apiService } from '@/core/http/ApiService';
import { useAssetsStore } from '@/creations/useAssetsStore';
import ToastManager from '@/ui/overlay/ToastManager';
import { MatchList } from './MatchList';

const post = jest.spyOn(apiService.getHttpClient(), 'post');
const toast = jest.spyOn(ToastManager, 'show').mockImplementation();
beforeEach(() => {
  // The reset also drops answers that an earlier test queued but did not use. The toast is only
  // cleared, which keeps its empty implementation.
  post.mockReset();
  toast.mockClear();
  jest.spyOn(console, 'error').mockImplementation();
});

const person = (profileId: string) => ({ profileId, role: profileId, profileName: profileId });
const match = (id: string) => {
  const participants = [person('a'), person('b')];
  return {
    id,
    type: 'RELATION_MATCH',
    data: { assetType: 'RELATION_MATCH', relationType: 'lover', participants },
  };
};
/**
 * The total is independent of the ids, so a page of two can claim three on the server and leave
 * one for loadMore.
 */
const page = (ids: string[], total: number) =>
  ({ data: { code: 1, data: { results: ids.map(match), pagination: { total } } } }) as never;
/** Answers come when the test wants them. */
function nextAnswer() {
  // Placeholders only: a promise runs its executor at once, so both hold the real functions before
  // nextAnswer returns.
  let resolve = (_answer: never) => {};
  let reject = (_error: Error) => {};
  post.mockReturnValueOnce(
    new Promise((...settle) => {
      [resolve, reject] = settle;
    }),
  );
  return { resolve, reject };
}
const shownBy = (list: MatchList) => list.state.getState().matches.map(({ id }) => id);
/**
 * setImmediate fires after the waiting promise callbacks, so a load whose answer is already there
 * has ended by then.
 */
const settle = () => new Promise(setImmediate);

it('asks for pages of one kind, in the order of their making', async () => {
  const list = new MatchList();
  // Match 2 is on both pages, as happens when the list shifts between two requests; merging by id
  // shows it once.
  post.mockResolvedValueOnce(page(['1', '2'], 3)).mockResolvedValueOnce(page(['2', '3'], 3));
  list.choose({ filter: 'family' });
  await settle();
  list.loadMore();
  await settle();
  expect(shownBy(list)).toEqual(['1', '2', '3']);
  // Three are held of a total of three, so loadMore sends nothing and the count of posts stays at
  // two.
  list.loadMore(); // there is no more
  expect(post).toHaveBeenCalledTimes(2);
  expect(post).toHaveBeenLastCalledWith(
    '/rest/assets/search',
    {
      filter: { 'data.relationType': 'family', type: 'RELATION_MATCH' },
      excludeFields: ['appScreen', 'aiText', 'assetKey', 'thumbnailKey', 'thumbnailUrl', 'assetUrl'],
      pagination: { offset: 2, limit: 10 },
      sort: [{ field: 'createdAt', order: -1 }],
    },
    { enableLog: false, keepNulls: true },
  );
});

it('shows the last choice, whichever answer comes last, and none after the user has left', async () => {
  const list = new MatchList();
  // Handed out by order of request: family gets the first, friend the second and the refresh the
  // third.
  const [first, second, third] = [nextAnswer(), nextAnswer(), nextAnswer()];
  list.choose({ filter: 'family' });
  list.choose({ filter: 'friend' });
  second.resolve(page(['friends'], 1));
  await settle();
  // The older request answers last. Its run is no longer the current one, so the friends stay.
  first.resolve(page(['family'], 1));
  await settle();
  expect(shownBy(list)).toEqual(['friends']);
  void list.load('refresh');
  list.leave();
  // leave has ended the run, so even a failure sets nothing; the total of 1 is still that of the
  // friends.
  third.reject(new Error('late'));
  await settle();
  expect(list.state.getState()).toMatchObject({ hasFailed: false, total: 1 });
});

it('leaves out what it cannot show, and keeps what it has when a page fails', async () => {
  const list = new MatchList();
  // A record without data and a null entry both fail the type guard. The total stays 3, because it
  // is taken from the server and not from what could be shown.
  const results = [match('1'), { ...match('2'), data: null }, null];
  post.mockResolvedValueOnce({ data: { code: 1, data: { results, pagination: { total: 3 } } } } as never);
  await list.load();
  post.mockRejectedValueOnce(new Error('no net'));
  await list.load('more');
  expect(list.state.getState()).toMatchObject({ hasFailed: true, loading: undefined, total: 3 });
  expect(shownBy(list)).toEqual(['1']);
});

it('shows no matches under a choice that they were not asked for', async () => {
  const list = new MatchList();
  // The second mock has no Once, so each request after the first fails.
  post.mockResolvedValueOnce(page(['1'], 1)).mockRejectedValue(new Error('no net'));
  await list.load();
  await list.load();
  expect(shownBy(list)).toEqual(['1']);
  list.choose({ filter: 'family' });
  // The old match stays while the new request runs, and goes only when that has failed under the
  // other choice.
  expect(shownBy(list)).toEqual(['1']);
  await settle();
  expect(list.state.getState()).toMatchObject({ hasFailed: true, matches: [], total: 0 });
});

it('deletes one match at a time, also from the documents, and says how it went', async () => {
  const list = new MatchList();
  post.mockResolvedValueOnce(page(['1', '2'], 2));
  await list.load();
  const [one, two] = list.state.getState().matches;
  const answer = nextAnswer();
  list.askToDelete(one);
  const deletion = list.deletePending();
  // The first call has set isDeleting before its first await, so this second one returns without a
  // request.
  await list.deletePending();
  list.askToDelete(undefined); // the dialog stays until it is done
  expect(list.state.getState().pendingDeletion).toBe(one);
  answer.resolve({ data: { code: 1, data: { result: true } } } as never);
  await deletion;
  expect(list.state.getState()).toMatchObject({ total: 1, isDeleting: false, pendingDeletion: undefined });
  expect(shownBy(list)).toEqual(['2']);
  expect(useAssetsStore.getState().deletedAssetIds).toEqual(['1']);

  post.mockRejectedValueOnce(new Error('no net'));
  list.askToDelete(two);
  await list.deletePending();
  expect(shownBy(list)).toEqual(['2']);
  // One load, one deletion that worked and one that failed: the doubled call has sent nothing.
  expect(post).toHaveBeenCalledTimes(3);
  expect(toast).toHaveBeenCalledTimes(2);
});

it('asks again for a page that was on its way during a deletion', async () => {
  const list = new MatchList();
  post.mockResolvedValueOnce(page(['1', '2'], 2));
  await list.load();
  // The refresh takes the first answer and the deletion the second, but they are settled the other
  // way round.
  const [outdated, deleted] = [nextAnswer(), nextAnswer()];
  const refresh = list.load('refresh');
  list.askToDelete(list.state.getState().matches[0]);
  const deletion = list.deletePending();
  // Must be queued before the deletion is answered, since its success starts the interrupted load
  // again at once.
  post.mockResolvedValueOnce(page(['2'], 1));
  deleted.resolve({ data: { code: 1, data: { result: true } } } as never);
  await deletion;
  // Still holds the deleted match. The repeated load has made this run outdated, so match 1 does
  // not come back.
  outdated.resolve(page(['1', '2'], 2));
  await refresh;
  expect(shownBy(list)).toEqual(['2']);
  expect(list.state.getState()).toMatchObject({ total: 1, loading: undefined });
});

it('says nothing about a deletion that a sign-out has ended', async () => {
  const list = new MatchList();
  post.mockResolvedValueOnce(page(['1'], 1));
  await list.load();
  list.askToDelete(list.state.getState().matches[0]);
  // deletePending takes this error for a cancellation and leaves its outcome undefined, which
  // means no toast.
  post.mockRejectedValueOnce({ code: 'CANCELLED', message: '' });
  await list.deletePending();
  expect(toast).not.toHaveBeenCalled();
});
