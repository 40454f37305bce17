import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, useState } from 'react';
import { ThemeProvider } from '@/ui/theme/ThemeContext';
import SelectColumn, { type SelectColumnHandle, type SelectColumnProps } from './SelectColumn';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const months = Array.from({ length: 12 }, (_, index) => index + 1);
const onSelect = jest.fn();
beforeEach(() => onSelect.mockClear());

/** A parent that keeps what was chosen. */
function Column({ value: start, ...props }: Partial<SelectColumnProps<number>>) {
  const [value, setValue] = useState(start);
  const select = (month: number) => {
    onSelect(month);
    setValue(month);
  };
  return <SelectColumn accessibilityLabel="Month" list={months} value={value} onSelect={select} {...props} />;
}

const column = (props: Partial<SelectColumnProps<number>>) => (
  <ThemeProvider>
    <Column {...props} />
  </ThemeProvider>
);
const expectShown = (text: string) =>
  expect(screen.getByRole('slider', { name: 'Month' })).toHaveAccessibilityValue({ text });
const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));
/** Scroll events come from the scroll view around the rows. */
const wheelTells = (event: string, y: number) =>
  fireEvent(screen.getByText('1'), event, { nativeEvent: { contentOffset: { y } } });

test('a fling shows each row on its way and chooses the one that it ends on, once', () => {
  render(column({ value: 7 }));
  wait(1000);
  wheelTells('scrollBeginDrag', 264);
  wheelTells('scroll', 300);
  expectShown('8');
  wheelTells('scrollEndDrag', 300);
  wheelTells('momentumScrollBegin', 300);
  wheelTells('scroll', 390);
  expect(onSelect).not.toHaveBeenCalled();
  wheelTells('momentumScrollEnd', 396);
  wait(1000);
  expect(onSelect.mock.calls).toEqual([[10]]);
});

test('a drag without a fling counts too, also when a button ends the choice before the wheel rests', () => {
  const ref = createRef<SelectColumnHandle>();
  render(column({ ref, value: 7 }));
  wait(1000);
  wheelTells('scrollBeginDrag', 264);
  wheelTells('scroll', 310);
  wheelTells('scrollEndDrag', 310);
  wait(200);
  expect(onSelect.mock.calls).toEqual([[8]]);

  wait(1000);
  wheelTells('scrollBeginDrag', 308);
  wheelTells('scroll', 350);
  act(() => ref.current?.finish());
  expect(onSelect.mock.calls).toEqual([[8], [9]]);
});

test('a wheel that goes to its value by itself chooses nothing on the way', () => {
  const { rerender } = render(column({ value: 7, list: months.slice(0, 9) }));
  wheelTells('scroll', 132);
  wheelTells('momentumScrollEnd', 264);
  wait(1000);
  // Two rows more above the value: the wheel has to follow it.
  rerender(column({ list: [13, 14, ...months] }));
  wheelTells('scroll', 300);
  wait(50);
  wheelTells('scroll', 352);
  wheelTells('momentumScrollEnd', 352);
  wait(1000);
  expectShown('7');
  expect(onSelect).not.toHaveBeenCalled();
});

test('taps and the steps of a screen reader choose at once', () => {
  render(column({ value: 7 }));
  fireEvent.press(screen.getByText('7'));
  expect(onSelect).not.toHaveBeenCalled();
  fireEvent.press(screen.getByText('11'));
  const step = (actionName: string) =>
    fireEvent(screen.getByRole('slider'), 'accessibilityAction', { nativeEvent: { actionName } });
  step('increment');
  step('increment');
  step('decrement');
  expect(onSelect.mock.calls).toEqual([[11], [12], [11]]);
  expectShown('11');
});

test('a parent that listens to taps hears of every tap, in place of choices', () => {
  const onClickItem = jest.fn();
  render(column({ value: 7, onClickItem }));
  fireEvent.press(screen.getByText('7'));
  fireEvent.press(screen.getByText('8'));
  expect(onClickItem.mock.calls).toEqual([[7], [8]]);
  expect(onSelect).not.toHaveBeenCalled();
});

test('a value without a row is reported to the developer and leaves the wheel alone', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { rerender } = render(column({ value: 7 }));
  rerender(column({ list: months.slice(0, 3) }));
  rerender(column({ list: months.slice(0, 3) }));
  expect(warn.mock.calls).toEqual([['[SelectColumn] value 7 not found in items.']]);
  expect(onSelect).not.toHaveBeenCalled();
  warn.mockRestore();
});
