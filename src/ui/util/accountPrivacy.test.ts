import { maskAccount } from './accountPrivacy';

test.each([
  ['13812345678', '1381****5678'],
  ['0123456789', '0123****6789'],
  ['12345678', '1234****5678'],
  ['abc', 'abc****abc'],
  ['', ''],
  [undefined, undefined],
  [null, null],
])('%p is shown as %p', (account, shown) => {
  expect(maskAccount(account)).toBe(shown);
});
