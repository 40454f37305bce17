import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { apiService } from '@/core/http/ApiService';
import { postLoginPasswordResponse, postResetPasswordResponse, postSendSmsCodeResponse } from './auth';

const post = jest.spyOn(apiService.getHttpClient(), 'post');
const track = jest.spyOn(firebaseAnalytics, 'trackCoreEvent');
beforeEach(() => jest.clearAllMocks());

const sms = { phone: '138 0013 8000', purpose: 'LOGIN', captcha: 'ticket' } as const;
const about = { country_code: 'CN', verification_purpose: 'LOGIN' };
const answer = { status: 200, statusText: '', headers: {}, config: {}, code: 1 };
const REFUSED = 'sms_code_request_fail';

test.each<[object, string, object]>([
  [{ code: 1, data: { result: true } }, 'sms_code_request_success', about],
  [{ code: 1, data: { result: false } }, REFUSED, { ...about, failure_reason: 'request_rejected' }],
  [{ code: 'TIMEOUT' }, REFUSED, { ...about, failure_reason: 'timeout' }],
])('a code request that ends with %j is told to analytics', async (outcome, event, params) => {
  const isFailure = !('data' in outcome);
  if (isFailure) post.mockRejectedValue(outcome);
  else post.mockResolvedValue({ ...answer, data: outcome });
  expect(await postSendSmsCodeResponse(sms).catch((error) => error)).toBe(outcome);
  expect(track.mock.calls).toEqual([[event, params]]);
  const body = { ...sms, phone: '+8613800138000' };
  expect(post).toHaveBeenCalledWith('/rest/users/send-sms-code', body, { enableLog: true, retry: 0 });
});

test('a number that is none is neither sent nor told', async () => {
  const calls = [
    postSendSmsCodeResponse({ ...sms, phone: '138' }),
    postLoginPasswordResponse({ identifier: '138', password: 'x', returnRefreshToken: true, metadata: {} }),
    postResetPasswordResponse({ identifier: '138', code: '1', newPassword: 'x' }),
  ];
  for (const call of calls) await expect(call).rejects.toThrow('Invalid phone number');
  expect([post.mock.calls, track.mock.calls]).toEqual([[], []]);
});
