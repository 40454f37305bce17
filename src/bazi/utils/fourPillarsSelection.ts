// Finds the birth times behind four pillars that someone knows by heart.
import { Bazi, Datetime, SixtyCycle, SixtyCycleTime } from '../rules';
import type { BirthDateTime, GanZhiTime } from '../types';

const FROM = new Datetime({ year: 1700, month: 1, day: 1 });
const TO = new Datetime({ year: 2299, month: 1, day: 1 });

const NOON = 6;

/**
 * Civil times at UTC+8 that carry the pillars, earliest first and at most one in sixty years. Without a known hour the
 * search runs on the noon hour and gives dates. Throws "Invalid sixty cycle name" for a stem and a branch that never
 * meet.
 */
export function findSolarTimesForFourPillars(
  { yearGanZhi, monthGanZhi, dayGanZhi, timeGanZhi }: Partial<GanZhiTime>,
  unknownHour: boolean,
): BirthDateTime[] {
  const texts = [yearGanZhi, monthGanZhi, dayGanZhi, ...(unknownHour ? [] : [timeGanZhi])];
  if (texts.some((text) => text?.length !== 2)) return [];
  const [year, month, day, knownHour] = Bazi.fromName(texts.join('')).getSixtyCycles();
  if (!year || !month || !day) return [];

  const hour = knownHour ?? SixtyCycle.ofHour(day.getHeavenStem(), NOON);
  const sixtyCycles = [year, month, day, hour] as const;
  const pillars = new Bazi(sixtyCycles).getName();
  return SixtyCycleTime.find({ sixtyCycles, startDatetime: FROM, endDatetime: TO }).flatMap(
    ({ datetime: start }) => {
      // A solar term may cut the period short. What is offered must still have the pillars that were asked for.
      const time = (unknownHour ? [noonOf(start)] : timesWithin(start)).find(
        (datetime) => SixtyCycleTime.fromDatetime({ datetime }).getName() === pillars,
      );
      if (!time) return [];
      const date = { year: time.year, month: time.month, day: time.day };
      return [unknownHour ? date : { ...date, hour: time.hour, minute: time.minute }];
    },
  );
}

/** A chart without a birth hour is read at noon. */
function noonOf({ year, month, day }: Datetime): Datetime {
  return new Datetime({ year, month, day, hour: 12 });
}

/** The middle of a period, which for the 子 hour is midnight, where both day rules agree; else its first whole minute. */
function timesWithin(start: Datetime): Datetime[] {
  const minutes = [start.add({ hour: 1 }), start.second > 0 ? start.add({ minute: 1 }) : start];
  return minutes.map(
    ({ year, month, day, hour, minute }) => new Datetime({ year, month, day, hour, minute }),
  );
}
