import type { LanguageEnum } from '@/i18n/languages';
import { countryTitle, plainText, titleAlphabet } from './countryTitles';
import { getCountryCallingCode, isSupportedCountry } from './numberingPlans';

export interface PhoneCountry {
  /** The two letters of the country, as "CN". */
  cca2: string;
  name: string;
  /** Digits without "+". */
  callingCode: readonly string[];
}

export interface PhoneCountrySection {
  title: string;
  data: PhoneCountry[];
}

/**
 * The countries that codes can be sent to, as the language's readers look for them. The query may be a part of the
 * name, the English name or the country's letters, or of a calling code.
 */
export async function getPhoneCountries(language: LanguageEnum, query = ''): Promise<PhoneCountry[]> {
  const names = await countryNames[language]();
  const wanted = plainText(query);
  const englishNames = wanted === '' ? {} : await countryNames.en();
  return Object.entries(names)
    .map(([cca2, name]) => ({ cca2, name, callingCode: [getCallingCode(cca2)] }))
    .filter(({ cca2, name, callingCode }) =>
      [name, englishNames[cca2] ?? '', cca2, ...callingCode.map((code) => `+${code}`)].some((text) =>
        plainText(text).includes(wanted),
      ),
    );
}

/** The same countries under the titles of the language's index. */
export async function getPhoneCountrySections(
  language: LanguageEnum,
  query = '',
): Promise<PhoneCountrySection[]> {
  const sections = new Map<string, PhoneCountry[]>();
  for (const country of await getPhoneCountries(language, query)) {
    const title = countryTitle(language, country.cca2, country.name);
    sections.set(title, [...(sections.get(title) ?? []), country]);
  }
  const place = ({ title }: PhoneCountrySection) => titleAlphabet(language).indexOf(title);
  return Array.from(sections, ([title, data]) => ({ title, data })).sort((a, b) => place(a) - place(b));
}

/** Without "+". The numbering plans lack Pitcairn, which shares New Zealand's. */
export const getCallingCode = (countryCode: string): string =>
  getCountryCallingCode(isSupportedCountry(countryCode) ? countryCode : 'NZ');

type CountryNames = Record<string, string>;

/** Most people read one language: in the browser only its names are loaded. */
const countryNames: Record<LanguageEnum, () => Promise<CountryNames>> = {
  en: async () => (await import('./countryNames/en.json')).default,
  zh_cn: async () => (await import('./countryNames/zh_cn.json')).default,
  zh_tw: async () => (await import('./countryNames/zh_tw.json')).default,
  ja: async () => (await import('./countryNames/ja.json')).default,
  ko: async () => (await import('./countryNames/ko.json')).default,
  vi: async () => (await import('./countryNames/vi.json')).default,
};
