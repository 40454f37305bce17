/*
 * Presses the button of the invitation card twice with no time in between and checks where that
 * leads.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { InviteFriendsCard } from './InviteFriendsCard';

const mockPush = jest.fn();
jest.mock('expo-router', () => ({ useRouter: () => ({ push: mockPush }) }));

test('two quick presses open the invitation once', () => {
  render(<InviteFriendsCard />, { wrapper: PhoneScreen });
  const button = screen.getByRole('button', { name: 'newHome:inviteFriends.button' });
  fireEvent.press(button);
  fireEvent.press(button);
  // Comparing the whole list of calls catches a second push as well as a wrong route.
  expect(mockPush.mock.calls).toEqual([['/me/invite']]);
});
