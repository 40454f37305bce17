/*
 * Checks the texts and the layout flags of the matching code against fixed inputs: terms, dates,
 * the line about a participant, and the layout for a window. The English and Vietnamese
 * translations are loaded once before the tests, and the expected words come from them. Several
 * cases run a list through one function and compare whole arrays, so a failure shows which input
 * went wrong.
 */
import { createLookup } from '@/i18n/textLookup';
import { LanguageEnum } from '@/i18n/languages';
import { loadTranslation } from '@/i18n/i18n';
import { formatProfileBirthDate } from './create/formatProfileBirthDate';
import {
  formatRelationshipMatchBirthday,
  getRelationshipMatchGenderKey,
} from './inChat/relationshipMatchChatAttachmentUtils';
import { matchLayout } from './matchLayout';
import { describeParticipant, formatCompactDate } from './list/matchCardTexts';
import { formatLegacyBirthday, formatRelationMatchTime, isPlaceKnown } from './result/birthTimes';
import { shortTerm, termText, translateBaziCharacter } from './terms';

const en = createLookup(LanguageEnum.EN);
/**
 * Makes a lookup that gives the same text whatever it is asked, to test the handling of markup
 * apart from the translations.
 */
const marked = (text: string) => () => text;

beforeAll(async () => {
  // The English lookup above already exists when this runs, so lookups have to find their texts
  // when called, not when created.
  await Promise.all([LanguageEnum.EN, LanguageEnum.VI].map(loadTranslation));
});

it('shows as much of a term as there is room for', () => {
  expect(termText('申', 'dizhi', en)).toBe('申\n(Shen)');
  expect(translateBaziCharacter('甲', 'tiangan', en)).toBe('Jia');
  expect(translateBaziCharacter('甲', 'tiangan', createLookup(LanguageEnum.VI))).toBe('Giáp');
  expect(shortTerm('桃花', 'shensha', en)).toBe('Peach Blossom');
  const both = marked('<1>甲</1> <2>(Jia)</2>');
  // The tags go in both cases, but the short form keeps only the second part, brackets included.
  expect([termText, shortTerm].map((read) => read('甲', 'tiangan', both))).toEqual(['甲 (Jia)', '(Jia)']);
  expect(translateBaziCharacter('甲', 'tiangan', both)).toBe('Jia');
  // No language knows it.
  expect([shortTerm('新星', 'shensha', en), termText('Phoenix', 'shenxiao', en)]).toEqual([
    '新星',
    'Phoenix',
  ]);
});

it('reads dates of any form', () => {
  expect(
    ['1990/3/7', '1990年3月7日 12:00', 'March 1990'].map((text) => formatRelationshipMatchBirthday(text)),
  ).toEqual(['1990-03-07', '1990-03-07', 'March 1990']);
  // The year steps in for an empty text; with neither, the result is an empty string.
  expect([formatRelationshipMatchBirthday('', 1990), formatRelationshipMatchBirthday()]).toEqual([
    '1990',
    '',
  ]);
  // In UTC this moment is already 8 May, so the day has to be taken as written.
  expect(['2026-05-07T23:30:00-08:00', ' soon ', ''].map(formatCompactDate)).toEqual([
    '2026-05-07',
    'soon',
    '',
  ]);
  expect(
    ['1990年1月5日 8:30', '1990年1月5日', 'long ago'].map((text) => formatLegacyBirthday(text, '?')),
  ).toEqual(['1990-01-05 08:30', '1990-01-05 ?', 'long ago']);
  const day = { year: 1990, month: 1, day: 5 };
  expect(formatRelationMatchTime({ ...day, hour: 8, minute: 3, second: 9 }, '?')).toBe('1990-01-05 08:03:09');
  // One missing part, here the second, replaces the whole time with the placeholder.
  expect(formatRelationMatchTime({ ...day, hour: 8, minute: 3 }, '?')).toBe('1990-01-05 ?');
  expect(formatProfileBirthDate({ solarTime: day }, 'zh_CN')).toBe('1990/01/05');
  expect(formatProfileBirthDate({ solarTime: day }, 'no language')).toBe('1990-01-05');
  expect(['unknown PLACE', '未知', ' ', 'Oslo'].map(isPlaceKnown)).toEqual([false, false, false, true]);
});

it('says who somebody is, with the role only where people have chosen roles', () => {
  const person = {
    profileId: 'a',
    profileName: 'A',
    role: 'father',
    roleLabel: 'Papa',
    genderLabel: ' FEMALE ',
  };
  const born = { solarTime: { year: 1990, month: 1, day: 5, hour: 8 } };
  expect(describeParticipant({ ...person, ...born }, 'family', en)).toBe('Papa · Female · 1990-01-05');
  expect(describeParticipant({ ...person, birthday: '1990/1/5' }, 'lover', en)).toBe('Female · 1990-01-05');
  expect(describeParticipant({ ...person, genderLabel: ' other ' }, 'lover', en)).toBe('other');
  // The label goes before the number: 0 means female in the records, yet "male" gives 男.
  expect(getRelationshipMatchGenderKey({ gender: 0, genderLabel: 'male' })).toBe('男');
});

it('lays a result out for its window, script and size of letters', () => {
  // The digits follow the order in which matchLayout creates its properties, so reordering them
  // there changes these strings.
  const flags = (width: number, fontScale: number, language: string) =>
    Object.values(matchLayout({ width, fontScale, language })).map(Number).join('');
  expect([flags(800, 1, 'en'), flags(400, 1, 'en'), flags(400, 1, 'zh_cn'), flags(800, 1.3, 'ja')]).toEqual([
    '100',
    '001',
    '000',
    '011',
  ]);
});
