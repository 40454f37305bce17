import {
  DefaultEightCharProvider,
  LunarHour,
  LunarMonth,
  LunarSect2EightCharProvider,
  LunarYear,
  SolarTerm as LibraryTerm,
  SolarTime,
} from 'tyme4ts';
import { Bazi, Datetime, SixtyCycleTime, SolarTerm } from '.';

const CHINA = 8 * 3_600_000;

/** "1984-01-31 12:00" or with seconds. */
function at(text: string): Datetime {
  const [year = 0, month = 0, day = 0, hour, minute, second] = text.split(/\D/).map(Number);
  return new Datetime({ year, month, day, hour, minute, second });
}

/** To the minute. */
function show({ year, month, day, hour, minute }: Datetime): string {
  const two = (value: number) => String(value).padStart(2, '0');
  return `${year}-${two(month)}-${two(day)} ${two(hour)}:${two(minute)}`;
}

const pillars = (datetime: Datetime | string, settings: { dayAtMidnight?: boolean; south?: boolean } = {}) =>
  SixtyCycleTime.fromDatetime({
    datetime: typeof datetime === 'string' ? at(datetime) : datetime,
    ...settings,
  }).getName();

/** The same moments in every run. */
function* randomMoments(count: number) {
  let state = 20240204;
  const below = (limit: number) => {
    state = (state * 48271) % 2147483647;
    return state % limit;
  };
  for (let n = 0; n < count; n++) {
    yield new Datetime({
      year: 1700 + below(600),
      month: 1 + below(12),
      day: 1 + below(28),
      hour: below(24),
      minute: below(60),
      second: below(60),
    });
  }
}

describe('against the calendar library', () => {
  function libraryPillars({ year, month, day, hour, minute, second }: Datetime): string {
    const time = SolarTime.fromYmdHms(year, month, day, hour, minute, second);
    return time.getLunarHour().getEightChar().getName().replaceAll(' ', '');
  }

  function compare(moments: Iterable<Datetime>, settings = {}) {
    const seen = [...moments].map((moment) => [
      show(moment),
      pillars(moment, settings),
      libraryPillars(moment),
    ]);
    expect(seen.length).toBeGreaterThan(0);
    expect(seen.filter(([, ours, theirs]) => ours !== theirs)).toEqual([]);
  }

  test('random moments from 1700 to 2299', () => compare(randomMoments(1500)));

  test('births within minutes of a solar term', () => {
    const moments: Datetime[] = [];
    for (let position = 1700 * 12; position < 2300 * 12; position += 29) {
      const [year, index] = [Math.floor(position / 12), position % 12];
      const term = LibraryTerm.fromIndex(year, index * 2 + 1);
      // Where the calendars of the time printed a neighbouring day, the library follows them against its own instant.
      if (!term.getSolarDay().equals(term.getJulianDay().getSolarDay())) continue;
      for (const seconds of [-600, -1, 0, 60]) {
        moments.push(Datetime.fromTimestamp(new SolarTerm(year, index).timestamp + seconds * 1000, CHINA));
      }
    }
    compare(moments);
  });

  test('the hours around midnight under both day rules', () => {
    const moments = [...randomMoments(60)].flatMap(({ year, month, day }) =>
      ['22:59', '23:00', '23:59', '00:00', '00:59', '01:00'].map((time) =>
        at(`${year}-${month}-${day} ${time}`),
      ),
    );
    compare(moments);
    LunarHour.provider = new LunarSect2EightCharProvider();
    try {
      compare(moments, { dayAtMidnight: true });
    } finally {
      LunarHour.provider = new DefaultEightCharProvider();
    }
  });

  test('the first, middle and last day of every leap month of two centuries', () => {
    const moments: Datetime[] = [];
    for (let year = 1900; year < 2100; year++) {
      const leap = LunarYear.fromYear(year).getLeapMonth();
      if (!leap) continue;
      const days = LunarMonth.fromYm(year, -leap).getDays();
      for (const lunarDay of [days[0], days[14], days.at(-1)]) {
        const day = lunarDay!.getSolarDay();
        moments.push(at(`${day.getYear()}-${day.getMonth()}-${day.getDay()} 10:30`));
      }
    }
    compare(moments);
  });
});

test.each([
  ['1984-01-31 12:00', {}, '癸亥乙丑甲子庚午'],
  ['1984-01-31 23:30', {}, '癸亥乙丑乙丑丙子'],
  ['1984-01-31 23:30', { dayAtMidnight: true }, '癸亥乙丑甲子丙子'],
  ['1984-02-01 00:30', { dayAtMidnight: true }, '癸亥乙丑乙丑丙子'],
  ['1984-01-31 12:00', { south: true }, '癸亥己未甲子庚午'],
  ['1984-09-01 12:00', { south: true }, '甲子丙寅戊戌戊午'],
  ['2024-02-04 16:27:06', {}, '癸卯乙丑戊戌庚申'],
  ['2024-02-04 16:27:07', {}, '甲辰丙寅戊戌庚申'],
])('%s with %j is %s', (moment, settings, expected) => {
  expect(pillars(moment, settings)).toBe(expected);
});

test('who knows the term in force hands it over with the rules', () => {
  const value = new SixtyCycleTime(at('1984-01-31 23:30'), new SolarTerm(1984, 0), true, () => 0);
  expect(value.getName()).toBe('癸亥乙丑甲子丙子');
  // In China it is 23:18.
  expect(show(value.nextStart({ pillarCount: 2 }).datetime)).toBe('1984-02-04 15:18');
});

