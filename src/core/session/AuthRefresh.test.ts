import { runRefreshTokenSingleFlight, type TokenPair } from './AuthRefreshCoordinator';
import {
  classifyAuthRefreshFailure,
  createAuthRecoveryPendingError,
  getAccessTokenRemainingMs,
  isAccessTokenExpired,
  isHardAuthRefreshError,
} from './AuthRefreshFailure';

const turn = () => new Promise((resolve) => setTimeout(resolve));

test('one exchange for each refresh token; the latest one is joined until the turn after it settles', async () => {
  const finish: ((pair: TokenPair) => void)[] = [];
  const request = jest.fn((_token: string) => new Promise<TokenPair>((resolve) => finish.push(resolve)));
  const first = runRefreshTokenSingleFlight('a', request);
  expect(runRefreshTokenSingleFlight('a', request)).toBe(first);
  const other = runRefreshTokenSingleFlight('', request);
  const again = runRefreshTokenSingleFlight('a', request);
  expect(request.mock.calls).toEqual([['a'], [''], ['a']]);

  const pair = { accessToken: 'x', refreshToken: 'y' };
  finish.forEach((resolve) => resolve(pair));
  expect(await Promise.all([first, other, again])).toEqual([pair, pair, pair]);
  expect(runRefreshTokenSingleFlight('a', request)).toBe(again);
  await turn();
  expect(runRefreshTokenSingleFlight('a', request)).not.toBe(again);
});

test.each<[unknown, 'transient' | 'hard', boolean]>([
  [{ code: 'timeout' }, 'transient', false],
  [{ status: '503' }, 'transient', false],
  [{ status: 0 }, 'transient', false],
  [{ code: 0 }, 'hard', false],
  [{ status: 200, code: 500 }, 'transient', false],
  [{ data: { code: '429' } }, 'transient', false],
  [{ status: 525 }, 'transient', false],
  [{ status: 200, code: 1002 }, 'hard', false],
  [{ status: 200, data: '<h1>We’ll be right back</h1>' }, 'transient', false],
  [{ status: '50x' }, 'hard', false],
  [{ status: '401' }, 'hard', true],
  [{ data: { code: 403 } }, 'hard', true],
  [new TypeError('anything'), 'transient', false],
  [new Error('Fetch failed: reset'), 'transient', false],
  [new Error('refreshToken为空'), 'hard', false],
  [createAuthRecoveryPendingError({}, 'why'), 'transient', false],
  [{}, 'hard', false],
  [undefined, 'hard', false],
])('a renewal that fails with %p', (error, kind, isHard) => {
  expect(classifyAuthRefreshFailure(error)).toBe(kind);
  expect(isHardAuthRefreshError(error)).toBe(isHard);
});

test('the time that an access token has left', () => {
  jest.useFakeTimers({ now: 1_700_000_000_000 });
  const tokenOf = (payload: object) => `h.${Buffer.from(JSON.stringify(payload)).toString('base64url')}.s`;
  const remaining = (token: string) => [getAccessTokenRemainingMs(token), isAccessTokenExpired(token)];
  expect(remaining(tokenOf({ exp: 1_700_000_060, name: '甲子🀄' }))).toEqual([60_000, false]);
  expect(remaining(tokenOf({ exp: 1_700_000_000 }))).toEqual([0, true]);
  for (const token of [tokenOf({}), tokenOf({ exp: 0 }), 'abc', ''])
    expect(remaining(token)).toEqual([null, false]);
  jest.useRealTimers();
});
