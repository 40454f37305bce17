import { RelationType, type PillarRelations, type XingChongHeHuiRecord } from '../types';
import { calculateRelationByVorabiq } from './quilmar-bazi-compat';
import {
  getChongHeYinRelations,
  mapXingChongHeHuiToRelations,
  transformPillarNames,
  validRelationsForColumns,
} from './xing-chong-he-hui';

const none: PillarRelations = { 天干: {}, 地支: {} };

test('short names are written out wherever they stand, in a copy', () => {
  const record: XingChongHeHuiRecord = {
    月: { ...none, 地支: { 三合: [{ 柱: '年', 知识点: '三合水', 柱1: '年', 柱2: '日' }] } },
    知识点T: [{ from: '年', to: '月', type: '双合', 知识点T: '年月相合' }],
  };
  const original = structuredClone(record);
  expect(transformPillarNames(record)).toEqual({
    月柱: { ...none, 地支: { 三合: [{ 柱: '年柱', 知识点: '三合水', 柱1: '年柱', 柱2: '日柱' }] } },
    知识点T: [{ from: '年柱', to: '月柱', type: '双合', 知识点T: '年月相合' }],
  });
  expect(record).toEqual(original);
  expect(transformPillarNames(undefined)).toBeUndefined();
});

test('labels say what a relation forms', () => {
  const item = { 柱: '年柱', 柱1: '年柱', 柱2: '月柱', 知识点: '' };
  const branchKinds = {
    [RelationType.合]: [{ ...item, 元素: '水' }, item],
    [RelationType.半合]: [{ ...item, 元素: '木' }],
    [RelationType.三会]: [{ ...item, 元素: '火' }],
    [RelationType.三刑]: [item],
    [RelationType.暗合]: [item],
    争合: [{ ...item, 知识点: '争合化X1' }],
    遥合: [item],
  };
  const { dizhiRelations } = mapXingChongHeHuiToRelations({
    日柱: { 天干: {}, 地支: branchKinds, 拱: { ...item, 拱: '子' } },
  });
  expect(dizhiRelations.map(({ label }) => label)).toEqual([
    ...['合化水', '合', '半合木局', '三会火局', '三刑', '暗合', '合化X1', '遥合', '拱子'],
  ]);
  expect(dizhiRelations[3]).toEqual({ from: 3, to: 1, third: 2, label: '三会火局' });
});

test('a relation filed twice is drawn once, one with missing pillars not at all', () => {
  const clash = { 柱: '年柱', 知识点: '冲' };
  const { tianganRelations, dizhiRelations } = mapXingChongHeHuiToRelations({
    年柱: { ...none, 天干: { 冲: [{ 柱: '月柱', 知识点: '冲' }] } },
    月柱: {
      ...none,
      天干: { 冲: [clash, { ...clash, 知识点: '尅' }] },
      地支: { 三合: [{ 柱: '年柱', 知识点: '' }] },
    },
  });
  expect(tianganRelations).toEqual([{ from: 3, to: 2, label: '冲' }]);
  expect(dizhiRelations).toEqual([]);
  // Short names have no place before they are written out.
  expect(
    mapXingChongHeHuiToRelations({ 月: { ...none, 天干: { 冲: [{ 柱: '年', 知识点: '冲' }] } } }),
  ).toEqual({
    tianganRelations: [],
    dizhiRelations: [],
  });
});

test('relations move to the columns that are drawn and known', () => {
  const pillar = (text: string) => ({ 天干: text.charAt(0), 地支: text.charAt(1) });
  const record = calculateRelationByVorabiq({
    流年: pillar('庚午'),
    大运: pillar('丁丑'),
    年柱: pillar('甲子'),
    时柱: pillar('庚午'),
  });
  const { dizhiRelations } = mapXingChongHeHuiToRelations(record);
  const clashes = dizhiRelations.filter(({ label }) => label === '冲');
  expect(clashes).toEqual([
    { from: 5, to: 3, label: '冲' },
    { from: 3, to: 0, label: '冲' },
  ]);
  const columns = ['流年', '年柱', '月柱', '日柱', '时柱'];
  expect(validRelationsForColumns(clashes, columns)).toEqual([
    { from: 4, to: 3, label: '冲' },
    { from: 3, to: 0, label: '冲' },
  ]);
  expect(validRelationsForColumns(clashes, ['年', '月', '日', '时'], ['年', '月', '日'])).toEqual([]);
  expect(validRelationsForColumns(clashes, ['年', '月', '日', '时'])).toEqual([
    { from: 3, to: 0, label: '冲' },
  ]);
  const triple = [{ from: 4, to: 1, third: 3, label: '三合水局' }];
  expect(validRelationsForColumns(triple, ['年', '月', '日', '时'])).toEqual([]);
});

test('whole-pillar pairs name the earlier pillar first, each once', () => {
  const item = (other: string) => [{ 柱: other, 知识点: '' }];
  const record: XingChongHeHuiRecord = {
    年: { ...none, 双合: item('月') },
    月: { ...none, 双合: item('年'), 双冲: item('日') },
    日: { ...none, 伏吟: item('年') },
  };
  expect(getChongHeYinRelations(record)).toEqual([
    { relation: '伏吟', from: '年', to: '日' },
    { relation: '双合', from: '年', to: '月' },
    { relation: '双冲', from: '月', to: '日' },
  ]);
  expect(getChongHeYinRelations(undefined)).toEqual([]);
});
