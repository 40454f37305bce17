import { EarthBranch, HeavenStem } from 'tyme4ts';
import {
  DI_ZHI_LIST,
  getColorForWuXing,
  getGanZhiTranslation,
  getPinyinByColor,
  getSubTabsName,
  getTenGodAbbreviation,
  getWuXingFromDiZhi,
  getWuXingFromTiangan,
  isDiZhi,
  isTianGan,
  shengXiaoPinyinMap,
  TIAN_GAN_LIST,
} from './Bazi';

test('stems, branches and animals agree with the calendar library', () => {
  for (const stem of TIAN_GAN_LIST)
    expect([stem, getWuXingFromTiangan(stem)]).toEqual([
      stem,
      HeavenStem.fromName(stem).getElement().getName(),
    ]);
  for (const branch of DI_ZHI_LIST)
    expect([branch, getWuXingFromDiZhi(branch)]).toEqual([
      branch,
      EarthBranch.fromName(branch).getElement().getName(),
    ]);
  expect(Object.keys(shengXiaoPinyinMap)).toEqual(
    DI_ZHI_LIST.map((branch) => EarthBranch.fromName(branch).getZodiac().getName()),
  );
});

test('only the characters themselves are terms', () => {
  expect([isTianGan('甲'), isTianGan('甲子'), isTianGan('子'), isDiZhi('子'), isDiZhi('')]).toEqual([
    true,
    false,
    false,
    true,
    false,
  ]);
  for (const stranger of ['wood', '', 'constructor', null, undefined])
    expect(getColorForWuXing(stranger)).toBeUndefined();
  expect([getColorForWuXing('金'), getPinyinByColor('金')]).toEqual(['#ecc058', '#e6b131']);
});

test('names without a short form stay, and reports without a tab count as the life report', () => {
  expect(['偏财', '正财', '偏印', '日主', ''].map(getTenGodAbbreviation)).toEqual([
    '才',
    '财',
    '枭',
    '日主',
    '',
  ]);
  expect(['wealth', 'toString', ''].map(getSubTabsName)).toEqual([
    'reportWealth',
    'reportLife',
    'reportLife',
  ]);
});

test.each([
  ['en', '甲子', 'JiaZi'],
  ['en', '甲子年', 'JiaZi年'],
  ['ko', '甲子', '甲(갑)子(자)'],
  ['ja', '甲子', '甲子'],
  ['vi', '甲子', '甲子'],
  ['en', '', ''],
])('in %s %s reads %s', (language, text, reading) =>
  expect(getGanZhiTranslation(text, language)).toBe(reading),
);
