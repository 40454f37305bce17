import 'react-native-gesture-handler/jestSetup';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import * as mockReact from 'react';
import type { EffectCallback, ReactNode } from 'react';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import { playAppStateChange } from '@/platform/appState';
import { backButton } from '@/platform/backButton';
import { answerByHand } from '@/testing/answerByHand';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { AppModalProvider } from '@/ui/overlay/AppModalProvider';
import { deleteProfiles } from '../api/deleteProfiles';
import { getProfileDetails } from '../api/getProfileDetails';
import { searchProfiles } from '../api/searchProfiles';
import { setDefaultProfile } from '../api/setDefaultProfile';
import type { Profile } from '../types';
import { useProfilesByUserStore } from '../useProfilesByUserStore';
import AITab from './AITab';
import SwitchProfileModal, { type SwitchProfileModalProps } from './SwitchProfileModal';

jest.mock('expo-router', () => ({
  useFocusEffect: (effect: EffectCallback) => mockReact.useEffect(effect, [effect]),
  useIsFocused: () => true,
  useNavigation: () => mockNavigation,
  useRouter: () => mockNavigation,
}));
const mockNavigation = { setOptions: () => {}, canGoBack: () => true, goBack: jest.fn(), push: jest.fn() };
jest.mock('../api/searchProfiles');
jest.mock('../api/deleteProfiles');
jest.mock('../api/setDefaultProfile');
jest.mock('../api/getProfileDetails');

const profile = (nickname: string, isDefault = false): Profile => ({
  ...{ id: nickname, isDefault, nickname, gender: 1 },
  solarTime: { year: 1990, month: 1, day: 1 },
});
const people = [profile('Mei', true), profile('Jun'), profile('Lu')];
const answer = { code: 1, data: { results: people, pagination: { offset: 0, limit: 20, total: 3 } } };

async function show(screenOrDialog: ReactNode) {
  render(<AppModalProvider>{screenOrDialog}</AppModalProvider>, { wrapper: PhoneScreen });
  await act(async () => {});
}
const press = async (role: 'button' | 'checkbox', name: string | RegExp) => {
  fireEvent.press(screen.getByRole(role, { name }));
  await act(async () => jest.advanceTimersByTime(1000));
};

