/*
 * Checks that solar dates and lunar dates turn into each other, that a year's months are listed
 * with a leap month in its place, and that solar terms begin on the expected days. Lunar dates are
 * compared with fixed values. The terms are walked from 1900 to 2100 and compared with those of
 * the chart rules, which leaves a short list of known differences.
 */
import { SolarTerm } from '@/bazi/rules';
import { dateOf } from '@/testing/dateOf';
import {
  getAlmanacLunarDate,
  getAlmanacLunarDayName,
  getAlmanacLunarMonthOptions,
  getSolarDateFromAlmanacLunarDate,
} from './chineseLunar';
import { getChineseSolarTermContext } from './solarTerms';

// Months whose new moon comes within minutes of midnight, which is where calendars go wrong.
test.each([
  ['1954-02-03', { year: 1954, monthWithLeap: 1, day: 1 }],
  ['2018-11-07', { year: 2018, monthWithLeap: 9, day: 30 }],
  ['2027-02-06', { year: 2027, monthWithLeap: 1, day: 1 }],
  ['2030-02-02', { year: 2029, monthWithLeap: 12, day: 30 }],
  ['2033-12-22', { year: 2033, monthWithLeap: -11, day: 1 }],
])('%s is the lunar day %j', (date, lunar) => {
  expect(getAlmanacLunarDate(dateOf(date))).toEqual(lunar);
  expect(getSolarDateFromAlmanacLunarDate(lunar)).toEqual(dateOf(date));
});

// Leap months carry the negative number of the month they repeat, so -2 follows 2 and 2023 has 13
// months.
test('a leap month stands behind the month that it repeats', () => {
  const months = getAlmanacLunarMonthOptions(2023);
  expect(months).toHaveLength(13);
  expect(months.slice(1, 3)).toEqual([
    { monthWithLeap: 2, name: '二月', dayCount: 30 },
    { monthWithLeap: -2, name: '闰二月', dayCount: 29 },
  ]);
  expect(getAlmanacLunarDayName({ year: 2023, monthWithLeap: -2, day: 29 })).toBe('廿九');
  // A day past the end of a short month, a leap month that 2023 lacks and a month 0 must throw,
  // not roll over into a neighbouring date.
  for (const lunar of [
    { year: 2023, monthWithLeap: -2, day: 30 },
    { year: 2023, monthWithLeap: -3, day: 1 },
    { year: 2023, monthWithLeap: 0, day: 1 },
  ]) {
    expect(() => getSolarDateFromAlmanacLunarDate(lunar)).toThrow();
  }
});

test('solar terms begin on the days that the chart rules know', () => {
  const strangers: string[] = [];
  for (let term = new SolarTerm(1900, 0); term.year <= 2100; term = term.next()) {
    // Moved eight hours ahead, so that the UTC getters and toISOString read the clock of China
    // whatever zone the tests run in.
    const china = new Date(term.timestamp + 8 * 3_600_000);
    const [year, month, day] = [china.getUTCFullYear(), china.getUTCMonth() + 1, china.getUTCDate()];
    const { eventName } = getChineseSolarTermContext({ year, month, day });
    if (eventName !== SolarTerm.NAMES[term.index]) strangers.push(china.toISOString().slice(0, 16));
  }
  // Until 1928 calendars were printed by the clock of Beijing, a quarter of an hour behind.
  expect(strangers).toEqual(['1917-12-08T00:00', '1927-09-09T00:05']);
});
