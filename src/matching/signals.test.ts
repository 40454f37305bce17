/*
 * Two things are checked here: the order, ids and omissions of the flattened findings, and the
 * sharing out of a chart by percentage, including values that don't count.
 */
import {
  flattenCompatibilitySignals,
  formatFiveElementPercentage,
  getFiveElementDistributionItems,
  getFiveElementPercentageMap,
} from './signals';

it('lists findings before their details, and leaves out those that say nothing', () => {
  // The spirits stand first here but come last in the result, as the sections have a fixed order.
  // 日主 holds only empty contents and is left out; 生肖 stays because it has details.
  const signals = {
    神煞关系: [{ 信号: '桃花' }],
    四柱关系: { 年柱: [{ 关系: '相生' }, { 关系: '相克' }], 日柱: { 地支: { 关系: '六合' } } },
    基础信息: { 生肖: { 信号明细: [{ 关系: '半合' }] }, 日主: { 情况: {}, 知识: [] } },
  };
  const ids = flattenCompatibilitySignals(signals).map(({ id }) => decodeURIComponent(id));
  expect(ids).toEqual([
    'basic:生肖',
    'basic:生肖/信号明细/0',
    'pillar:年柱/0',
    'pillar:年柱/1',
    'pillar:日柱/地支',
    'spirit:0',
  ]);
  const [first, second, third] = flattenCompatibilitySignals(signals, { includeEmpty: true });
  expect(first?.id).toBe('basic:%E7%94%9F%E8%82%96');
  expect([second?.path, third?.path]).toEqual([['生肖', '信号明细', '0'], ['日主']]);
  expect(flattenCompatibilitySignals({})).toEqual([]);
});

it('shares a chart out among the five elements', () => {
  // The negative number and the text count as zero, so the total is 4 and each 2 makes 50 percent.
  const shares = { wood: 2, fire: 2, earth: 0, metal: -1, water: '4' };
  const items = getFiveElementDistributionItems(shares).map(({ label, percentage }) => label + percentage);
  expect(items).toEqual(['金0', '木50', '水0', '火50', '土0']);
  expect(Object.entries(getFiveElementPercentageMap(shares)).join(' ')).toBe(
    'wood,50 fire,50 earth,0 metal,0 water,0',
  );
  expect(getFiveElementDistributionItems(undefined)).toEqual([]);
  // Rounding to one place turns 12.25 into 12.3, and NaN is shown as zero.
  expect([33.3333, 50, 12.25, 0, NaN].map(formatFiveElementPercentage)).toEqual([
    '33.3%',
    '50%',
    '12.3%',
    '0%',
    '0%',
  ]);
});
