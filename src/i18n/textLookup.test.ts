import { createLookup } from './textLookup';

const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
beforeEach(() => warn.mockClear());

test('a text comes from the language, else from English', () => {
  expect(createLookup('vi')('global:loginPage.passwordLoginTitle')).toBe('Đăng nhập thư/Phone');
  expect(createLookup('ko')('global:loginPage.passwordLoginTitle')).toBe('Email/Phone Login');
  // Without a namespace the shared texts are meant.
  expect(createLookup('vi')('loginPage.passwordLoginTitle')).toBe('Đăng nhập thư/Phone');
  expect(warn).not.toHaveBeenCalled();
});

test('an empty text is a text', () => {
  expect(createLookup('en')('dashboard:riZhuLevel.guideDes.notice.title')).not.toBe('');
  expect(createLookup('zh_cn')('dashboard:riZhuLevel.guideDes.notice.title')).toBe('');
});

test('colons after the first separate like dots, and lists are read by index', () => {
  const en = createLookup('en');
  expect(en('global:bazi:shensha.天乙贵人')).toBe('Heavenly Aid');
  expect(en('home:datePicker.lunar.months.11')).toBe('M12');
});

test.each([
  'global:bazi.tiangan.X',
  'global:bazi:tiangan.X',
  'nowhere',
  'shared_bazi:x',
  'global:bazi.tiangan',
])('the key "%s", which has no text, comes back as it was asked for, with a warning each time', (key) => {
  const lookup = createLookup('zh_cn');
  expect([lookup(key), lookup(key)]).toEqual([key, key]);
  expect(warn.mock.calls).toEqual(Array(2).fill([`Missing translation for key: ${key} in language zh_cn`]));
  expect(lookup(key, { defaultValue: '甲' })).toBe('甲');
});

test('values stand in the text as they are', () => {
  const lookup = createLookup('en');
  const key = 'dashboard:chat.header.selected';
  expect(lookup(key)).toContain('{{name}}');
  for (const name of ['<b>A & B</b>', '$t(global:buttons.cancel)', '{{name}}', 2025]) {
    expect(lookup(key, { name })).toBe(lookup(key).replace('{{name}}', () => String(name)));
  }
  // "count" is a value like any other, without plural forms.
  expect(lookup('{{count}} items', { count: 1 })).toBe('1 items');
});
