import type { SignInRequest } from '../AuthContext';
import type { VerifyTarget } from '../captcha/useCodeRequest';
import { normalizeEmailAddress } from '../emailAddress';
import { toInternationalPhoneNumber } from '../phoneNumber';

/** What the sign-in and the password reset make of a filled form: a request, or the key of a text that says what is wrong. */

export type IdentifierType = 'phone' | 'email';

export const PASSWORD_MIN_LENGTH = 8;
export const CODE_LENGTH = 6;

/** What a code field keeps of a text. Blanks that were copied along must not push out the last digits. */
export const readCode = (text: string, digitsOnly = false): string =>
  (digitsOnly || text.length > CODE_LENGTH ? text.replace(/\D/g, '') : text).slice(0, CODE_LENGTH);

/** Where codes for a typed number or address go. */
export function readTarget(
  type: IdentifierType,
  text: string,
  countryCode: string,
): VerifyTarget | undefined {
  const value =
    type === 'phone' ? toInternationalPhoneNumber(text, countryCode) : normalizeEmailAddress(text);
  return value === undefined ? undefined : { type: type === 'phone' ? 'sms' : 'email', value };
}

/** The part that every form begins with. */
export interface AccountEntry {
  type: IdentifierType;
  /** The number or address as typed. */
  text: string;
  target?: VerifyTarget;
  code: string;
  /** Where the last code went, unless the text was edited since. */
  codeTarget: VerifyTarget | null;
}

type Reading<Request> = { problem: string; request?: never } | { problem?: never; request: Request };

export const invalidIdentifier = (type: IdentifierType) => `me:login.${type}OnlyInvalid`;

export function readSignIn(
  { type, text, target, code, codeTarget }: AccountEntry,
  method: 'code' | 'password',
  password: string,
): Reading<SignInRequest> {
  if (!text.trim()) return { problem: `me:login.${type}Required` };
  if (method === 'code' && !code.trim()) return { problem: 'me:login.codePlaceholder' };
  if (method === 'password' && !password) return { problem: 'me:login.passwordRequired' };
  if (!target) return { problem: invalidIdentifier(type) };
  if (method === 'password') return { request: ['password', { identifier: target.value, password }] };
  if (isForAnother(codeTarget, target)) return { problem: 'me:login.codeTargetChanged' };
  return type === 'phone'
    ? { request: ['sms', { phone: target.value, code: code.trim() }] }
    : { request: ['emailCode', { email: target.value, code: code.trim() }] };
}

export interface PasswordReset {
  identifier: string;
  code: string;
  newPassword: string;
}

export function readPasswordReset(
  { type, target, code, codeTarget }: AccountEntry,
  newPassword: string,
  repeated: string,
): Reading<PasswordReset> {
  if (!target) return { problem: invalidIdentifier(type) };
  if (!code.trim()) return { problem: 'me:login.codePlaceholder' };
  if (!newPassword) return { problem: 'me:login.passwordRequired' };
  if (!repeated) return { problem: 'me:login.resetConfirmPasswordRequired' };
  if (newPassword.length < PASSWORD_MIN_LENGTH) return { problem: 'me:login.resetPasswordMinLength' };
  if (newPassword !== repeated) return { problem: 'me:login.resetPasswordMismatch' };
  if (isForAnother(codeTarget, target)) return { problem: 'me:login.codeTargetChanged' };
  return { request: { identifier: target.value, code: code.trim(), newPassword } };
}

const isForAnother = (codeTarget: VerifyTarget | null, target: VerifyTarget) =>
  codeTarget !== null && (codeTarget.type !== target.type || codeTarget.value !== target.value);
