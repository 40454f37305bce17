/*
 * Runs the dashboard's hooks together inside a small router with a home screen and a dashboard,
 * with three API calls mocked and the stores used as they are. A test sets up a store or the
 * mocked answers, opens an address, lets fake time pass and then reads the one text on the screen,
 * or the store. The stores outlive a test, so the dashboard's store is cleared and the draft
 * filled anew before each one.
 */
import { act } from '@testing-library/react-native';
import { router, Stack, useLocalSearchParams } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { AuthContext, type AuthContextValue } from '@/auth/AuthContext';
import { tryEverythingAgain } from '@/core/util/listenForReturn';
import { backButton } from '@/platform/backButton';
import { createProfile } from '@/profiles/api/createProfile';
import { getProfileDetails } from '@/profiles/api/getProfileDetails';
import { changeKnown } from '@/profiles/knownProfiles';
import type { Profile } from '@/profiles/types';
import { useOnboardingProfileDraftStore } from '@/profiles/useOnboardingProfileDraftStore';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import { answerByHand } from '@/testing/answerByHand';
import { searchReports } from '../reports/api/searchReports';
import { useOnboardingProfile } from './useOnboardingProfile';
import { useProfilePage, useShownProfile } from './useShownProfile';

jest.mock('@/profiles/api/createProfile');
jest.mock('@/profiles/api/getProfileDetails');
jest.mock('../reports/api/searchReports');

const solarTime = { year: 1990, month: 5, day: 17 };
const profile = (id: string): Profile => ({ id, nickname: `name of ${id}`, gender: 1, solarTime });
const auth = { isLoading: false, isAuthenticated: true } as AuthContextValue; // all that is read here
const store = () => useProfilesDashboard.getState();

function Dashboard() {
  const { from } = useLocalSearchParams<{ from?: string }>();
  const { isCreating, leave } = useOnboardingProfile({ from, isEmbedded: false });
  const profileId = useProfilesDashboard((state) => state.profileUserId.id);
  const { details, isLoading, hasFailed } = useShownProfile(useProfilePage(leave, profileId), {
    ...{ profileId, isEmbedded: false, isVisible: true, isWaiting: isCreating },
    ...{ tab: 'basicInfo', subTab: '' },
  });
  // Details win over the other states, so a known chart keeps its name on the screen while it is
  // read anew or after that has failed.
  return <Text>{details?.nickname ?? (isLoading ? 'loading' : hasFailed && 'retry')}</Text>;
}

async function open(address: string) {
  const screen = renderRouter(
    {
      _layout: () => (
        <AuthContext value={auth}>
          <Stack />
        </AuthContext>
      ),
      '(home)/(tabs)/index': () => <Text>home</Text>,
      dashboard: Dashboard,
    },
    { initialUrl: address },
  );
  await settle();
  return screen;
}
/**
 * Moves the fake clock by 100 ms and lets promises run in between. Inside `act`, so what the
 * mocked answers change is rendered before a test looks.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(100));

beforeEach(() => {
  jest.useFakeTimers();
  for (const level of ['log', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  // Answers with the profile that was asked for, so the text tells whose details were loaded:
  // asking for "b" shows "name of b".
  jest
    .mocked(getProfileDetails)
    .mockImplementation(async ({ profileId }) => ({ code: 1, data: profile(profileId) }));
  jest.mocked(searchReports).mockResolvedValue({ code: 1, data: { results: [] } });
  store().clearAllData();
  const entered = { dateKind: 'solar', ...solarTime, location: '', nickname: 'Luna', gender: '女' } as const;
  // Set for each test because a successful creation clears the draft. Only an address with
  // `from=onboarding` has it claimed.
  useOnboardingProfileDraftStore.getState().setDraft(entered);
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('the first profile is made once and shown, the way back leads home, and other screens may show another', async () => {
  jest.mocked(createProfile).mockResolvedValue({ code: 1, data: profile('new') });
  const screen = await open('/dashboard?from=onboarding');
  screen.getByText('name of new');
  // The creation stores the draft's "Luna", so this name can only come from the details that were
  // read afterwards.
  expect(store().profileUserId.nickname).toBe('name of new');

  // No time passes before the next look: the former profile's name has to be gone at once, not
  // only when the new details are there.
  act(() => store().updateProfileUserId({ id: 'b' }));
  screen.getByText('loading');
  await settle();
  screen.getByText('name of b');
  expect(createProfile).toHaveBeenCalledTimes(1);

  act(() => void backButton.press());
  await settle();
  screen.getByText('home');
  // Home replaces the dashboard instead of being pushed onto it, so no way leads back into the
  // onboarding.
  expect(router.canGoBack()).toBe(false);
});

test('a first profile that is made late leaves people with whom they have gone on to', async () => {
  // Holds the answer back until `server.answer`, so the dashboard can be left while the profile is
  // still being made.
  const server = answerByHand<Parameters<typeof createProfile>, Awaited<ReturnType<typeof createProfile>>>();
  jest.mocked(createProfile).mockImplementation(server.call);
  await open('/dashboard?from=onboarding');
  act(() => void backButton.press());
  await settle();
  // This address has no `from`, so the second dashboard makes no profile of its own.
  act(() => {
    store().updateProfileUserId({ id: 'b' });
    router.push('/dashboard');
  });
  await act(async () => server.answer({ code: 1, data: profile('new') }));
  expect(store().profileUserId.id).toBe('b');
});

test('reports that couldn’t be had are asked for when the network returns, once for all tabs', async () => {
  // The reset also drops earlier calls, so the count below starts here: one refused on opening,
  // one on the first return, none on the second, which makes two.
  jest.mocked(searchReports).mockReset().mockRejectedValueOnce({ message: 'offline' });
  store().updateProfileUserId({ id: 'a' });
  await open('/dashboard');
  jest.mocked(searchReports).mockResolvedValue({ code: 1, data: { results: [] } });
  for (let returns = 0; returns < 2; returns++) {
    act(tryEverythingAgain);
    await settle();
  }
  expect(searchReports).toHaveBeenCalledTimes(2);
});

test('a chart that was known is read anew once there is a network, with its newest name alone', async () => {
  changeKnown('a', profile('a'));
  jest.mocked(searchReports).mockClear();
  // Only the first reading fails, so "name of a" on the screen has to come from what was known
  // before.
  jest.mocked(getProfileDetails).mockRejectedValueOnce({ message: 'offline' });
  store().updateProfileUserId({ id: 'a', nickname: 'of the list' });
  const screen = await open('/dashboard');
  screen.getByText('name of a');
  // What was known is shown but doesn't rename the profile in the store; only a fresh answer does
  // that.
  expect(store().profileUserId.nickname).toBe('of the list');

  jest.mocked(getProfileDetails).mockResolvedValue({ code: 1, data: { ...profile('a'), nickname: 'new' } });
  act(tryEverythingAgain);
  await settle();
  screen.getByText('new');
  expect(store().profileUserId.nickname).toBe('new');
  // Nobody who reads a report is taken out of it.
  expect(searchReports).toHaveBeenCalledTimes(1);
});

test('without a profile there is nothing to show but the home screen', async () => {
  // Refuses every call, since an unanswered creation is tried a second time before it counts as
  // failed and the dashboard is left.
  jest.mocked(createProfile).mockRejectedValue({ message: 'offline', status: 0 });
  (await open('/dashboard?from=onboarding')).getByText('home');
});
