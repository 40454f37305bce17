import { SolarTerm as LibraryTerm } from 'tyme4ts';
import {
  createStandardTimeOffsetAt,
  createTimeOffsetAt,
  createTrueSolarTermTimeOffsetAt,
  Datetime,
  SolarTerm,
} from '.';
import { SOLAR_TERM_EOT_MS } from './solarTermTable';
import { getSolarTermAtDatetime } from './timeOffset';

const OUT_OF_RANGE = new RangeError('Solar term is out of supported range');
const HOUR = 3_600_000;

describe('the table of instants', () => {
  // Worked out apart from the table, from the full VSOP87 series and the measured rotation of the earth.
  test.each([
    ['1950-02-04T09:20:49Z', '立春'],
    ['1968-08-07T11:27:14Z', '立秋'],
    ['1990-05-05T18:35:28Z', '立夏'],
    ['2000-12-06T19:37:02Z', '大雪'],
    ['2024-02-04T08:27:06Z', '立春'],
    ['2026-07-07T01:56:56Z', '小暑'],
  ] as const)('%s is %s within five seconds', (instant, name) => {
    const term = new SolarTerm(Number(instant.slice(0, 4)), SolarTerm.INDEX[name]);
    expect(Math.abs(term.timestamp - Date.parse(instant))).toBeLessThan(5000);
  });

  test('agrees with the calendar library, which the almanac shows, to the second', () => {
    for (let position = 5; position < 3000 * 12; position += 83) {
      const [year, index] = [Math.floor(position / 12), position % 12];
      const julianDay = LibraryTerm.fromIndex(year, index * 2 + 1)
        .getJulianDay()
        .getDay();
      const seconds = (julianDay - 2_440_587.5) * 86_400 - 8 * 3600;
      expect(Math.abs(new SolarTerm(year, index).timestamp / 1000 - seconds)).toBeLessThan(0.51);
    }
  });

  test('holds one term a calendar month, in order', () => {
    for (let term = new SolarTerm(0, 0); term.year < 2999; term = term.next()) {
      const date = Datetime.fromTimestamp(term.timestamp, 0);
      if (date.year !== term.year || date.month !== term.index + 1)
        throw new Error(`${term.year} ${term.index}`);
    }
  });
});

test('the equation of time agrees with an almanac within two seconds', () => {
  const years = {
    0: [-596891, -1043768, -771360, -100391, 408373, 367965, -26145, -161187, 186709, 676589, 796096, 262591],
    238: [
      -566395, -1024530, -769860, -117962, 376505, 331569, -56200, -177376, 187360, 692978, 823840, 295273,
    ],
  };
  for (const [year, values] of Object.entries(years)) {
    values.forEach((value, index) =>
      expect(Math.abs(SOLAR_TERM_EOT_MS.at(Number(year), index) - value)).toBeLessThan(2000),
    );
  }
});

test('a southern chart names the same instant half a year on', () => {
  expect([new SolarTerm(2024, 1).getName(), new SolarTerm(2024, 1, { south: true }).getName()]).toEqual([
    '立春',
    '立秋',
  ]);
});

test('an instant belongs to the last term that has begun', () => {
  const { timestamp } = new SolarTerm(2025, 0);
  const before = SolarTerm.fromTimestamp(timestamp - 1);
  expect([before.year, before.getName()]).toEqual([2024, '大雪']);
  expect(SolarTerm.fromTimestamp(timestamp).getName()).toBe('小寒');
});

test.each([
  () => new SolarTerm(3000, 0),
  () => new SolarTerm(2024, 12),
  () => new SolarTerm(0, 0).next(-1),
  () => new SolarTerm(2999, 11).next(),
  () => SolarTerm.fromTimestamp(SolarTerm.getSupportedTimestampRange().minTimestamp - 1),
  () => SolarTerm.fromTimestamp(NaN),
])('outside the table there is no term: %s', (attempt) => {
  expect(attempt).toThrow(OUT_OF_RANGE);
});

describe('the local clock', () => {
  const offsets = (zone?: string) =>
    [0, 4].map((index) => createStandardTimeOffsetAt(zone)(new SolarTerm(2023, index)) / HOUR);

  test.each([
    [undefined, [8, 8]],
    ['UTC', [0, 0]],
    ['Asia/Kolkata', [5.5, 5.5]],
    ['America/New_York', [-5, -4]],
    ['Pacific/Kiritimati', [14, 14]],
    ['America/St_Johns', [-3.5, -2.5]],
  ])('%s runs %j hours ahead of UTC in winter and summer', (zone, expected) => {
    expect(offsets(zone)).toEqual(expected);
  });

  test.each(['h11', 'h12', 'h24'] as const)(
    'is read right from an engine that always counts by %s',
    (hourCycle) => {
      const zones = ['UTC', 'Asia/Kolkata', 'America/New_York', 'Pacific/Kiritimati'];
      const expected = zones.map(offsets);
      const { DateTimeFormat } = Intl;
      const engine = jest
        .spyOn(Intl, 'DateTimeFormat')
        .mockImplementation((locale, options) => new DateTimeFormat(locale, { ...options, hourCycle }));
      const read = zones.map(offsets);
      engine.mockRestore();
      expect(read).toEqual(expected);
    },
  );

  test('an offset with odd seconds, as before standard time, is refused', () => {
    const shanghai = createStandardTimeOffsetAt('Asia/Shanghai');
    expect(() => shanghai(new SolarTerm(1880, 0))).toThrow(
      new Error('Unsupported timezone offset: GMT+8:05:43'),
    );
  });

  test('true solar time follows the meridian and the equation of time', () => {
    const term = new SolarTerm(2024, 1);
    const equationOfTime = SOLAR_TERM_EOT_MS.at(2024, 1);
    expect(createTrueSolarTermTimeOffsetAt({ longitude: 90 })(term)).toBe(6 * HOUR + equationOfTime);
    expect(createTimeOffsetAt({ longitude: 120 })(term)).toBe(8 * HOUR);
  });

  test('a date-time belongs to the term that has begun on its own clock', () => {
    const termAt = (hour: number, minute: number, second: number, offset = createTimeOffsetAt()) => {
      const datetime = new Datetime({ year: 2024, month: 2, day: 4, hour, minute, second });
      return getSolarTermAtDatetime(datetime, offset, false).solarTerm.getName();
    };
    // 立春 2024 begins at 16:27:07 in China.
    expect([termAt(16, 27, 6), termAt(16, 27, 7)]).toEqual(['小寒', '立春']);
    // On a sundial two hours further west it begins at 14:13.
    const west = createTrueSolarTermTimeOffsetAt({ longitude: 90 });
    expect([termAt(14, 12, 0, west), termAt(14, 14, 0, west)]).toEqual(['小寒', '立春']);
    const newYork = createStandardTimeOffsetAt('America/New_York');
    expect([termAt(3, 27, 6, newYork), termAt(3, 27, 7, newYork)]).toEqual(['小寒', '立春']);
  });
});
