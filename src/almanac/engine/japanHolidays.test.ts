/*
 * Holds the list and the rules against each other, then tries `getJapanHoliday` on single dates
 * where a rule begins, ends or gives way to another. The list itself is pinned first, by digest,
 * length and counts, and serves after that as the measure for `computeJapanHolidays`. The last
 * tests go past the end of the list and swap it for a tiny one, to show which of the two sources
 * decides.
 */
import { createHash } from 'node:crypto';
import { addAlmanacDays, formatAlmanacDateKey } from './date';
import { computeJapanHolidays } from './japanHolidayRules';
import { getJapanHoliday } from './japanHolidays';
import { JAPAN_OFFICIAL_HOLIDAYS } from './japanHolidaySnapshot';

const dateOf = (key: string) => {
  const [year = 0, month = 0, day = 0] = key.split('-').map(Number);
  return { year, month, day };
};
const holidayOn = (key: string) => getJapanHoliday(dateOf(key))[0]?.nameKey.replace('events.jp-', '');

function holidaysIn(year: number): string[] {
  const keys: string[] = [];
  // Asks day by day through the lookup, so it also sees what the list adds or holds back, and
  // stops once the next day falls in another year.
  for (let date = { year, month: 1, day: 1 }; date.year === year; date = addAlmanacDays(date, 1)) {
    if (getJapanHoliday(date).length) keys.push(formatAlmanacDateKey(date));
  }
  return keys;
}

describe('the published list', () => {
  it('is the one of the Cabinet Office', () => {
    // Joining an entry gives back "date,name". Such lines compare as text: those of 2026 sort
    // before "2027", while "2027-01-01" is longer and sorts after it.
    const lines = [...JAPAN_OFFICIAL_HOLIDAYS].map((holiday) => holiday.join());
    // Digest of the list as it was published for 1955 to 2026, a "1955-01-01,元日" a line.
    const until2026 = lines.filter((line) => line < '2027').join('\n');
    expect(createHash('sha256').update(until2026).digest('hex')).toBe(
      '1795aa97ffad29cb8c879eb93ebded211a5ad90a81f47a15a21a7c4b9323a5c8',
    );
    expect([lines.length, lines.at(-1)]).toEqual([1067, '2027-11-23,勤労感謝の日']);
  });

  // 73 is a holiday held in each year from 1955 to 2027. The Emperor's birthday has 72, since no
  // rule covers 2019: 34 + 30 + 8.
  it('names each holiday as often as the years to 2027 had it', () => {
    const counts: Record<string, number> = {};
    for (const name of JAPAN_OFFICIAL_HOLIDAYS.values()) counts[name] = (counts[name] ?? 0) + 1;
    expect(counts).toEqual({
      ...{ 元日: 73, 成人の日: 73, 建国記念の日: 61, 天皇誕生日: 72, 春分の日: 73, 昭和の日: 21 },
      ...{ 憲法記念日: 73, みどりの日: 39, こどもの日: 73, 海の日: 32, 山の日: 12, 敬老の日: 62 },
      ...{ 秋分の日: 73, 体育の日: 53, '体育の日（スポーツの日）': 1, スポーツの日: 8, 文化の日: 73 },
      ...{ 勤労感謝の日: 73, 結婚の儀: 2, 大喪の礼: 1, 即位礼正殿の儀: 1, 休日: 116, '休日（祝日扱い）': 2 },
    });
  });

  // A year's map is in the order of the rules, with the derived days at the end, hence the
  // sorting. Only dates are compared here, not names.
  it('has the days that the law gives, no more and no fewer', () => {
    const years = Array.from({ length: 73 }, (_, index) => [...computeJapanHolidays(1955 + index).keys()]);
    expect(years.flatMap((days) => days.sort())).toEqual([...JAPAN_OFFICIAL_HOLIDAYS.keys()]);
  });
});

// `undefined` means no holiday. 4 May 1986 was a Sunday, which can't be a citizens' holiday; in
// 1987 it was a Monday between two holidays. In 2008 the substitute for Sunday 4 May passes over
// the 5th to the 6th. For March 2092 the formula gives 20.8431 + 27.1257 - 28 = 19.97, cut to 19.
it.each([
  ['1954-01-01', undefined],
  ['1955-01-15', 'coming-of-age-day'],
  // Sundays were not made up for before April 1973.
  ['1973-02-12', undefined],
  ['1973-04-30', 'substitute-holiday'],
  ['1978-03-21', 'vernal-equinox-day'],
  ['1978-09-23', 'autumnal-equinox-day'],
  ['1986-05-04', undefined],
  ['1987-05-04', 'citizens-holiday'],
  ['1999-10-10', 'health-and-sports-day'],
  ['2008-05-06', 'substitute-holiday'],
  // The list calls the next three otherwise.
  ['2010-10-11', 'sports-day'],
  ['2019-05-01', 'enthronement-day'],
  ['2019-10-22', 'enthronement-ceremony-day'],
  ['2019-12-23', undefined],
  ['2020-07-24', 'sports-day'],
  ['2020-10-12', undefined],
  ['2026-09-22', 'citizens-holiday'],
  ['2092-03-19', 'vernal-equinox-day'],
  // Beyond the formula the solar term itself decides.
  ['2200-03-21', 'vernal-equinox-day'],
])('on %s: %s', (key, holiday) => {
  expect(holidayOn(key)).toBe(holiday);
});

it('goes on by the law after the published years, and says so', () => {
  const [published] = getJapanHoliday(dateOf('2027-11-23'));
  expect(published).toMatchObject({ id: 'jp:2027-11-23', source: 'official-data', confidence: 'official' });
  const [computed] = getJapanHoliday(dateOf('2028-01-01'));
  expect(computed).toMatchObject({ source: 'calculated-rule', confidence: 'estimated' });
  // Sixteen is one for each yearly holiday: none falls on a Sunday in 2028, so no substitute joins
  // them.
  const next = holidaysIn(2028);
  expect(next).toHaveLength(16);
  expect(next).toEqual(expect.arrayContaining(['2028-03-20', '2028-09-22']));
});

it('follows the list where the law has changed since', () => {
  jest.isolateModules(() => {
    jest.doMock('./japanHolidaySnapshot', () => ({
      JAPAN_OFFICIAL_HOLIDAYS: new Map([
        ['2026-06-10', '結婚の儀'],
        ['2026-06-11', '新しい祝日'],
      ]),
    }));
    // Loaded afresh so that it reads the list above; the import at the top keeps the real one. A
    // name without an id becomes the plain holiday, and New Year's Day vanishes because within the
    // published years the list decides.
    const changed = jest.requireActual<typeof import('./japanHolidays')>('./japanHolidays');
    const names = ['2026-06-10', '2026-06-11', '2026-01-01'].map(
      (key) => changed.getJapanHoliday(dateOf(key))[0]?.nameKey,
    );
    expect(names).toEqual(['events.jp-imperial-wedding-day', 'events.jp-holiday', undefined]);
  });
});
