/*
 * Checks how a page is shared between messages and composer, and how a sinking keyboard ends an
 * edit. Time is faked, animation frames included, so a new area height counts only after the clock
 * has been advanced by the settling time.
 */
import { moveKeyboard } from '@/platform/keyboard';
import { composerLimit, ComposerRoom, reservedHeight } from './ComposerRoom';
import { endEditWithKeyboard } from './endEditWithKeyboard';

beforeEach(() => {
  jest.useFakeTimers();
  // Frames become timers of 16 ms, so that advancing the clock runs them too.
  globalThis.requestAnimationFrame = (task) => Number(setTimeout(() => task(Date.now()), 16));
  globalThis.cancelAnimationFrame = (frame) => clearTimeout(frame);
});
afterEach(() => {
  moveKeyboard(0);
  jest.useRealTimers();
});

test('limits the composer by the height of a page at rest', () => {
  const room = new ComposerRoom(() => true);
  const limit = () => composerLimit(room.state.getState());
  expect(limit()).toBeUndefined();
  room.onAreaLayout(500.2);
  jest.advanceTimersByTime(64);
  // 500.2 is rounded to 500, and 144 of that stay with the messages.
  expect(limit()).toBe(356);

  room.onTransitionChange(true);
  room.onAreaLayout(200);
  jest.advanceTimersByTime(1000);
  expect(limit()).toBe(356);
  room.onTransitionChange(false);
  jest.advanceTimersByTime(64);
  // 200 - 144 would leave 56, so the least height of 112 counts.
  expect(limit()).toBe(112);
  room.onAreaLayout(NaN);
  room.onAreaLayout(203);
  jest.advanceTimersByTime(64);
  // NaN is dropped, and 203 is less than 4 away from the 200 in use, so neither changes it.
  expect(room.state.getState().areaHeight).toBe(200);
});

test('reserves what the composer says, and before that what its box measures', () => {
  const room = new ComposerRoom(() => true);
  const reserved = () => reservedHeight(room.state.getState());
  room.onBoxLayout(71.5);
  expect(reserved()).toBe(72);
  room.onLayoutMetricsChange({ baseHeight: 80, accessoryHeight: 40, reserveAccessory: true });
  expect(reserved()).toBe(120);
  room.onLayoutMetricsChange({ baseHeight: 80, accessoryHeight: NaN, reserveAccessory: false });
  // The NaN is dropped and the 40 from before is kept, but no longer added.
  expect(reserved()).toBe(80);
  room.onBoxLayout(300);
  expect(reserved()).toBe(80);
  room.onLayoutMetricsChange({ baseHeight: 900, accessoryHeight: 0, reserveAccessory: false });
  room.onAreaLayout(600);
  jest.advanceTimersByTime(64);
  // 900 is cut to the limit of the area: 600 - 144 = 456.
  expect(reserved()).toBe(456);
});

test('messages shrink with the keyboard only for those who see the newest, and not during a send', () => {
  const place = { isNearBottom: false };
  const room = new ComposerRoom(() => place.isNearBottom);
  const resizes = () => room.state.getState().resizeContent;
  room.prepareKeyboardLayoutForSend();
  // Without focus, a send leaves the setting alone.
  expect(resizes()).toBe(true);
  room.setFocused(true);
  expect(resizes()).toBe(false);
  place.isNearBottom = true;
  // The place in the list is asked for only when focus comes, so focus has to go and come again.
  room.setFocused(false);
  room.setFocused(true);
  expect(resizes()).toBe(true);
  room.prepareKeyboardLayoutForSend();
  expect(resizes()).toBe(false);
});

test('hiding the keyboard ends an edit: on the next frame, or when its submit has ended', () => {
  const edit = {
    isOpen: () => true,
    isSubmitting: jest.fn(() => false),
    cancel: jest.fn(),
  };
  const stop = endEditWithKeyboard(edit);
  moveKeyboard(300);
  moveKeyboard(0);
  expect(edit.cancel).not.toHaveBeenCalled();
  jest.advanceTimersByTime(16);
  expect(edit.cancel).toHaveBeenCalledTimes(1);
  edit.isSubmitting.mockReturnValue(true);
  moveKeyboard(300);
  moveKeyboard(0);
  // No time has passed since the keyboard sank: during a submit, cancel is expected without the
  // wait for a frame.
  expect(edit.cancel).toHaveBeenCalledTimes(2);
  stop();
});
