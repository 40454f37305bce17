/*
 * Drives the wheel with made-up scroll events and a fake clock, and checks colours, the announced
 * value and what is reported to the owner. Rows are 40 high, so an offset divided by 40 gives the
 * row, counted from zero.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AlmanacWheelPicker } from './AlmanacWheelPicker';

beforeEach(() => jest.useFakeTimers());

/**
 * Shared by both tests, so the second one clears it before it counts calls.
 */
const onChange = jest.fn();
const days = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ value: index + 1, label: `${index + 1}` }));
const wheel = (value: number, count = 31) => (
  <AlmanacWheelPicker
    accessibilityLabel="Day"
    options={days(count)}
    value={value}
    onChange={onChange}
    selectedColor="black"
    adjacentColor="grey"
    distantColor="silver"
  />
);
const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));
/**
 * The event is fired at a row and climbs to the ancestor that handles it. Row 1 serves because it
 * exists whatever the count.
 */
const tell = (event: string, y: number) =>
  fireEvent(screen.getByText('1'), event, { nativeEvent: { contentOffset: { y } } });
const expectShown = (text: string) =>
  expect(screen.getByRole('slider', { name: 'Day' })).toHaveAccessibilityValue({ text });

test('colours follow the finger, and the day is told 90 ms after it has let go', () => {
  render(wheel(31));
  wait(1000);
  tell('scrollBeginDrag', 1200);
  tell('scroll', 1130);
  // 1130 / 40 is 28.25, nearest to row 28, which holds day 29.
  expect(screen.getByText('29')).toHaveStyle({ color: 'black' });
  expect(screen.getByText('30')).toHaveStyle({ color: 'grey' });
  expect(screen.getByText('31')).toHaveStyle({ color: 'silver' });
  tell('scrollEndDrag', 1130);
  wait(85);
  expect(onChange).not.toHaveBeenCalled();
  // 85 and 10 make 95 ms, just past the wait of 90.
  wait(10);
  expect(onChange.mock.calls).toEqual([[29]]);
});

test('it follows its owner, and stands at the first row for a value that it lacks', () => {
  onChange.mockClear();
  const { rerender } = render(wheel(31));
  wait(1000);
  rerender(wheel(28, 28));
  wait(1000);
  expectShown('28');
  // 99 has no row, so the index falls back to 0, where day 1 stands.
  rerender(wheel(99));
  wait(1000);
  expectShown('1');
  expect(onChange).not.toHaveBeenCalled();
  // The wheel already stands at this row, but its owner still holds 99, so the tap must be
  // reported.
  fireEvent.press(screen.getByText('1'));
  expect(onChange.mock.calls).toEqual([[1]]);
});
