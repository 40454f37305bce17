// What leads on from the home screen, as people see and tap it.
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { apiService } from '@/core/http/ApiService';
import { useAuthStore } from '@/core/session/useAuthStore';
import { playAppStateChange } from '@/platform/appState';
import { device } from '@/platform/device';
import { PhoneScreen } from '@/testing/PhoneScreen';
import ToastManager from '@/ui/overlay/ToastManager';
import { GuestHistory } from './history/GuestHistory';
import { HomeQuickActions } from './quickActions/HomeQuickActions';
import { RecommendedAgents } from './recommended/RecommendedAgents';
import { RecommendedForYouSection } from './recommended/RecommendedForYouSection';

/**
 * The useAuth mock reads this at every call, so a test may change it and render again. Jest lifts
 * the mock factories above the imports and lets them name outer variables only when these begin
 * with "mock".
 */
let mockIsAuthenticated = true;
const mockPush = jest.fn();
jest.mock('@/auth/useAuth', () => ({ useAuth: () => ({ isAuthenticated: mockIsAuthenticated }) }));
// The factory runs while the imports load, before mockPush and mockUseEffect have their values.
// Both are therefore named only inside functions that run at render time.
jest.mock('expo-router', () => ({
  useRouter: () => ({ push: mockPush }),
  // Without a navigator there is no focus, so the effect runs on mount and again whenever the
  // callback's identity changes. A component that passes a new callback at each render would run
  // it each time.
  useFocusEffect: (effect: () => void) => mockUseEffect(effect, [effect]),
}));

const { useEffect: mockUseEffect } = jest.requireActual<typeof import('react')>('react');

const title = (en: string) => ({ en });
/**
 * A field in `more` replaces the default of the same name, because it is spread last.
 */
const action = (id: number, name: string, more: object = {}) => ({
  id,
  type: 'function',
  functionName: 'talk',
  agentId: 'yue',
  title: title(name),
  imageUrl: 'https://files.example.com/a.webp',
  ...more,
});
const skill = {
  skillId: 's',
  title: title('Oracle'),
  subtitle: {},
  imageUrl: 'https://files.example.com/s.webp',
};
/**
 * The ids are out of order on purpose of the first test: 3, 1, 2, 4 must appear as 1, 2, 3, since
 * 4 has no title to show.
 */
const config = {
  schemaVersion: 1,
  quickActions: [
    action(3, 'Too new', { minAppVersion: { ios: '99.0' } }),
    action(1, 'Talk'),
    action(2, 'Nobody', { agentId: 'gone' }),
    action(4, ''),
  ],
  featureCarousel: [],
  hotSkillGroups: [{ title: title('Group'), items: [skill] }],
};
/**
 * Only the second agent has the skill `s`, so a tap on the skill has to end at `yue`.
 */
const agents = [
  { id: 'quilmar-time', name: 'Time' },
  { id: 'yue', name: 'Yue', quilmarSkills: ['s'] },
];

const client = apiService.getHttpClient();
const toast = jest.spyOn(ToastManager, 'show').mockImplementation();
const intent = () => useAgentsStore.getState().agentChatUserId;
/**
 * Moves the fake clock and lets pending promises settle on the way, so `after(0)` is enough for
 * the mocked answers to arrive.
 */
const after = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
/**
 * The second that passes lets the asynchronous opening finish. A test of quick taps has to press
 * directly instead.
 */
const tap = async (name: string) => {
  fireEvent.press(screen.getByRole('button', { name }));
  await after(1000);
};

beforeEach(() => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  mockIsAuthenticated = true;
  mockPush.mockReset();
  // Clearing forgets the calls but keeps the silent implementation, which is set only once, above.
  toast.mockClear();
  // The platform has to be iOS here, because the action that is too new sets its minimum version
  // for iOS alone.
  jest.spyOn(device, 'os').mockReturnValue({ name: 'ios', version: '' });
  useAgentsStore.setState({ listData: agents });
  jest.spyOn(client, 'get').mockResolvedValue({ data: { code: 1, data: config } } as never);
  // A post with a body finds nothing, while one without a body gets the agents.
  jest.spyOn(client, 'post').mockImplementation((async (_: string, query?: object) => ({
    data: { code: 1, data: { results: query ? [] : agents } },
  })) as never);
});

