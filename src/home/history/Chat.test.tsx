/*
 * Draws the real conversation screen for a signed-in user, with the agents' request, the session
 * hook and the router replaced, and counts how often it asks.
 */
import { act, render, screen } from '@testing-library/react-native';
import { agentsList } from '@/chat/engine/api/agents';
import { useAuthStore } from '@/core/session/useAuthStore';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { Chat } from './Chat';

const mockUser = { id: 'u' };
jest.mock('@/auth/useAuth', () => ({ useAuth: () => ({ isAuthenticated: true, userInfo: mockUser }) }));
jest.mock('expo-router', () => ({
  useIsFocused: () => true,
  useNavigation: () => ({ setOptions: () => {} }),
  useRouter: () => ({}),
  useFocusEffect: () => {},
}));
jest.mock('@/chat/engine/api/agents', () => ({ agentsList: jest.fn() }));

type Answer = Awaited<ReturnType<typeof agentsList>>;

test('a server that knows no agents is asked for them once', async () => {
  const answer = { data: { code: 1, data: { results: [] } } } as unknown as Answer;
  jest.mocked(agentsList).mockResolvedValue(answer);
  // The real store needs the sign-in too, for code that doesn't go through the mocked hook.
  useAuthStore.setState({ isAuthenticated: true });
  render(<Chat />, { wrapper: PhoneScreen });
  // A second gives repeated requests time to show up in the count.
  await act(() => jest.advanceTimersByTimeAsync(1000));
  // Throws if the button is missing, so this is a check as well.
  screen.getByRole('button', { name: 'global:info.retry' });
  expect(agentsList).toHaveBeenCalledTimes(1);
});
