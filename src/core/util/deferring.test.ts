import { scheduler } from '@/platform/scheduler';
import { debounce, formatDate, preventRepeatedPress, throttle } from './Helpers';
import { tryEverythingAgain } from './listenForReturn';
import { runChunked, scheduleAfterInteractions, scheduleIdleTask } from './taskScheduler';
import { tryUntilDone } from './tryUntilDone';

beforeEach(() => {
  jest.useFakeTimers({ now: 1_700_000_000_000 });
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('a task after interactions runs once its delay is over, and never once called off', () => {
  const task = jest.fn();
  scheduleAfterInteractions(task);
  scheduleAfterInteractions(task, { delayMs: 100 });
  const cancelAtOnce = scheduleAfterInteractions(task);
  const cancelInDelay = scheduleAfterInteractions(task, { delayMs: 100 });
  cancelAtOnce();
  jest.advanceTimersByTime(50);
  expect(task).toHaveBeenCalledTimes(1);
  cancelInDelay();
  jest.advanceTimersByTime(1000);
  expect(task).toHaveBeenCalledTimes(2);
});

test('an idle task waits for an idle period where there is one, else for interactions', () => {
  const task = jest.fn();
  scheduleIdleTask(task);
  scheduleIdleTask(task)();
  jest.advanceTimersByTime(0);
  expect(task).toHaveBeenCalledTimes(1);

  const cancelIdle = jest.fn();
  const idle = jest.fn(() => cancelIdle);
  jest.replaceProperty(scheduler, 'idle', idle);
  scheduleIdleTask(task);
  scheduleIdleTask(task, { idleTimeoutMs: 0 })();
  const cancelInDelay = scheduleIdleTask(task, { delayMs: 50 });
  const cancelAfterDelay = scheduleIdleTask(task, { delayMs: 20 });
  expect(cancelIdle).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(30);
  cancelInDelay();
  cancelAfterDelay();
  jest.advanceTimersByTime(1000);
  expect(idle.mock.calls).toEqual([
    [task, 240],
    [task, 0],
    [task, 240],
  ]);
  expect(cancelIdle).toHaveBeenCalledTimes(2);
});

test('a long loop yields after each chunk and can be stopped between two', () => {
  const seen: number[] = [];
  const items = Array.from({ length: 20 }, (_, index) => index * 10);
  const cancel = runChunked(items, (item, index) => seen.push(item + index));
  expect(seen).toHaveLength(0);
  const lengths = [0, 15, 1, 16].map((ms) => {
    jest.advanceTimersByTime(ms);
    return seen.length;
  });
  expect(lengths).toEqual([8, 8, 16, 20]);
  expect(seen[19]).toBe(209);
  cancel();

  const stop = runChunked(items, (item) => seen.push(item));
  jest.advanceTimersByTime(0);
  stop();
  jest.runAllTimers();
  expect(seen).toHaveLength(28);

  const stopItself: () => void = runChunked(items, (item) => {
    seen.push(item);
    stopItself();
  });
  jest.runAllTimers();
  expect(seen).toHaveLength(36);
});

test('who is out of reach is asked less and less, and at once after a change', async () => {
  let isInReach = false;
  const task = jest.fn(async () => isInReach);
  tryUntilDone(task);
  const triesWithin = async (ms: number) => {
    task.mockClear();
    await jest.advanceTimersByTimeAsync(ms);
    return task.mock.calls.length;
  };
  expect(await triesWithin(3000)).toBe(1);
  expect(await triesWithin(60_000)).toBe(2);
  expect(await triesWithin(60 * 60_000)).toBeLessThan(33);

  task.mockClear();
  tryEverythingAgain();
  expect(task).toHaveBeenCalledTimes(1);
  expect(await triesWithin(3000)).toBe(1);
  isInReach = true;
  tryEverythingAgain();
  await triesWithin(0);
  tryEverythingAgain();
  expect(await triesWithin(60 * 60_000)).toBe(0);
});

test('repeated calls', () => {
  const throttled = jest.fn();
  const press = throttle(throttled, 1000);
  const pressed = jest.fn();
  const button = preventRepeatedPress(pressed);
  const settled = jest.fn();
  const type = debounce(settled, 300);
  for (const at of [0, 400, 599, 600, 1100]) {
    jest.setSystemTime(1_700_000_000_000 + at);
    press(at);
    button(at);
    type(at);
  }
  jest.runAllTimers();
  expect(throttled.mock.calls).toEqual([[0], [1100]]);
  expect(pressed.mock.calls).toEqual([[0], [600]]);
  expect(settled.mock.calls).toEqual([[1100]]);
});

test('dates', () => {
  expect(formatDate(new Date(2025, 2, 7, 9, 5))).toBe('2025-03-07 09:05:00');
  expect(formatDate('2025-12-31T23:59:58', 'DD/MM/YYYY ss')).toBe('31/12/2025 58');
  expect(formatDate('never', 'YYYY')).toBe('NaN');
});
