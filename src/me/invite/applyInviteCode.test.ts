/*
 * Checks which text key each kind of reply to an invite code leads to. Each row holds a name, a
 * function that makes the reply and the key expected.
 */
import { bindInvitedCode } from '@/core/session/getUserInfo';
import { applyInviteCode } from './applyInviteCode';

jest.mock('@/core/session/getUserInfo', () => ({ bindInvitedCode: jest.fn() }));
const bind = jest.mocked(bindInvitedCode) as unknown as jest.Mock;

/**
 * An answer that resolves. Without a result it stands for a refusal told by the code alone.
 */
const answer = (code: number, result?: boolean) => () =>
  Promise.resolve({ code, data: { code, data: { result } } });
/**
 * A request that rejects. Status and code are separate: with status 200 the code inside the data
 * counts, with another status it doesn't.
 */
const refusal = (status: number, code: number) => () => Promise.reject({ status, code, data: { code } });

test.each([
  ['applied', answer(1, true), 'gift:bindInviteCodeSuccess'],
  ['not applied after all', answer(1, false), 'gift:bindInviteCodeFail'],
  ['a second code, as an answer', answer(409), 'gift:onlyOneInviteCode'],
  ['a second code, as a refusal', refusal(200, 409), 'gift:onlyOneInviteCode'],
  ['no such code', refusal(200, 400), 'gift:invalidInviteCode'],
  ['another refusal', refusal(200, 500), 'gift:bindInviteCodeFail'],
  // The network's own 409 says nothing about the code.
  ['a failed request', refusal(409, 409), 'global:error.custom'],
  ['no network', () => Promise.reject({ code: 'NETWORK_ERROR' }), 'global:error.custom'],
])('%s', async (_, reply, text) => {
  // The reply is made only when the call comes, so no rejected promise lies about unhandled
  // before.
  bind.mockImplementationOnce(reply);
  expect(await applyInviteCode('X')).toBe(text);
});
