import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { FloatingTabBar } from './FloatingTabBar';

const mockSession = { isAuthenticated: true, isLoading: false };
const mockPlace = { path: '/' };
const mockPush = jest.fn();
jest.mock('@/auth/useAuth', () => ({ useAuth: () => mockSession }));
jest.mock('expo-router', () => ({
  usePathname: () => mockPlace.path,
  useRouter: () => ({ push: mockPush }),
}));

const emit = jest.fn();
const navigate = jest.fn();
const show = () => {
  const routes = ['index', 'profiles', 'other'].map((name) => ({ key: `${name}-1`, name }));
  const navigator = { state: { index: 0, routes }, navigation: { emit, navigate } };
  return render(<FloatingTabBar {...(navigator as unknown as ComponentProps<typeof FloatingTabBar>)} />, {
    wrapper: PhoneScreen,
  });
};

beforeEach(() => {
  jest.clearAllMocks();
  emit.mockReturnValue({ defaultPrevented: false });
});

test('a tab is announced, and opened unless it is open or somebody objects', () => {
  show();
  expect(screen.getAllByRole('tab')).toHaveLength(2);
  fireEvent.press(screen.getByTestId('bottom-tab-index'));
  expect(emit).toHaveBeenCalledWith({ type: 'tabPress', target: 'index-1', canPreventDefault: true });
  emit.mockReturnValueOnce({ defaultPrevented: true });
  fireEvent.press(screen.getByTestId('bottom-tab-profiles'));
  expect(navigate).not.toHaveBeenCalled();
  fireEvent.press(screen.getByTestId('bottom-tab-profiles'));
  expect(navigate).toHaveBeenCalledWith('profiles', undefined);
});

test('a new conversation begins with the main agent, known or not', () => {
  const { updateAgentChatUserId, updateListData } = useAgentsStore.getState();
  show();
  updateAgentChatUserId({ content: 'left over', skillId: 'left over' });
  fireEvent.press(screen.getByTestId('bottom-tab-new-chat'));
  const fresh = { id: 'quilmar', content: '', threadId: '', newChat: true };
  expect(useAgentsStore.getState().agentChatUserId).toEqual({ ...fresh, name: 'QUILMAR AI' });
  expect(mockPush).toHaveBeenCalledWith('/ai/reports/agentChat');

  updateListData([{ id: 'other' }, { id: 'quilmar', name: 'Known' }]);
  fireEvent.press(screen.getByTestId('bottom-tab-new-chat'));
  expect(useAgentsStore.getState().agentChatUserId).toEqual({ ...fresh, name: 'Known' });
});

test.each([
  [{ isAuthenticated: false }, '/'],
  [{ isLoading: true }, '/'],
  [{}, '/onboarding'],
])('no bar with %j on %s', (session, path) => {
  Object.assign(mockSession, { isAuthenticated: true, isLoading: false }, session);
  mockPlace.path = path;
  show();
  expect(screen.queryByRole('tablist')).toBeNull();
});
