import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { router } from '@/platform/router';
import { PhoneScreen } from '@/testing/PhoneScreen';
import ToastManager from '@/ui/overlay/ToastManager';
import { useVerifyCode } from './useVerifyCodeStore';
import VerifyCodeScreen from './VerifyCodeScreen';

jest.mock('expo-router', () => ({ useNavigation: () => null, useRouter: () => null }));

const show = () => render(<VerifyCodeScreen />, { wrapper: PhoneScreen });
const field = () => screen.getByLabelText('me:login.codePlaceholder');
const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

beforeEach(() => {
  jest.useFakeTimers();
  useVerifyCode.getState().updateAccount('+8613800138000');
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(ToastManager, 'show');
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('the last digit submits, and after a refusal people can type again', async () => {
  const answers: ((answer: boolean | Promise<boolean>) => void)[] = [];
  const onSubmit = jest.fn(() => new Promise<boolean>((resolve) => answers.push(resolve)));
  useVerifyCode.getState().updateOnSubmit(onSubmit);
  show();
  fireEvent.changeText(field(), '12-34 5');
  expect(onSubmit).not.toHaveBeenCalled();
  // Both before the screen is drawn anew.
  act(() => {
    fireEvent.changeText(field(), '12-34 5678');
    fireEvent.changeText(field(), '999999');
  });
  expect(onSubmit.mock.calls).toEqual([['123456']]);

  answers[0]!(Promise.reject(new Error('no network')));
  await wait(0);
  expect(field().props.value).toBe('');
  expect(ToastManager.show).not.toHaveBeenCalled();
  await wait(1000);
  expect(jest.mocked(ToastManager.show).mock.calls).toEqual([['me:verifyCode.toast.error']]);

  fireEvent.changeText(field(), '654321');
  answers[1]!(true);
  await wait(1000);
  expect(onSubmit).toHaveBeenLastCalledWith('654321');
  expect(ToastManager.show).toHaveBeenCalledTimes(1);
});

test('another code can be had after a minute, and at once when it could not be sent', async () => {
  const onResend = jest.fn().mockRejectedValueOnce(new Error('429')).mockResolvedValue(undefined);
  useVerifyCode.getState().updateOnResend(onResend);
  show();
  const resend = () => screen.queryByRole('button', { name: 'me:verifyCode.resend' });
  await wait(59_000);
  expect(resend()).toBeNull();
  await wait(1000);
  for (const sent of [1, 2]) {
    fireEvent.press(resend()!);
    await wait(0);
    expect(onResend).toHaveBeenCalledTimes(sent);
  }
  expect(resend()).toBeNull();
});

test('a screen that has lost what the code was for leads back to where one is sent', () => {
  jest.spyOn(router, 'dismissTo');
  useVerifyCode.getState().updateAccount('');
  show();
  expect(router.dismissTo).toHaveBeenCalledWith('/me/settings/deleteAccount');
  expect(screen.queryByLabelText('me:login.codePlaceholder')).toBeNull();
});
