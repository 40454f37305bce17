/*
 * Checks the Vietnamese calendar from conversion to advice: lunar dates in both directions, solar
 * terms with the names of year and month, and what a day is good for. Known dates go through the
 * conversion and back, and the month lists from 1900 to 2300 are chained by their day counts, so
 * the functions check one another. The advice gets hand-written inputs, since it works from a few
 * fields of a day and not from a date.
 */
import { dateOf } from '@/testing/dateOf';
import { addAlmanacDays, formatAlmanacDateKey } from './date';
import type { VietnameseCalendarInput } from './types';
import {
  getSolarDateFromVietnameseLunarDate,
  getVietnameseCalendarContext,
  getVietnameseCalendarResult,
  getVietnameseLunarDate,
  getVietnameseLunarMonthOptions,
} from './vietnamese';

test.each([
  // New years apart from the Chinese ones: by a month in 1985, by a day in the others.
  ['1985-01-21', { year: 1985, monthWithLeap: 1, day: 1 }],
  ['1985-02-20', { year: 1985, monthWithLeap: 2, day: 1 }],
  ['1968-01-29', { year: 1968, monthWithLeap: 1, day: 1 }],
  ['2007-02-17', { year: 2007, monthWithLeap: 1, day: 1 }],
  ['2020-04-23', { year: 2020, monthWithLeap: 4, day: 1 }],
  ['2020-05-23', { year: 2020, monthWithLeap: -4, day: 1 }],
  ['2020-06-20', { year: 2020, monthWithLeap: -4, day: 29 }],
  ['2020-06-21', { year: 2020, monthWithLeap: 5, day: 1 }],
  // The new moon is so late that the first estimate of the month lies two months ahead.
  ['2054-05-07', { year: 2054, monthWithLeap: 3, day: 30 }],
  ['2062-04-09', { year: 2062, monthWithLeap: 2, day: 30 }],
])('%s is %j', (key, lunar) => {
  const { year, month, day, isLeapMonth } = getVietnameseLunarDate(dateOf(key));
  // One direction marks a leap month with a flag, the other takes a negative month, so the flag is
  // folded into the sign: month 4 with the flag set becomes -4.
  expect({ year, monthWithLeap: isLeapMonth ? -month : month, day }).toEqual(lunar);
  expect(getSolarDateFromVietnameseLunarDate(lunar)).toEqual(dateOf(key));
});

// `start` is carried over from year to year, so the last month of one year must also end right
// before month 1 of the next.
test('the months of a year follow each other without a gap', () => {
  let start = getSolarDateFromVietnameseLunarDate({ year: 1900, monthWithLeap: 1, day: 1 });
  for (let year = 1900; year <= 2300; year++) {
    for (const { monthWithLeap, dayCount } of getVietnameseLunarMonthOptions(year)) {
      const first = getSolarDateFromVietnameseLunarDate({ year, monthWithLeap, day: 1 });
      // The error names the month at which the chain broke, which a bare comparison of two dates
      // in this long loop would not tell.
      if (formatAlmanacDateKey(first) !== formatAlmanacDateKey(start))
        throw new Error(`${year} ${monthWithLeap}`);
      start = addAlmanacDays(start, dayCount);
    }
  }
  // The leap month follows the month it repeats, so the two stand at indexes 3 and 4, and month 5
  // moves to index 5.
  expect(getVietnameseLunarMonthOptions(2020).slice(3, 5)).toEqual([
    { monthWithLeap: 4, name: '四月', dayCount: 30 },
    { monthWithLeap: -4, name: '闰四月', dayCount: 29 },
  ]);
});

test('another leap month than that of the year is refused; a year without one takes the ordinary month', () => {
  // The leap month of 2020 is the fourth. The message holds the month without its sign: the hyphen
  // in 2020-5 is a separator.
  expect(() => getSolarDateFromVietnameseLunarDate({ year: 2020, monthWithLeap: -5, day: 1 })).toThrow(
    'Invalid Vietnamese leap month: 2020-5',
  );
  expect(getSolarDateFromVietnameseLunarDate({ year: 2021, monthWithLeap: -3, day: 1 })).toEqual(
    getSolarDateFromVietnameseLunarDate({ year: 2021, monthWithLeap: 3, day: 1 }),
  );
});

