import { Datetime, SixtyCycleTime } from './rules';
import type { BirthDateTime, GanZhiTime } from './types';

/** The four pillars of a solar date-time as texts, the clock running at UTC+8. A time that is missing counts as 00:00. */
export function getGanZhiTime(solarTime: BirthDateTime): Required<GanZhiTime> {
  const [year, month, day, hour] = SixtyCycleTime.fromDatetime({
    datetime: new Datetime(solarTime),
  }).getSixtyCycles();
  return {
    yearGanZhi: year.getName(),
    monthGanZhi: month.getName(),
    dayGanZhi: day.getName(),
    timeGanZhi: hour.getName(),
  };
}
