import { renderHook } from '@testing-library/react-native';
import type { GestureResponderEvent } from 'react-native';
import { useTapOnlyPress, useTapOnlyTouch } from './useTapOnlyPress';

const at = (pageX: number, pageY: number) => ({ nativeEvent: { pageX, pageY } }) as GestureResponderEvent;

test('a press counts until the finger has left the slop on either axis', () => {
  const onTap = jest.fn();
  const { result } = renderHook(() => useTapOnlyPress(onTap));
  const press = (to: GestureResponderEvent, back = to) => {
    onTap.mockClear();
    const { onPressIn, onTouchMove, onPressOut, onPress } = result.current;
    onPressIn(at(100, 100));
    onTouchMove(to);
    onTouchMove(back);
    onPressOut();
    onPress();
    return onTap.mock.calls.length;
  };

  expect(press(at(112, 88))).toBe(1);
  expect(press(at(112.5, 100))).toBe(0);
  expect(press(at(100, 87.5))).toBe(0);
  // A finger that comes back has still scrolled, and the next press starts afresh.
  expect(press(at(150, 100), at(100, 100))).toBe(0);
  expect(press(at(100, 100))).toBe(1);
});

test('a touch is a tap unless it moved, was cancelled or began a scroll', () => {
  const onTap = jest.fn();
  const { result } = renderHook(() => useTapOnlyTouch(onTap, 4));
  const { handlers, markTouchMoved } = result.current;

  handlers.onTouchStart(at(10, 10));
  handlers.onTouchMove(at(14, 6));
  handlers.onTouchEnd();
  expect(onTap).toHaveBeenCalledTimes(1);

  handlers.onTouchStart(at(10, 10));
  handlers.onTouchMove(at(15, 10));
  handlers.onTouchEnd();

  handlers.onTouchStart(at(10, 10));
  markTouchMoved();
  handlers.onTouchEnd();

  handlers.onTouchStart(at(10, 10));
  handlers.onTouchCancel();
  handlers.onTouchEnd();
  expect(onTap).toHaveBeenCalledTimes(1);
});
