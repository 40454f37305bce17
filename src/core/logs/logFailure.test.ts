import { logFailure } from './logFailure';
import { getTaggedLogs, taggedError } from './TaggedLogger';

afterEach(() => jest.restoreAllMocks());

test('a logged failure tells nothing of its request', () => {
  const complaints = jest.spyOn(console, 'error').mockImplementation();
  const error = { message: 'no', status: 500, code: 7, config: { headers: { Authorization: 'secret' } } };
  logFailure('失败:', { ...error, data: 'birth data' });
  expect(complaints).toHaveBeenCalledWith('失败:', { message: 'no', status: 500, code: 7 });
});

test('what people or the network bring about is no error of the program', () => {
  const errors = jest.spyOn(console, 'error').mockImplementation();
  const notes = jest.spyOn(console, 'log').mockImplementation();
  const expected = [
    { status: 200, code: 401 },
    { status: 422 },
    { status: 0, code: 'NETWORK_ERROR' },
    new Error('oauth_cancelled_or_failed:dismiss'),
  ];
  expected.forEach((error) => logFailure('登录失败:', error));
  expect(notes).toHaveBeenCalledTimes(expected.length);
  logFailure('登录失败:', { status: 502 });
  logFailure('登录失败:', new TypeError('x is not a function'));
  expect(errors).toHaveBeenCalledTimes(2);

  taggedError('auth', { event: 'request_failed', error: { status: 0, code: 'TIMEOUT' } });
  expect(getTaggedLogs().at(-1)).toMatchObject({ level: 'error' });
  expect(errors).toHaveBeenCalledTimes(2);
});
