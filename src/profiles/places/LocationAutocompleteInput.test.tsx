import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { useRef, useState } from 'react';
import { Text } from 'react-native';
import { backButton } from '@/platform/backButton';
import { keyboard, moveKeyboard } from '@/platform/keyboard';
import { OverlayHost } from '@/ui/overlay/OverlayHost';
import { ThemeProvider } from '@/ui/theme/ThemeContext';
import LocationAutocompleteInput, { type LocationAutocompleteInputHandle } from './LocationAutocompleteInput';

jest.mock('./GooglePlacesAutocompleteService', () => ({
  isGooglePlacesAutocompleteAvailable: () => true,
  fetchGooglePlacesAutocompleteSuggestions: async () => [
    { placeId: '1', fullText: 'Beijing, China', primaryText: 'Beijing', secondaryText: 'China' },
    { placeId: '2', fullText: 'Belfast', primaryText: 'Belfast', secondaryText: '' },
  ],
}));

const onChangeText = jest.fn();

function Form() {
  const [place, setPlace] = useState('');
  const input = useRef<LocationAutocompleteInputHandle>(null);
  return (
    <ThemeProvider>
      <OverlayHost>
        <LocationAutocompleteInput
          ref={input}
          accessibilityLabel="Place"
          value={place}
          onChangeText={(text) => {
            onChangeText(text);
            setPlace(text);
          }}
        />
        <Text onPress={() => input.current?.handleOutsidePress()}>Beside</Text>
      </OverlayHost>
    </ThemeProvider>
  );
}

const field = () => screen.getByLabelText('Place');
const suggestions = () => screen.queryAllByRole('button', { name: /Be/ });
const typePlace = async (text: string) => {
  await userEvent.setup({ advanceTimers: jest.advanceTimersByTime }).type(field(), text, { skipBlur: true });
  await act(() => jest.advanceTimersByTimeAsync(250));
};

beforeEach(() => {
  jest.useFakeTimers();
  onChangeText.mockClear();
  render(<Form />);
});
afterEach(() => jest.useRealTimers());

test('a chosen place fills the field and is searched again when the field is touched again', async () => {
  await typePlace('b');
  expect(suggestions()).toHaveLength(0);
  await typePlace('e');
  fireEvent.press(screen.getByRole('button', { name: /Beijing/ }));
  expect(onChangeText).toHaveBeenLastCalledWith('Beijing, China');
  expect(screen.getByDisplayValue('Beijing, China')).toBeTruthy();
  expect(suggestions()).toHaveLength(0);

  fireEvent(field(), 'blur');
  fireEvent(field(), 'focus');
  await act(() => jest.advanceTimersByTimeAsync(250));
  expect(suggestions()).toHaveLength(2);
});

test('a word that was being composed does not win over the chosen place', async () => {
  await typePlace('bei jing');
  fireEvent.press(screen.getByRole('button', { name: /Beijing/ }));
  // Input methods put down what they have when the field loses the focus.
  fireEvent.changeText(field(), 'beijing');
  fireEvent(field(), 'blur');
  expect(onChangeText).toHaveBeenLastCalledWith('Beijing, China');
  expect(screen.getByDisplayValue('Beijing, China')).toBeTruthy();
});

test('a tap beside the field hides the keyboard first, then the suggestions', async () => {
  await typePlace('be');
  act(() => moveKeyboard(300));
  fireEvent.press(screen.getByText('Beside'));
  expect(keyboard.height()).toBe(0);
  expect(suggestions()).toHaveLength(2);
  fireEvent(field(), 'blur');
  fireEvent.press(screen.getByText('Beside'));
  expect(suggestions()).toHaveLength(0);
});

test('the way back leaves the suggestions, not the screen', async () => {
  const leave = jest.fn(() => true);
  const forget = backButton.listen(leave);
  await typePlace('be');
  act(() => void backButton.press());
  expect(suggestions()).toHaveLength(0);
  expect(leave).not.toHaveBeenCalled();
  backButton.press();
  expect(leave).toHaveBeenCalledTimes(1);
  forget();
});
