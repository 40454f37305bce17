import { isRecord } from '@/core/util/json';

const MASK = '***';
const CREDENTIAL = /authorization|password|token|credential|captcha|secret/i;
/** What the user was sent by phone or e-mail. In an answer, `code` is the envelope's. */
const VERIFICATION_CODE = /^code$|(sms|email|verify|verification|auth)_?code$/i;

/** A copy without passwords, tokens and the like, for the request log. Flags such as `useAccessToken` stay. */
export const maskCredentials = <T>(value: T): T => mask(value, (name) => CREDENTIAL.test(name));

/** For what the app sends: there a field `code` is a secret too. */
export const maskSentCredentials = <T>(value: T): T =>
  mask(value, (name) => CREDENTIAL.test(name) || VERIFICATION_CODE.test(name));

/** The copy has the shape of what it was made from; only texts in it differ. */
function mask<T>(value: T, isSecret: (name: string) => boolean): T;
function mask(value: unknown, isSecret: (name: string) => boolean): unknown {
  if (Array.isArray(value)) return value.map((item: unknown) => mask(item, isSecret));
  if (!isRecord(value)) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, field]) => {
      const hides = isSecret(name) && field != null && field !== '' && typeof field !== 'boolean';
      return [name, hides ? MASK : mask(field, isSecret)];
    }),
  );
}
