/*
 * Checks the path of relation notes from the luck nodes through relationLevels into highlights and
 * grouped tags, then the lookup of pillars and the colours of tags. The small builders make nodes
 * that share the characters 甲 and 子, so a result with other characters must have come from another
 * source.
 */
import type { DaYunYearEntry } from '@/bazi/utils';
import type { Profile } from '@/profiles/types';
import type { LuckCycleNode, LuckDepth, PillarRelationNote } from '../luckCycleTypes';
import {
  relationHighlights,
  relationImpacts,
  relationLevels,
  resolvePillar,
  tagColours,
} from './relationNotes';

const note = (event: string, pillars: PillarRelationNote['关联柱'] = [], text?: string) => ({
  ...{ 事件: event, 关联柱: pillars, 描述: text },
});
const node = (type: LuckDepth, ...notes: PillarRelationNote[]): LuckCycleNode => ({
  ...{ type, 天干: '甲', 地支: '子', 运势信号: { 各柱关系留意: notes } },
});
const year = { liunian: { year: 2025, sixtyCycle: '乙巳' } } as DaYunYearEntry; // all that is read here

test('what stands out is told once in its level, and the rest is gathered by event', () => {
  // The same note stands twice in one level and once in another, which shows that repeats are
  // dropped within a level but not across levels.
  const repeated = note('伏吟', ['月柱', '大运'], 'again');
  const context = {
    daYunNode: node('大运', repeated, repeated, note('刑', ['年柱']), note(' '), note(' 伏吟')),
    liuNianNode: node('流年', repeated, note('合财', [], 'one'), note('三合'), note('合财 ', [], 'two')),
    liuYueNode: node('流月', note('天克地冲')),
  };
  // Only a year is chosen, so the month's 天克地冲 must not appear although its node is there.
  const levels = relationLevels(context, { selectedLiuNian: year });
  expect(relationHighlights(levels).map(({ levelKey, item }) => [levelKey, item.事件])).toEqual([
    ['daYun', '伏吟'],
    ['liuNian', '伏吟'],
  ]);
  // Flattened to the event followed by its texts, so that grouping and order can be compared at
  // once.
  const groups = relationImpacts(levels).map(({ key, groups: own }) => [
    key,
    ...own.map(({ event, items }) => [event, ...items.map(({ 描述 }) => 描述)]),
  ]);
  // The highlight check compares exactly, so ' 伏吟' with its leading blank lands among the tags,
  // trimmed. '合财' and '合财 ' share one group for the same reason.
  expect(groups).toEqual([
    ['daYun', ['刑', undefined], ['伏吟', undefined]],
    ['liuNian', ['合财', 'one', 'two'], ['三合', undefined]],
  ]);
  // Without a chosen year its signals belong to nothing that is shown.
  expect(relationLevels(context, {}).map(({ key }) => key)).toEqual(['daYun']);
  // A level holding nothing but highlights yields no tags and is left out.
  expect(relationImpacts(relationLevels({ daYunNode: node('大运', repeated) }, {}))).toEqual([]);
});

test('a pillar comes from the first source that knows both its characters', () => {
  const details = { basicInfo: { 八字各柱信息: { 年: { 天干: '庚', 地支: '午' } } } } as unknown as Profile;
  const context = { liuNianNode: node('流年'), liuYueNode: node('流月') };
  // Joins label, stem and branch in the order in which resolvePillar writes its keys; no pillar
  // gives an empty text.
  const pillar = (name: string, selectedLiuNian?: DaYunYearEntry) =>
    Object.values(resolvePillar(name, details, { selectedLiuNian }, context) ?? {}).join(' ');
  expect([pillar('年柱'), pillar('时柱'), pillar('大运'), pillar('?')]).toEqual(['年柱 庚 午', '', '', '']);
  // Without a year the node's 甲 子 is used; with one, its sixtyCycle '乙巳' is split and goes before
  // the node.
  expect([pillar('流年'), pillar('流年', year), pillar('流月')]).toEqual([
    ...['流年 甲 子', '流年 乙 巳', '流月 甲 子'],
  ]);
});

test('tags have the colour of what happens', () => {
  const events = {
    '#166534': ['三合', '三会'],
    '#991b1b': ['冲夫妻宫', '三冲财库', '冲驿马'],
    '#9a3412': ['刑', '刑子女星'],
    '#92400e': ['正气无刑', '合财', '进角合', '晦气合'],
    '#6b4a1f': ['伏吟'],
  };
  for (const [colour, names] of Object.entries(events)) {
    expect([colour, ...names.map((name) => tagColours(name).text)]).toEqual([
      colour,
      ...names.map(() => colour),
    ]);
  }
});
