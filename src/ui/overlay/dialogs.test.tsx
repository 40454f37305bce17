import 'react-native-gesture-handler/jestSetup';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState, type ReactNode } from 'react';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { backButton } from '@/platform/backButton';
import { moveKeyboard } from '@/platform/keyboard';
import { ThemeProvider } from '../theme/ThemeContext';
import AppModal, { AppModalProvider, showAppModalAlert } from './AppModal';
import DeleteModal from './DeleteModal';
import CustomDrawer from './Drawer';
import Dropdown from './Dropdown';
import { Overlay } from './OverlayHost';

const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 47, bottom: 34, left: 0, right: 0 },
};
const inApp = (element?: ReactNode) => (
  <SafeAreaProvider initialMetrics={metrics}>
    <ThemeProvider>
      <AppModalProvider>{element}</AppModalProvider>
    </ThemeProvider>
  </SafeAreaProvider>
);
const show = (element?: ReactNode) => render(inApp(element));
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const goBack = () => act(() => void backButton.press());

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('an alert goes by its buttons, and beside them only when it may', () => {
  show();
  const onPress = jest.fn();
  const onDismiss = jest.fn();
  act(() => showAppModalAlert('Leave?', '', [{ text: 'Yes', onPress }], { onDismiss }));
  goBack();
  press('Yes');
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(onDismiss).not.toHaveBeenCalled();

  act(() => showAppModalAlert('', 'Saved', [], { cancelable: true, onDismiss }));
  expect(screen.queryByText('Leave?')).toBeNull();
  goBack();
  act(() => jest.runAllTimers());
  expect(onDismiss).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Saved')).toBeNull();
});

test('the way back belongs to the dialog opened last', () => {
  const close = jest.fn();
  const dialogs = (isAsking: boolean) => (
    <AppModal visible onRequestClose={() => close('sheet')}>
      <AppModal visible={isAsking} onBackdropPress={() => close('question')} dismissOnBackdropPress={false} />
    </AppModal>
  );
  const { rerender } = show(dialogs(false));
  rerender(inApp(dialogs(true)));
  goBack();
  rerender(inApp(dialogs(false)));
  goBack();
  expect(close.mock.calls).toEqual([['question'], ['sheet']]);
});

test('a deletion that fails leaves the dialog ready for another try', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation(() => {});
  const close = jest.fn();
  let fail = (_: Error) => {};
  const confirm = jest.fn(() => new Promise((_, reject) => (fail = reject)));
  show(<DeleteModal visible title="Delete?" label="" closeModal={close} confirmModal={confirm} />);
  const [cancelButton, confirmButton] = screen.getAllByRole('button');

  fireEvent.press(confirmButton!);
  fireEvent.press(confirmButton!);
  fireEvent.press(cancelButton!);
  goBack();
  expect(confirm).toHaveBeenCalledTimes(1);
  expect(close).not.toHaveBeenCalled();

  await act(async () => fail(new Error('no network')));
  expect(log).toHaveBeenCalledWith('Delete confirmation failed:', new Error('no network'));
  fireEvent.press(cancelButton!);
  expect(close).toHaveBeenCalledTimes(1);
  log.mockRestore();
});

test('a drawer keeps its content until keyboard and panel have gone', () => {
  const gone = jest.fn();
  function Screen() {
    const [visible, setVisible] = useState(true);
    return (
      <CustomDrawer
        position="bottom"
        visible={visible}
        onDismiss={() => setVisible(false)}
        onCloseComplete={gone}
      >
        <Text>Content</Text>
      </CustomDrawer>
    );
  }
  show(<Screen />);
  act(() => moveKeyboard(300));
  goBack();
  expect(screen.getByText('Content')).toBeTruthy();
  act(() => jest.runAllTimers());
  expect(gone).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Content')).toBeNull();
});

test('what a field of a drawer opens can be reached, and the screen beneath it can not', () => {
  show(
    <>
      <Text>Screen</Text>
      <CustomDrawer visible>
        <Overlay nearest>
          <Text>Suggestions</Text>
        </Overlay>
      </CustomDrawer>
    </>,
  );
  expect(screen.getByText('Suggestions')).toBeTruthy();
  expect(screen.queryByText('Screen')).toBeNull();
});

test('a menu reports the choice once it has gone', () => {
  const choose = jest.fn();
  show(
    <Dropdown
      label={<Text>More</Text>}
      items={[
        { label: 'Sort', value: 'sort' },
        { label: 'Share', value: 'share', disabled: true },
      ]}
      onValueChange={choose}
    />,
  );
  for (const { instance } of screen.root.findAll(({ instance: view }) => view?.measureInWindow)) {
    instance.measureInWindow.mockImplementation((tell: (...place: number[]) => void) => tell(20, 60, 40, 40));
  }

  press('More');
  fireEvent.press(screen.getByRole('menuitem', { name: 'Share' }));
  fireEvent.press(screen.getByRole('menuitem', { name: 'Sort' }));
  expect(choose).not.toHaveBeenCalled();
  act(() => jest.runAllTimers());
  expect(choose.mock.calls).toEqual([['sort']]);
  expect(screen.queryByRole('menuitem')).toBeNull();

  press('More');
  goBack();
  act(() => jest.runAllTimers());
  expect(choose.mock.calls).toEqual([['sort'], ['']]);
});
