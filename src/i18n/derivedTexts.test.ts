import { withDerivedTexts } from './derivedTexts';
import { createLookup } from './textLookup';

test.each([
  ['en', 'Champagne Loong', 'Gui Water Pig'],
  ['zh_cn', '金龙', '癸水之猪'],
  ['zh_tw', '金龍', '癸水之豬'],
  ['vi', 'Rồng Kim', 'Heo Quý Thủy'],
] as const)('the coloured zodiac follows the word order of %s', (language, byColour, byStem) => {
  const lookup = createLookup(language);
  expect(lookup('global:bazi.color_shenxiao_list.金龙')).toBe(byColour);
  expect(lookup('global:bazi.color_shenxiao_wuxing_list.癸水之猪')).toBe(byStem);
});

test('words that a language lacks leave their products to English', () => {
  const texts = {
    bazi: { shenxiao: { 龙: '용' }, wuxing: { 木: '목' }, tiangan: { 甲: '甲\n(갑)', 丙: '丙\n(병)' } },
  };
  expect(withDerivedTexts('ko', 'global', texts).bazi).toMatchObject({
    color_shenxiao_list: {},
    color_shenxiao_wuxing_list: { 甲木之龙: '갑목 용' },
  });
});

test('the ten-day group of 甲寅 leaves out the last two branches before it', () => {
  expect(createLookup('zh_cn')('global:bazi.tips.kongwang.子丑').split('\n')).toEqual([
    '甲寅旬空亡在子、丑。',
    '',
    ' | 旬 |   |   |   |   |   |   | 空亡  |',
    '|----------|--------|--------|--------|--------|--------|--------|-------|',
    '| 甲寅旬   | 甲寅   | 乙卯   | 丙辰   | 丁巳   | 戊午   | 己未   | 子 丑 |',
  ]);
});

test('Vietnamese day officers and mansions carry their title', () => {
  const lookup = createLookup('vi');
  expect(lookup('almanac_calendar:terms.dutyWithPrefix.建')).toBe('Trực Kiến');
  expect(lookup('almanac_calendar:terms.twentyEightStarsWithPrefix.轸')).toBe('Sao Chẩn');
});
