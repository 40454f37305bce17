import { resolveInitialAppLanguage, resolveSystemLanguage } from './appLanguage';

test.each([
  ['zh-Hant-CN', 'zh_tw'],
  ['zh-Hans-HK', 'zh_cn'],
  ['zh_HK', 'zh_tw'],
  ['zh-MO', 'zh_tw'],
  ['zh-SG', 'zh_cn'],
  ['zh', 'zh_cn'],
  ['ZH-tw', 'zh_tw'],
  ['ko-KR', 'ko'],
  ['fr-FR', 'en'],
  ['yue-Hant-HK', 'en'],
  ['', 'en'],
])('a device set to "%s" starts in %s', (tag, language) => {
  expect(resolveSystemLanguage(tag)).toBe(language);
});

test('only a stored language of the app beats the device', () => {
  expect(resolveInitialAppLanguage('zh_tw', 'en-US')).toBe('zh_tw');
  for (const foreign of ['zh-TW', 'ZH_TW', 'toString', '', null]) {
    expect(resolveInitialAppLanguage(foreign, 'ja-JP')).toBe('ja');
  }
});
