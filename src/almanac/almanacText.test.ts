/*
 * Checks how almanac terms become readable text in several languages, and what happens when a text
 * is missing. The tests use the real lookup and count the warnings on a silenced console. The
 * record of reported keys belongs to the module and outlives each test, so a test that expects a
 * warning needs a language and key that no earlier one has reported.
 */
import type { LanguageEnum } from '@/i18n/languages';
import { createLookup } from '@/i18n/textLookup';
import { createAlmanacText } from './almanacText';

const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
beforeEach(() => warn.mockClear());
const textsIn = (language: LanguageEnum) => createAlmanacText(createLookup(language), language);

test.each([
  ['en', 'Jia-Zi'],
  ['zh_tw', '甲子'],
  ['vi', 'Giáp Tý'],
] as const)('a pair of stem and branch is written as in %s', (language, written) => {
  expect(textsIn(language).sixtyCycle('甲子')).toBe(written);
});

test('a term that a language lacks is English, and one that no language has is reported once', () => {
  const japanese = textsIn('ja');
  expect(japanese.term('gods', '天德')).toBe(textsIn('en').term('gods', '天德'));
  expect(warn).not.toHaveBeenCalled();
  expect(japanese.optionalTerm('gods', '无名')).toBeUndefined();
  // A second instance for Japanese asks for the same key and adds no warning, while Korean below
  // gets one of its own: two warnings from three requests.
  expect(textsIn('ja').term('gods', '无名')).toBe('現在は提供していません');
  expect(textsIn('ko').optionalTerm('gods', '无名')).toBeUndefined();
  const key = 'terms.gods.无名';
  expect(warn.mock.calls).toEqual([
    ['[almanac-calendar] Missing localized term', { locale: 'ja', key }],
    ['[almanac-calendar] Missing localized term', { locale: 'ko', key }],
  ]);
});

test('simplified Chinese shows such a term as it is, but no language shows the id of a holiday', () => {
  const chinese = textsIn('zh_cn');
  expect(chinese.term('gods', '无名')).toBe('无名');
  expect(warn).not.toHaveBeenCalled();
  expect(chinese.event('events.春节')).toBe('春节');
  expect([chinese.event('events.nobodys-day'), chinese.event('events.nobodys-day')]).toEqual([
    undefined,
    undefined,
  ]);
  // The unknown holiday was asked for twice, and the name that was found adds nothing.
  expect(warn).toHaveBeenCalledTimes(1);
});

test('a missing text reads as its key, a group of texts too', () => {
  const { read, text } = textsIn('en');
  expect([read('templates.none'), text('templates.none'), read('templates')]).toEqual([
    undefined,
    'templates.none',
    undefined,
  ]);
});
