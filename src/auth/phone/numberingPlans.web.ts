import type * as Plans from 'libphonenumber-js/max';

// They are large, and few visits come to a phone number.
let plans: typeof Plans | undefined;

export const hasNumberingPlans = (): boolean => plans !== undefined;

export async function fetchNumberingPlans(): Promise<void> {
  plans ??= await import('libphonenumber-js/max');
}

function fetched(): typeof Plans {
  if (!plans) throw new Error('The numbering plans have not been fetched');
  return plans;
}

export const getCountryCallingCode: typeof Plans.getCountryCallingCode = (country) =>
  fetched().getCountryCallingCode(country);

export const isSupportedCountry: typeof Plans.isSupportedCountry = (country): country is Plans.CountryCode =>
  fetched().isSupportedCountry(country);

export const parsePhoneNumberFromString = (text: string, options: Plans.CountryCode | object) =>
  fetched().parsePhoneNumberFromString(text, options);
