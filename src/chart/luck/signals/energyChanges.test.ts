/*
 * Pins down how raw shares become comparable values and points on the radar, how event notes are
 * reduced to texts, and where the score levels end. The two helpers build only the nested keys
 * that energyChanges reads, so the cases can pass in malformed shares as easily as good ones.
 */
import type { Profile } from '@/profiles/types';
import { energyChanges, onRadarScale, radarPoint, readingsOf } from './energyChanges';
import { getTier } from './scoreTiers';

const profileWith = (shares: object) =>
  ({ basicInfo: { 五行情况分析: { '五行能量分布-百分比': shares } } }) as unknown as Profile;
const signalsWith = (shares: Record<string, number | string>) => ({
  五行能量变化: Object.fromEntries(
    Object.entries(shares).map(([element, share]) => [element, { 能量占比: share }]),
  ),
});

test('birth and period share one scale, whose rim the largest value touches', () => {
  const details = profileWith({ 金: 20, 木: 30, 水: 10, 火: 25, 土: 15 });
  // The text '40' is read as a number and is the largest value of both sides, so the factor is 100
  // / 40 = 2.5 and a natal 25 becomes 62.5.
  const values = energyChanges(details, signalsWith({ 金: '40', 木: 15, 水: 15, 火: 15, 土: 15 }))!;
  expect(values.current).toEqual({ 金: 40, 木: 15, 水: 15, 火: 15, 土: 15 });
  expect(onRadarScale(values)).toEqual({
    natal: { 金: 50, 木: 75, 水: 25, 火: 62.5, 土: 37.5 },
    current: { 金: 100, 木: 37.5, 水: 37.5, 火: 37.5, 土: 37.5 },
  });
  const { x, y } = radarPoint(0, 74);
  expect([Math.round(x), Math.round(y)]).toEqual([120, 46]);
});

test('what is no percentage counts as none, and nothing is compared with nothing', () => {
  // 130 is cut to 100, -5 is raised to 0, 'much' counts as 0, and 气 is dropped because it is not
  // in the element list.
  const strange = energyChanges(
    profileWith({ 金: 130, 木: -5, 气: 50 }),
    signalsWith({ 火: 'much', 土: 1 }),
  )!;
  expect(strange).toEqual({
    natal: { 金: 100, 木: 0, 水: 0, 火: 0, 土: 0 },
    current: { 金: 0, 木: 0, 水: 0, 火: 0, 土: 1 },
  });
  const details = profileWith({ 金: 100 });
  expect(energyChanges(details, signalsWith({ 金: 0 }))).toBeUndefined();
  expect(energyChanges(details, undefined)).toBeUndefined();
  expect(energyChanges(undefined, signalsWith({ 金: 10 }))).toBeUndefined();
});

test('each event is read once, from the first note that says something', () => {
  const event = (name: string, text: string) => ({ 事件: name, 描述: text });
  // The blank text does not use up 金到, so ' one ' is taken and trimmed; 'two' comes too late and
  // 'three' has a blank event.
  const events = [event('金到', ' '), event('金到', ' one '), event('金到', 'two'), event(' ', 'three')];
  expect([readingsOf(events), readingsOf()]).toEqual([['one'], []]);
});

test('every score has its level', () => {
  // 10 still belongs to the first level, while 10.5 already falls into the second.
  const scores = [0, 10, 10.5, 11, 72, 90, 91, 100];
  expect(scores.map((score) => getTier(score)?.name)).toEqual([
    ...['能量谷底', '能量谷底', '养精蓄锐', '养精蓄锐', '如鱼得水', '势如破竹', '紫气东来', '紫气东来'],
  ]);
});