test('solar terms begin by the clock of Vietnam, the year and month shown with the lunar ones', () => {
  // 芒种 came at 23:25 on 5 June 2022 there, and half past midnight in China. The fifth month had begun on 30 May.
  const [before, after] = ['2022-06-04', '2022-06-05'].map((key) =>
    getVietnameseCalendarContext(dateOf(key)),
  );
  expect([before?.solarTerm.eventName, before?.solarTerm.sixtyCycleMonth.getName()]).toEqual([
    null,
    '乙巳月',
  ]);
  expect([after?.solarTerm.eventName, after?.solarTerm.sixtyCycleMonth.getName()]).toEqual([
    '芒种',
    '丙午月',
  ]);
  // The month shown follows the lunar month, not the solar term: the fifth is four steps after 壬寅,
  // the first of that year, which gives 丙午 while the solar month is still 乙巳.
  expect([before?.displaySixtyCycles, before?.zodiac]).toEqual([{ year: '壬寅', month: '丙午' }, '虎']);
});

describe('the advice for a day', () => {
  const day: VietnameseCalendarInput = {
    ...{
      lunarMonth: 1,
      lunarDay: 1,
      daySixtyCycle: '戊辰',
      duty: '满',
      ecliptic: '黄道',
      twelveStar: '金匮',
    },
  };

  // In month 1 the branch 辰 matches locKho alone. Its openingBusiness is already there from the
  // duty 满, so it adds trading and storage. The road star is listed but gives no advice, so its
  // source is absent.
  test('gathers the officer, the stars of the month and the road', () => {
    expect(getVietnameseCalendarResult(day)).toEqual({
      recommends: ['worship', 'prayer', 'openingBusiness', 'moving', 'trading', 'storage'],
      avoids: ['burial'],
      auspiciousStars: [
        { key: 'locKho', source: 'NGOC_HAP_THONG_THU_NGUYEN' },
        { key: 'kimQuy', source: 'ECLIPTIC_TWELVE_STARS' },
      ],
      inauspiciousStars: [],
      conflictingBranches: ['戌'],
      conflictingStems: [],
      sources: {
        recommendations: ['TWELVE_DUTIES', 'NGOC_HAP_THONG_THU_NGUYEN'],
        conflicts: ['CAN_CHI_RELATIONS'],
      },
    });
  });

  // The stem 丁 brings thienDuc, the branch 亥 brings nguPhu and lucHop. Of what they recommend,
  // worship, prayer and storage survive, because the duty 破 and the taboos of day 3 avoid the
  // rest.
  test('lets what speaks against an activity win', () => {
    const result = getVietnameseCalendarResult({
      ...{
        lunarMonth: 1,
        lunarDay: 3,
        daySixtyCycle: '丁亥',
        duty: '破',
        ecliptic: '黑道',
        twelveStar: '朱雀',
      },
    });
    expect(result.recommends).toEqual(['medicalCare', 'demolition', 'worship', 'prayer', 'storage']);
    expect(result.avoids).toEqual([
      ...['wedding', 'travel', 'openingBusiness', 'moving', 'construction'],
      ...['groundBreaking', 'burial', 'contracts', 'trading'],
    ]);
    expect(result.auspiciousStars.map(({ key }) => key)).toEqual(['thienDuc', 'nguPhu', 'lucHop']);
    expect(result.inauspiciousStars.map(({ key }) => key)).toEqual(['chuTuoc', 'kiepSat', 'tamNuong']);
    expect([result.conflictingBranches, result.conflictingStems]).toEqual([['巳'], ['癸']]);
    expect(result.sources.recommendations).toEqual([
      ...['TWELVE_DUTIES', 'NGOC_HAP_THONG_THU_NGUYEN', 'VIETNAMESE_FOLK_TABOOS'],
    ]);
  });

  // Month 13 lies past the twelve markers of a star, and the duty has no entry in its table. Both
  // lead to empty lists, not to an error.
  test('is empty for what it does not know', () => {
    const result = getVietnameseCalendarResult({ ...day, lunarMonth: 13, duty: '', twelveStar: '' });
    expect([result.recommends, result.avoids, result.auspiciousStars]).toEqual([[], [], []]);
  });
});
