import 'react-native-gesture-handler/jestSetup';
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { NavigationContext } from 'expo-router/react-navigation';
import { createContext, useContext, useState, type ComponentProps, type ReactNode } from 'react';
import { Modal, Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { backButton } from '@/platform/backButton';
import { moveKeyboard } from '@/platform/keyboard';
import { ThemeProvider } from '../theme/ThemeContext';
import ActionConfirmModal from './ActionConfirmModal';
import AppModal, { AppModalProvider, showAppModalAlert } from './AppModal';
import { confirm } from './confirm';
import DeleteModal from './DeleteModal';
import CustomDrawer from './Drawer';
import Dropdown from './Dropdown';
import { NameDialog } from './NameDialog';
import { Overlay } from './OverlayHost';
import SmoothBottomSheet from './SmoothBottomSheet';
import ToastManager from './ToastManager';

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

test('a deletion under way holds its dialog open, but not over another screen', async () => {
  const close = jest.fn();
  let comeInFront = () => {};
  const navigation = { addListener: (_event: string, listener: () => void) => (comeInFront = listener) };
  show(
    <NavigationContext value={navigation as unknown as ComponentProps<typeof NavigationContext>['value']}>
      <DeleteModal visible label="" closeModal={close} confirmModal={() => new Promise(() => {})} />
    </NavigationContext>,
  );
  fireEvent.press(screen.getAllByRole('button')[1]!);
  goBack();
  expect(close).not.toHaveBeenCalled();
  act(() => comeInFront());
  expect(close).toHaveBeenCalledTimes(1);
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

test('a drawer has a window of its own, in which lies what its fields open', () => {
  const Place = createContext('nowhere');
  const Name = () => <Text>Suggestions from {useContext(Place)}</Text>;
  show(
    <Place value="the screen">
      <CustomDrawer visible>
        <Name />
        <Overlay nearest>
          <Text>Suggestions</Text>
        </Overlay>
      </CustomDrawer>
    </Place>,
  );
  const drawer = within(screen.UNSAFE_getByType(Modal));
  expect(drawer.getByText('Suggestions')).toBeTruthy();
  expect(drawer.getByText('Suggestions from the screen')).toBeTruthy();
});

test('a sheet asks before it goes, and tells once it has gone', () => {
  const [ask, gone] = [jest.fn(), jest.fn()];
  const sheet = (visible: boolean) =>
    inApp(
      <SmoothBottomSheet visible={visible} onRequestClose={ask} onDismiss={gone} footer={<Text>Foot</Text>}>
        <Text>Content</Text>
      </SmoothBottomSheet>,
    );
  render(sheet(true));
  goBack();
  act(() => jest.runAllTimers());
  expect(ask).toHaveBeenCalledTimes(1);
  expect(gone).not.toHaveBeenCalled();
  expect(screen.getByText('Foot')).toBeTruthy();
  screen.rerender(sheet(false));
  act(() => jest.runAllTimers());
  expect(gone).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Content')).toBeNull();
});

test('a press on a dialog button counts once while it is handled', async () => {
  let finish = () => {};
  const onConfirm = jest.fn(() => new Promise<void>((resolve) => (finish = resolve)));
  show(<ActionConfirmModal visible cancelText="No" confirmText="Yes" onConfirm={onConfirm} />);
  press('Yes');
  act(() => jest.advanceTimersByTime(5000));
  press('Yes');
  expect(onConfirm).toHaveBeenCalledTimes(1);
  await act(async () => finish());
  press('Yes');
  expect(onConfirm).toHaveBeenCalledTimes(2);
});

test('a new name is given once, and a refusal is told when the dialog has gone', async () => {
  const toast = jest.spyOn(ToastManager, 'show').mockImplementation();
  const onClose = jest.fn();
  const onRename = jest.fn().mockResolvedValue('Refused');
  const names = { title: 'Rename', placeholder: 'A name', name: 'Lan', maxLength: 9 };
  show(<NameDialog {...names} {...{ onClose, onRename }} />);
  const enter = async (name: string) => {
    fireEvent.changeText(screen.getByLabelText('A name'), name);
    await act(async () => fireEvent(screen.getByLabelText('A name'), 'submitEditing'));
  };
  await enter(' ');
  expect(toast.mock.calls).toEqual([['A name']]);
  expect(onClose).not.toHaveBeenCalled();
  await enter('Lan ');
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(onRename).not.toHaveBeenCalled();

  await enter(' Mei ');
  await enter('Hua');
  expect(onRename.mock.calls).toEqual([['Mei']]);
  expect(onClose).toHaveBeenCalledTimes(2);
  expect(toast).toHaveBeenCalledTimes(1);
  act(() => jest.runAllTimers());
  expect(toast).toHaveBeenLastCalledWith('Refused');
  toast.mockRestore();
});

test('a question tells whether the user agreed, also when another one takes its place', async () => {
  show();
  const ask = (title: string) => {
    let answer: Promise<boolean> | undefined;
    act(() => void (answer = confirm({ title, confirmText: 'Yes', cancelText: 'No' })));
    return answer;
  };
  const replaced = ask('Replaced?');
  const refused = ask('Refused?');
  await expect(replaced).resolves.toBe(false);
  press('No');
  await expect(refused).resolves.toBe(false);
  const left = ask('Left?');
  goBack();
  await expect(left).resolves.toBe(false);
  const agreed = ask('Agreed?');
  press('Yes');
  await expect(agreed).resolves.toBe(true);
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
