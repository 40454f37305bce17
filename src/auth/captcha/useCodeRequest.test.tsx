import { act, renderHook } from '@testing-library/react-native';
import { CAPTCHA_CONFIG } from '@/core/config/ApiConfig';
import { PhoneScreen } from '@/testing/PhoneScreen';
import ToastManager from '@/ui/overlay/ToastManager';
import { postSendEmailCodeResponse, postSendSmsCodeResponse, type VerificationPurpose } from '../api/auth';
import { useCodeRequest, type VerifyTarget } from './useCodeRequest';

jest.mock('../api/auth');
const post = { sms: jest.mocked(postSendSmsCodeResponse), email: jest.mocked(postSendEmailCodeResponse) };

const phone: VerifyTarget = { type: 'sms', value: '+8613800138000' };
const address: VerifyTarget = { type: 'email', value: 'me@example.com' };

const start = (purpose: VerificationPurpose = 'LOGIN') => {
  const { result } = renderHook(() => useCodeRequest(purpose, ''), { wrapper: PhoneScreen });
  return result;
};
const toast = () => ToastManager.current?.message;

beforeEach(() => {
  jest.useFakeTimers();
  Object.assign(CAPTCHA_CONFIG, { PREFIX: 'prefix', SCENE_ID: 'scene' });
});
afterEach(() => jest.useRealTimers());

test('the button leads from the captcha through the sending and the wait to the next code', async () => {
  post.sms.mockResolvedValue({ code: 1, data: { result: true } });
  const hook = start();
  act(() => hook.current.request(phone));
  expect(hook.current.captcha.visible).toBe(true);
  act(() => hook.current.captcha.onClose());
  expect(hook.current.button).toEqual({ children: 'me:login.getCode', loading: false, disabled: false });

  act(() => hook.current.request(phone));
  await act(async () => hook.current.captcha.onSuccess('ticket'));
  expect(post.sms).toHaveBeenCalledWith({ phone: phone.value, purpose: 'LOGIN', captcha: 'ticket' });
  expect([hook.current.codeTarget, toast()]).toEqual([phone, 'me:login.desc2']);
  expect(hook.current.button).toEqual({ children: 'me:verifyCode.sendTime', loading: false, disabled: true });

  // Two thirds of the wait pass while the app sleeps.
  jest.setSystemTime(Date.now() + 40_000);
  act(() => jest.advanceTimersByTime(19_000));
  expect(hook.current.button.disabled).toBe(true);
  act(() => jest.advanceTimersByTime(1000));
  expect(hook.current.button).toEqual({ children: 'me:verifyCode.resend', loading: false, disabled: false });
});

test.each<[VerificationPurpose, VerifyTarget, boolean | undefined, string]>([
  ['LOGIN', phone, undefined, 'me:login.desc3'],
  ['LOGIN', address, undefined, 'me:login.desc2'],
  ['RESET_PASSWORD', address, false, 'me:login.desc2'],
  ['BIND_EMAIL', address, undefined, 'me:login.desc3'],
])('%s by %o with the result %s', async (purpose, target, result, message) => {
  jest.spyOn(console, 'error').mockImplementation();
  post[target.type].mockResolvedValue({ code: 1, data: { result } });
  const hook = start(purpose);
  act(() => hook.current.request(target));
  await act(async () => hook.current.captcha.onSuccess('ticket'));
  expect(toast()).toBe(message);
});

test('a failure leaves the button ready, and the ticket out of the log', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation();
  post.sms.mockRejectedValue({ message: 'refused', status: 200, config: { data: { captcha: 'ticket' } } });
  const hook = start();
  act(() => hook.current.request(phone));
  await act(async () => hook.current.captcha.onSuccess('ticket'));
  expect([hook.current.codeTarget, hook.current.button.disabled]).toEqual([null, false]);
  expect(log).toHaveBeenCalled();
  expect(JSON.stringify(log.mock.calls)).not.toContain('ticket');
});

test('without its settings the captcha stays closed', () => {
  CAPTCHA_CONFIG.PREFIX = '';
  const hook = start();
  act(() => hook.current.request(phone));
  expect([hook.current.captcha.visible, toast()]).toEqual([false, 'me:login.captchaConfigMissing']);
});

test('a captcha that never came is a code that was not sent; a failed attempt goes on', () => {
  const hook = start();
  act(() => hook.current.request(phone));
  ToastManager.show('');
  act(() => hook.current.captcha.onError?.('captcha_verify_failed'));
  expect(toast()).toBe('');
  act(() => {
    hook.current.captcha.onClose();
    hook.current.captcha.onError?.('captcha_script_load_failed');
  });
  expect(toast()).toBe('me:login.desc3');
});
