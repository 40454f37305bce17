import { LanguageEnum } from '@/i18n/languages';

/** Under which title of the country list a country stands, in the way that each language's readers look things up. */
export function countryTitle(language: LanguageEnum, code: string, name: string): string {
  switch (language) {
    case LanguageEnum.ZH_CN:
      return pinyinLetters[code] ?? OTHERS;
    case LanguageEnum.ZH_TW:
      return taiwanPinyinLetters[code] ?? pinyinLetters[code] ?? OTHERS;
    case LanguageEnum.JA:
      return JAPANESE_KANJI_NAMES[code] ?? kanaTitle(name);
    case LanguageEnum.KO:
      return hangulTitle(name);
    default:
      return plainText(name).charAt(0).toUpperCase();
  }
}

/** The titles in the order of the list. */
export function titleAlphabet(language: LanguageEnum): string {
  if (language === LanguageEnum.JA) return 'アカサタナハマヤラワ#';
  if (language === LanguageEnum.KO) return 'ㄱㄴㄷㄹㅁㅂㅅㅇㅈㅊㅋㅌㅍㅎ#';
  return 'ABCDEFGHIJKLMNOPQRSTUVWXYZ#';
}

/** For comparing: without case and accents. */
export const plainText = (text: string): string =>
  text
    .trim()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase()
    .replaceAll('đ', 'd');

const OTHERS = '#';

const byCode = (groups: Record<string, string>): Record<string, string | undefined> =>
  Object.fromEntries(
    Object.entries(groups).flatMap(([title, codes]) => codes.split(' ').map((code) => [code, title])),
  );

/** The first letter of the name as it is read. Hong Kong is known by its own reading. */
const pinyinLetters = byCode({
  A: 'AD AE AF AG AI AL AO AR AT AU AW AZ DZ EE EG ET IE MO OM',
  B: 'BA BB BE BF BG BH BI BJ BM BO BR BS BT BW BY BZ IS MK MP PA PE PG PK PL PR PS PY',
  C: 'GQ KP',
  D: 'DE DK DM DO TG TL',
  E: 'EC ER RU',
  F: 'CV FI FJ FK FO FR GF PF PH',
  G: 'CD CG CO CR CU GD GE GL GM GP GU GY',
  H: 'HK HN HT KR KZ ME NL SX',
  J: 'CA CZ DJ GA GH GN GW KG KH KI ZW',
  K: 'CI CK CM CW HR KE KM KW KY QA',
  L: 'LA LB LI LR LS LT LU LV LY RE RO RW',
  M: 'AS BD FM MA MC MD MG MH ML MM MN MQ MR MS MT MU MV MW MX MY MZ US VI',
  N: 'NA NE NF NG NI NO NP NR NU SS ZA',
  P: 'PN PT PW',
  R: 'CH JP SE',
  S: 'CY KN LC LK PM RS SA SB SC SD SH SI SK SL SM SN SO SR ST SV SZ VC WS',
  T: 'TC TH TJ TK TM TN TO TR TT TV TW TZ',
  W: 'BN GT UA UG UY UZ VE VU WF',
  X: 'ES GR HU NC NZ SG SY',
  Y: 'AM GB ID IL IN IQ IR IT JM JO VG VN YE',
  Z: 'CF CL CN GI TD ZM',
});

/** Where Taiwan has another name for the country. */
const taiwanPinyinLetters = byCode({
  B: 'KP PW',
  C: 'TD',
  D: 'TO',
  G: 'GT KM',
  H: 'AW',
  M: 'ME',
  N: 'KR NZ',
  P: 'BI',
  Q: 'GE TT',
  S: 'ZM',
  W: 'CV',
  X: 'CI ZW',
  Y: 'AZ ET',
});

/** Names that begin with a kanji, by the row of its reading, in the order in which they close the list. */
export const JAPANESE_KANJI_NAMES: Record<string, string | undefined> = {
  VG: 'ア',
  KR: 'カ',
  HK: 'ハ',
  GQ: 'サ',
  TW: 'タ',
  CF: 'タ',
  CN: 'タ',
  TL: 'ハ',
  ZA: 'マ',
  SS: 'マ',
  JP: 'ナ',
  GF: 'ハ',
  PF: 'ハ',
  VI: 'ハ',
  AS: 'ハ',
  MK: 'カ',
  MP: 'カ',
  KP: 'カ',
};

const kanaRows = {
  ア: 'ァアィイゥウェエォオ',
  カ: 'カキクケコヵヶ',
  サ: 'サシスセソ',
  タ: 'タチッツテト',
  ナ: 'ナニヌネノ',
  ハ: 'ハヒフヘホ',
  マ: 'マミムメモ',
  ヤ: 'ャヤュユョヨ',
  ラ: 'ラリルレロ',
  ワ: 'ヮワヰヱヲン',
};

function kanaTitle(name: string): string {
  // Taken apart, a voiced sign is the plain one and a mark: ガ is a カ.
  const kana = name.normalize('NFD').charAt(0);
  return Object.entries(kanaRows).find(([, row]) => row.includes(kana))?.[0] ?? OTHERS;
}

/** The initial of each syllable, in the order of the code points. Tense consonants go with the plain ones. */
const hangulInitials = 'ㄱㄱㄴㄷㄷㄹㅁㅂㅂㅅㅅㅇㅈㅈㅊㅋㅌㅍㅎ';
const FIRST_SYLLABLE = 0xac00;
const SYLLABLES_PER_INITIAL = 588;

const hangulTitle = (name: string): string =>
  hangulInitials[Math.floor((name.charCodeAt(0) - FIRST_SYLLABLE) / SYLLABLES_PER_INITIAL)] ?? OTHERS;
