// Writes src/auth/phone/countryNames: what the countries are called in each language, in the order in which its
// readers look for them. `npx tsx scripts/countryNames.ts`. Names and orders are those of the Unicode CLDR, which
// Node.js carries with it; phones don't, so the app brings its own.
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { JAPANESE_KANJI_NAMES } from '../src/auth/phone/countryTitles';
import { ALIYUN_SMS_COUNTRY_CODES } from '../src/auth/phone/smsCountries';

const languages: Record<string, { tag: string; ownNames?: Record<string, string> }> = {
  en: { tag: 'en' },
  zh_cn: { tag: 'zh-Hans-u-co-pinyin', ownNames: { CN: '中国大陆' } },
  zh_tw: { tag: 'zh-Hant-TW-u-co-pinyin', ownNames: { CN: '中國大陸' } },
  ja: { tag: 'ja' },
  ko: { tag: 'ko' },
  vi: { tag: 'vi' },
};
/** In full these three are called by their political standing, which nobody looks for in a list. */
const calledByShortName = ['HK', 'MO', 'PS'];
/** Characters with a second reading that the order doesn't know: Peru is "Bìlǔ". */
const soundsLike: Record<string, string> = { 秘: '必' };

for (const [language, { tag, ownNames = {} }] of Object.entries(languages)) {
  const fullNames = new Intl.DisplayNames(tag, { type: 'region', fallback: 'none' });
  const shortNames = new Intl.DisplayNames(tag, { type: 'region', fallback: 'none', style: 'short' });
  const nameOf = (code: string) => {
    const name = ownNames[code] ?? (calledByShortName.includes(code) ? shortNames : fullNames).of(code);
    if (!name) throw new Error(`${code} has no name in ${language}`);
    return name;
  };

  const { compare } = new Intl.Collator(tag);
  const sound = (name: string) => name.replace(/./gu, (character) => soundsLike[character] ?? character);
  const names = ALIYUN_SMS_COUNTRY_CODES.map((code) => [code, nameOf(code)] as const);
  names.sort(([, a], [, b]) => compare(sound(a), sound(b)));
  if (language === 'ja') {
    // Kanji are sorted by how they are written, not by how they are read.
    const place = ([code]: readonly [string, string]) => Object.keys(JAPANESE_KANJI_NAMES).indexOf(code);
    names.sort((a, b) => place(a) - place(b));
  }

  const file = join(__dirname, `../src/auth/phone/countryNames/${language}.json`);
  writeFileSync(file, `${JSON.stringify(Object.fromEntries(names), null, 2)}\n`);
}
