import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect as mockUseEffect } from 'react';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useAuthStore } from '@/core/session/useAuthStore';
import { saveChatListToCache } from '@/core/storage/chatListCache';
import { applyDefaultHomeProfileFromProfiles } from '@/home/homeProfile';
import { HomeProfileProvider } from '@/profiles/HomeProfileContext';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { HomeDrawerContent } from './HomeDrawer';

const mockSteps: string[] = [];
const mockUser = { id: 'u', email: 'mei@example.com', phone: '+8613800000001' };
jest.mock('@/auth/useAuth', () => ({ useAuth: () => ({ isAuthenticated: true, userInfo: mockUser }) }));
jest.mock('expo-router', () => ({
  useRouter: () => ({ push: (route: string) => mockSteps.push(route) }),
  useFocusEffect: (effect: () => void) => mockUseEffect(effect, [effect]),
}));

const open = async () => {
  render(
    <HomeProfileProvider>
      <HomeDrawerContent isOpen={false} onDismiss={() => mockSteps.push('closed')} />
    </HomeProfileProvider>,
    { wrapper: PhoneScreen },
  );
  await act(async () => {});
};

const at = (hour: number) => `2027-01-01T0${hour}:00:00Z`;

test('the drawer shows what is known last, and closes before it leads anywhere', async () => {
  const { updateListData, setThreadsForAgents } = useAgentsStore.getState();
  updateListData([{ id: 'a', name: 'Ada' }]);
  setThreadsForAgents({
    a: [
      { id: 'first', agentId: 'a', title: 'First', updatedAt: at(2) },
      { id: 'second', agentId: 'a', title: 'Second', updatedAt: at(1) },
    ],
  });
  const cached = { agentId: 'a', threadId: 'second', threadTitle: '', isTopicThread: false, messages: [] };
  await saveChatListToCache([{ ...cached, latestMessage: null, updatedAt: at(3) }], 'u');

  await open();
  // Whether there is a profile isn't known yet.
  expect(screen.queryByRole('button', { name: 'home:reports.addFirstProfileTitle' })).toBeNull();
  await act(async () => useAuthStore.setState({ isAuthenticated: true }));
  await act(() => applyDefaultHomeProfileFromProfiles([]));
  expect(screen.getAllByText(/First$|Second$/).map(({ children }) => children[0])).toEqual([
    'Second',
    'First',
  ]);
  expect(screen.getByText('mei@****.com')).toBeOnTheScreen();

  const names = ['home:reports.addFirstProfileTitle', 'home:recentConversations', 'Second', 'home:goToMe'];
  for (const name of names) fireEvent.press(screen.getByRole('button', { name }));
  const places = ['/ai/home', '/home/chat', '/ai/reports/agentChat', '/me'];
  expect(mockSteps).toEqual(places.flatMap((place) => ['closed', place]));
  const { agentChatUserId } = useAgentsStore.getState();
  expect(agentChatUserId).toEqual({ id: 'a', name: 'Ada', content: '', threadId: 'second' });

  const solarTime = { year: 1990, month: 5, day: 3 };
  const profile = { id: 'p', nickname: 'Mei', gender: 0, solarTime };
  await act(() => useMainProfileStore.getState().setMainProfile(profile));
  expect(screen.getByText('1990-05-03')).toBeOnTheScreen();
  await act(() =>
    useMainProfileStore
      .getState()
      .setMainProfile({ ...profile, solarTime: { ...solarTime, hour: 8, minute: 5 } }),
  );
  expect(screen.getByText('1990-05-03 08:05')).toBeOnTheScreen();

  expect(screen.getByText('home:reports.gender.女')).toBeOnTheScreen();
  await act(() => useMainProfileStore.getState().setMainProfile({ ...profile, gender: 2 }));
  expect(screen.queryByText(/gender/)).toBeNull();
});

test('the drawer offers a first profile also when the lack of one was known before it was drawn', async () => {
  useAuthStore.setState({ isAuthenticated: true });
  await applyDefaultHomeProfileFromProfiles([]);
  await open();
  expect(screen.getByRole('button', { name: 'home:reports.addFirstProfileTitle' })).toBeOnTheScreen();
});
