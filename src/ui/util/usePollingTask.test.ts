import { usePollingTask as createPoller } from './usePollingTask';

beforeEach(() => {
  jest.useFakeTimers();
});
afterEach(() => {
  jest.useRealTimers();
});

test('runs at each interval until the time is up or it is stopped', () => {
  const poller = createPoller();
  const task = jest.fn();
  poller.stop();
  poller.start({ task, interval: 100, timeout: 350 });
  jest.advanceTimersByTime(1000);
  expect(task).toHaveBeenCalledTimes(3);

  poller.start({ task, interval: 100, timeout: 350, immediate: true });
  expect(task).toHaveBeenCalledTimes(4);
  jest.advanceTimersByTime(100);
  poller.stop();
  jest.advanceTimersByTime(1000);
  expect(task).toHaveBeenCalledTimes(5);
});

test('a time limit below the interval leaves only the immediate run', () => {
  const task = jest.fn();
  createPoller().start({ task, interval: 100, timeout: 50, immediate: true });
  jest.advanceTimersByTime(1000);
  expect(task).toHaveBeenCalledTimes(1);
});

test('a second start replaces the first, and pollers are independent', () => {
  const [poller, other] = [createPoller(), createPoller()];
  const [first, second] = [jest.fn(), jest.fn()];
  poller.start({ task: first, interval: 100, timeout: 1000 });
  poller.start({ task: second, interval: 100, timeout: 1000 });
  other.stop();
  jest.advanceTimersByTime(200);
  expect(first).not.toHaveBeenCalled();
  expect(second).toHaveBeenCalledTimes(2);
});

test('the first run may stop the polling', () => {
  const poller = createPoller();
  const task = jest.fn(() => poller.stop());
  poller.start({ task, interval: 100, timeout: 1000, immediate: true });
  jest.advanceTimersByTime(1000);
  expect(task).toHaveBeenCalledTimes(1);
});
