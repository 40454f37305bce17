import { SolarTerm } from 'tyme4ts';
import { getDayPillars } from './dayPillars';

test('the pillars turn on the days on which the calendar library turns them', () => {
  for (let year = 1970; year <= 2100; year++) {
    for (let month = 1; month <= 12; month++) {
      const openingDay = SolarTerm.fromIndex(year, month * 2 - 1).getSolarDay();
      for (const date of [openingDay.next(-1), openingDay]) {
        const pillars = date.getSixtyCycleDay();
        expect(getDayPillars(year, month, date.getDay())).toEqual(
          [pillars.getYear(), pillars.getMonth(), pillars.getSixtyCycle()].map(String),
        );
      }
    }
  }
  expect(getDayPillars(2101, 1, 1)).toBeUndefined();
});
