import { createPressLock } from './pressLock';

beforeEach(() => {
  jest.useFakeTimers({ now: 1_000_000 });
});
afterEach(() => {
  jest.useRealTimers();
});

test('two presses count only when at least the interval lies between them', () => {
  const lock = createPressLock();
  const action = jest.fn();
  lock.press(action);
  jest.advanceTimersByTime(699);
  lock.press(action);
  expect(action).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(1);
  lock.press(action);
  expect(action).toHaveBeenCalledTimes(2);
  lock.press(action, 0);
  expect(action).toHaveBeenCalledTimes(3);
});

test('a pending operation locks until it settles, and the interval counts from its press', async () => {
  const lock = createPressLock();
  let settle = () => {};
  const operation = jest.fn(() => new Promise<void>((resolve) => (settle = resolve)));
  lock.press(operation);
  jest.advanceTimersByTime(5000);
  lock.press(operation);
  expect(operation).toHaveBeenCalledTimes(1);

  settle();
  await jest.advanceTimersByTimeAsync(1);
  lock.press(operation);
  expect(operation).toHaveBeenCalledTimes(2);
});

test('an action that throws hands its failure on and leaves the control usable', () => {
  const lock = createPressLock();
  expect(() =>
    lock.press(() => {
      throw new Error('no');
    }),
  ).toThrow('no');
  jest.advanceTimersByTime(700);
  const action = jest.fn();
  lock.press(action);
  expect(action).toHaveBeenCalledTimes(1);
});

test('a clock that is set back does not lock the control', () => {
  const lock = createPressLock();
  const action = jest.fn();
  lock.press(action);
  jest.setSystemTime(1_000_000 - 3_600_000);
  lock.press(action);
  expect(action).toHaveBeenCalledTimes(2);
});
