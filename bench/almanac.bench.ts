// How fast the almanac computes what a page shows for the first time, against the yardstick of the chart rules.
import { getAlmanacDayModel, getAlmanacMonthCells } from '@/almanac/engine';
import { yardstick } from './bazi.bench';
import type { Measurement } from './measurement';

let months = 0;

/** In another year at every call, far beyond those of the almanac: the rules remember a year that they have met. */
function nextMonth(): [year: number, month: number] {
  const n = months++;
  return [1950 + ((n * 197) % 7919), 1 + ((n * 7) % 12)];
}

export const measurements: Measurement[] = [
  {
    name: 'almanac: a Chinese month',
    run: () => getAlmanacMonthCells(...nextMonth(), ['CN']),
    yardstick,
    limit: 40,
  },
  {
    name: 'almanac: a Korean month',
    run: () => getAlmanacMonthCells(...nextMonth(), ['KR'], undefined, 0, { calendarSystem: 'korean' }),
    yardstick,
    limit: 100,
  },
  {
    name: 'almanac: a Vietnamese month',
    run: () => getAlmanacMonthCells(...nextMonth(), ['VN'], undefined, 1, { calendarSystem: 'vietnamese' }),
    yardstick,
    limit: 40,
  },
  {
    name: 'almanac: a day',
    run: () => {
      const [year, month] = nextMonth();
      return getAlmanacDayModel({ year, month, day: 15 }, ['CN']);
    },
    yardstick,
    limit: 15,
  },
];
