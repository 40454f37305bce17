import { getKoreanHoliday } from './koreanHolidays';

function holidayOn(key: string): string | undefined {
  const [year = 0, month = 0, day = 0] = key.split('-').map(Number);
  return getKoreanHoliday({ year, month, day })[0]?.nameKey.replace('events.kr-', '');
}

it.each([
  ['1948-12-25', undefined],
  ['1949-06-06', 'memorial-day'],
  // Children's Day was the first to be made up for, also after a Saturday.
  ['2013-05-06', undefined],
  ['2018-05-07', 'substitute-holiday'],
  ['2019-05-06', 'substitute-holiday'],
  ['2020-08-17', undefined],
  ['2021-08-16', 'substitute-holiday'],
  ['2021-10-11', 'substitute-holiday'],
  ['2022-12-26', undefined],
  ['2027-12-27', 'substitute-holiday'],
  // Never for these.
  ['2022-01-03', undefined],
  ['2027-06-07', undefined],
  // The first day after Chuseok, if one of its days is a Sunday; a Saturday gives none.
  ['2025-10-08', 'substitute-holiday'],
  ['2020-10-05', undefined],
  // New Year's eve, by the Chinese calendar: Korea's own has it on February 6.
  ['2027-02-05', 'lunar-new-year'],
  ['2027-02-08', 'substitute-holiday'],
  // The Buddha's birthday on Children's Day is one holiday.
  ['2025-05-05', 'buddhas-birthday'],
  ['2025-05-06', undefined],
  // The eighth day of the fourth month comes twice in 2020, and counts once.
  ['2020-04-30', 'buddhas-birthday'],
  ['2020-05-30', undefined],
])('on %s: %s', (key, holiday) => {
  expect(holidayOn(key)).toBe(holiday);
});

it('is an estimate in every year', () => {
  expect(getKoreanHoliday({ year: 1990, month: 3, day: 1 })).toEqual([
    {
      id: 'kr:1990-03-01',
      nameKey: 'events.kr-independence-movement-day',
      kind: 'public-holiday',
      region: 'KR',
      regions: ['KR'],
      source: 'calculated-rule',
      confidence: 'estimated',
    },
  ]);
});
