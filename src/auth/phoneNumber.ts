// Small numbering plans call every number of the right length valid; the full ones know which numbers are given out.
import { isSupportedCountry, parsePhoneNumberFromString } from './phone/numberingPlans';

/** Where a number is read that comes without a country. */
export const DEFAULT_PHONE_COUNTRY = 'CN';

export interface ParsedPhoneNumber {
  /** As numbers travel and are stored: "+", the country's calling code and the number, digits only. */
  e164: string;
  /** Without calling code and trunk prefix. */
  nationalNumber: string;
  /** The number's own region; for a number that belongs to none, the one it was read in. */
  countryCode: string;
}

const PHONE_TEXT = /^\+?[\d\s().-]+$/;
const STORED_DIGITS = /^\d[\d\s().-]*$/;
/** Countries that the library lacks, with the one whose numbering plan they share. */
const PLAN_OF: Record<string, string | undefined> = { PN: 'NZ' };

/** Nothing for what is no valid number. A number with a calling code is read by that, whatever the country. */
export function parsePhoneNumber(
  text: string,
  countryCode = DEFAULT_PHONE_COUNTRY,
): ParsedPhoneNumber | undefined {
  const trimmed = text.trim();
  if (!PHONE_TEXT.test(trimmed)) return undefined;
  const plan = PLAN_OF[countryCode] ?? countryCode;
  const defaultCountry = isSupportedCountry(plan) ? plan : undefined;
  const number = parsePhoneNumberFromString(trimmed.replace(/^00/, '+'), { defaultCountry, extract: false });
  if (!number?.isValid()) return undefined;
  return {
    e164: number.number,
    nationalNumber: number.nationalNumber,
    countryCode: number.country ?? countryCode,
  };
}

export const toInternationalPhoneNumber = (text: string, countryCode?: string): string | undefined =>
  parsePhoneNumber(text, countryCode)?.e164;

/** Of a user record. Bare digits are read with a calling code first, as older records have them. */
export function normalizeStoredPhoneNumber(text = ''): string | undefined {
  const stored = text.trim();
  if (/^(\+|00)/.test(stored)) return toInternationalPhoneNumber(stored);
  if (!STORED_DIGITS.test(stored)) return undefined;
  return toInternationalPhoneNumber(`+${stored}`) ?? toInternationalPhoneNumber(stored);
}

/** What a phone field shows of a number. */
export function getPhoneInputValue(text: string): Pick<ParsedPhoneNumber, 'countryCode' | 'nationalNumber'> {
  const parsed = parsePhoneNumber(text) ?? parsePhoneNumber(normalizeStoredPhoneNumber(text) ?? '');
  return {
    countryCode: parsed?.countryCode ?? DEFAULT_PHONE_COUNTRY,
    nationalNumber: parsed?.nationalNumber ?? text,
  };
}

export function requireInternationalPhoneNumber(text: string): string {
  const e164 = toInternationalPhoneNumber(text);
  if (!e164) throw new Error('Invalid phone number');
  return e164;
}

/** An account is named by its e-mail address, which stays as it was typed, or by its phone number. */
export const normalizePhoneIdentifier = (identifier: string): string =>
  identifier.includes('@') ? identifier : requireInternationalPhoneNumber(identifier);
