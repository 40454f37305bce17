/*
 * Drives the profile screen, the feedback form and the invitation screen through presses and
 * typing, and checks what shows, what is sent and where it leads. The session stores and providers
 * run unmocked, while navigation, the requests and the sign-out are replaced. Time moves only when
 * a test advances it, so each wait is written out. Stores and stored settings outlive a test,
 * which is why they are emptied before each one.
 */
import 'react-native-gesture-handler/jestSetup';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import * as mockReact from 'react';
import type { EffectCallback, ReactNode } from 'react';
import { AuthProvider } from '@/auth/AuthContext';
import { signOut } from '@/auth/session/signOut';
import { createFeedback } from '@/chat/engine/api/feedback';
import { getUserMemory } from '@/chat/engine/api/userMemory';
import { bindInvitedCode, getUserInfo } from '@/core/session/getUserInfo';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import { keyValue } from '@/platform/keyValue';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { AppModalProvider } from '@/ui/overlay/AppModalProvider';
import ToastManager from '@/ui/overlay/ToastManager';
import { FeedbackForm } from './feedback/FeedbackForm';
import InviteScreen from './invite/InviteScreen';
import MeScreen from './MeScreen';

jest.mock('expo-router', () => ({
  // Stands in for focus: the effect runs on mounting and whenever its callback changes. Names in a
  // mock factory need the "mock" prefix, because jest lifts the factory above the imports.
  useFocusEffect: (effect: EffectCallback) => mockReact.useEffect(effect, [effect]),
  useNavigation: () => mockNavigation,
  useRouter: () => mockNavigation,
}));
/**
 * Defined after the factory that uses it, which works because the hooks read it only when they are
 * called.
 */
const mockNavigation = {
  canGoBack: () => true,
  isFocused: jest.fn(),
  push: jest.fn(),
  replace: jest.fn(),
  reset: jest.fn(),
};
jest.mock('@/updates/useVersionCheck', () => ({ useAppUpdateAvailability: () => ({ hasUpdate: false }) }));
jest.mock('@/core/session/getUserInfo');
jest.mock('@/chat/engine/api/userMemory');
jest.mock('@/chat/engine/api/feedback');
jest.mock('@/auth/session/signOut');

/**
 * The profile shows this address masked, as "mei@****.com", until its owner unmasks it.
 */
const mei = { id: 'mei', phone: '+8613800000001', email: 'mei@example.com' };
const jun = { id: 'jun', email: 'jun@example.com' };

/**
 * Moves no time, but lets settled promises go on and the renders they cause finish.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(0));
async function show(content: ReactNode) {
  render(
    <AuthProvider>
      <AppModalProvider>{content}</AppModalProvider>
    </AuthProvider>,
    { wrapper: PhoneScreen },
  );
  await settle();
}
/**
 * Takes the last match, so that a dialog's button wins over one of the same name rendered before
 * it. With no match the query itself throws.
 */
const button = (name: string | RegExp) => screen.getAllByRole('button', { name }).at(-1)!;
const press = async (name: string | RegExp) => {
  fireEvent.press(button(name));
  await settle();
};
/**
 * Also used with a screen already mounted, hence the act around the changes to the stores.
 */
const signInAs = (user: typeof jun) =>
  act(async () => {
    await useAuthStore.getState().setTokens('token', '', '{}');
    await useUserStore.getState().setUserInfo(user);
  });
const emptyStores = async () => {
  await useAuthStore.getState().clearAuthState();
  await useUserStore.getState().clearUserInfo();
};

beforeEach(async () => {
  // Forgets the calls of earlier tests. The default replies are set again below.
  jest.clearAllMocks();
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  jest.spyOn(ToastManager, 'show');
  jest.mocked(getUserMemory).mockResolvedValue({ disabled: false, memory: ['a', 'b'] });
  // The record never loads by itself, so the user on the screen is the one a test signed in.
  jest.mocked(getUserInfo).mockRejectedValue({ code: 'NETWORK_ERROR' });
  mockNavigation.isFocused.mockReturnValue(true);
  // The choice is stored for each user, and would carry over into the next test.
  await Promise.all([mei, jun].map(({ id }) => keyValue.remove(`account_visibility:${id}`)));
  await emptyStores();
});
afterEach(() => jest.restoreAllMocks());

test('guests find what needs no account, and nothing is asked for them', async () => {
  await show(<MeScreen />);
  // A label can have a status after a comma, which is cut off before comparing.
  const rows = screen.getAllByRole('button').map(({ props }) => String(props.accessibilityLabel));
  expect(rows.filter((row) => row.startsWith('me:')).map((row) => row.split(',')[0])).toEqual([
    'me:menu.languageSelection',
    'me:menu.accountSettings',
    'me:menu.aboutUs',
  ]);
  expect(getUserMemory).not.toHaveBeenCalled();
  expect(getUserInfo).not.toHaveBeenCalled();
});

