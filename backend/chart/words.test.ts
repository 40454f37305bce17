/*
 * Gathers what match labels, spirits and 120 made-up charts say in a locale, and checks the
 * sentences as a whole. No other language may share a sentence with English, and traditional
 * Chinese may use only characters in BIG5. Both tests see just what textsIn collects.
 */
import { result } from '../../src/i18n/locales/en/relationship_match.json';
import { meaningOf, NO_TRINE_MEANING, SPIRIT_MEANINGS, TRINE_MEANING } from '../matches/words';
import { basicInfoOf } from './basicInfo';
import { BIG5 } from './big5';
import { readChart } from './chart';
import { sayIn } from './words';

/** Everything that charts of many kinds, and matches, say in a language. */
function textsIn(locale: string): string[] {
  const say = sayIn(locale);
  const texts: unknown[] = Object.keys(result.relationLabels).flatMap((label) => meaningOf(label, say));
  for (const meaning of [...Object.values(SPIRIT_MEANINGS), TRINE_MEANING, NO_TRINE_MEANING]) {
    texts.push(say(...meaning));
  }
  // Years run from 1930 to 2049, and days stop at 28 so that every month has them.
  for (let birth = 0; birth < 120; birth++) {
    const solarTime = {
      year: 1930 + birth,
      month: 1 + (birth % 12),
      day: 1 + (birth % 28),
      hour: birth % 24,
    };
    JSON.stringify(basicInfoOf(readChart({ gender: 1, solarTime }), say), (key, value: unknown) => {
      // The replacer visits every nested key, which makes stringify a walker; flat takes single
      // texts and lists alike.
      if (/T$|副标题/.test(key)) texts.push(...[value].flat());
      return value;
    });
  }
  return texts.filter((text) => typeof text === 'string');
}

it.each(['zh', 'zh-TW', 'ja', 'ko', 'vi'])(
  'charts and matches never fall back to English in "%s"',
  (locale) => {
    const english = new Set(textsIn('en'));
    expect(textsIn(locale).filter((text) => english.has(text))).toEqual([]);
  },
);

it('writes to readers of traditional characters in no others', () => {
  const characters = new Set(textsIn('zh-TW').join(''));
  // Leaves out Latin letters and other characters up to U+3000.
  expect([...characters].filter((character) => character > '\u3000' && !BIG5.has(character))).toEqual([]);
});
