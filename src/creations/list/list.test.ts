/*
 * Drives MyContent and OpenedAsset against the real assets store, with the server calls for
 * searching and deleting replaced by mocks. Time is faked, so a test moves the clock itself to
 * reach the end of a typing pause or of a closing sheet. Results are read from the searches that
 * went out, the toasts and the states. The store outlives a single test and is emptied before the
 * next one.
 */
import { tryEverythingAgain } from '@/core/util/listenForReturn';
import ToastManager from '@/ui/overlay/ToastManager';
import { deleteAssets, searchAssets, type AssetSearchAnswer } from '../api/assets';
import type { Asset } from '../types';
import { useAssetsStore } from '../useAssetsStore';
import { MyContent } from './MyContent';
import { OpenedAsset } from './OpenedAsset';

jest.mock('../api/assets', () => ({
  ...jest.requireActual('../api/assets'),
  searchAssets: jest.fn(),
  deleteAssets: jest.fn(),
}));

const search = jest.mocked(searchAssets);
const toasts = jest.spyOn(ToastManager, 'show').mockImplementation();
const listed: Asset[] = [{ id: 'a' }, { id: 'b', status: 'PROCESSING' }, { id: 'c', status: 'FAILED' }];
const found = (...results: Asset[]): AssetSearchAnswer => ({
  code: 1,
  data: { results, pagination: { offset: 0, limit: 50, total: results.length } },
});
const wait = (ms = 0) => jest.advanceTimersByTimeAsync(ms);
const filters = () => search.mock.calls.map(([query]) => query.filter);
const shown = () => useAssetsStore.getState().assets.map(({ id }) => id);

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  jest.spyOn(console, 'error').mockImplementation();
  // clearAllMocks forgets calls but leaves queued once-answers in place. mockReset drops those
  // too, or one left over from an earlier test would answer the first search of the next.
  search.mockReset().mockResolvedValue(found(...listed));
  useAssetsStore.getState().clearAssets();
});
afterEach(() => jest.useRealTimers());

describe('the list', () => {
  const open = async () => {
    const content = new MyContent();
    const leave = content.open('mei');
    await wait();
    return { content, leave, now: () => content.state.getState() };
  };

  test('is searched once the typing rests, and begins anew with each visit', async () => {
    const { content, leave, now } = await open();
    content.search('O');
    await wait(400);
    content.search(' Oli ');
    await wait(400);
    // 800 ms have passed since the first letter but just 400 since the last text, so typing
    // restarts the pause. The next 100 ms bring it to 500, and the trimmed Oli goes out.
    expect(search).toHaveBeenCalledTimes(1);
    await wait(100);
    content.search('Olivia');
    content.search('');
    await wait(1000);
    // searchNow sends Jun without the pause, and a search still pending from the typing would show
    // up within the 1000 ms below. Choosing the same type twice makes one search.
    content.search('Jun ');
    content.searchNow();
    content.filter({ type: 'PICTURE' });
    content.filter({ type: 'PICTURE' });
    await wait(1000);
    const named = (name: string) => ({ 'data.profileName': { $regex: name } });
    const expected = [named('Oli'), undefined, named('Jun'), { type: { $eq: 'PICTURE' }, ...named('Jun') }];
    expect(filters().slice(1)).toEqual(expected);
    expect(now().searchText).toBe('Jun');

    content.search('late');
    leave();
    await wait(1000);
    expect(search).toHaveBeenCalledTimes(5);
    content.open('mei');
    expect([now().searchText, now().type, filters().at(-1)]).toEqual(['', '', undefined]);
  });

  test('loses what was ticked only when the server has deleted it', async () => {
    const { content, now } = await open();
    content.select({ id: 'a' });
    content.selectAll(true);
    expect(now().selectedIds).toEqual(['a', 'c']);
    // Asks for all three, yet the request below names a alone: b is being made, and so is c by the
    // time deleteThem runs. The status counts at the deletion, not at the question.
    content.askToDelete(['a', 'b', 'c']);
    // It is made again meanwhile.
    useAssetsStore.getState().updateAsset({ id: 'c', status: 'PROCESSING' });
    jest.mocked(deleteAssets).mockResolvedValueOnce({ code: 1, data: { result: false } });
    await content.deleteThem();
    expect(deleteAssets).toHaveBeenCalledWith({ filter: { id: { $in: ['a'] } } });
    expect(toasts).toHaveBeenLastCalledWith('Delete failed');
    expect([now().isDeleting, now().selectedIds, shown()]).toEqual([true, ['a', 'c'], ['a', 'b', 'c']]);

    jest.mocked(deleteAssets).mockResolvedValueOnce({ code: 1, data: { result: true } });
    // A search that stays open cannot refill the list, so a disappears below without a fresh
    // answer from the server.
    search.mockReturnValue(new Promise(() => {}));
    content.askToDelete(now().selectedIds);
    void content.deleteThem();
    void content.deleteThem();
    await wait();
    expect(deleteAssets).toHaveBeenCalledTimes(2);
    expect(toasts).toHaveBeenLastCalledWith('Delete successful');
    expect([now().isDeleting, now().selectedIds, shown()]).toEqual([false, [], ['b', 'c']]);
  });

  test('keeps what was ticked while others were being deleted', async () => {
    const { content, now } = await open();
    content.select({ id: 'a' });
    content.askToDelete(['a']);
    jest.mocked(deleteAssets).mockResolvedValueOnce({ code: 1, data: { result: true } });
    const deletion = content.deleteThem();
    // c is ticked between the request and its answer. The success must then leave c selected and
    // isDeleting on, though it clears both when nothing else is ticked.
    content.select({ id: 'c' });
    await deletion;
    expect([now().isDeleting, now().selectedIds]).toEqual([true, expect.arrayContaining(['c'])]);
  });

  test('keeps the progress that is opened while the last one is still closing', async () => {
    const { content, now } = await open();
    content.openProgress({ id: 'b' });
    content.closeSheet();
    content.openProgress({ id: 'c' });
    // The end of the first closing arrives after c was opened, so it must leave c alone. After
    // closeSheet the same call clears the sheet.
    content.forgetProgress();
    expect(now().sheetAsset?.id).toBe('c');
    content.closeSheet();
    content.forgetProgress();
    expect(now().sheetAsset).toBeNull();
  });

  test('asks about a deletion only on its own screen', async () => {
    const { content, leave, now } = await open();
    content.askToDeleteOne({ id: 'c', status: 'FAILED' });
    expect(now().doomedIds).toEqual(['c']);
    leave();
    expect(now().doomedIds).toBeNull();
    // The sheet that leads to the question was still closing.
    content.askToDeleteOne({ id: 'c', status: 'FAILED' });
    expect(now().doomedIds).toBeNull();
  });

  test('follows an asset that is being made, out of the list if it has to', async () => {
    const { content } = await open();
    content.filter({ status: 'PROCESSING' });
    await wait();
    // A change that still fits the filter makes no search; SUCCESS under a filter for PROCESSING
    // does.
    content.takeChange({ id: 'b', status: 'PROCESSING', retryCount: 1 });
    expect(search).toHaveBeenCalledTimes(2);
    content.takeChange({ id: 'b', status: 'SUCCESS' });
    expect(search).toHaveBeenCalledTimes(3);
    await wait();
    content.takeChange({ id: 'a', status: 'DELETED' });
    expect(shown()).toEqual(['b', 'c']);
  });
});

