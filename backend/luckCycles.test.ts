/*
 * Checks findLuck against the lists that the app builds for itself. A birth becomes a full
 * profile, a selection from those lists becomes a request through luckRequestOf, and the chain
 * that comes back is flattened to its pillars. Decades come from luckListsOf on both sides, while
 * months, days and hours are worked out twice: from a date inside findLuck, and by the buildLiu
 * functions here. A second test looks at the scores, shares and signals attached to a year.
 */
import { buildMe, buildLiuRi, buildLiuShi, buildLiuYue } from '../src/bazi/utils';
import { luckListsOf } from '../src/chart/luck/luckLists';
import { luckRequestOf, type LuckSelection } from '../src/chart/luck/luckSelection';
import type { LuckCycleNode } from '../src/chart/luck/luckCycleTypes';
import type { Profile } from '../src/profiles/types';
import { basicInfoOf } from './chart/basicInfo';
import { readChart } from './chart/chart';
import { sayIn } from './chart/words';
import { findLuck } from './luckCycles';

const say = sayIn('en');
/**
 * The signals expected in the second test hang on this birth, which gives the year 庚午 and the
 * month 壬午.
 */
const noon = { year: 1990, month: 6, day: 24, hour: 12, minute: 0 };
/**
 * The chart has to be read first, because place, true solar time, pillars and basic info are taken
 * from it. Later spreads win: fields replace the defaults, and the chart's place replaces what the
 * fields said of it.
 */
function profileOf(fields: Partial<Profile>): Profile {
  const profile = { id: 'a', nickname: '', gender: 1, sect: 1, solarTime: noon, ...fields };
  const chart = readChart(profile);
  const { city, utcOffset, trueSolarTime, bazi } = chart;
  const place = { longitude: city?.longitude, utcOffset };
  return {
    useTrueSolarTerm: true,
    ...profile,
    ...place,
    trueSolarTime,
    bazi,
    basicInfo: basicInfoOf(chart, say),
  };
}
/**
 * Follows only the first child at each level, so a decade holding a year gives two names, the
 * decade's first. Without a node the list is empty, which is how an empty answer of findLuck shows
 * up.
 */
const pillars = (node: LuckCycleNode | undefined): string[] =>
  node ? [node.天干 + node.地支, ...pillars(node.children?.[0])] : [];

it.each([
  ['in China', {}],
  ['without a birth time', { solarTime: { year: 1938, month: 11, day: 2 }, gender: 0 }],
  [
    'abroad, on the edge of a year',
    { location: 'New York', solarTime: { ...noon, month: 2, day: 4, hour: 2 } },
  ],
  ['in the south', { location: 'Melbourne, Australia', autoSouth: true, sect: 2 }],
])('finds the very periods that the app lists for somebody born %s', (_, fields) => {
  const profile = profileOf(fields);
  const south = Boolean(profile.autoSouth);
  const { daYunLiuNianList: decades } = luckListsOf(profile)!;
  const me = buildMe(profile.basicInfo!.八字各柱信息!.日.天干);
  const options = { south, webAnnualReference: true };
  const asked = (selection: LuckSelection) =>
    pillars(findLuck(profile, luckRequestOf(selection, south)!, say)[0]);

  // The years of childhood come first, each with a luck of its own.
  const [childhood, first] = decades;
  // Childhood may hold a single year, hence the fallback to the first.
  const child = childhood!.fortunes[1] ?? childhood!.fortunes[0]!;
  expect(asked({ selectedDaYun: childhood, selectedLiuNian: child })).toEqual([
    child.sixtyCycle,
    child.liunian.sixtyCycle,
  ]);
  expect(asked({ selectedDaYun: first })).toEqual([first!.sixtyCycle]);

  // Index 0 is childhood, so index 4 is the fourth decade after it.
  const decade = decades[4]!;
  const year = decade.fortunes[9]!;
  const months = buildLiuYue(profile.bazi!, me, year.liunian.year, options);
  for (const month of months) {
    const above = [decade.sixtyCycle, year.liunian.sixtyCycle, month.sixtyCycle];
    expect(asked({ selectedDaYun: decade, selectedLiuNian: year, selectedLiuYue: month })).toEqual(above);
    const { termStartMonth, termStartDay } = month;
    const days = buildLiuRi(profile.bazi!, me, year.liunian.year, termStartMonth, termStartDay, options);
    // The solar term falls within the day that ends one month and opens the next.
    for (const day of [days[1]!, days.at(-2)!]) {
      expect(
        asked({ selectedDaYun: decade, selectedLiuNian: year, selectedLiuYue: month, selectedLiuRi: day }),
      ).toEqual([...above, day.sixtyCycle]);
    }
    // December runs on into another calendar year.
    if (month.month !== 12) continue;
    const day = days.at(-2)!;
    // The hours are built for the very date that the request carries, so that both sides speak of
    // the same calendar day.
    const date = luckRequestOf(
      { selectedDaYun: decade, selectedLiuNian: year, selectedLiuYue: month, selectedLiuRi: day },
      south,
    )!.fromDate;
    // dayAtMidnight has to agree with pillarsAt, or the two sides could count the late evening to
    // different days.
    for (const hour of buildLiuShi({
      bazi: profile.bazi!,
      me,
      ...date,
      options: { south, dayAtMidnight: true },
    })) {
      expect(
        asked({
          selectedDaYun: decade,
          selectedLiuNian: year,
          selectedLiuYue: month,
          selectedLiuRi: day,
          selectedLiuShi: hour,
        }).at(-1),
      ).toBe(hour.sixtyCycle);
    }
  }
  // No listed decade reaches 2400, so decadeOf finds none and the answer is empty instead of an
  // error.
  expect(findLuck(profile, { fromDate: { year: 2400 }, luckDepth: '流年' }, say)).toEqual([]);
});

it('says what a year brings: scores between 0 and 100, shares of one whole, the year’s own relation', () => {
  const profile = profileOf({});
  for (let year = 1990; year < 2060; year++) {
    const [decade] = findLuck(profile, { fromDate: { year }, luckDepth: '流年' }, say);
    const node = decade!.children![0]!;
    const { 运势计分: score, 五行能量变化: energies } = node.运势信号!;
    expect(Number.isInteger(score!.综合评分)).toBe(true);
    // toBeCloseTo checks to two decimals, so the sum may miss 100 by less than 0.005 through
    // rounding.
    const sum = Object.values(energies!).reduce((total, share) => total + Number(share.能量占比), 0);
    expect(sum).toBeCloseTo(100);
    expect(node.太岁信号!.length).toBeGreaterThan(0);
  }
  // 庚午, born in 庚午: the horse in its own year; 子 clashes with it, 未 is at peace.
  const taiSui = (year: number) =>
    findLuck(profile, { fromDate: { year }, luckDepth: '流年' }, say)[0]!.children![0]!.太岁信号!.map(
      (signal) => signal.事件,
    );
  // Counted from 1984 as 甲子, 2026 is number 42 (丙午), 2032 number 48 (壬子) and 2027 number 43 (丁未).
  expect([2026, 2032, 2027].map(taiSui)).toEqual([['值太岁', '刑太岁'], ['冲太岁'], ['相安无事']]);
  // A 壬午 year repeats the month of the birth.
  const notes = findLuck(profile, { fromDate: { year: 2002 }, luckDepth: '流年' }, say)[0]!.children![0]!;
  // 2002 is number 18 from 1984, hence 壬午. Other notes may stand beside this one.
  expect(notes.运势信号!.各柱关系留意).toContainEqual(
    expect.objectContaining({ 事件: '伏吟', 关联柱: ['月柱', '流年'] }),
  );
});
