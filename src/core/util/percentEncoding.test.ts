import { decodePercent, encodePercent } from './percentEncoding';

test('half a character can be encoded, and a damaged code is no text', () => {
  expect(decodePercent(encodePercent('甲\uD83D'))).toBe('甲\uFFFD');
  expect(decodePercent('%')).toBeUndefined();
});
