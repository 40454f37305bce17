/** Which numbers each country has given out. Phones carry the plans; a browser must fetch them before it reads a number. */
export { getCountryCallingCode, isSupportedCountry, parsePhoneNumberFromString } from 'libphonenumber-js/max';

export const hasNumberingPlans = (): boolean => true;

export const fetchNumberingPlans = async (): Promise<void> => {};
