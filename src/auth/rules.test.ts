import {
  getAccountLockRemainingMinutes,
  getApiErrorStatusCode,
  isResetPasswordResponseSuccess,
} from './AuthErrorUtils';
import { createSignedOutNavigationState, getOnboardingEntry, getOnboardingRouteId } from './onboardingEntry';
import {
  getPhoneInputValue,
  normalizePhoneIdentifier,
  normalizeStoredPhoneNumber,
  parsePhoneNumber,
} from './phoneNumber';

describe('phone numbers', () => {
  const chinese = { e164: '+8613800138000', nationalNumber: '13800138000', countryCode: 'CN' };

  test.each<[string, string | undefined, object | undefined]>([
    ['+86 138 0013 8000', 'US', chinese],
    ['0086-138-0013-8000', undefined, chinese],
    [' 13800138000 ', undefined, chinese],
    ['+1 (212) 555-2368', 'CN', { e164: '+12125552368', nationalNumber: '2125552368', countryCode: 'US' }],
    ['021 123 4567', 'PN', { e164: '+64211234567', nationalNumber: '211234567', countryCode: 'NZ' }],
    ['+800 1234 5678', 'JP', { e164: '+80012345678', nationalNumber: '12345678', countryCode: 'JP' }],
    ['19012345', undefined, undefined],
    ['12000138000', undefined, undefined],
    ['138x0013800', undefined, undefined],
    ['+', undefined, undefined],
    ['', undefined, undefined],
  ])('%p read in %p', (text, country, expected) => expect(parsePhoneNumber(text, country)).toEqual(expected));

  test('stored ones come with or without their plus; a field shows what it can', () => {
    const stored = ['+8613800138000', '8613800138000', '13800138000', 'unknown', undefined];
    const e164 = chinese.e164;
    expect(stored.map(normalizeStoredPhoneNumber)).toEqual([e164, e164, e164, undefined, undefined]);
    expect(getPhoneInputValue('8613800138000')).toEqual({ countryCode: 'CN', nationalNumber: '13800138000' });
    expect(getPhoneInputValue('138')).toEqual({ countryCode: 'CN', nationalNumber: '138' });
  });

  test('an account is named by a number, or by an address as it was typed', () => {
    expect(normalizePhoneIdentifier('138 0013 8000')).toBe(chinese.e164);
    expect(normalizePhoneIdentifier(' Mei@Example ')).toBe(' Mei@Example ');
    expect(() => normalizePhoneIdentifier('138')).toThrow('Invalid phone number');
  });
});

describe('refusals', () => {
  test.each<[object, number | null]>([
    [{ status: 200, code: 422 }, 422],
    [{ status: 503, code: 1 }, 503],
    [{ status: 0, response: { status: '404' } }, 404],
    [{ data: { code: '401' } }, 401],
    [{ status: 0, code: 'TIMEOUT' }, null],
  ])('%j has the code %p', (error, code) => expect(getApiErrorStatusCode(error)).toBe(code));

  test.each<[number, unknown, boolean]>([
    [1, true, true],
    [1, {}, true],
    [1, { result: false }, false],
    [1, false, false],
    [0, true, false],
  ])('a reset answered with code %p and %j', (code, data, isSuccess) =>
    expect(isResetPasswordResponseSuccess({ code, data })).toBe(isSuccess),
  );

  test('a locked account tells its minutes', () => {
    const minutes = (errorData: object, errorMessage = 'ACCOUNT_LOCKED') =>
      getAccountLockRemainingMinutes({ status: 200, code: 403, data: { errorMessage, errorData } });
    const lockedFor = (ms: number) => minutes({ lockedUntil: new Date(Date.now() + ms).toISOString() });
    expect([lockedFor(90_000), lockedFor(-90_000), minutes({}), minutes({}, 'FORBIDDEN')]).toEqual([
      2,
      1,
      1,
      null,
    ]);
  });
});

test('the onboarding knows how it was entered', () => {
  const entries = [
    { step: ['intro', 'date'], transition: 'intro' },
    { step: ['date', 'intro'], transition: 'intro' },
    { step: 'date' },
  ].map(getOnboardingEntry);
  expect(entries).toEqual(['intro', 'home', 'date']);
  expect(getOnboardingRouteId('onboarding/index')).toBe('onboarding/index:date');
  expect(createSignedOutNavigationState()).not.toBe(createSignedOutNavigationState());
});
