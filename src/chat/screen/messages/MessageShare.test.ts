/*
 * Follows a share from the card through the picture to the system sheet, with the snapshot, the
 * sheet and the clock in the hands of the tests. Most tests start a share, report the card as
 * ready and then move the clock past one of the limits in MessageShare. They watch three things:
 * the state that the screen reads, who is told of a failure, and whether the temporary file is
 * released at the right moment.
 */
import type { View } from 'react-native';
import { recordAiReviewPositiveSignal } from '@/analytics/AppReviewService';
import type { AgentMessage } from '@/chat/engine/types';
import { shareLocalImage } from '@/creations/share/shareLocalImage';
import { temporaryFiles } from '@/platform/temporaryFiles';
import { takeSnapshot } from '@/platform/viewSnapshot';
import { MessageShare } from './MessageShare';

jest.mock('@/analytics/AppReviewService', () => ({ recordAiReviewPositiveSignal: jest.fn() }));
jest.mock('@/core/logs/logFailure', () => ({ logFailure: jest.fn() }));
// The rest of the module stays real, so isShareCancelLikeError still judges the errors that the
// mocked sheet throws.
jest.mock('@/creations/share/shareLocalImage', () => ({
  ...jest.requireActual<object>('@/creations/share/shareLocalImage'),
  shareLocalImage: jest.fn(),
}));
jest.mock('@/platform/temporaryFiles', () => ({ temporaryFiles: { release: jest.fn(async () => {}) } }));
jest.mock('@/platform/viewSnapshot', () => ({ takeSnapshot: jest.fn() }));

const answer: AgentMessage = { id: 'a1', from: 'AI', type: 'TEXT', text: 'Water' };
const onFailure = jest.fn();
const texts = { title: 'Quilmar', onFailure };

/** `later` answers when it is told to. */
function later<T>() {
  // Placeholders for the type checker: the Promise constructor runs its callback at once, so both
  // are replaced before they are returned.
  let answerWith = (_: T) => {};
  let fail = (_: Error) => {};
  const promise = new Promise<T>((resolve, reject) => {
    answerWith = resolve;
    fail = reject;
  });
  return { promise, answerWith, fail };
}

/**
 * An empty object will do for the card, since MessageShare merely checks that there is one and
 * hands it to the mocked snapshot. The share runs up to its first wait before this returns, so its
 * key and message are already in the state.
 */
function start() {
  const share = new MessageShare();
  share.onRefChange({} as View);
  const run = share.share(answer, 'row', texts);
  return { share, run };
}

beforeEach(() => {
  jest.useFakeTimers();
  // Clearing forgets the calls but keeps the answers a test has set, so the usual answers are
  // given again below.
  jest.clearAllMocks();
  jest.mocked(takeSnapshot).mockResolvedValue('file:picture');
  jest.mocked(shareLocalImage).mockResolvedValue(undefined);
});
afterEach(() => jest.useRealTimers());

test('the picture is taken once its own card is drawn, and lies there until the sheet has closed', async () => {
  const sheet = later<void>();
  jest.mocked(shareLocalImage).mockReturnValue(sheet.promise);
  const { share, run } = start();
  expect(share.state.getState()).toMatchObject({ sharingKey: 'row', captured: answer });
  // A report with another key must not count, and 100 ms is far below the 2400 ms after which the
  // card is given up.
  share.onCaptureReady('the row before');
  await jest.advanceTimersByTimeAsync(100);
  expect(takeSnapshot).not.toHaveBeenCalled();

  share.onCaptureReady('row');
  await jest.advanceTimersByTimeAsync(0);
  expect(share.state.getState()).toMatchObject({ captured: null, isSystemShareActive: true });
  // Longer than anybody waits for it: the other app may still be reading the file.
  await jest.advanceTimersByTimeAsync(60_000);
  // The 15 seconds that the share waits for the sheet are long over. The release hangs on the
  // sheet's own promise and not on that wait.
  expect(temporaryFiles.release).not.toHaveBeenCalled();
  sheet.answerWith();
  await run;
  await jest.advanceTimersByTimeAsync(0);
  expect(temporaryFiles.release).toHaveBeenCalledWith('file:picture');
});

test('a second press does nothing until the touch that closed the sheet is over', async () => {
  const { share, run } = start();
  // Returns at once, because the key of the first share is still set.
  await share.share(answer, 'another', texts);
  share.onCaptureReady('row');
  await run;
  expect(recordAiReviewPositiveSignal).toHaveBeenCalledTimes(1);
  // The key is empty again by now, but isSystemShareActive holds for another 450 ms and turns this
  // press away too.
  await share.share(answer, 'another', texts);
  expect(share.state.getState().sharingKey).toBe('');

  await jest.advanceTimersByTimeAsync(450);
  // Not awaited: it has passed the guard and now waits for a card that nobody reports.
  void share.share(answer, 'another', texts);
  expect(share.state.getState().sharingKey).toBe('another');
  expect(onFailure).not.toHaveBeenCalled();
});

test('a card that never comes and a picture that comes too late are told, and leave nothing behind', async () => {
  const { share, run } = start();
  // Nobody calls onCaptureReady, so the 2400 ms for the card run out and the share fails before a
  // snapshot is asked for.
  await jest.advanceTimersByTimeAsync(2400);
  await run;
  expect(onFailure).toHaveBeenCalledTimes(1);
  expect(share.state.getState()).toEqual({ sharingKey: '', captured: null, isSystemShareActive: false });

  const picture = later<string>();
  jest.mocked(takeSnapshot).mockReturnValue(picture.promise);
  const second = share.share(answer, 'row', texts);
  share.onCaptureReady('row');
  await jest.advanceTimersByTimeAsync(8000);
  await second;
  expect(onFailure).toHaveBeenCalledTimes(2);
  // The share has already given up after 8000 ms. The file that arrives now must be removed by the
  // late branch of photograph, as no one else knows its address.
  picture.answerWith('file:late');
  await jest.advanceTimersByTimeAsync(0);
  expect(temporaryFiles.release).toHaveBeenCalledWith('file:late');
  expect(shareLocalImage).not.toHaveBeenCalled();
});

test('who leaves the chat is neither told of a failure nor offered the picture', async () => {
  const early = start();
  // The limit for the card still runs out after dispose, but the run is no longer wanted, so the
  // failure stays silent.
  early.share.dispose();
  await jest.advanceTimersByTimeAsync(2400);
  await early.run;

  const { share, run } = start();
  const picture = later<string>();
  jest.mocked(takeSnapshot).mockReturnValue(picture.promise);
  share.onCaptureReady('row');
  await jest.advanceTimersByTimeAsync(0);
  // The snapshot is under way and then arrives in time, so it is share itself, finding the run
  // ended, that releases the file.
  share.dispose();
  picture.answerWith('file:late');
  await run;
  expect(temporaryFiles.release).toHaveBeenCalledWith('file:late');
  expect(onFailure).not.toHaveBeenCalled();
  expect(shareLocalImage).not.toHaveBeenCalled();
});

// The last column is the number of times onFailure is called. Neither outcome may count as a
// successful share.
test.each([
  ['who changes their mind hears nothing', 'User did not share: cancelled', 0],
  ['a sheet that fails is told', 'No activity found', 1],
])('%s', async (_name, message, told) => {
  jest.mocked(shareLocalImage).mockRejectedValue(new Error(message));
  const { share, run } = start();
  share.onCaptureReady('row');
  await run;
  expect(onFailure).toHaveBeenCalledTimes(told);
  expect(recordAiReviewPositiveSignal).not.toHaveBeenCalled();
});
