// How fast charts are computed, against the calendar library working out the eight characters of one moment.
import { SolarTime } from 'tyme4ts';
import { Datetime, SixtyCycleTime } from '@/bazi/rules';
import { buildFortuneYearsAnalysis } from '@/bazi/utils';
import { findSolarTimesForFourPillars } from '@/bazi/utils/fourPillarsSelection';
import type { Measurement } from './measurement';

let moments = 0;

/** Another moment at every call, spread over six hundred years, so that nothing gains from a remembered result. */
export function nextMoment() {
  const n = moments++;
  return {
    year: 1700 + ((n * 197) % 600),
    month: 1 + ((n * 7) % 12),
    day: 1 + ((n * 11) % 28),
    hour: (n * 5) % 24,
    minute: (n * 13) % 60,
  };
}

export function yardstick() {
  const { year, month, day, hour, minute } = nextMoment();
  return SolarTime.fromYmdHms(year, month, day, hour, minute, 0).getSixtyCycleHour().getEightChar().getName();
}

export const measurements: Measurement[] = [
  {
    name: 'bazi: pillars of a moment',
    run: () => SixtyCycleTime.fromDatetime({ datetime: new Datetime(nextMoment()) }).getName(),
    yardstick,
    limit: 1 / 100,
  },
  {
    name: 'bazi: search of 600 years by eight characters',
    run: () =>
      findSolarTimesForFourPillars(
        { yearGanZhi: '甲辰', monthGanZhi: '丙寅', dayGanZhi: '戊戌', timeGanZhi: '庚申' },
        false,
      ),
    yardstick,
    limit: 10,
  },
  {
    name: 'bazi: luck of twelve decades',
    run: () =>
      buildFortuneYearsAnalysis({
        bazi: '庚午辛巳庚辰癸未',
        dayStemName: '庚',
        trueSolarTime: nextMoment(),
        gender: 1,
        sect: 1,
      }),
    yardstick,
    limit: 60,
  },
];
