// Places that people are born in: found while they type, and recognised in what they wrote.
import { CITY_TABLE } from './cityTable';

const LANGUAGES = ['en', 'zh-CN', 'zh-TW', 'ja', 'ko', 'vi'] as const;
type Language = (typeof LANGUAGES)[number];

export interface City {
  id: string;
  /** Two letters */
  country: string;
  latitude: number;
  longitude: number;
  /** IANA name */
  timezone: string;
  names: Record<Language, string[]>;
}

const regionNames = new Map(
  LANGUAGES.map((language) => [
    language,
    new Intl.DisplayNames(language, { type: 'region', style: 'short' }),
  ]),
);
const countryName = (city: City, language: Language) => regionNames.get(language)?.of(city.country) ?? '';

/** In every language */
export const countryNames = (city: City) => LANGUAGES.map((language) => countryName(city, language));

const cities: City[] = CITY_TABLE.trim()
  .split('\n')
  .map((line) => {
    const [country = '', latitude, longitude, timezone = '', ...names] = line.split('|');
    const byLanguage = LANGUAGES.map((language, index) => [language, names[index]?.split('/') ?? []]);
    return {
      id: `${country}-${names[0]?.split('/')[0]}`.toLowerCase().replace(/\W+/g, '-'),
      country,
      latitude: Number(latitude),
      longitude: Number(longitude),
      timezone,
      names: Object.fromEntries(byLanguage),
    };
  });

/** What a place is called in one language. A city that is its own country needs no second line. */
export function describeCity(city: City, languageCode: string) {
  const language = LANGUAGES.find((each) => each === languageCode) ?? 'en';
  const mainText = city.names[language][0] ?? '';
  const country = countryName(city, language);
  const secondaryText = country === mainText ? '' : country;
  const parts = isLatin(mainText) ? [mainText, secondaryText] : [secondaryText, mainText];
  const text = parts.filter((part) => part !== '').join(isLatin(mainText) ? ', ' : '');
  return { mainText, secondaryText, text };
}

/** Everything by which a city may be searched: all its names, alone and with the country. */
const searchTexts = new Map(
  cities.map((city) => {
    const names = [
      ...Object.values(city.names).flat(),
      ...LANGUAGES.map((language) => describeCity(city, language).text),
    ];
    return [city, names.map(searchable)];
  }),
);

/** Cities with a name that begins as typed, then those that hold it later on. */
export function findCities(input: string): City[] {
  const typed = searchable(input).replace(/\s+/g, ' ').trim();
  if (typed === '') return [];
  const laterOn = isLatin(typed) ? ` ${typed}` : typed;
  const place = (city: City) => {
    const texts = searchTexts.get(city) ?? [];
    if (texts.some((text) => text.startsWith(typed))) return 0;
    return texts.some((text) => text.includes(laterOn)) ? 1 : 2;
  };
  return cities
    .map((city) => ({ city, place: place(city) }))
    .filter((found) => found.place < 2)
    .sort((a, b) => a.place - b.place)
    .map((found) => found.city);
}

/** The city whose name stands in a text, with the name as it was written there. The longest name counts. */
export function cityIn(text: string): { city: City; written: string } | undefined {
  const given = text.normalize('NFC');
  // A letter without its accent is still one letter, so places in the text stay the same.
  const searched = plain(given);
  let best: { city: City; written: string } | undefined;
  for (const [city, patterns] of namePatterns) {
    for (const pattern of patterns) {
      const found = pattern.exec(searched);
      if (!found || found[0].length <= (best?.written.length ?? 0)) continue;
      best = { city, written: given.slice(found.index, found.index + found[0].length) };
    }
  }
  return best;
}

const namePatterns = new Map(cities.map((city) => [city, Object.values(city.names).flat().map(patternOf)]));

/** Latin names are whole words; "LA" and its like only as they are written here, or "La Paz" would hold one. */
function patternOf(name: string): RegExp {
  const source = plain(name).replace(/\./g, '\\.').replace(/'/g, "['’]?");
  const standsAlone = isLatin(name) || name.length === 1;
  const flags = name.length <= 3 ? 'u' : 'iu';
  return new RegExp(standsAlone ? `(?<!\\p{L})${source}(?!\\p{L})` : source, flags);
}

function isLatin(text: string): boolean {
  return /^[\p{Script=Latin}\p{N}\p{P}\s]*$/u.test(text);
}

function searchable(text: string): string {
  return plain(text).toLowerCase().replace(/['’]/g, '');
}

/** Without accents: people leave them out. */
function plain(text: string): string {
  return text
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .normalize('NFC')
    .replace(/đ/g, 'd')
    .replace(/Đ/g, 'D');
}
