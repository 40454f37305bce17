/*
 * Runs the whole daily guidance screen against a faked search, router, login and clock. `open`
 * stores a profile, renders the screen and waits until it has settled; the tests then move the
 * clock, the app state or the focus and look at what is shown, asked for and handed on to the
 * chat.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { AlmanacDate } from '@/almanac/engine/types';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { playAppStateChange } from '@/platform/appState';
import { router } from '@/platform/router';
import { searchProfiles } from '@/profiles/api/searchProfiles';
import type { MainProfile } from '@/profiles/types';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import { PhoneScreen } from '@/testing/PhoneScreen';
import ToastManager from '@/ui/overlay/ToastManager';
import { DailyGuidanceScreen } from './DailyGuidanceScreen';

/**
 * Jest lifts the `jest.mock` calls above the other code and lets their factories name outer
 * variables only if these begin with `mock`.
 */
const mockRouter = { push: jest.fn(), replace: jest.fn(), back: jest.fn(), canGoBack: () => true };
const mockSearch = jest.fn();
/**
 * Read on each render, so a new value shows only once the screen renders again.
 */
let mockIsFocused = true;
jest.mock('expo-router', () => ({
  useRouter: () => mockRouter,
  useNavigation: () => mockRouter,
  useIsFocused: () => mockIsFocused,
}));
jest.mock('@/auth/useAuth', () => ({ useAuth: () => ({ isAuthenticated: true, userInfo: { id: 'u' } }) }));
jest.mock('@/profiles/api/searchProfiles', () => ({ searchProfiles: jest.fn() }));
// The arrow looks up `mockSearch` when it is called. The factory itself runs during the imports,
// before that constant has a value.
jest.mock('./searchdaily', () => ({ searchdaily: (...request: unknown[]) => mockSearch(...request) }));

/**
 * Longer than the 100 ms after which the neighbouring pages are drawn.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(500));

beforeEach(() => {
  // Local time, one minute before the end of 1 January; months count from 0.
  jest.setSystemTime(new Date(2027, 0, 1, 23, 59, 0));
  mockSearch.mockReset();
  // The answer names its day, so a text on the screen tells which page it belongs to.
  mockSearch.mockImplementation(async ({ date }: { date: AlmanacDate }) => ({
    code: 1,
    data: { wisdom: `On the ${date.day}` },
  }));
});
const open = async (profile: object) => {
  useMainProfileStore.setState({ mainProfile: { nickname: '', ...profile } as MainProfile });
  render(<DailyGuidanceScreen />, { wrapper: PhoneScreen });
  await settle();
};

test('the days are there before they are turned to, and midnight takes none away', async () => {
  await open({ id: 'mei' });
  // One request for each day from 30 December to 3 January.
  expect(mockSearch).toHaveBeenCalledTimes(5);
  expect(screen.getByText('On the 1')).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: /2027-01-01/, selected: true })).toBeOnTheScreen();

  // The clock now stands at about 00:00:02 on 2 January. The days run from 31 December to 4
  // January; only the last is new, which makes the sixth request.
  await act(() => jest.advanceTimersByTimeAsync(62_000));
  expect(screen.getByRole('button', { name: 'home:dailyGuidance.today 2027-01-02' })).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: /2027-01-01/, selected: true })).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: /2027-01-04/ })).toBeOnTheScreen();
  expect(mockSearch).toHaveBeenCalledTimes(6);

  // The chat finds all that it needs to ask by itself.
  useAgentsStore.getState().updateListData([{ id: 'quilmar' }]);
  fireEvent.press(screen.getByRole('button', { name: 'home:dailyGuidance.askQuilmar' }));
  // The date is that of the chosen day, 1 January, though today is already the 2nd.
  expect(useAgentsStore.getState().agentChatUserId).toMatchObject({
    id: 'quilmar',
    source: 'daily_guidance',
    newChat: true,
    dailyGuidance: { profileId: 'mei', date: { year: 2027, month: 1, day: 1 } },
  });
  expect(mockRouter.push).toHaveBeenLastCalledWith('/ai/reports/agentChat');
});

test('what went wrong is said, and so is why there is no guidance', async () => {
  mockSearch.mockRejectedValue({ code: 'NETWORK_ERROR' });
  await open({ id: 'offline' });
  expect(screen.getByText('home:dailyGuidance.loadFailed')).toBeOnTheScreen();
  mockSearch.mockResolvedValue({ code: 1, data: { wisdom: 'At last' } });
  // Coming back to the app is enough to ask again after a failure.
  act(() => playAppStateChange());
  await settle();
  expect(screen.getByText('At last')).toBeOnTheScreen();
  // A screen left mounted would also react to the app state changes that follow.
  screen.unmount();

  jest.spyOn(console, 'log').mockImplementation();
  const search = jest.mocked(searchProfiles).mockRejectedValueOnce({ code: 'NETWORK_ERROR' });
  useMainProfileStore.setState({ mainProfile: null });
  render(<DailyGuidanceScreen />, { wrapper: PhoneScreen });
  await settle();
  // A search that never ends holds the screen in its second attempt, where the failure of the
  // first must no longer be shown.
  search.mockReturnValue(new Promise(() => {}));
  act(() => playAppStateChange());
  await settle();
  expect(screen.queryByText('home:dailyGuidance.loadFailed')).toBeNull();
  screen.unmount();

  const toast = jest.spyOn(ToastManager, 'show');
  // Clears the count of calls but keeps the answer set above.
  mockSearch.mockClear();
  await open({ id: 'unborn', solarTime: { year: 2027, month: 1, day: 2 } });
  // Born on 2 January: of the five days only the 2nd and the 3rd are asked for.
  expect(mockSearch).toHaveBeenCalledTimes(2);
  expect(screen.getAllByText('home:dailyGuidance.futureBirthTitle').length).toBeGreaterThan(0);
  // The button is announced as disabled but still takes the press, and a toast gives the reason.
  fireEvent.press(screen.getByRole('button', { name: 'home:dailyGuidance.askQuilmar' }));
  expect(toast).toHaveBeenLastCalledWith('home:dailyGuidance.futureBirthMessage');
});

test('who deletes the last profile on a screen above is not moved from there, but on the way back', async () => {
  const home = jest.spyOn(router, 'dismissTo');
  // An empty result, so no other profile can take the place of the deleted one.
  const none = { code: 1, data: { results: [] } } as never;
  jest.mocked(searchProfiles).mockResolvedValue(none);
  await open({ id: 'mei' });
  // Stands for another screen lying above this one.
  mockIsFocused = false;
  act(() => useMainProfileStore.setState({ mainProfile: null }));
  await settle();
  expect(home).not.toHaveBeenCalled();
  mockIsFocused = true;
  // Changing the variable renders nothing by itself, so the way back needs this call.
  screen.rerender(<DailyGuidanceScreen />);
  await settle();
  expect(home).toHaveBeenCalledWith('/(home)/(tabs)');
});
