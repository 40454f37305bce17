import type { LanguageEnum } from '@/i18n/languages';
import { getPhoneCountries, getPhoneCountrySections } from './phoneCountries';
import { ALIYUN_SMS_COUNTRY_CODES } from './smsCountries';

test.each<[LanguageEnum, string, string, string]>([
  ['en', 'ABCDEFGHIJKLMNOPQRSTUVWYZ', 'T', 'Timor-Leste Togo Tokelau'],
  ['zh_cn', 'ABCDEFGHJKLMNPRSTWXYZ', 'H', '黑山 洪都拉斯 香港'],
  ['zh_tw', 'ABCDEFGHJKLMNPQRSTWXYZ', 'Q', '千里達及托巴哥 喬治亞'],
  ['ja', 'アカサタナハマヤラ', 'カ', '韓国 北マケドニア 北マリアナ諸島 北朝鮮'],
  ['ko', 'ㄱㄴㄷㄹㅁㅂㅅㅇㅈㅊㅋㅌㅍㅎ', 'ㄱ', '그린란드 기니 기니비사우'],
  ['vi', 'ABCDEFGHIJKLMNOPQRSTUVWYZ', 'D', 'Dominica Đài Loan Đan Mạch Đảo Norfolk Đức'],
])('%s has every country under its own index', async (language, titles, title, names) => {
  const sections = await getPhoneCountrySections(language);
  expect(sections.map((section) => section.title).join('')).toBe(titles);
  expect(
    sections
      .find((section) => section.title === title)
      ?.data.map(({ name }) => name)
      .join(' '),
  ).toContain(names);
  const codes = sections.flatMap(({ data }) => data.map(({ cca2 }) => cca2));
  expect(codes.sort()).toEqual([...ALIYUN_SMS_COUNTRY_CODES].sort());
});

test.each<[LanguageEnum, string, string[]]>([
  ['ja', ' +81 ', ['JP']],
  ['ko', 'japan', ['JP']],
  ['zh_cn', 'cn', ['CN']],
  ['vi', 'dai loan', ['TW']],
  ['vi', 'ả rập xê', ['SA']],
  ['en', 'atlantis', []],
])('%s finds %s', async (language, query, codes) => {
  const found = await getPhoneCountries(language, query);
  expect(found.map(({ cca2 }) => cca2)).toEqual(codes);
});
