import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState, type ReactElement } from 'react';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { ThemeProvider } from '@/ui/theme/ThemeContext';
import Button from './Button';
import CheckBox from './CheckBox';
import ClassicButton from './ClassicButton';
import GoBack from './GoBack';
import ScreenHeader from './ScreenHeader';
import SearchInput from './SearchInput';

const mockRoutes = { canGoBack: jest.fn(() => true), goBack: jest.fn() };
jest.mock('expo-router', () => ({ useNavigation: () => mockRoutes, useRouter: () => mockRoutes }));

const insets = { top: 20, right: 0, bottom: 0, left: 0 };
const frame = { x: 0, y: 0, width: 390, height: 844 };
const show = (element: ReactElement) =>
  render(element, {
    wrapper: ({ children }) => (
      <SafeAreaProvider initialMetrics={{ insets, frame }}>
        <ThemeProvider>{children}</ThemeProvider>
      </SafeAreaProvider>
    ),
  });

test.each([
  ['Button', (props: object) => <Button {...props}>Save</Button>],
  ['ClassicButton', (props: object) => <ClassicButton title="Save" onPress={() => {}} {...props} />],
])('%s runs its action once for a double tap, and never while disabled or loading', (_name, button) => {
  const onPress = jest.fn();
  const { rerender } = show(button({ onPress }));
  const press = () => fireEvent.press(screen.getByRole('button', { name: 'Save' }));
  press();
  press();
  expect(onPress).toHaveBeenCalledTimes(1);

  for (const state of ['disabled', 'loading']) {
    rerender(button({ onPress, [state]: true, pressLockMs: 0 }));
    press();
    expect(screen.getByRole('button')).toBeDisabled();
  }
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('a button makes a label of whatever is no element, and leaves elements alone', () => {
  show(
    <>
      <Button>Buy {3}</Button>
      <Button>
        <Text style={{ fontSize: 9 }}>own</Text> beside
      </Button>
    </>,
  );
  expect(screen.getByText('Buy 3')).toHaveStyle({ fontSize: 16 });
  expect(screen.getByText('beside', { exact: false })).toHaveStyle({ fontSize: 16 });
  expect(screen.getByText('own').props.style).toEqual({ fontSize: 9 });
});

test('a check box reports the other state, and with `onlyBox` leaves the presses on its label alone', () => {
  const onChange = jest.fn();
  const box = (props: object) => (
    <CheckBox isChecked label={<Text>Agree</Text>} onChange={onChange} {...props} />
  );
  const { rerender } = show(box({}));
  expect(screen.getByRole('checkbox')).toBeChecked();
  fireEvent.press(screen.getByText('Agree'));
  expect(onChange).toHaveBeenLastCalledWith(false);

  rerender(box({ onlyBox: true, isChecked: false }));
  fireEvent.press(screen.getByText('Agree'));
  expect(onChange).toHaveBeenCalledTimes(1);
  fireEvent.press(screen.getByRole('checkbox'));
  expect(onChange).toHaveBeenLastCalledWith(true);

  rerender(box({ disabled: true }));
  fireEvent.press(screen.getByRole('checkbox'));
  expect(onChange).toHaveBeenCalledTimes(2);
});

test('the search field is cleared by a button that only a text brings up', () => {
  function Search() {
    const [text, setText] = useState('');
    return <SearchInput value={text} onChangeText={setText} placeholder="Find" />;
  }
  show(<Search />);
  const field = screen.getByLabelText('Find');
  expect(screen.queryByRole('button')).toBeNull();
  fireEvent.changeText(field, 'abc');
  fireEvent.press(screen.getByRole('button'));
  expect(field.props.value).toBe('');
});

const aTouch = { nativeEvent: { pageX: 20, pageY: 20 } };

test('the back button acts at once, and once in a frame', () => {
  const frames: (() => void)[] = [];
  jest.spyOn(global, 'requestAnimationFrame').mockImplementation((frame) => frames.push(() => frame(0)));
  const back = jest.fn();
  show(<GoBack backHandle={back} />);
  const touch = () => fireEvent(screen.getByRole('button'), 'pressIn', aTouch);
  touch();
  touch();
  expect(back).toHaveBeenCalledTimes(1);
  const nextFrame = () => act(() => frames.forEach((frame) => frame()));
  nextFrame();
  touch();
  expect(back).toHaveBeenCalledTimes(2);

  // The space bar, held for a while.
  nextFrame();
  fireEvent(screen.getByRole('button'), 'pressIn', { nativeEvent: { type: 'keydown', detail: 0 } });
  nextFrame();
  fireEvent.press(screen.getByRole('button'), { nativeEvent: { type: 'click', detail: 0, pageX: 0 } });
  expect(back).toHaveBeenCalledTimes(3);
});

test("a header's back button follows `onBack` alone, and gives way to `left`", () => {
  const onBack = jest.fn();
  const { rerender } = show(<ScreenHeader title="Title" onBack={onBack} />);
  fireEvent(screen.getByRole('button'), 'pressIn', aTouch);
  expect(onBack).toHaveBeenCalledTimes(1);
  expect(mockRoutes.goBack).not.toHaveBeenCalled();

  rerender(<ScreenHeader title="Title" left={<Text>Close</Text>} />);
  expect(screen.getByText('Close')).toBeOnTheScreen();
  expect(screen.queryByRole('button')).toBeNull();
});
