/*
 * Renders the home screen with the real profile store, agents store and back button, while
 * sign-in, focus, drawer and the refresh of the default profile are mocked. A test changes
 * `mockApp` or answers a refresh, lets the fake clock run, and reads from `shown` which sections
 * are there. Sections are replaced by their bare names or by nothing, so the tests see the
 * screen's choice and not the sections' content.
 */
import { act, render, screen } from '@testing-library/react-native';
import { create } from 'zustand';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { backButton } from '@/platform/backButton';
import { HomeProfileProvider } from '@/profiles/HomeProfileContext';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { HomeScreen } from './HomeScreen';
import type { DefaultProfileResolution } from './homeProfile';

/** What the app around the screen does. */
const mockApp = create(() => ({ isAuthenticated: true, isFocused: true, drawer: 'closed' }));
// Jest lifts these calls above the imports, and lets a factory use outer variables only if their
// names start with `mock`. `mockApp` is read inside the hooks, during a render, when it has long
// been set.
jest.mock('@/auth/useAuth', () => ({
  useAuth: () => ({ isAuthenticated: mockApp((app) => app.isAuthenticated) }),
}));
jest.mock('expo-router', () => ({
  useIsFocused: () => mockApp(({ isFocused }) => isFocused),
  useNavigation: () => mockNavigation,
  useRouter: () => ({}),
  useFocusEffect: () => {},
}));
jest.mock('expo-router/drawer', () => ({ useDrawerStatus: () => mockApp(({ drawer }) => drawer) }));
const mockNavigation = {
  // Any action other than `OPEN_DRAWER` closes the drawer.
  dispatch: ({ type }: { type: string }) =>
    mockApp.setState({ drawer: type === 'OPEN_DRAWER' ? 'open' : 'closed' }),
};

const mockRefresh = jest.fn<Promise<DefaultProfileResolution>, [{ force?: boolean }]>();
let mockAnswer: (resolution: DefaultProfileResolution) => void;
jest.mock('./homeProfile', () => ({
  refreshDefaultHomeProfile: (options: { force?: boolean }) => mockRefresh(options),
  watchDefaultHomeProfile: (onAnswer: typeof mockAnswer) => {
    // Keeps the screen's listener, so that a test can deliver an answer that the screen didn't ask
    // for itself.
    mockAnswer = onAnswer;
    return () => {};
  },
}));

/**
 * Must stay a function declaration: factories may call it while the imports are still loading,
 * before a `const` would have its value. For the same reason it fetches `Text` itself.
 */
function mockNamed(name: string) {
  const { Text } = jest.requireActual<typeof import('react-native')>('react-native');
  const Named = () => <Text>{name}</Text>;
  return Named;
}
// The component is the whole module here. As it carries no `__esModule` mark, a default import
// receives it directly.
jest.mock('@/profiles/onboarding/EmptyProfile', () => mockNamed('invitation'));
jest.mock('@/profiles/cards/AddProfileGuideCard', () => mockNamed('add a profile'));
jest.mock('./daily/DayGuideSection', () => ({ DayGuideSection: mockNamed('guidance') }));
jest.mock('./header/NewsTicker', () => ({ NewsTicker: () => null }));
jest.mock('./quickActions/HomeQuickActions', () => ({ HomeQuickActions: () => null }));
jest.mock('./recent/HomeRecentConversations', () => ({ HomeRecentConversations: () => null }));
jest.mock('./recommended/RecommendedForYouSection', () => ({ RecommendedForYouSection: () => null }));
jest.mock('./recommended/RecommendedAgents', () => ({ RecommendedAgents: mockNamed('agents') }));
jest.mock('./carousel/FeatureShowcaseCarousel', () => ({ FeatureShowcaseCarousel: () => null }));

const mei = { id: 'p', nickname: 'Mei', gender: 0, solarTime: { year: 1990, month: 5, day: 3 } };
const profiles = () => useMainProfileStore.getState();
/**
 * The names come in the order of this array, not in that of the screen.
 */
const shown = () =>
  ['invitation', 'add a profile', 'guidance', 'agents'].filter((name) => screen.queryByText(name) !== null);
/**
 * Lets promises run between the timers as well, and `act` applies the renders that follow from
 * them.
 */