test('a quick action leads into a new conversation, guests by way of the sign-in', async () => {
  render(<HomeQuickActions />, { wrapper: PhoneScreen });
  await after(0);
  expect(screen.getAllByRole('button').map((button) => button.props.accessibilityLabel)).toEqual([
    'Talk',
    'Nobody',
    'Too new',
  ]);
  await tap('Talk');
  expect(mockPush).toHaveBeenLastCalledWith('/ai/reports/agentChat');
  expect(intent()).toMatchObject({ id: 'yue', content: '', skillId: '', source: 'shortcut', newChat: true });

  // The agent `gone` is neither in the store nor in the mocked answers, so the tap ends in a
  // toast.
  await tap('Nobody');
  expect(toast).toHaveBeenCalledWith('newHome:quickActions.agentLoadError');
  await tap('Too new');
  screen.getByText('global:versionUpgrade.featureMessage');
  // Still the one push from `Talk`: neither the missing agent nor the version dialog led anywhere.
  expect(mockPush).toHaveBeenCalledTimes(1);
  fireEvent.press(screen.getByText('global:versionUpgrade.featureCancel'));

  mockIsAuthenticated = false;
  // The new key mounts the component afresh, so no state of the signed-in part carries over to the
  // guest.
  screen.rerender(<HomeQuickActions key="guest" />);
  await after(0);
  await tap('Talk');
  expect(mockPush).toHaveBeenLastCalledWith('/(auth)/login');
  expect(useAuthStore.getState().loginRedirectBackURL).toBe('/ai/reports/agentChat');
});

test('guests come back from the sign-in to their conversations', async () => {
  render(<GuestHistory />, { wrapper: PhoneScreen });
  await tap('Time, agent:opportunity');
  expect(mockPush).toHaveBeenLastCalledWith('/(auth)/login');
  expect(useAuthStore.getState().loginRedirectBackURL).toBe('/home/chat');
});

test('recommendations come with the agents that have the skills, or not at all', async () => {
  render(<RecommendedForYouSection />, { wrapper: PhoneScreen });
  screen.getByText('newHome:recommendedForYou');
  await after(0);
  await tap('Oracle');
  expect(mockPush).toHaveBeenLastCalledWith('/ai/reports/agentChat');
  expect(intent()).toMatchObject({ id: 'yue', skillId: 's', source: 'shortcut', newChat: true });
  // The first section has to be gone before the failing request is set up, so that the second one
  // starts by itself.
  screen.unmount();

  jest.spyOn(client, 'get').mockRejectedValue({ code: 'NETWORK_ERROR' });
  render(
    <PhoneScreen language="ko">
      <RecommendedForYouSection />
    </PhoneScreen>,
  );
  await after(0);
  // The heading stands while the answer is awaited, as checked above, but goes when the
  // configuration can't be loaded.
  expect(screen.queryByText('newHome:recommendedForYou')).toBeNull();
});

test('a skill that no agent has is looked for when people come back, and not without end', async () => {
  const ask = jest
    .mocked(client.post)
    .mockResolvedValue({ data: { code: 1, data: { results: [] } } } as never);
  // Forgets earlier requests, so that the counts below begin at 0. The empty answer set just above
  // stays.
  ask.mockClear();
  render(
    <PhoneScreen language="ja">
      <RecommendedForYouSection />
    </PhoneScreen>,
  );
  await after(0);
  // Ten minutes without a second request show that the empty answer starts no polling. The app
  // state change then raises the count from 1 to 2.
  await after(10 * 60_000);
  expect(ask).toHaveBeenCalledTimes(1);
  await act(async () => playAppStateChange());
  expect(ask).toHaveBeenCalledTimes(2);
});

test('agents for one task aren’t offered, and two quick taps open one conversation', async () => {
  render(<RecommendedAgents />, { wrapper: PhoneScreen });
  expect(screen.queryByText('Time')).toBeNull();
  // No time passes between the two presses, so the second arrives while the first is still being
  // handled or has only just been.
  for (const _ of ['two', 'taps']) fireEvent.press(screen.getByRole('button', { name: 'Yue' }));
  expect(mockPush).toHaveBeenCalledTimes(1);
  expect(intent()).toMatchObject({ id: 'yue', threadId: '', newChat: true });
  // Conversations opened from this list carry no source, unlike those from quick actions and
  // skills, which say `shortcut`.
  expect(intent().source).toBeUndefined();
  fireEvent.press(screen.getByRole('link', { name: 'newHome:more' }));
  expect(mockPush).toHaveBeenLastCalledWith('/home/ai');

  // Only `quilmar-time` is left, which is not offered here, so the heading goes along with the
  // last card.
  act(() => useAgentsStore.setState({ listData: agents.slice(0, 1) }));
  expect(screen.queryByText('newHome:aiMasterAgents')).toBeNull();
});
