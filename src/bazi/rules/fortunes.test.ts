import { AnnualFortune, Datetime, DecadeFortune, MinorFortune, SixtyCycleTime } from '.';

const born = (year: number, month: number, day: number, hour = 12, dayAtMidnight = false) =>
  SixtyCycleTime.fromDatetime({ datetime: new Datetime({ year, month, day, hour }), dayAtMidnight });

const dateOf = ({ year, month, day }: Datetime) => [year, month, day].join('-');
const names = (list: { getSixtyCycle(): { getName(): string } }[]) =>
  list.map((fortune) => fortune.getSixtyCycle().getName()).join(' ');

test('decades follow each other by Gregorian years, and the birth year counts as age 1', () => {
  // A man of the yang year 庚午, ten days and a half before 立夏: luck starts after three and a half years.
  const first = DecadeFortune.first(born(1990, 4, 25), 1);
  const second = first.next();
  expect(
    [first, second].map((d) => [d.getStartYear(), d.getEndYear(), d.getStartAge(), d.getEndAge()]),
  ).toEqual([
    [1993, 2002, 4, 13],
    [2003, 2012, 14, 23],
  ]);
  expect(names([first, second])).toBe('辛巳 壬午');
  expect(names([0, 1, 2].map((n) => DecadeFortune.first(born(1990, 4, 25), 0).next(n)))).toBe(
    '己卯 戊寅 丁丑',
  );
});

test('the years of neighbouring decades meet at 立春', () => {
  const decade = DecadeFortune.first(born(1990, 4, 25), 1);
  const years = decade.getAnnualFortunes();
  const [next] = decade.next().getAnnualFortunes();
  expect(years.map((year) => year.getYear())).toEqual([
    1993, 1994, 1995, 1996, 1997, 1998, 1999, 2000, 2001, 2002,
  ]);
  expect(years.at(-1)?.getEndDatetime()).toEqual(next?.getStartDatetime());
  expect(dateOf(years[0]!.getStartDatetime())).toBe('1993-2-4');
});

test('years run on the clock of the birth, unless a zone is asked for', () => {
  const birth = SixtyCycleTime.fromDatetime({
    datetime: new Datetime({ year: 1990, month: 4, day: 25 }),
    timeOffsetAt: () => 0,
  });
  const decade = DecadeFortune.first(birth, 1);
  const startHours = [decade.getAnnualFortunes(), decade.getAnnualFortunes(undefined)].map(
    ([year]) => year?.getStartDatetime().hour,
  );
  expect(startHours).toEqual([19, 3]); // 立春 1993 at 19:37 UTC
});

test('a year divides into its twelve months, and a month into days cut by the solar terms', () => {
  const months = AnnualFortune.fromYear(2024, born(1990, 4, 25)).getMonthlyFortunes();
  expect(names(months)).toBe('丙寅 丁卯 戊辰 己巳 庚午 辛未 壬申 癸酉 甲戌 乙亥 丙子 丁丑');

  const days = months[0]!.getDailyFortunes();
  expect(days.map((day) => day.getStartDatetime().hour).slice(0, 3)).toEqual([16, 23, 23]);
  expect(days.at(-1)!.getEndDatetime()).toEqual(months[1]!.getStartDatetime());
  expect(names(days.slice(0, 2))).toBe('戊戌 己亥');
});

test.each([
  [false, 12, '甲子 乙丑'],
  [true, 13, '甲子 乙丑'],
])('a whole day (midnight rule: %s) has %d two-hour periods', (dayAtMidnight, count, firstTwo) => {
  const year = AnnualFortune.fromYear(2024, born(1990, 4, 25, 12, dayAtMidnight));
  const day = year.getMonthlyFortunes()[0]!.getDailyFortunes()[1]!;
  const hours = day.getHourlyFortunes();
  expect(hours).toHaveLength(count);
  expect(names(hours.slice(0, 2))).toBe(firstTwo);
});

test('minor luck moves one pillar a year from the hour pillar', () => {
  // 甲子 hour of a man in a yang year.
  const birth = born(1984, 3, 1, 0);
  expect(birth.getName().slice(6)).toBe('甲子');
  const lucks = [1984, 1986].map((year) => MinorFortune.fromYear(birth, 1, year));
  expect(lucks.map((luck) => luck.getAge())).toEqual([1, 3]);
  expect(names(lucks)).toBe('乙丑 丁卯');
});
