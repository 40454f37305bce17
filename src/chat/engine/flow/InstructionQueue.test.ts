/*
 * Exercises InstructionQueue with a conversation and the key-value store, while the engine, the
 * screen and the making of threads are stubs. Tests open one or more queues through start(), ask
 * for resources by one-letter ids, and compare what ran, what waits and what is stored. The
 * stubbed engine records a request and leaves it open, so the test decides when a run is confirmed
 * or ends. Timers are fake: a waiting task starts once wait() has let the queue's zero delay pass.
 */
import { keyValue } from '@/platform/keyValue';
import { chatWorld } from '../ChatWorld';
import { createConversation, setReply } from '../Conversation';
import type { InstructionRequest } from '../sending';
import { InstructionQueue } from './InstructionQueue';
import { instructionQueueItems } from './instructionTasks';

/**
 * Fires timers that are due without moving the time on, and lets pending promises settle, which
 * both the first load and a delayed run need.
 */
const wait = () => jest.advanceTimersByTimeAsync(0);
/**
 * Must match the key that the queue builds from user and agent; 'quilmar' is the agent that
 * start() opens.
 */
const keyOf = (userId: string) => `instruction_queue_v1_${userId}_quilmar`;
const storedFor = async (userId: string): Promise<string[]> =>
  JSON.parse((await keyValue.get(keyOf(userId))) ?? '[]').map(
    ({ resourceId }: { resourceId: string }) => resourceId,
  );

/**
 * The queues of the current test, kept so that they can be disposed of even when an expectation
 * fails halfway.
 */
let opened: InstructionQueue[];

/** A queue whose runs last until the test ends them. */
async function start(threadId = 't1') {
  const conversation = createConversation('quilmar', threadId);
  conversation.setState({ isThreadStatusKnown: true });
  // An object, not a plain string: userId() reads it on each call, so a test switches users by
  // assigning user.id.
  const user = { id: 'mei' };
  const runs: InstructionRequest[] = [];
  const toasts: string[] = [];
  const parts = {
    conversation,
    world: { ...chatWorld, userId: () => user.id },
    engine: {
      sendInstruction: jest.fn(async (request: InstructionRequest) => {
        runs.push(request);
        return true;
      }),
    },
    pending: { canStartMessageSync: () => true, isReplacementActive: () => false },
    screen: {
      // Drops the part of the key before the dot and appends the values, so the text for a full
      // queue reads 'instructionQueueFull 10'.
      translate: (key: string, values?: object) =>
        [key.split('.')[1], ...Object.values(values ?? {})].join(' '),
      toast: (_: string, text: string) => void toasts.push(text),
      ...{ stickToBottom: jest.fn(), animateNextLayout: jest.fn(), trackEvent: jest.fn() },
    },
    ensureThreadId: jest.fn(async (_: { threadTitle?: string }) => conversation.getState().threadId),
    threadTitleProfileName: () => 'Mei',
    invalidatePreviewAssets: jest.fn(),
  };
  const queue = new InstructionQueue(parts);
  opened.push(queue);
  await wait();
  const ask = (resourceId: string) => queue.generateInstruction({ resourceId });
  const waiting = () => instructionQueueItems(conversation.getState()).map((item) => item.resourceId);
  // Covers the running task as well as those that wait, in whatever thread they are.
  const busy = () => Object.keys(conversation.getState().runningInstructions).sort();
  const rows = () =>
    conversation
      .getState()
      .messages.map(({ text, localOnly, loadingKind }) => loadingKind ?? [text, localOnly]);
  const ran = () => runs.map(({ instructionId }) => instructionId);
  // Completes the latest request of this queue, then waits so that the next task can start.
  const end = async () => {
    runs.at(-1)!.onComplete!();
    await wait();
  };
  return { ...parts, queue, user, runs, toasts, ask, waiting, busy, rows, ran, end };
}

beforeEach(async () => {
  jest.useFakeTimers();
  opened = [];
  await keyValue.removeMany(await keyValue.keys());
});
// The queues register in a set that outlives a test. One left there would hand its list to the
// next test's queue in place of what is stored.
afterEach(() => {
  for (const queue of opened) queue.dispose();
  jest.useRealTimers();
});

test('one runs, nine wait, and the next is refused until there is room', async () => {
  const { queue, ask, toasts, waiting, busy, ran, end, conversation } = await start();
  // The first of the ten runs at once without a toast. The other nine each bring one, and the
  // refusal of 'k' makes ten.
  for (const id of 'abcdefghij') expect(await ask(id)).toBe(true);
  expect(await ask('k')).toBe(false);
  expect([ran(), waiting().join(''), busy().join('')]).toEqual([['a'], 'bcdefghij', 'abcdefghij']);
  expect([toasts.length, toasts.at(-1)]).toEqual([10, 'instructionQueueFull 10']);

  // The first that waits is 'b', so 'c' is next in line when 'a' ends.
  queue.removeQueuedInstructionTask(conversation.getState().waitingInstructions[0]!.taskId);
  expect(busy().join('')).toBe('acdefghij');
  await end();
  expect([ran(), waiting().join('')]).toEqual([['a', 'c'], 'defghij']);
  expect(await ask('k')).toBe(true);
  // 'c' is missing because a task leaves the store before its run starts.
  expect((await storedFor('mei')).join('')).toBe('defghijk');
});