const after = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const change = (state: Partial<ReturnType<typeof mockApp.getState>>) =>
  act(async () => mockApp.setState(state));
const open = async () => {
  render(
    <HomeProfileProvider>
      <HomeScreen />
    </HomeProfileProvider>,
    { wrapper: PhoneScreen },
  );
  // Lets answers that are ready arrive; without it the tests would see the state before the first
  // one.
  await after(0);
};

beforeEach(async () => {
  for (const level of ['log', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  mockApp.setState({ isAuthenticated: true, isFocused: true, drawer: 'closed' });
  mockRefresh.mockReset().mockResolvedValue('has-profile');
  // The stores outlive a test, so the profile that one test clears is put back here.
  await profiles().setMainProfile(mei);
  useAgentsStore.setState({ listData: [], isListLoading: false });
});
afterEach(() => jest.restoreAllMocks());

test('the profile of the last time shows before anybody has answered', async () => {
  // A promise that never settles: what shows now can only come from the stored profile.
  mockRefresh.mockReturnValue(new Promise(() => {}));
  await open();
  expect(shown()).toEqual(['guidance']);
  act(() => useAgentsStore.getState().updateListData([{ id: 'a' }]));
  // The agents' section appears once the list has an entry.
  expect(shown()).toEqual(['guidance', 'agents']);
});

test.each([
  ['empty', ['add a profile']],
  ['error', []],
] as const)('without a profile, after the answer "%s"', async (resolution, expected) => {
  await profiles().clearMainProfile();
  mockRefresh.mockResolvedValue(resolution);
  await open();
  // Only "empty" proves that there is no profile. After an error that isn't known, so the user
  // isn't asked to add one.
  expect(shown()).toEqual(expected);
  // Somebody else has asked again.
  act(() => mockAnswer('empty'));
  expect(shown()).toEqual(['add a profile']);
});

test('an answer that was not installed is asked for again, once', async () => {
  await profiles().clearMainProfile();
  await open();
  // The refresh says "has-profile" while the store holds none, so the screen asks again. The
  // second answer is the same, and the count of 2 shows that it doesn't go on in a loop.
  expect(mockRefresh).toHaveBeenCalledTimes(2);
});

test('each visit refreshes once, and what another screen asks for at once', async () => {
  await open();
  expect(mockRefresh.mock.calls).toMatchObject([[{ force: false }]]);
  await change({ isFocused: false });
  await change({ isFocused: true });
  expect(mockRefresh).toHaveBeenCalledTimes(2);

  await change({ isFocused: false });
  // The request is made while the screen is out of focus, so it only waits in the store.
  await act(async () => profiles().requestDefaultProfileRefresh());
  expect(mockRefresh).toHaveBeenCalledTimes(2);
  await change({ isFocused: true });
  // Exactly one call follows on the return, and it is forced: the waiting request replaces the
  // usual refresh of a visit and doesn't add to it.
  expect(mockRefresh.mock.calls.slice(2)).toMatchObject([[{ force: true }]]);
  // Back to 0, or the next visit would be forced again.
  expect(profiles().defaultProfileRefreshRequestedAt).toBe(0);
});

test('a sign-out that is undone at once doesn’t flicker; one that holds invites', async () => {
  await open();
  await change({ isAuthenticated: false });
  // The sign-out takes effect after 300 ms. Returning at 299 must also drop the wait, or the
  // invitation would appear during the next 1,000 ms.
  await after(299);
  await change({ isAuthenticated: true });
  await after(1000);
  expect(shown()).toEqual(['guidance']);
  await change({ isAuthenticated: false });
  await after(299);
  expect(shown()).toEqual(['guidance']);
  // The second sign-out has its own full wait: 299 ms still show the guidance, and 1 more brings
  // the invitation.
  await after(1);
  expect(shown()).toEqual(['invitation']);
});

test('the way back leads into the drawer and out of it, while the screen is in front', async () => {
  await open();
  const drawer = () => mockApp.getState().drawer;
  // `void` drops what `press` returns, so that `act` is handed no value.
  const press = () => act(async () => void backButton.press());
  await press();
  expect(drawer()).toBe('open');
  await press();
  expect(drawer()).toBe('closed');
  await change({ isFocused: false });
  // False means that nobody took the press: out of focus, the screen leaves it to others.
  expect(backButton.press()).toBe(false);
});
