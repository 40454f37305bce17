/*
 * Follows the list of suggested places on the screen for a new profile through the two moments at
 * which it has to go: another screen is pushed, and a pasted text is read. Search, recognition and
 * the place service are mocked, so that no network takes part and each typed text yields exactly
 * one suggestion.
 */
import { act, fireEvent, userEvent } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { getBirth } from '@/profiles/api/getBirth';
import { searchProfiles } from '@/profiles/api/searchProfiles';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { OverlayHost } from '@/ui/overlay/OverlayHost';
import CreateProfileScreen from './CreateProfileScreen';

jest.mock('@/auth/useAuth', () => ({ useAuth: () => ({ isAuthenticated: true }) }));
jest.mock('@/profiles/api/getBirth');
jest.mock('@/profiles/api/searchProfiles');
// Typing 'Rome' gives the one entry 'City of Rome', which the pattern in places() finds again.
jest.mock('@/profiles/places/GooglePlacesAutocompleteService', () => ({
  isGooglePlacesAutocompleteAvailable: () => true,
  fetchGooglePlacesAutocompleteSuggestions: async (text: string) => [
    { placeId: text, fullText: text, primaryText: `City of ${text}`, secondaryText: '' },
  ],
}));

test('places are offered to those who look for one, not to the next screen or after a text was read', async () => {
  jest.mocked(searchProfiles).mockRejectedValue({ message: 'offline' });
  jest.mocked(getBirth).mockResolvedValue({ code: 1, data: { type: 'solar', params: { location: 'Oslo' } } });
  jest.spyOn(console, 'error').mockImplementation();
  const screen = renderRouter(
    {
      // The overlay host lies around the whole stack, so a list drawn there could outlast the
      // screen that opened it.
      _layout: () => (
        <OverlayHost>
          <Stack />
        </OverlayHost>
      ),
      index: CreateProfileScreen,
      chart: () => <Text>chart</Text>,
    },
    { wrapper: PhoneScreen },
  );
  const settle = () => act(() => jest.advanceTimersByTimeAsync(1000));
  // Hidden elements count too; otherwise a list that was merely covered would pass for one that is
  // gone.
  const places = () => screen.queryAllByText(/^City of/, { includeHiddenElements: true });
  const placeField = () => screen.getByPlaceholderText('home:birthPlace.placeholder');
  const user = userEvent.setup({ advanceTimers: jest.advanceTimersByTime });

  // The field keeps its focus, so a blur cannot be what closes the list later.
  await user.type(placeField(), 'Rome', { skipBlur: true });
  await settle();
  expect(places()).toHaveLength(1);
  act(() => router.push('/chart'));
  await settle();
  expect(places()).toHaveLength(0);
  act(() => router.back());

  await user.type(placeField(), 'Ro', { skipBlur: true });
  await settle();
  expect(places()).toHaveLength(1);
  fireEvent.changeText(screen.getByPlaceholderText('home:pasteInput.placeholder'), 'Lan from Oslo');
  fireEvent.press(screen.getByRole('button', { name: 'home:smartRecognition' }));
  await settle();
  expect(getBirth).toHaveBeenCalled();
  // The text that was read brings the place 'Oslo', and filling that in must not open the list
  // again.
  expect(places()).toHaveLength(0);
});