describe('an opened asset', () => {
  const opened = new OpenedAsset();
  const now = () => opened.state.getState();
  // Queues the answer to one search and returns the function that gives it. Searches take these in
  // the order of the later() calls, but a test can settle them in another order.
  const later = () => {
    let answer = (_: AssetSearchAnswer) => {};
    search.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    return (...results: Asset[]) => {
      answer(found(...results));
      return wait();
    };
  };
  afterEach(() => opened.close());

  test('is the last one that was pressed, and is fetched once for each version', async () => {
    const [answerA, answerB] = [later(), later()];
    void opened.open({ id: 'a', updatedAt: '1' });
    void opened.open({ id: 'a', updatedAt: '1' });
    void opened.open({ id: 'b', updatedAt: '1' });
    expect([search.mock.calls.length, now().isLoading]).toEqual([2, true]);
    // b answers first. The answer for a comes after its run was replaced by the opening of b, and
    // must not change what is shown.
    await answerB({ id: 'b', appScreen: 'B', assetUrl: 'file' });
    await answerA({ id: 'a', appScreen: 'A' });
    expect(now().shown).toMatchObject({ assetId: 'b', content: 'B', downloadUrl: 'file' });

    opened.close();
    // After 200 of the 300 ms of leaving, the sheet is hidden but keeps its content. Opening it
    // again must stop that timer, or the 1000 ms below would clear it.
    await wait(200);
    expect([now().isVisible, now().shown?.content]).toEqual([false, 'B']);
    void opened.open({ id: 'b', updatedAt: '1' });
    await wait(1000);
    expect([search.mock.calls.length, now().isVisible, now().shown?.content]).toEqual([2, true, 'B']);
    void opened.open({ id: 'b', updatedAt: '2' });
    expect(search).toHaveBeenCalledTimes(3);
  });

  test('goes when there is nothing to read, and shows what is known when nobody answers', async () => {
    const answer = later();
    void opened.open({ id: 'x', name: 'Name' });
    await answer({ id: 'x', status: 'FAILED' });
    expect(now().isVisible).toBe(false);
    search.mockRejectedValueOnce({ message: 'offline' });
    await opened.open({ id: 'x', name: 'Name' });
    expect(now()).toMatchObject({ isVisible: true, isLoading: false, shown: { content: 'Name' } });
    const answerLate = later();
    tryEverythingAgain();
    await answerLate({ id: 'x', appScreen: 'X' });
    expect(now()).toMatchObject({ isVisible: true, isLoading: false, shown: { content: 'X' } });
    // y has no name, widget or text to fall back on, so show gets an empty content and closes.
    search.mockRejectedValueOnce({ message: 'offline' });
    await opened.open({ id: 'y' });
    expect(now().isVisible).toBe(false);
  });
});
