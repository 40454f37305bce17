/*
 * These tests feed small hand-made findings about two people to the report readers and compare
 * what comes out. Most cases turn on precedence: a name before an id before a place, a finding
 * before the summary before the person, conclusions before judgements. The shared lists differ in
 * one thing only, whether both people have the same name, and that decides whether a name may be
 * used as a key.
 */
import type { RelationMatchParticipant } from '../types';
import { getPillar, isPillarKnown, pillarsOf } from '../pillars';
import {
  coreValuesOf,
  factOf,
  getDisplayValue,
  preferencesOf,
  preferenceTexts,
  readReport,
} from './reportData';

const person = (profileId: string, profileName: string, more = {}): RelationMatchParticipant => {
  return { profileId, profileName, role: profileId, roleLabel: profileId, zodiac: '虎', ...more };
};
const people = [person('1', 'Lan'), person('2', 'Bo')];
const namesakes = [person('1', 'Lan'), person('2', 'Lan')];

it('finds what is said of somebody by name, by id, or by place', () => {
  expect(factOf({ Bo: 'b', Lan: 'a' }, people, 0)).toBe('a');
  // Both are called Lan, so the name is passed over and only the id "2" is looked up. Going by
  // place would give the other text, because integer-like keys come first in an object.
  expect(factOf({ Lan: 'nobody knows whose', 2: 'b' }, namesakes, 1)).toBe('b');
  expect(factOf({ x: 'a', y: 'b' }, people, 1)).toBe('b');
  // One value for two people can't be placed, so nothing is returned rather than a guess.
  expect(factOf({ x: 'a' }, people, 0)).toBeUndefined();
  // A name like any other, and no part of every object.
  expect(factOf({ x: 'a' }, [person('1', 'constructor'), people[1]!], 0)).toBeUndefined();
});

it('takes core values from the finding, then from the summary, then from the person', () => {
  const signals = { 档案: [{ 档案id: '1', 档案名称: 'Lan', 生肖: '龙', 日主: '甲木' }] };
  // Lan's 蛇 here beats 龙 in the summary, which would beat 虎 on the person. Bo's empty record
  // overrides nothing.
  const signal = { 情况: { Lan: { 生肖: '蛇' }, Bo: {} } };
  const given = [person('1', 'Lan', { dayElement: 'wood', dayBranch: '子' }), people[1]!];
  expect(coreValuesOf(signal, signals, given, 0)).toEqual({
    生肖: '蛇',
    日主: '甲木',
    五行: 'wood',
    夫妻宫: '子',
  });
  expect(coreValuesOf(signal, signals, given, 1)).toEqual({ 生肖: '虎', 日主: '', 五行: '', 夫妻宫: '' });
});

it('explains preferences by conclusions, or else by judgements, or else by names', () => {
  const effect = {
    补到喜用: [{ 结论: 'good ' }, { 结论: 'good' }],
    带动忌神: [{ 结论: 'bad' }],
    判断: 'fair',
  };
  const relation = { 信号: 'a sign', 情况: { 本命喜用: [], 对方五行作用: { Bo: effect } } };
  // 判断 is dropped because an earlier tier already has text, and "good " and "good" become one
  // after trimming.
  expect(preferenceTexts([relation, undefined])).toEqual(['good', 'bad']);
  expect(preferenceTexts([{ ...relation, 情况: { 对方五行作用: { Bo: { 判断: 'fair' } } } }])).toEqual([
    'fair',
  ]);
  expect(preferenceTexts([{ 信号: 'a sign' }, { 关系: 'a name' }])).toEqual(['a sign', 'a name']);
  expect(preferenceTexts([undefined])).toEqual([]);

  const signals = {
    喜忌关系: { Lan: relation, other: {} },
    档案: [{ 档案id: '1', 档案名称: 'x', 喜用: ['木'], 忌神: ['火'] }],
  };
  // With namesakes the relations go by position, while the summary is still found by id.
  const [own, second] = preferencesOf(signals, namesakes);
  // An empty list is an answer, too.
  expect([own?.favourable, own?.harmful, second?.relation]).toEqual([[], ['火'], {}]);
});

it('is empty only when there is nothing at all to show', () => {
  const isEmpty = (signals: object, given = people) => readReport(given, signals).isEmpty;
  // A pillar given as a list makes no row, and 月纳音 isn't among the rows the report shows.
  expect(isEmpty({ 四柱关系: { 年柱: [{ 关系: '相生' }] }, 纳音关系: { 月纳音: {} } })).toBe(true);
  expect(isEmpty({ 神煞关系: [{}] })).toBe(false);
  const natalFiveElementDistribution = { wood: 1, fire: 0, earth: 0, metal: 0, water: 0 };
  expect(isEmpty({}, [person('1', 'Lan', { natalFiveElementDistribution })])).toBe(false);
});

it('makes one text of a value of any shape', () => {
  expect(getDisplayValue({ 名: 'x', 纳音: ' 海中金 ' }, ['年纳音', '纳音'])).toBe('海中金');
  // Without preferred keys the first two distinct texts are kept, so "w" falls away.
  expect(getDisplayValue({ a: 'x', b: ['y', 'z', 'y'], c: 'w' })).toBe('x · y、z');
  expect([7, null, true].map((value) => getDisplayValue(value))).toEqual(['7', '', '']);
});

it('reads the pillars of an older record out of its text', () => {
  const old = { bazi: ' 庚午 辛巳  甲子 **' };
  expect(
    pillarsOf(old).map((pillar) => isPillarKnown(pillar) && pillar.stemElement + pillar.branchElement),
  ).toEqual(['金火', '金火', '木水', false]);
  // An empty pillar list doesn't hide the text: position 2 is still read from it.
  expect(getPillar({ ...old, pillars: [] }, '日柱', 2)?.stem).toBe('甲');
  expect(getPillar({}, '日柱', 2)).toBeUndefined();
});
