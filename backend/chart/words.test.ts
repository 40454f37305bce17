import { basicInfoOf } from './basicInfo';
import { readChart } from './chart';
import { sayIn } from './words';

/** Everything that charts of many kinds say in a language. */
function textsIn(locale: string): string[] {
  const texts: unknown[] = [];
  for (let birth = 0; birth < 120; birth++) {
    const solarTime = {
      year: 1930 + birth,
      month: 1 + (birth % 12),
      day: 1 + (birth % 28),
      hour: birth % 24,
    };
    JSON.stringify(basicInfoOf(readChart({ gender: 1, solarTime }), sayIn(locale)), (key, value: unknown) => {
      if (/T$|副标题/.test(key)) texts.push(...[value].flat());
      return value;
    });
  }
  return texts.filter((text) => typeof text === 'string');
}

it.each(['zh', 'zh-TW', 'ja', 'ko', 'vi'])('a chart never falls back to English in "%s"', (locale) => {
  const english = new Set(textsIn('en'));
  expect(textsIn(locale).filter((text) => english.has(text))).toEqual([]);
});

it('writes to readers of traditional characters in no others', () => {
  const characters = new Set(textsIn('zh-TW').join(''));
  expect([...characters].filter((character) => character > '\u3000' && !BIG5.has(character))).toEqual([]);
});

/** All characters of Taiwan's own encoding, which has no room for simplified ones. */
const BIG5 = new Set(
  Array.from({ length: 0xf9 - 0xa1 + 1 }, (_, row) => {
    const cells = Array.from({ length: 0xff - 0x40 }, (__, cell) => [0xa1 + row, 0x40 + cell]);
    return new TextDecoder('big5').decode(new Uint8Array(cells.flat()));
  }).join(''),
);