beforeEach(async () => {
  jest.clearAllMocks();
  jest.useFakeTimers();
  jest.spyOn(console, 'log').mockImplementation();
  jest.mocked(searchProfiles).mockResolvedValue(answer);
  useProfilesByUserStore.getState().clearUserProfiles();
  await useAuthStore.getState().setTokens('token', '', '{}');
  await useUserStore.getState().setUserInfo({ id: 'me' });
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('without a sign-in there is a hint instead of a list, and nothing is asked for', async () => {
  await useAuthStore.getState().clearAuthState();
  await show(<AITab />);
  expect(screen.getByText('main:saveHint')).toBeTruthy();
  expect(searchProfiles).not.toHaveBeenCalled();
});

test('nobody who keeps profiles reads that there are none, only because nobody answered', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  jest.mocked(searchProfiles).mockRejectedValue({ message: 'offline' });
  await show(<AITab />);
  expect(screen.getByText('relationship_match:states.error')).toBeTruthy();
  expect(screen.queryByText('main:empty')).toBeNull();

  jest.mocked(searchProfiles).mockClear();
  await act(async () => void fireEvent.press(screen.getByRole('button', { name: 'global:info.retry' })));
  expect(searchProfiles).toHaveBeenCalled();

  // Whoever comes back to the app needn't press anything.
  jest.mocked(searchProfiles).mockResolvedValue(answer);
  await act(async () => playAppStateChange());
  expect(screen.getByRole('button', { name: /^Jun/ })).toBeTruthy();
});

test('the console doesn’t learn for whom people search', async () => {
  await show(<AITab />);
  fireEvent.changeText(screen.getByLabelText('main:search.placeholder'), 'Olivia');
  await act(async () => jest.advanceTimersByTime(1000));
  expect(JSON.stringify(jest.mocked(searchProfiles).mock.lastCall)).toContain('Olivia');
  expect(JSON.stringify(jest.mocked(console.log).mock.calls)).not.toContain('Olivia');
});

test('many profiles are ticked and deleted, and a failure loses no tick', async () => {
  await show(<AITab />);
  const startDeleting = () => act(() => useProfilesByUserStore.getState().updateTool('delete'));
  const ticked = () => useProfilesByUserStore.getState().checkDeleteData.map(({ id }) => id);
  const isDeleting = () => screen.queryByRole('button', { name: 'main:done' }) !== null;
  startDeleting();
  await press('checkbox', /^Lu/);
  await press('checkbox', /^Jun/);

  // The way back takes away the bar and keeps the ticks; the back button of the header drops them.
  act(() => void backButton.press());
  expect([isDeleting(), ticked()]).toEqual([false, ['Lu', 'Jun']]);
  startDeleting();
  fireEvent.press(screen.getByRole('button', { name: 'global:buttons.back' }), { nativeEvent: {} });
  expect([isDeleting(), ticked()]).toEqual([false, []]);

  startDeleting();
  await press('checkbox', 'main:allSelect');
  await press('checkbox', /^Mei/);
  jest.mocked(deleteProfiles).mockRejectedValueOnce({ message: 'offline' });
  jest.spyOn(console, 'error').mockImplementation();
  await press('button', 'main:delete');
  await press('button', 'global:buttons.confirm');
  expect([isDeleting(), ticked()]).toEqual([true, ['Jun', 'Lu']]);

  jest.mocked(deleteProfiles).mockResolvedValueOnce({ code: 1, data: { result: true } });
  await press('button', 'main:delete');
  await press('button', 'global:buttons.confirm');
  expect(deleteProfiles).toHaveBeenLastCalledWith({ id: { $in: ['Jun', 'Lu'] } });
  expect([isDeleting(), ticked()]).toEqual([false, []]);
  expect(screen.getAllByRole('button', { name: /birthTime/ })).toHaveLength(1);
});

test('what is ticked while others are still being deleted stays ticked', async () => {
  const server = answerByHand<
    Parameters<typeof deleteProfiles>,
    Awaited<ReturnType<typeof deleteProfiles>>
  >();
  jest.mocked(deleteProfiles).mockImplementationOnce(server.call);
  await show(<AITab />);
  act(() => useProfilesByUserStore.getState().updateTool('delete'));
  await press('checkbox', /^Lu/);
  await press('button', 'main:delete');
  await press('button', 'global:buttons.confirm');
  await press('checkbox', /^Jun/);
  await act(async () => server.answer({ code: 1, data: { result: true } }));
  const { tool, checkDeleteData } = useProfilesByUserStore.getState();
  expect([tool, checkDeleteData]).toEqual(['delete', [people[1]]]);
});

describe('the dialog', () => {
  const reported = { onClose: jest.fn(), onProfileSelected: jest.fn(), onProfilesSelected: jest.fn() };
  const open = (props: Partial<SwitchProfileModalProps> = {}) =>
    show(<SwitchProfileModal visible {...reported} {...props} />);

  test('lets no more profiles be chosen than its limit', async () => {
    await open({ multiSelect: true, maxSelect: 2.7, defaultSelectedProfiles: people });
    const isDisabled = (name: RegExp) =>
      screen.getByRole('checkbox', { name }).props.accessibilityState.disabled === true;
    expect([isDisabled(/^Jun/), isDisabled(/^Lu/)]).toEqual([false, true]);
    await press('checkbox', /^Mei/);
    await press('checkbox', /^Lu/);
    await press('button', 'home:confirmSelect');
    expect(reported.onProfilesSelected).toHaveBeenCalledWith([people[1], people[2]]);
    expect(reported.onClose).toHaveBeenCalledTimes(1);
  });

  test('makes the chosen profile the default one first, and stays open when the server refuses', async () => {
    jest.spyOn(console, 'error').mockImplementation();
    await open();
    jest.mocked(setDefaultProfile).mockResolvedValueOnce({ code: 0, data: null });
    await press('button', /^Jun/);
    expect([reported.onProfileSelected, reported.onClose].map(({ mock }) => mock.calls)).toEqual([[], []]);

    jest.mocked(setDefaultProfile).mockResolvedValueOnce({ code: 1, data: null });
    jest.mocked(getProfileDetails).mockRejectedValueOnce({ message: 'offline' });
    await press('button', /^Jun/);
    expect(reported.onProfileSelected).toHaveBeenCalledWith({ ...people[1], isDefault: true });
    expect(reported.onClose).toHaveBeenCalledTimes(1);
  });

  test('gives nobody the profile that the last user had begun to choose', async () => {
    jest.spyOn(console, 'error').mockImplementation();
    await open();
    jest.mocked(setDefaultProfile).mockResolvedValueOnce({ code: 1, data: null });
    jest.mocked(getProfileDetails).mockImplementationOnce(async () => {
      await useAuthStore.getState().clearAuthState();
      throw { message: 'sign_out', code: 'CANCELLED' };
    });
    await press('button', /^Jun/);
    expect(reported.onProfileSelected).not.toHaveBeenCalled();
  });

  test('forgets its list with its user', async () => {
    await open();
    expect(screen.getByRole('button', { name: /^Jun/ })).toBeTruthy();
    jest.mocked(searchProfiles).mockReturnValue(new Promise(() => {}));
    await act(() => useUserStore.getState().setUserInfo({ id: 'somebody else' }));
    expect(screen.queryByRole('button', { name: /^Jun/ })).toBeNull();
  });

  test('forgets its list with a user whose record never came', async () => {
    await useUserStore.getState().clearUserInfo();
    await open();
    expect(screen.getByRole('button', { name: /^Jun/ })).toBeTruthy();
    jest.mocked(searchProfiles).mockReturnValue(new Promise(() => {}));
    await act(() => useAuthStore.getState().clearAuthState());
    await act(() => useAuthStore.getState().setTokens('token of another', '', '{}'));
    expect(screen.queryByRole('button', { name: /^Jun/ })).toBeNull();
  });

  test('asks for nothing without a sign-in, and leads nowhere', async () => {
    await useAuthStore.getState().clearAuthState();
    await open();
    expect(screen.getByText('main:saveHint')).toBeTruthy();
    expect(screen.queryAllByRole('button')).toEqual([]);
    expect(searchProfiles).not.toHaveBeenCalled();
  });
});
