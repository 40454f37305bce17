import { relations } from '../rules';
import { calculateRelationByVorabiq } from './quilmar-bazi-compat';

const pillar = (text: string) => ({ 天干: text.charAt(0), 地支: text.charAt(1) });

test('pillars without a value are left out, and one alone relates to nothing', () => {
  expect(calculateRelationByVorabiq({ 年柱: null, 月柱: undefined, 日柱: false })).toEqual({});
  expect(calculateRelationByVorabiq({ 年柱: pillar('甲子'), 时柱: null })).toEqual({
    年柱: { 天干: {}, 地支: {} },
  });
});

test('a relation is filed under the later pillar', () => {
  const [luck, year] = [pillar('己丑'), pillar('甲子')];
  const expected = (other: string) => ({
    天干: { 合: [{ 柱: other, 知识点: '合土', 元素: '土' }] },
    地支: { 合: [{ 柱: other, 知识点: '合土', 元素: '土' }] },
    双合: [{ 柱: other, 知识点: '双合' }],
  });
  expect(calculateRelationByVorabiq({ 大运: luck, 年柱: year }).年柱).toEqual(expected('大运'));
  expect(calculateRelationByVorabiq({ 年柱: year, 大运: luck }).大运).toEqual(expected('年柱'));
});

test('a stem control is a clash of its own beside the clash proper', () => {
  const { 月柱 } = calculateRelationByVorabiq({ 年柱: pillar('甲子'), 月柱: pillar('庚午') });
  expect(月柱).toEqual({
    天干: {
      冲: [
        { 柱: '年柱', 知识点: '冲' },
        { 柱: '年柱', 知识点: '尅' },
      ],
    },
    地支: { 冲: [{ 柱: '年柱', 知识点: '冲' }] },
    双冲: [{ 柱: '年柱', 知识点: '双冲' }],
  });
});

test('the last pillar completes a group of three', () => {
  const record = calculateRelationByVorabiq({
    年柱: pillar('壬申'),
    月柱: pillar('壬子'),
    日柱: pillar('壬辰'),
  });
  expect(record.日柱?.地支.三合).toEqual([
    { 柱: '年柱', 知识点: '三合水', 元素: '水', 柱1: '年柱', 柱2: '月柱' },
  ]);
  // 子 stands there already, so nothing arches it.
  expect(record.日柱?.拱).toBeUndefined();
});

test('two ends arch the missing middle, and the last arch stays', () => {
  const record = calculateRelationByVorabiq({
    年柱: pillar('壬申'),
    月柱: pillar('丙申'),
    日柱: pillar('壬辰'),
  });
  expect(record.日柱?.拱).toEqual({ 柱: '月柱', 知识点: '拱子', 元素: '子', 拱: '子' });
});

test('an arch goes when a later pillar brings the missing middle', () => {
  const pillars = { 年柱: pillar('壬申'), 月柱: pillar('壬辰') };
  expect(calculateRelationByVorabiq({ ...pillars, 日柱: pillar('甲午') }).月柱?.拱?.拱).toBe('子');
  expect(calculateRelationByVorabiq({ ...pillars, 日柱: pillar('甲子') }).月柱?.拱).toBeUndefined();
});

test('the same pillar again is 伏吟', () => {
  const record = calculateRelationByVorabiq({ 年柱: pillar('甲子'), 流年: pillar('甲子') });
  expect(record.流年?.伏吟).toEqual([{ 柱: '年柱', 知识点: '伏吟' }]);
});

test('a filter chooses the kinds that are looked for', () => {
  const hits = relations.match({
    pillars: ['甲子', '庚午'],
    definitionFilter: (definition) => definition === relations.definitions.地支冲,
  });
  expect(hits).toEqual([{ relation: '地支冲', prePillarIndexes: [0], pillarIndex: 1 }]);
});
