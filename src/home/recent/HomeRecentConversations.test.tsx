/*
 * Renders the recent conversations against the real stores and the thread cache, with only the
 * signed-in user and the router mocked. One test walks through the states in order: preferences
 * not read yet, loading, loaded but empty, remembered from the device, opened and hidden. The
 * steps share the stores, so each builds on what the ones before left there.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect as mockUseEffect } from 'react';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { saveThreadsToCache } from '@/core/storage/threadCache';
import { PhoneScreen } from '@/testing/PhoneScreen';
import ToastManager from '@/ui/overlay/ToastManager';
import { useHomePreferencesStore } from '../useHomePreferencesStore';
import { HomeRecentConversations } from './HomeRecentConversations';

/**
 * One object for all renders. The `mock` prefix lets the hoisted jest.mock factories refer to it.
 */
const mockUser = { id: 'u' };
const mockPush = jest.fn();
jest.mock('@/auth/useAuth', () => ({ useAuth: () => ({ isAuthenticated: true, userInfo: mockUser }) }));
jest.mock('expo-router', () => ({
  useRouter: () => ({ push: mockPush }),
  // Stands in for focus: the effect runs after mounting, and again when its callback changes.
  useFocusEffect: (effect: () => void) => mockUseEffect(effect, [effect]),
}));

const open = async () => {
  render(<HomeRecentConversations />, { wrapper: PhoneScreen });
  // Lets the pending cache reads settle, and their state updates with them.
  await act(async () => {});
};
const showsNothing = () => !screen.queryByRole('heading') && !screen.queryByRole('progressbar');

test('rows keep their place while they load, and lead back into their conversation', async () => {
  await open();
  expect(showsNothing()).toBe(true);
  // Until the preferences are initialised the component renders nothing, not even the skeleton.
  await act(() => useHomePreferencesStore.getState().initHomePreferences());
  const loading = { name: 'home:recentConversations global:loading' };
  expect(screen.getByRole('progressbar', loading)).toBeOnTheScreen();
  act(() => useAgentsStore.getState().setThreadsLoadStatus('ready'));
  expect(showsNothing()).toBe(true);
  screen.unmount();

  // The agents aren't known yet, but the device remembers the thread.
  const thread = {
    id: 't',
    agentId: 'a',
    title: 'Ada on tea',
    updatedAt: new Date(2026, 2, 5, 12).toISOString(),
  };
  // Saved under the id of the mocked user; threads of another user would be passed over.
  await saveThreadsToCache({ threadsByAgentId: { a: [thread] } }, 'u');
  await open();
  // Months count from zero in the Date constructor, so 2 is March. Noon local time keeps the day
  // clear of midnight.
  expect(screen.getByText('03/05')).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('button', { name: 'Ada on tea' }));
  expect(useAgentsStore.getState().agentChatUserId).toMatchObject({ id: 'a', threadId: 't', content: '' });
  expect(mockPush).toHaveBeenLastCalledWith('/ai/reports/agentChat');

  const toast = jest.spyOn(ToastManager, 'show');
  fireEvent.press(screen.getByRole('button', { name: 'home:recentConversationsVisibility.hideAction' }));
  expect(showsNothing()).toBe(true);
  // The toast waits for the promise of the preference store, while the list is gone before that.
  await act(async () => {});
  expect(toast).toHaveBeenCalledWith('home:recentConversationsVisibility.hiddenToast');
});