test('each user decides whether the whole address shows, and a press beats what is still being read', async () => {
  // Jun chose to show the address earlier, while nothing is stored for Mei, who therefore starts
  // masked.
  await keyValue.set('account_visibility:jun', 'true');
  await signInAs(mei);
  await show(<MeScreen />);
  expect(screen.getByText('mei@****.com')).toBeTruthy();
  await press('me:profile.showAccount');
  expect(screen.getByText('mei@example.com')).toBeTruthy();
  expect(await keyValue.get('account_visibility:mei')).toBe('true');

  // A placeholder until the promise below puts its own resolve here, which happens as soon as it
  // is constructed.
  let answer = (_: string) => {};
  // Holds back the next read, so that Jun can press before the stored choice is known.
  jest.spyOn(keyValue, 'get').mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  await signInAs(jun);
  expect(screen.getByText('jun@****.com')).toBeTruthy();
  // Two presses end at hidden, the opposite of the stored "true". If the late read won, the whole
  // address would show.
  await press('me:profile.showAccount');
  await press('me:profile.hideAccount');
  answer('true');
  await settle();
  expect(screen.getByText('jun@****.com')).toBeTruthy();
});

test('what the agents remember is asked for until it is known', async () => {
  // Only the first request fails. Later ones get the two memories set before each test.
  jest.mocked(getUserMemory).mockRejectedValueOnce({ code: 'NETWORK_ERROR' });
  await signInAs(mei);
  await show(<MeScreen />);
  // The plain label, without a status: the name has to match as a whole.
  expect(button('me:menu.memory')).toBeTruthy();
  // Long enough for the screen to ask again without a press.
  await act(() => jest.advanceTimersByTimeAsync(5000));
  expect(button('me:menu.memory, me:memory.menuStatus.enabledWithCount')).toBeTruthy();
});

test('the account stays on the screen until the sign-out is over', async () => {
  await signInAs(mei);
  await show(<MeScreen />);
  expect(button('me:menu.memory, me:memory.menuStatus.enabledWithCount')).toBeTruthy();
  let finish = () => {};
  // Empties the stores first and then hangs, to hold the moment in which the session is gone but
  // the sign-out isn't over.
  jest.mocked(signOut).mockImplementationOnce(async () => {
    await emptyStores();
    await new Promise<void>((resolve) => (finish = resolve));
  });
  await press('me:logout');
  await press('me:logoutConfirm.confirm');
  // The stores are empty by now, so what shows has to come from what the screen kept.
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(screen.getByText('mei@****.com')).toBeTruthy();
  expect(button('me:menu.memory, me:memory.menuStatus.enabledWithCount')).toBeTruthy();
  expect(button('me:logout').props.accessibilityState).toMatchObject({ disabled: true, busy: true });
  expect(mockNavigation.reset).not.toHaveBeenCalled();
  // Only now may the navigation be reset, and the whole history is replaced by the introduction.
  finish();
  await settle();
  expect(mockNavigation.reset).toHaveBeenCalledWith({
    index: 0,
    routes: [{ name: 'onboarding/index', params: { step: 'intro' } }],
  });
});

test.each([
  ['before it did anything', false],
  ['with the session already closed', true],
])('a sign-out that fails %s', async (_, isClosed) => {
  await signInAs(mei);
  await show(<MeScreen />);
  // Both cases throw, and differ in whether the session was closed before that.
  jest.mocked(signOut).mockImplementationOnce(async () => {
    if (isClosed) await emptyStores();
    throw new Error('keychain');
  });
  await press('me:logout');
  await press('me:logoutConfirm.confirm');
  expect(ToastManager.show).toHaveBeenCalledWith('me:memory.toast.failed');
  // With the session closed there is no account to return to, so the user is led out despite the
  // failure. Otherwise the screen stays as it was.
  expect(mockNavigation.reset).toHaveBeenCalledTimes(isClosed ? 1 : 0);
  expect(screen.queryByText('mei@****.com') === null).toBe(isClosed);
});

