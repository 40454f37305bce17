/*
 * Tests festival rules at three levels: the events that the bundled rules give a region on a date,
 * the way a single rule of each tricky kind finds its days, and the checks that a rule document
 * must pass. The first two levels list near misses next to the hits, so that a rule that matches
 * too much fails as well. The last test guards the bundled rules themselves.
 */
import { SolarDay } from 'tyme4ts';
import {
  FESTIVAL_RULE_SET,
  getRegionalFestivalEvents,
  isFestivalDay,
  readFestivalRuleSet,
  type FestivalDateRule,
} from './festivalRules';
import type { HolidayRegion } from './types';

/**
 * Gives one day in the two forms that a rule needs: the plain date for solar, lunar and weekday
 * rules, and the library's day for solar terms. The tuple can be spread straight into the
 * arguments.
 */
function dayOf(key: string) {
  const [year = 0, month = 0, day = 0] = key.split('-').map(Number);
  return [{ year, month, day }, SolarDay.fromYmd(year, month, day)] as const;
}

/**
 * Takes off the prefix that getRegionalFestivalEvents puts before a rule's id, so the table can
 * list bare ids.
 */
const festivals = (key: string, region: HolidayRegion) =>
  getRegionalFestivalEvents(...dayOf(key), region).map(({ id }) => id.replace('festival:', ''));

it.each<[string, Partial<Record<HolidayRegion, string[]>>]>([
  ['2024-03-12', { TW: [] }],
  ['2025-03-12', { TW: ['sun-yat-sen-death-memorial-day-tw'] }],
  ['2025-12-25', { TW: ['constitution-day-tw'], HK: ['christmas-day'], MO: ['christmas-day'] }],
  ['2025-12-24', { TW: [], HK: [], MO: ['christmas-eve-mo'] }],
  ['2026-02-17', { TW: ['lunar-new-year'], HK: ['lunar-new-year'], CN: [] }],
  // A leap first month has no second new year.
  ['2262-02-20', { TW: [] }],
  ['2026-04-05', { TW: ['qingming-festival'], HK: ['qingming-festival'], MO: ['qingming-festival'] }],
  ['2026-04-06', { TW: [], HK: [], MO: [] }],
  ['2026-10-18', { TW: ['double-ninth-festival'], HK: ['chung-yeung-festival'] }],
  ['2026-12-22', { TW: [], HK: [], MO: ['winter-solstice-mo'] }],
])('%s: %j', (key, expected) => {
  // Only the regions that a row names are asked. An empty list therefore claims that the region
  // has no festival on that day, while a region left out claims nothing.
  const regions = Object.keys(expected) as HolidayRegion[];
  expect(Object.fromEntries(regions.map((region) => [region, festivals(key, region)]))).toEqual(expected);
});

// Each row holds a rule, the days it must find and the days it must pass over. The second Sunday
// of a month falls on day 8 to 14, where ceil(day / 7) is 2, so 10 May 2026 matches but 3 and 17
// May don't.
it.each<[string, FestivalDateRule, string[], string[]]>([
  [
    'the last day of a lunar month, long or short',
    { type: 'lunar-month-last-day', month: 12, leapMonthPolicy: 'exclude' },
    ['2026-02-16', '2024-02-09'],
    ['2026-02-15', '2026-03-18'],
  ],
  [
    'a lunar day in the leap month too',
    { type: 'lunar-fixed', month: 6, day: 1, leapMonthPolicy: 'include' },
    ['2025-06-25', '2025-07-25'],
    ['2025-08-23'],
  ],
  [
    'a lunar day in the leap month only',
    { type: 'lunar-fixed', month: 6, day: 1, leapMonthPolicy: 'only' },
    ['2025-07-25'],
    ['2025-06-25'],
  ],
  [
    'the second Sunday of May',
    { type: 'nth-weekday', month: 5, weekday: 0, ordinal: 2 },
    ['2026-05-10', '2022-05-08', '2023-05-14'],
    ['2026-05-03', '2026-05-17', '2026-06-14', '2026-05-11'],
  ],
  [
    'two days after a solar term',
    { type: 'solar-term', term: '清明', offsetDays: 2 },
    ['2026-04-07'],
    ['2026-04-05'],
  ],
])('finds %s', (_name, dateRule, days, others) => {
  // Without validFrom and validTo the rule holds in every year. isFestivalDay doesn't look at the
  // regions; getRegionalFestivalEvents filters by them beforehand.
  const rule = { id: 'test', regions: ['TW'], dateRule };
  const found = [...days, ...others].filter((key) => isFestivalDay(rule, ...dayOf(key)));
  expect(found).toEqual(days);
});

describe('a rule set', () => {
  const rule = { id: 'a', regions: ['TW'], dateRule: { type: 'solar-fixed', month: 1, day: 1 } };
  // The smallest document used here that is accepted. The refused ones are made from it with one
  // part spoiled, so each complaint has a single cause.
  const complete = { schemaVersion: 1, rulesVersion: '1', rules: [rule] };

  // The checks run from the outside in: metadata, the list, then each rule. The bad rule stands
  // second, which shows that the index in the message counts from 0. A rule with only CN and JP is
  // refused because it names none of TW, HK and MO.
  it.each([
    ['Invalid festival rule set metadata', [complete]],
    ['Invalid festival rule set metadata', { ...complete, schemaVersion: 2 }],
    ['Invalid festival rule list', { ...complete, rules: {} }],
    ['Invalid festival rule at index 1', { ...complete, rules: [rule, { ...rule, dateRule: [] }] }],
    ['Festival rule a has no region', { ...complete, rules: [{ ...rule, regions: ['CN', 'JP'] }] }],
  ])('is refused: %s', (complaint, document) => {
    expect(() => readFestivalRuleSet(document)).toThrow(complaint);
  });

  it('may hold rules of a later version, which fall on no day', () => {
    const later = { ...rule, dateRule: { type: 'moonrise' } };
    // The unknown rule must stay in the list and not be dropped: the result has one entry, and
    // that entry is false.
    const { rules } = readFestivalRuleSet({ ...complete, rules: [later] });
    expect(rules.map((unknown) => isFestivalDay(unknown, ...dayOf('2026-01-01')))).toEqual([false]);
  });

  it('comes with the app', () => {
    const { rulesVersion, rules } = FESTIVAL_RULE_SET;
    // The set has as many ids as there are rules, so no id occurs twice. That matters because
    // getAlmanacEvents merges events with the same id. A change of the bundled rules has to change
    // these numbers too.
    expect([rulesVersion, rules.length, new Set(rules.map(({ id }) => id)).size]).toEqual(['1.2.0', 40, 40]);
  });
});
