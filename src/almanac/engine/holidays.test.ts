import { dateOf } from '@/testing/dateOf';
import { getAlmanacEvents, getWorkSchedule, resolveHolidayRegions } from './holidays';
import type { HolidayRegion, OfficialCalendarDayType, OfficialCalendarProvider } from './types';

test('regions come from the language, or from a list that may hold anything', () => {
  expect([resolveHolidayRegions('en'), resolveHolidayRegions('vi')]).toEqual([[], ['VN']]);
  // The unknown US and the second CN drop out, and the rest keep their order.
  expect(resolveHolidayRegions('vi', ['CN', 'US', 'CN', 'JP'])).toEqual(['CN', 'JP']);
  // An empty list is a choice of no regions and doesn't fall back to the language.
  expect(resolveHolidayRegions('vi', [])).toEqual([]);
  // Changing a returned list must not reach the table of languages, or the next call would return
  // JP as well.
  resolveHolidayRegions('zh_cn').push('JP');
  expect(resolveHolidayRegions('zh_cn')).toEqual(['CN']);
});

test.each<[string, HolidayRegion[], string[]]>([
  ['2020-10-01', ['CN'], ['cn:国庆节', 'cn:中秋节']],
  ['2024-02-09', ['CN'], ['cn:除夕']],
  ['2025-12-21', ['CN'], ['cn:冬至节']],
  // 清明节 and 上巳节 on one day: the calendar library names the earlier one of its list.
  ['2011-04-05', ['CN'], ['cn:上巳节']],
  ['2026-02-17', ['TW', 'HK'], ['festival:lunar-new-year']],
  ['2026-08-19', ['VN'], ['vn:vn-august-revolution-day']],
  ['2007-02-17', ['VN', 'CN'], ['vn:vn-lunar-new-year', 'cn:除夕']],
  // Day 15 of the leap month 4, and of the month itself.
  ['2020-06-06', ['VN'], []],
  ['2020-05-07', ['VN'], ['vn:vn-buddhas-birthday']],
  ['2026-01-01', ['JP', 'KR'], ['jp:2026-01-01', 'kr:2026-01-01']],
  ['2026-01-01', [], []],
])('%s in %j: %j', (date, regions, ids) => {
  // The order counts too: events follow the order of the regions, and in China the solar festival
  // stands before the lunar one.
  expect(getAlmanacEvents(dateOf(date), regions).map(({ id }) => id)).toEqual(ids);
});

test('an event that regions share names them all', () => {
  // The region asked first stays the event's own region, and the others only join the list.
  expect(getAlmanacEvents(dateOf('2026-02-17'), ['HK', 'TW'])).toMatchObject([
    { region: 'HK', regions: ['HK', 'TW'] },
  ]);
  expect(getAlmanacEvents(dateOf('2026-09-02'), ['VN'])).toEqual([
    {
      ...{ id: 'vn:vn-national-day', nameKey: 'events.vn-national-day', kind: 'public-holiday' },
      ...{ region: 'VN', regions: ['VN'], source: 'calculated-rule', confidence: 'calculated' },
    },
  ]);
});

describe('work and rest', () => {
  // A day of work between the holidays of October 2025.
  const date = dateOf('2025-10-11');
  // Answers for the regions it is asked about and ignores the date. In the row with only TW, the
  // rest day of CN is therefore never returned.
  const official =
    (days: Partial<Record<HolidayRegion, OfficialCalendarDayType>>): OfficialCalendarProvider =>
    (_, regions) =>
      regions.flatMap((region) => {
        const dayType = days[region];
        return dayType ? [{ region, dayType, date: '2025-10-11', holidayId: 'a-day' }] : [];
      });

  // Without official data the library decides. Official data for China outranks the library, and a
  // make-up workday in Vietnam outranks a rest day in China. A public holiday in Vietnam or Taiwan
  // alone gives no schedule.
  test.each<[HolidayRegion[], OfficialCalendarProvider | undefined, string | undefined]>([
    [['CN'], undefined, 'work calendar-library-legal-holiday'],
    [['CN'], official({ CN: 'rest' }), 'rest official-data'],
    [['CN'], official({ CN: 'makeup-workday' }), 'work official-data'],
    [['CN', 'VN'], official({ CN: 'rest', VN: 'makeup-workday' }), 'work official-data'],
    [['VN'], official({ VN: 'public-holiday' }), undefined],
    [['TW'], official({ TW: 'public-holiday', CN: 'rest' }), undefined],
  ])('in %j', (regions, provider, expected) => {
    const schedule = getWorkSchedule(date, regions, provider);
    expect(schedule ? `${schedule.status} ${schedule.source}` : undefined).toBe(expected);
  });

  test('a listed year decides only the days that it lists', () => {
    // The provider has no entry here, so the library's list answers for 1 October. It doesn't hold
    // 15 October, which gives null.
    expect(getWorkSchedule(dateOf('2025-10-01'), ['CN'], official({}))?.status).toBe('rest');
    expect(getWorkSchedule(dateOf('2025-10-15'), ['CN'], official({}))).toBeNull();
  });
});
