// The periods of the Chinese year that a day lies in.
import { SolarTerm } from 'tyme4ts';
import { toAlmanacDate } from './chineseLunar';
import { addAlmanacDays, countAlmanacDays } from './date';
import type { AlmanacDate, NamedDay } from './types';

const SUMMER_SOLSTICE = 12;
const AUTUMN_BEGINS = 15;
const GENG = 6;

const dogDayStarts = new Map<number, { first: AlmanacDate; last: AlmanacDate }>();

/**
 * The hottest days: from the third 庚 day after the summer solstice, the fourth, and the first after autumn has begun.
 * The library looks for all three at every question, which a month of them would feel.
 */
export function getDogDay(date: AlmanacDate): NamedDay | null {
  let starts = dogDayStarts.get(date.year);
  if (!starts) {
    starts = {
      first: addAlmanacDays(firstGengDay(date.year, SUMMER_SOLSTICE), 20),
      last: firstGengDay(date.year, AUTUMN_BEGINS),
    };
    dogDayStarts.set(date.year, starts);
  }
  const day = countAlmanacDays(starts.first, date) + 1;
  const lastDay = countAlmanacDays(starts.last, date) + 1;
  if (day < 1 || lastDay > 10) return null;
  if (lastDay > 0) return { name: '末伏', day: lastDay };
  return day > 10 ? { name: '中伏', day: day - 10 } : { name: '初伏', day };
}

function firstGengDay(year: number, term: number): AlmanacDate {
  const start = SolarTerm.fromIndex(year, term).getSolarDay();
  const stem = start.getSixtyCycleDay().getSixtyCycle().getHeavenStem();
  return addAlmanacDays(toAlmanacDate(start), stem.stepsTo(GENG));
}

interface LibraryDay {
  getName(): string;
  getDayIndex(): number;
}

/** From a named period of the library, which counts days from 0. */
export function toNamedDay(day: LibraryDay): NamedDay;
export function toNamedDay(day: LibraryDay | null): NamedDay | null;
export function toNamedDay(day: LibraryDay | null): NamedDay | null {
  return day && { name: day.getName(), day: day.getDayIndex() + 1 };
}
