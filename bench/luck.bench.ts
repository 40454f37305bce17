// How fast the luck browser answers a tap, against the calendar library working out the eight characters of one moment.
import { buildFortuneYearsAnalysis } from '@/bazi/utils';
import { getLiuRiListFromLiuYue, getLiuYueListFromLiuNian, luckOfNow } from '@/chart/luck/luckChoice';
import { nextMoment, yardstick } from './bazi.bench';
import type { Measurement } from './measurement';

const chart = { bazi: '庚午辛巳庚辰癸未', dayStem: '庚', south: false };
const { daYunLiuNianList: decades } = buildFortuneYearsAnalysis({
  bazi: chart.bazi,
  dayStemName: chart.dayStem,
  trueSolarTime: { year: 1990, month: 5, day: 17, hour: 14, minute: 30 },
  gender: 1,
  sect: 1,
});
const months = decades
  .flatMap(({ fortunes }) => fortunes)
  .flatMap((year) => getLiuYueListFromLiuNian(chart, year).map((month) => ({ year, month })));

let taps = 0;

export const measurements: Measurement[] = [
  {
    name: 'luck: the days of a chosen month',
    run: () => {
      const { year, month } = months[(taps++ * 7) % months.length]!;
      return getLiuRiListFromLiuYue(chart, year, month);
    },
    yardstick,
    limit: 20,
  },
  {
    name: 'luck: the way to today',
    run: () => {
      const { year, month, day, hour } = nextMoment();
      return luckOfNow(decades, chart, new Date(2000 + (year % 100), month - 1, day, hour));
    },
    yardstick,
    limit: 60,
  },
];
