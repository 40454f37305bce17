// Writes the tables from which the app reads when a solar term begins: `npx tsx scripts/solarTerms.ts`. Charts need the
// second, the first screen only the day.
// The instants come from the calendar library, so that charts and almanac name the same minute. Nothing of this runs
// on a phone, where the same work would take seconds.
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { format, resolveConfig } from 'prettier';
import { SolarTerm } from 'tyme4ts';

const YEARS = 3000;
const TERMS = 12;
/** Both tables keep their exact or smooth values every hundred years and lie close to a straight line in between. */
const CENTURY = 100;
/** Between these lies every "today". */
const FIRST_DAY_YEAR = 1970;
const LAST_DAY_YEAR = 2100;

async function main() {
  const centuries = Array.from({ length: YEARS / CENTURY + 1 }, (_, century) => century * CENTURY);
  const termSeconds = centuries.map((year) => terms((term) => termSecond(year, term)));
  const equationOfTime = centuries.map((year) => terms((term) => equationOfTimeMs(year, term)));

  const deviations = centuries.slice(0, -1).map((start, century) => {
    let packed = '';
    for (let year = start; year < start + CENTURY; year++) {
      for (let term = 0; term < TERMS; term++) {
        const from = termSeconds[century]![term]!;
        const to = termSeconds[century + 1]![term]!;
        const onTheLine = Math.round(from + ((to - from) * (year - start)) / CENTURY);
        packed += twoDigits(termSecond(year, term) - onTheLine);
      }
    }
    return packed;
  });

  await write(
    'rules/solarTermData.ts',
    `/** Seconds since 1970 (UTC) of the twelve month-opening terms, 小寒 first, in the years 0, 100, 200 and so on. */
export const CENTURY_TERM_SECONDS: readonly (readonly number[])[] = ${JSON.stringify(termSeconds)};

/** Equation of time at those terms, in milliseconds. */
export const CENTURY_EQUATION_OF_TIME: readonly (readonly number[])[] = ${JSON.stringify(equationOfTime)};

/**
 * How many seconds each term is off the straight line between the centuries: a text a century, two digits a term,
 * in a number system of 64 digits that begins at the character "0", with 2048 added to avoid signs.
 */
export const TERM_DEVIATIONS: readonly string[] = ${JSON.stringify(deviations)};
`,
  );

  const openingDays = Array.from({ length: LAST_DAY_YEAR - FIRST_DAY_YEAR + 1 }, (_, index) =>
    terms((term) => openingDay(FIRST_DAY_YEAR + index, term)).join(''),
  );
  await write(
    'dates/monthOpeningDays.ts',
    `export const FIRST_YEAR = ${FIRST_DAY_YEAR};

/** On which day of each calendar month a solar term opens the next month of the pillars: a text a year. */
export const MONTH_OPENING_DAYS: readonly string[] = ${JSON.stringify(openingDays)};
`,
  );
}

async function write(name: string, tables: string) {
  const file = join(__dirname, '../src/bazi', name);
  const source = `// Written by scripts/solarTerms.ts; don't edit by hand.\n\n${tables}`;
  writeFileSync(file, await format(source, { ...(await resolveConfig(file)), filepath: file }));
}

function terms(value: (term: number) => number): number[] {
  return Array.from({ length: TERMS }, (_, term) => value(term));
}

function termSecond(year: number, term: number): number {
  // The library counts all 24 terms from the winter solstice, and its Julian days run on the clock of UTC+8.
  const julianDay = SolarTerm.fromIndex(year, term * 2 + 1)
    .getJulianDay()
    .getDay();
  return Math.round((julianDay - 2_440_587.5) * 86_400) - 8 * 3600;
}

function openingDay(year: number, term: number): number {
  return SolarTerm.fromIndex(year, term * 2 + 1)
    .getSolarDay()
    .getDay();
}

function twoDigits(deviation: number): string {
  const number = deviation + 2048;
  if (number < 0 || number >= 4096) throw new Error(`A deviation of ${deviation} s does not fit two digits`);
  return String.fromCharCode(48 + (number >> 6), 48 + (number & 63));
}

/**
 * Apparent minus mean solar time when the sun stands at the term's longitude, by the low-precision solar formulas of
 * the astronomical almanacs. What they leave out, the pull of moon and planets, moves the result by a second or two.
 */
function equationOfTimeMs(year: number, term: number): number {
  const t = (year - 2000 + (term + 0.15) / 12) / 100;
  const perihelion = 282.93735 + 1.71954 * t + 0.000457 * t ** 2;
  const eccentricity = 0.016708634 - 0.000042037 * t - 0.0000001267 * t ** 2;
  const obliquity = radians(23.4392911 - 0.0130042 * t - 0.00000016 * t ** 2);
  const aberration = 0.00569;
  const apparent = 285 + term * 30;

  // Mean longitude of the sun whose true longitude is the wanted one.
  let mean = apparent;
  for (let round = 0; round < 20; round++) {
    const anomaly = radians(mean - perihelion);
    const centre =
      (2 * eccentricity - eccentricity ** 3 / 4) * Math.sin(anomaly) +
      1.25 * eccentricity ** 2 * Math.sin(2 * anomaly) +
      (13 / 12) * eccentricity ** 3 * Math.sin(3 * anomaly);
    mean = apparent + aberration - degrees(centre);
  }

  const rightAscension = degrees(
    Math.atan2(Math.cos(obliquity) * Math.sin(radians(apparent)), Math.cos(radians(apparent))),
  );
  const difference = mean - aberration - rightAscension;
  // Four minutes of time a degree, taken the short way round the circle.
  return Math.round((difference - Math.round(difference / 360) * 360) * 240_000);
}

function radians(angle: number): number {
  return (angle * Math.PI) / 180;
}

function degrees(angle: number): number {
  return (angle * 180) / Math.PI;
}

void main();
