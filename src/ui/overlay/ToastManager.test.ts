import ToastManager, { DEFAULT_TOAST_DURATION_MS } from './ToastManager';

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.runAllTimers();
  jest.useRealTimers();
});

test('a new toast takes the place of the last and has its own full time', () => {
  const onHidden = jest.fn();
  const first = ToastManager.show('first', { onHidden });
  jest.advanceTimersByTime(500);
  const second = ToastManager.show('second');
  expect(onHidden).toHaveBeenCalledTimes(1);
  ToastManager.hide(first);
  jest.advanceTimersByTime(DEFAULT_TOAST_DURATION_MS - 1);
  expect(ToastManager.current).toBe(second);
  jest.advanceTimersByTime(1);
  expect(ToastManager.current).toBeNull();
  expect(onHidden).toHaveBeenCalledTimes(1);
});

test('a toast shown while the last is told that it has gone stays', () => {
  ToastManager.show('first', { onHidden: () => ToastManager.show('from the callback') });
  jest.advanceTimersByTime(DEFAULT_TOAST_DURATION_MS);
  expect(ToastManager.current?.message).toBe('from the callback');
});