describe('periods', () => {
  test.each([
    ['1984-01-31 12:00', 4, false, '1984-01-31 13:00'],
    ['1984-01-31 13:00', 4, false, '1984-01-31 15:00'],
    ['1984-01-31 23:30', 4, false, '1984-02-01 01:00'],
    ['1984-01-31 23:30', 4, true, '1984-02-01 00:00'],
    ['1984-02-01 00:00', 4, true, '1984-02-01 01:00'],
    ['1984-01-31 12:00', 3, false, '1984-01-31 23:00'],
    ['1984-01-31 12:00', 3, true, '1984-02-01 00:00'],
    ['2024-02-04 16:00', 4, false, '2024-02-04 16:27'],
    ['2024-02-04 12:00', 3, false, '2024-02-04 16:27'],
    ['2024-01-20 12:00', 2, false, '2024-02-04 16:27'],
    ['2024-02-04 16:27:07', 1, false, '2025-02-03 22:10'],
  ] as const)(
    'after %s the next of kind %d (midnight rule: %s) starts at %s',
    (from, pillarCount, rule, next) => {
      const value = SixtyCycleTime.fromDatetime({ datetime: at(from), dayAtMidnight: rule });
      expect(show(value.nextStart({ pillarCount }).datetime)).toBe(next);
    },
  );

  test('a stretch is cut from its very start, and an empty one into nothing', () => {
    const [startDatetime, endDatetime] = [at('2024-02-04 12:30'), at('2024-02-04 17:00')];
    const starts = SixtyCycleTime.split({ startDatetime, endDatetime, pillarCount: 4 });
    expect(starts.map(({ datetime }) => show(datetime).slice(11))).toEqual([
      '12:30',
      '13:00',
      '15:00',
      '16:27',
    ]);
    expect(SixtyCycleTime.split({ startDatetime, endDatetime: startDatetime, pillarCount: 4 })).toEqual([]);
  });
});

describe('search by pillars', () => {
  const search = (name: string, settings: { startDatetime?: Datetime; endDatetime?: Datetime } = {}) => {
    const [year, month, day, hour] = Bazi.fromName(name).getSixtyCycles();
    return SixtyCycleTime.find({ sixtyCycles: [year!, month, day, hour], ...settings }).map(({ datetime }) =>
      show(datetime),
    );
  };
  const eighties = { startDatetime: at('1980-01-01 00:00'), endDatetime: at('1990-01-01 00:00') };

  test('finds the start of the period', () => {
    expect(search('癸亥乙丑甲子庚午', eighties)).toEqual(['1984-01-31 11:00']);
    expect(search('癸亥乙丑甲子', eighties)).toEqual(['1984-01-30 23:00']);
    expect(search('癸亥', eighties)).toEqual(['1983-02-04 17:39']);
  });

  test.each(['癸亥丙寅', '癸亥乙丑甲子甲午'])('%s never occurs', (name) => {
    expect(search(name)).toEqual([]);
  });

  test('reaches both ends of the table', () => {
    const all = search('己未');
    expect([all.length, all[0]?.slice(0, 4), all.at(-1)?.slice(0, 4)]).toEqual([49, '59-0', '2939']);
  });

  test.each([{}, { dayAtMidnight: true }, { south: true }])(
    'finds every moment again, with %j',
    (settings) => {
      for (const datetime of randomMoments(300)) {
        const value = SixtyCycleTime.fromDatetime({ datetime, ...settings });
        const found = SixtyCycleTime.find({ sixtyCycles: value.getSixtyCycles(), ...settings });
        expect(new Set(found.map((start) => start.getName()))).toEqual(new Set([value.getName()]));
        const own = found.filter((start) => {
          const end = start.nextStart({ pillarCount: 4 }).datetime;
          return start.datetime.compare(datetime) <= 0 && end.compare(datetime) > 0;
        });
        expect(own).toHaveLength(1);
      }
    },
  );
});

describe('start of luck', () => {
  const birthBefore = (seconds: number) => {
    const term = new SolarTerm(2024, 1).timestamp;
    return SixtyCycleTime.fromDatetime({ datetime: Datetime.fromTimestamp(term - seconds * 1000, CHINA) });
  };

  test.each([
    [1_000_000, [3, 10, 8, 21, 20]],
    [9 * 86_400, [3, 0, 0, 0, 0]],
  ])('%d seconds before the term count as %j', (seconds, expected) => {
    // A woman born in a yin year runs forward, to the next term.
    const start = birthBefore(seconds).getDecadeFortuneStart(0);
    const { yearCount, monthCount, dayCount, hourCount, minuteCount } = start;
    expect([yearCount, monthCount, dayCount, hourCount, minuteCount]).toEqual(expected);
    expect(start.refSolarTerm.getName()).toBe('立春');
  });

  test('men of yang years and women of yin years run forward', () => {
    const directions = (moment: string) =>
      [1, 0, 2].map(
        (gender) =>
          SixtyCycleTime.fromDatetime({ datetime: at(moment) }).getDecadeFortuneStart(gender).direction,
      );
    expect(directions('1984-06-01 12:00')).toEqual([1, -1, -1]);
    expect(directions('1985-06-01 12:00')).toEqual([-1, 1, 1]);
  });

  test('backward luck is measured to the term that opened the birth month', () => {
    const birth = SixtyCycleTime.fromDatetime({ datetime: at('1985-06-01 12:00') });
    const start = birth.getDecadeFortuneStart(1);
    expect(start.refSolarTerm.getName()).toBe('立夏');
    expect([start.yearCount, start.monthCount]).toEqual([8, 10]);
    expect(start.startSixtyCycle.getName()).toBe('庚辰');
  });
});
