// The built-in tables of the month-opening solar terms, read entry by entry from their packed form: nothing is
// unpacked ahead, so the tables cost no start-up time. Outside the table there is no number (NaN).
import { CENTURY_EQUATION_OF_TIME, CENTURY_TERM_SECONDS, TERM_DEVIATIONS } from './solarTermData';

/** Instants in UTC milliseconds, always whole seconds. */
export const SOLAR_TERM_TIMESTAMPS = {
  /** Number of years in the table; the first is the year 0. */
  length: TERM_DEVIATIONS.length * 100,

  at(year: number, index: number): number {
    return (onTheLine(CENTURY_TERM_SECONDS, year, index) + deviation(year, index)) * 1000;
  },
};

/** Equation of time (apparent minus mean solar time) at those instants, in milliseconds. */
export const SOLAR_TERM_EOT_MS = {
  at(year: number, index: number): number {
    return onTheLine(CENTURY_EQUATION_OF_TIME, year, index);
  },
};

function onTheLine(centuries: readonly (readonly number[])[], year: number, index: number): number {
  const century = Math.floor(year / 100);
  const from = centuries[century]?.[index] ?? NaN;
  const to = centuries[century + 1]?.[index] ?? NaN;
  return Math.round(from + ((to - from) * (year - century * 100)) / 100);
}

function deviation(year: number, index: number): number {
  const century = Math.floor(year / 100);
  const digits = TERM_DEVIATIONS[century] ?? '';
  const at = ((year - century * 100) * 12 + index) * 2;
  return (digits.charCodeAt(at) - 48) * 64 + (digits.charCodeAt(at + 1) - 48) - 2048;
}
