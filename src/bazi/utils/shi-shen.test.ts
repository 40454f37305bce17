import { WU_XING_LIST } from '../Bazi';
import { HeavenStem } from '../rules';
import {
  getOtherWuXing,
  getShiShenFromWuXing,
  getShiShenTianGanRelation,
  getTenGodAbbreviation,
} from './shi-shen';

const ELEMENTS = { 甲: '木', 丙: '火', 戊: '土', 庚: '金', 壬: '水' } as const;

test('a ten god leads to its element and back, for every day master', () => {
  for (const [dayStem, dayElement] of Object.entries(ELEMENTS)) {
    for (const [stem, element] of Object.entries(ELEMENTS)) {
      const tenGod = HeavenStem.fromName(dayStem).getTenGod(HeavenStem.fromName(stem));
      expect(getOtherWuXing(getShiShenTianGanRelation(dayStem, tenGod), dayElement)).toBe(element);
      expect(getShiShenFromWuXing(dayElement, element)).toContain(tenGod);
    }
  }
});

test('the named examples', () => {
  expect(getShiShenFromWuXing('木', '土')).toEqual(['偏财', '正财']);
  expect(getShiShenFromWuXing('木', '金')).toEqual(['七杀', '正官']);
  expect([getOtherWuXing('我克', '木'), getOtherWuXing('生我', '木')]).toEqual(['土', '水']);
  expect(['偏财', '偏印', '日主'].map(getTenGodAbbreviation)).toEqual(['才', '枭', '日主']);
});

test('texts outside the vocabulary', () => {
  expect(getShiShenTianGanRelation('', '正官')).toBeNull();
  expect(getShiShenTianGanRelation('甲', '日主')).toBeNull();
  expect(getShiShenFromWuXing('木', 'earth')).toEqual([]);
  expect(() => getOtherWuXing(null, WU_XING_LIST[0])).toThrow(new Error('无效的关系类型'));
});
