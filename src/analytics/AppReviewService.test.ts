import type { StoreReview } from '@/platform/storeReview';
import { withConfiguration } from '@/testing/withConfiguration';

const DAY_MS = 24 * 60 * 60 * 1000;
const START = Date.parse('2026-03-01T08:00:00Z');

beforeEach(() => {
  jest.useFakeTimers({ now: START });
  for (const level of ['log', 'warn'] as const) jest.spyOn(console, level).mockImplementation();
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

/** A build whose store can be asked; `version` and what is stored may come from an earlier one. */
function launch({ version = '1.0', stored = '', extra = { UMENG_CHANNEL_TYPE: 'google' } } = {}) {
  const loaded = withConfiguration({ ...extra, ANDROID_APP_VERSION: version }, () => ({
    ...jest.requireActual<typeof import('./AppReviewService')>('./AppReviewService'),
    ...jest.requireActual<typeof import('@/platform/device')>('@/platform/device'),
    ...jest.requireActual<typeof import('@/platform/keyValue')>('@/platform/keyValue'),
  }));
  const key = 'app_review_prompt_state_v1';
  void loaded.keyValue.set(key, stored);
  const store = {
    isAvailable: jest.fn(async (): Promise<boolean> => true),
    hasAction: jest.fn(async () => true),
    request: jest.fn(async () => {}),
  } satisfies StoreReview;
  const service = new loaded.AppReviewService(store);
  /** Runs the wait before the question out. */
  const settle = async <T>(answer: Promise<T>) => {
    await jest.advanceTimersByTimeAsync(1500);
    return answer;
  };
  return {
    ...loaded,
    store,
    readStored: async () => (await loaded.keyValue.get(key)) ?? '',
    replyFinished: () =>
      settle(service.recordAiReviewPositiveSignal('ai_response_completed', { shouldRequestReview: true })),
    replyCopied: () => settle(service.recordAiReviewPositiveSignal('copied_ai_reply')),
    profileCreated: (count = 5) => settle(service.requestReviewAfterProfileCreated(count)),
  };
}

const pass = (ms: number) => jest.setSystemTime(Date.now() + ms);

test('the third finished reply asks for a rating, and replies in quick succession count once', async () => {
  const { replyFinished, replyCopied, store, readStored } = launch();
  for (let copies = 0; copies < 4; copies++) {
    await replyCopied();
    pass(3000);
  }
  const answers = [];
  for (const pause of [3000, 0, 3000, 0]) {
    answers.push(await replyFinished());
    pass(pause);
  }
  expect(answers).toEqual([false, false, false, true]);
  expect(store.request).toHaveBeenCalledTimes(1);
  expect(JSON.parse(await readStored())).toMatchObject({
    positiveSignalCount: 7,
    copiedAiReplyCount: 4,
    promptedAt: [Date.now()],
    lastPromptVersion: '1.0',
  });
});

test('the fifth profile asks without any reply, once for each version and 90 days, three times a year', async () => {
  const first = launch();
  expect(await first.profileCreated(4)).toBe(false);
  const [asked, refused] = [first.profileCreated(), first.profileCreated()];
  expect(await Promise.all([asked, refused])).toEqual([true, false]);

  let stored = await first.readStored();
  const answers: [number, boolean][] = [];
  for (const [version, days] of [
    ['1.0', 100],
    ['1.1', 0],
    ['1.2', 89],
    ['1.2', 1],
    ['1.3', 100],
    ['1.3', 80],
  ] as const) {
    pass(days * DAY_MS);
    const next = launch({ version, stored });
    answers.push([Math.round((Date.now() - START) / DAY_MS), await next.profileCreated()]);
    stored = await next.readStored();
  }
  expect(answers).toEqual([
    [100, false],
    [100, true],
    [189, false],
    [190, true],
    [290, false],
    [370, true],
  ]);
});

test.each<[string, (app: ReturnType<typeof launch>) => void]>([
  [
    'the user has left the app',
    ({ device }) => jest.spyOn(device, 'appState').mockReturnValueOnce('background'),
  ],
  [
    'the user leaves it during the wait',
    ({ device }) =>
      jest.spyOn(device, 'appState').mockReturnValueOnce('active').mockReturnValueOnce('inactive'),
  ],
  ['the device has no such store', ({ store }) => store.isAvailable.mockResolvedValueOnce(false)],
  ['the store fails', ({ store }) => store.request.mockRejectedValueOnce(new Error('native'))],
])('when %s, nothing is remembered and the next moment asks again', async (_case, prepare) => {
  const app = launch();
  prepare(app);
  expect(await app.profileCreated()).toBe(false);
  expect(await app.readStored()).toBe('');
  expect(await app.profileCreated()).toBe(true);
});

test('other stores are never asked, and a full device fails nobody', async () => {
  expect(await launch({ extra: { UMENG_CHANNEL_TYPE: 'huawei' } }).profileCreated()).toBe(false);
  const { keyValue, replyFinished } = launch({ stored: '{"positiveSignalCount":"5","promptedAt":7' });
  jest.spyOn(keyValue, 'set').mockRejectedValue(new Error('full'));
  expect(await replyFinished()).toBe(false);
});