test('feedback goes out tidy, with the address people leave in it, and leads on only who is still there', async () => {
  await signInAs(mei);
  await show(<FeedbackForm />);
  const [message, contact] = ['me:feedback.inputPlaceholder', 'me:feedback.contactPlaceholder'];
  const value = (name: string) => screen.getByLabelText(name).props.value as string;
  const type = (name: string, text: string) => fireEvent.changeText(screen.getByLabelText(name), text);
  // Takes the reply as a promise, then gives the form a second to deal with it.
  const submit = async (answer: ReturnType<typeof createFeedback>) => {
    jest.mocked(createFeedback).mockReturnValueOnce(answer);
    await press('me:feedback.submit');
    await act(() => jest.advanceTimersByTimeAsync(1000));
  };
  // A reply with code 1 can still say that nothing was stored: the result decides.
  const stored = (result: boolean) =>
    Promise.resolve({ code: 1, data: { result }, errorMessage: '', message: '' });

  // Blanks and line breaks alone don't count as a message. The contact is filled in from the
  // account.
  type(message, ' \n');
  expect(button('me:feedback.submit').props.accessibilityState).toMatchObject({ disabled: true });
  expect(value(contact)).toBe(mei.email);

  type(message, ' Hello ');
  // Neither failure may cost people their text: it is still there afterwards, with its blanks.
  await submit(stored(false));
  await submit(Promise.reject({ code: 'NETWORK_ERROR' }));
  expect(value(message)).toBe(' Hello ');
  expect(ToastManager.show).toHaveBeenLastCalledWith('global:feedback.error');

  // Clearing the contact is a choice as well. A blank is typed so that a change of user can be
  // seen not to fill in the new address.
  type(contact, ' ');
  await signInAs(jun);
  expect(value(contact)).toBe(' ');
  await submit(stored(true));
  // The message is trimmed, and the blank contact isn't sent.
  expect(createFeedback).toHaveBeenLastCalledWith({ text: 'Hello' });
  expect(value(message)).toBe('');
  expect(mockNavigation.push).toHaveBeenCalledTimes(1);

  type(message, 'More');
  // As if the user had left before the answer came: success is still told, but no second screen is
  // pushed.
  mockNavigation.isFocused.mockReturnValue(false);
  await submit(stored(true));
  expect(ToastManager.show).toHaveBeenLastCalledWith('global:feedback.success');
  expect(mockNavigation.push).toHaveBeenCalledTimes(1);
});

test('a friend’s code is told about once its dialog has gone, and guests sign in first', async () => {
  await show(<InviteScreen />);
  // A guest's press opens no dialog, but leads to the login and remembers the way back.
  await press('gift:inputInviteCode');
  expect(mockNavigation.push).toHaveBeenCalledWith('/(auth)/login');
  expect(useAuthStore.getState().loginRedirectBackURL).toBe('/me/invite');

  await signInAs(mei);
  await press('gift:inputInviteCode');
  const field = () => screen.queryByLabelText('gift:inviteCodePlaceholder');
  // Blanks trim to nothing, so confirming sends no request.
  fireEvent.changeText(field()!, '  ');
  await press('global:buttons.confirm');
  expect(bindInvitedCode).not.toHaveBeenCalled();

  let refuse = (_: object) => {};
  // Keeps the request open, to look at the dialog before there is an answer.
  jest.mocked(bindInvitedCode).mockReturnValueOnce(new Promise((_, reject) => (refuse = reject)));
  fireEvent.changeText(field()!, ' ab c ');
  await press('global:buttons.confirm');
  // Only the ends are trimmed: the blank inside the code stays.
  expect(bindInvitedCode).toHaveBeenCalledWith({ inviteCode: 'ab c' });
  // The dialog is still open and its field already empty.
  expect(field()?.props.value).toBe('');
  refuse({ status: 200, data: { code: 409 } });
  await settle();
  // The answer is in and the dialog told to close, but the toast waits for the 350 ms that follow.
  expect(ToastManager.show).not.toHaveBeenCalled();
  await act(() => jest.advanceTimersByTimeAsync(350));
  expect(ToastManager.show).toHaveBeenCalledWith('gift:onlyOneInviteCode');
});

test('with another code under way the first answer closes the dialog, and each one is told', async () => {
  await signInAs(mei);
  await show(<InviteScreen />);
  await press('gift:inputInviteCode');
  const field = () => screen.queryByLabelText('gift:inviteCodePlaceholder');
  // The replies are queued in order, so the first function answers "ab" and the second "cd".
  const answers = ['ab', 'cd'].map(() => {
    let refuse = (_: object) => {};
    jest.mocked(bindInvitedCode).mockReturnValueOnce(new Promise((_, reject) => (refuse = reject)));
    return (code: number) => refuse({ status: 200, data: { code } });
  });
  // Both codes go out from the same opening, the second while the first has no answer.
  for (const code of ['ab', 'cd']) {
    fireEvent.changeText(field()!, code);
    await press('global:buttons.confirm');
    await act(() => jest.advanceTimersByTimeAsync(700));
  }
  // The first answer closes the dialog. The second finds it closed, must not bring it back, and
  // still gets its toast.
  for (const [index, code] of [400, 409].entries()) {
    answers[index]!(code);
    await act(() => jest.advanceTimersByTimeAsync(1000));
    expect(field()).toBeNull();
  }
  // Each call has one argument, so flattening gives the texts in the order they were shown.
  expect(jest.mocked(ToastManager.show).mock.calls.flat()).toEqual([
    'gift:invalidInviteCode',
    'gift:onlyOneInviteCode',
  ]);
});