test('a request shows while it runs, and stays only if the server took it', async () => {
  const { ask, rows, runs, end, toasts, engine, invalidatePreviewAssets, conversation } = await start();
  conversation.setState({ questions: ['What might be asked after the last answer?'] });
  await ask('a');
  expect(rows()).toEqual([['generateNow', true], 'instruction']);
  expect(conversation.getState().questions).toEqual([]);
  await end();
  expect(rows()).toEqual([]);

  await ask('b');
  // Confirmation clears localOnly, and that is what lets the request's row outlive the end of the
  // run.
  runs[1]!.onConfirm!();
  await end();
  expect(rows()).toEqual([['generateNow', false]]);
  expect(invalidatePreviewAssets).toHaveBeenCalledTimes(2);

  engine.sendInstruction.mockResolvedValueOnce(false);
  expect(await ask('c')).toBe(false);
  // Ends the run and then reports that it didn't start: the second ending must do nothing, so no
  // further toast appears.
  engine.sendInstruction.mockImplementationOnce(async ({ onComplete }) => {
    onComplete!();
    return false;
  });
  expect(await ask('d')).toBe(false);
  // Of the other one the engine has told already.
  expect(toasts).toEqual(['generateFailedPleaseRetry']);
  expect(rows()).toHaveLength(1);
  expect(await ask('e')).toBe(true);
});

test('what is asked for in a new conversation runs in the thread that the first request makes', async () => {
  const { ask, conversation, ensureThreadId, waiting, runs, end, toasts, busy } = await start('');
  // With no thread from here and none in the conversation, the run fails before anything reaches
  // the engine.
  ensureThreadId.mockResolvedValueOnce('');
  jest.spyOn(console, 'error').mockImplementation();
  expect(await ask('a')).toBe(false);
  expect([toasts, busy()]).toEqual([['generateFailedPleaseRetry'], []]);

  // The thread arrives a step later, so 'b' is asked for while 'a' is still starting and the
  // conversation has no thread.
  ensureThreadId.mockImplementationOnce(async () => {
    await Promise.resolve();
    conversation.setState({ threadId: 'new' });
    return 'new';
  });
  await Promise.all([ask('a'), ask('b')]);
  expect(ensureThreadId).toHaveBeenLastCalledWith({ threadTitle: 'instructionTaskDefaultName-Mei' });
  expect(waiting()).toEqual(['b']);
  await end();
  expect(runs.map(({ threadIdOverride }) => threadIdOverride)).toEqual(['new', 'new']);
});

test('waiting requests outlive the app, and run when their thread is shown and free', async () => {
  const before = await start();
  await before.ask('a');
  await before.ask('b');
  before.queue.dispose();
  const stored = JSON.parse((await keyValue.get(keyOf('mei')))!);
  // Entries that can't be read must be skipped without losing the sound one behind them.
  await keyValue.set(keyOf('mei'), JSON.stringify([{ resourceId: 'damaged' }, null, ...stored]));

  const { conversation, ran, busy, waiting, ask } = await start('t2');
  // 'b' counts as busy although its thread isn't shown; 'a' was running when the queue closed and
  // so wasn't stored.
  expect([ran(), busy(), waiting()]).toEqual([[], ['b'], []]);
  setReply(conversation, { thinking: 'loading', disableBottomInput: true });
  conversation.setState({ threadId: 't1' });
  await ask('c');
  await wait();
  expect([ran(), waiting()]).toEqual([[], ['b', 'c']]);
  setReply(conversation, { thinking: 'end' });
  setReply(conversation, { disableBottomInput: false });
  // Being free schedules the run; it doesn't start it in the same step.
  expect(ran()).toEqual([]);
  await wait();
  expect([ran(), waiting()]).toEqual([['b'], ['c']]);
});

test('each user has a queue, and a request made while it is read is not lost', async () => {
  const { ask, user, conversation, waiting } = await start();
  conversation.setState({ isDeleting: true });
  await ask('a');
  user.id = 'bo';
  conversation.setState({ isLoading: false });
  expect(waiting()).toEqual([]);
  await wait();
  user.id = 'mei';
  conversation.setState({ isLoading: true });
  // The read of the stored 'a' is queued before the write of 'b', so the load finds 'a' and puts
  // it ahead of 'b'.
  await Promise.all([ask('b'), wait()]);
  expect(waiting()).toEqual(['a', 'b']);
  expect([await storedFor('mei'), await storedFor('bo')]).toEqual([['a', 'b'], []]);
});

test('a request that waits runs once, however many chats are open', async () => {
  const below = await start();
  await below.ask('a');
  await below.ask('b');
  const above = await start('t2');
  await above.ask('c');
  await above.ask('d');
  // Both queues add to one list, and the running 'a' and 'c' aren't in it.
  expect(await storedFor('mei')).toEqual(['b', 'd']);

  await below.end();
  expect([below.ran(), await storedFor('mei')]).toEqual([['a', 'b'], ['d']]);
  above.queue.dispose();
  await below.end();
  // 'd' belongs to 't2', so this chat on 't1' takes it over from the queue below but doesn't run
  // it.
  const again = await start();
  expect([again.ran(), again.busy()]).toEqual([[], ['d']]);
});

test('of several chats that show a conversation, the uppermost runs what waits there', async () => {
  const below = await start();
  const above = await start();
  await above.ask('a');
  // The queue below is idle and sees 'b' in the shared list; it must still leave the task to the
  // one above.
  await above.ask('b');
  await wait();
  expect([below.ran(), above.ran()]).toEqual([[], ['a']]);
  await above.end();
  expect([below.ran(), above.ran()]).toEqual([[], ['a', 'b']]);
});
