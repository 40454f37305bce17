import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { keyboard, KeyboardProvider } from '@/platform/keyboard';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { ModalFrame } from './ModalFrame';

const isIos = process.env.EXPO_OS === 'ios';
const COVERED = 336;
const BAR = 34;

test('a dialog stands above the keyboard, which covers the bar at the edge too', async () => {
  render(
    <KeyboardProvider preload={false}>
      <ModalFrame visible />
    </KeyboardProvider>,
    { wrapper: PhoneScreen },
  );
  const room = screen.UNSAFE_getByType(KeyboardAvoidingView).findByType(View);
  const layout = { x: 0, y: 47, width: 390, height: 844 - 47 - BAR };
  fireEvent(room, 'layout', { nativeEvent: { layout }, persist() {} });
  await act(async () => {
    DeviceEventEmitter.emit(isIos ? 'keyboardWillShow' : 'keyboardDidShow', {
      duration: 0,
      // Android tells of what stands above its bar.
      endCoordinates: { screenX: 0, screenY: 844 - COVERED, height: isIos ? COVERED : COVERED - BAR },
    });
  });
  expect(keyboard.height()).toBe(COVERED);
  expect(StyleSheet.flatten(room.props.style).paddingBottom).toBe(COVERED - BAR);
});
