/*
 * Drives `AssetGeneration` with fake timers and mocked server calls, from polling through outdated
 * answers to retries. `follow` creates an instance, starts watching at once and returns the means
 * to leave and to read the state. The signed-in user in `useUserStore` has to match the one in
 * `mine`, or answers are dropped.
 */
import { useUserStore } from '@/core/session/useUserStore';
import { device } from '@/platform/device';
import ToastManager from '@/ui/overlay/ToastManager';
import { AssetActionError, queryAsset, retryAsset } from '../api/assetActions';
import type { Asset } from '../types';
import { AssetGeneration, type KnownGeneration } from './AssetGeneration';

jest.mock('../api/assetActions', () => ({
  ...jest.requireActual('../api/assetActions'),
  queryAsset: jest.fn(),
  retryAsset: jest.fn(),
}));

const onChange = jest.fn();
const toasts = jest.spyOn(ToastManager, 'show').mockImplementation();
const query = jest.mocked(queryAsset);
const retry = jest.mocked(retryAsset);
/**
 * Also lets waiting promises run, so `wait()` with 0 ms is enough to deliver an answer that is
 * already there.
 */
const wait = (ms = 0) => jest.advanceTimersByTimeAsync(ms);
const mine = () => ({ id: 'a', userId: 'mei' });
const follow = (known: KnownGeneration, checksFirst = false) => {
  const generation = new AssetGeneration(known, onChange);
  return { generation, leave: generation.watch(mine(), checksFirst), now: () => generation.state.getState() };
};

beforeEach(() => {
  jest.useFakeTimers();
  // Clearing forgets the calls but keeps implementations, which is why the two server mocks are
  // reset as well and given their usual answers again.
  jest.clearAllMocks();
  query.mockReset().mockResolvedValue({ id: 'a', status: 'PROCESSING' });
  retry.mockReset().mockResolvedValue({ accepted: true, retryCount: 1 });
  useUserStore.setState({ userInfo: { id: 'mei' } });
});
afterEach(() => jest.useRealTimers());

test('asks every five seconds while the asset is made and its screen is in front', async () => {
  const { generation, leave, now } = follow({ status: 'PROCESSING' });
  await wait(4999);
  expect(query).not.toHaveBeenCalled();
  query.mockRejectedValueOnce('offline');
  // Brings the clock to 10 seconds: the question at 5 fails, and the one at 10 shows that a
  // failure doesn't end the polling.
  await wait(5001);
  expect(query).toHaveBeenCalledTimes(2);
  const appState = jest.spyOn(device, 'appState').mockReturnValue('background');
  // In the background the timer keeps running and only the question is left out, so polling
  // resumes by itself afterwards.
  await wait(60_000);
  expect(query).toHaveBeenCalledTimes(2);
  appState.mockRestore();
  await wait(5000);
  expect(query).toHaveBeenCalledTimes(3);
  leave();
  await wait(60_000);
  expect(query).toHaveBeenCalledTimes(3);

  generation.watch(mine(), false);
  // A missing status together with an `appScreen` counts as `SUCCESS`. That ends the polling, so a
  // whole minute adds just the fourth question.
  query.mockResolvedValue({ id: 'a', status: null, appScreen: 'text' });
  await wait(60_000);
  expect([query.mock.calls.length, now().status]).toEqual([4, 'SUCCESS']);
  expect(onChange).toHaveBeenLastCalledWith({ id: 'a', status: 'SUCCESS', retryCount: 0, appScreen: 'text' });
});

test('drops an answer that is older than what the owner knows, or meant for somebody who has left', async () => {
  // Holds the resolver of the latest question, so the test decides when each answer arrives.
  let answer = (_: Asset) => {};
  query.mockImplementation(() => new Promise((resolve) => (answer = resolve)));
  const { generation, now } = follow({ status: 'FAILED' }, true);
  generation.adopt({ status: 'PROCESSING', retryCount: 1 });
  // The mock ignores its cancel token and answers all the same; `adopt` has already ended that
  // run, so the answer must not bring `FAILED` back.
  answer({ id: 'a', status: 'FAILED' });
  await wait();
  expect(now()).toMatchObject({ status: 'PROCESSING', isChecking: false });

  await wait(5000);
  // The user changes while the second question is under way, and `apply` compares the user again
  // when the answer comes.
  useUserStore.setState({ userInfo: { id: 'jun' } });
  answer({ id: 'a', status: 'SUCCESS' });
  await wait();
  expect(now().status).toBe('PROCESSING');
  expect(onChange).not.toHaveBeenCalled();
});

test('tries again once, wherever in the app it is pressed', async () => {
  const card = follow({ status: 'FAILED' });
  const sheet = follow({ status: 'FAILED' });
  const checking = follow({ status: 'FAILED' }, true);
  // Three guards are met before anything is awaited: `checking` still waits for its first answer,
  // the second press on `card` finds it acting, and `sheet` finds the key `mei:a` among the
  // running retries.
  void checking.generation.retry();
  void card.generation.retry();
  void card.generation.retry();
  void sheet.generation.retry();
  expect(card.now().pendingAction).toBe('retry');
  await wait();
  expect(retry).toHaveBeenCalledTimes(1);
  expect(card.now()).toMatchObject({ status: 'PROCESSING', retryCount: 1, pendingAction: null });
  // All three share `onChange`, and the answer to `checking` arrives there too with a count of 0,
  // so this looks for one matching call and not for the last.
  expect(onChange).toHaveBeenCalledWith(
    expect.objectContaining({ id: 'a', status: 'PROCESSING', retryCount: 1 }),
  );
  [card, sheet, checking].forEach(({ leave }) => leave());
});

test.each([
  ['refused for good', new AssetActionError(400), 'This asset cannot be retried.'],
  ['refused too often', new AssetActionError(429), 'Maximum retry count reached.'],
  ['not taken', undefined, 'Retry is currently unavailable. Please try again later.'],
])('says why a retry was %s, and asks how the asset is doing', async (_, error, text) => {
  if (error) retry.mockRejectedValue(error);
  else retry.mockResolvedValue({ accepted: false });
  query.mockResolvedValue({ id: 'a', status: 'FAILED' });
  const { generation, leave, now } = follow({ status: 'FAILED' });
  // Waits for the following question too, because `retry` awaits `check` after a failure.
  await generation.retry();
  expect(toasts).toHaveBeenCalledWith(text);
  expect([query.mock.calls.length, now().pendingAction]).toEqual([1, null]);
  leave();
});
