import {
  readCode,
  readPasswordReset,
  readSignIn,
  readTarget,
  type AccountEntry,
  type IdentifierType,
} from './accountForms';
import { describeCodeFailure, describePasswordFailure, describeProviderFailure } from './failureTexts';

const entry = (type: IdentifierType, text: string, rest: Partial<AccountEntry> = {}): AccountEntry => ({
  type,
  text,
  target: readTarget(type, text, 'CN'),
  code: '',
  codeTarget: null,
  ...rest,
});
const mei = { type: 'email', value: 'mei@example.com' } as const;

test.each([
  [' Mei@Example.com ', 'mei@example.com'],
  ['a@b.c', 'a@b.c'],
  ['a@example', undefined],
  ['a@.example', undefined],
  ['a@example.', undefined],
  ['a@b@example.com', undefined],
  ['a b@example.com', undefined],
  ['@example.com', undefined],
])('codes for %p go to %p', (text, value) => expect(readTarget('email', text, 'CN')?.value).toBe(value));

test.each([
  [' 123456', '123456'],
  ['123 456', '123456'],
  ['1234567', '123456'],
  ['12 ', '12 '],
])('of the code %p the field keeps %p', (text, kept) => expect(readCode(text)).toBe(kept));

describe('signing in', () => {
  test.each<[string, AccountEntry, 'code' | 'password', string, unknown]>([
    ['nothing', entry('phone', ' '), 'code', '', 'phoneRequired'],
    ['no code', entry('email', 'mei', { code: '  ' }), 'code', '', 'codePlaceholder'],
    ['no password', entry('email', 'mei'), 'password', '', 'passwordRequired'],
    ['half an address', entry('email', 'mei', { code: '123456' }), 'code', '', 'emailOnlyInvalid'],
    [
      "another one's code",
      entry('email', 'jun@example.com', { code: '123456', codeTarget: mei }),
      'code',
      '',
      'codeTargetChanged',
    ],
    [
      'a code that came before this visit',
      entry('phone', '138 0013 8000', { code: ' 123456' }),
      'code',
      '',
      ['sms', { phone: '+8613800138000', code: '123456' }],
    ],
    [
      'the code sent',
      entry('email', 'MEI@example.com ', { code: '123456', codeTarget: mei }),
      'code',
      '',
      ['emailCode', { email: 'mei@example.com', code: '123456' }],
    ],
    [
      "a password, whatever codes went where, and blanks that are the password's own",
      entry('email', 'jun@example.com', { codeTarget: mei }),
      'password',
      ' pass ',
      ['password', { identifier: 'jun@example.com', password: ' pass ' }],
    ],
  ])('with %s', (_what, form, method, password, expected) => {
    const reading = readSignIn(form, method, password);
    expect(reading).toEqual(
      typeof expected === 'string' ? { problem: `me:login.${expected}` } : { request: expected },
    );
  });

  test('a locked account, a refusal and a lost connection are told apart', () => {
    const lockedUntil = new Date(Date.now() + 90_000).toISOString();
    const locked = { code: 403, data: { errorMessage: 'ACCOUNT_LOCKED', errorData: { lockedUntil } } };
    expect(describePasswordFailure(locked)).toEqual([
      'me:login.passwordLoginAccountLockedWithMinutes',
      { minutes: 2 },
    ]);
    expect(describePasswordFailure({ status: 401 })).toEqual(['me:login.passwordLoginInvalidCredentials']);
    expect(describePasswordFailure({ status: 200, code: 422 })).toEqual(['me:login.passwordFailed']);
    for (const lost of [{ status: 0, code: 'NETWORK_ERROR' }, { status: 503 }]) {
      expect(describePasswordFailure(lost)).toEqual(['global:error.custom']);
      expect(describeCodeFailure('email', lost)).toEqual(['me:login.desc5']);
    }
    // For a code only the envelope's word counts, and only phones are refused by country.
    expect(describeCodeFailure('phone', { status: 401 })).toEqual(['me:login.desc5']);
    expect(describeCodeFailure('email', { code: 400 })).toEqual(['me:login.desc5']);
    expect(describeProviderFailure('google', new Error('oauth_cancelled_or_failed:dismiss'))).toBeNull();
  });
});

describe('a new password', () => {
  const coded = entry('email', mei.value, { code: '1 ', codeTarget: mei });

  test.each<[password: string, repeated: string, expected: unknown, AccountEntry]>([
    ['', '', 'phoneOnlyInvalid', entry('phone', '138')],
    ['', '', 'codePlaceholder', entry('email', mei.value)],
    ['', '', 'passwordRequired', coded],
    ['short', '', 'resetConfirmPasswordRequired', coded],
    ['1234567', '1234567', 'resetPasswordMinLength', coded],
    ['12345678', '12345679', 'resetPasswordMismatch', coded],
    ['12345678', '12345678', 'codeTargetChanged', { ...coded, target: { type: 'sms', value: '+1' } }],
    ['        ', '        ', { identifier: mei.value, code: '1', newPassword: '        ' }, coded],
  ])('%p, then %p: %j', (password, repeated, expected, form) => {
    expect(readPasswordReset(form, password, repeated)).toEqual(
      typeof expected === 'string' ? { problem: `me:login.${expected}` } : { request: expected },
    );
  });
});
