/*
 * Checks the Japanese reading of a day from plain strings and numbers, without building a day
 * model. The guidance is tried first with the duty alone, then together with a selection day, then
 * with an empty duty to lay bare the tables of selection days. The parts of the day and the era
 * year follow, the latter both with the device's own formatter and with one that knows only
 * Western years.
 */
import { formatJapaneseEraYear, getJapaneseCalendarGuidance, getJapaneseSixStarPeriods } from './japanese';
import type { JapaneseActivityGuidance } from './types';

/** A day whose lunar date is no selection day, unless told otherwise. */
const guidance = (duty: string, day: string, month: string, lunar = { month: 1, day: 1 }) =>
  getJapaneseCalendarGuidance({ sixtyCycles: { day, month }, dayMeta: { duty }, lunar });
const names = (activities: JapaneseActivityGuidance[]) =>
  activities.map(({ activity }) => activity).join(' ');

it('goes by the duty of the day', () => {
  // 甲戌 in a 寅 month on lunar 1/1 meets none of the four selection rules, so the duty is the only
  // source.
  const source = { kind: 'duty', key: '危' };
  expect(guidance('危', '甲戌', '丙寅')).toEqual({
    recommendedActivities: [],
    cautionedActivities: [
      { activity: 'travel', recommendSources: [], cautionSources: [source] },
      { activity: 'groundBreaking', recommendSources: [], cautionSources: [source] },
    ],
    mixedActivities: [],
    auspiciousDays: [],
    cautionDays: [],
  });
});

it('lists every reason, and what speaks both for and against apart', () => {
  const good = guidance('建', '戊寅', '丙寅');
  expect(good.auspiciousDays).toEqual([{ key: 'tenshaDay', type: 'auspicious' }]);
  // The order is that of the duty, which is read first; the selection day only adds its source to
  // activities already there.
  const twice = good.recommendedActivities.filter(({ recommendSources }) => recommendSources.length === 2);
  expect(names(twice)).toBe('wedding openingBusiness newBeginnings moving');
  expect(twice[0]?.recommendSources).toEqual([
    { kind: 'duty', key: '建' },
    { kind: 'selectionDay', key: 'tenshaDay' },
  ]);
  expect(good.mixedActivities).toEqual([]);

  // This duty warns of three things that the selection day favours, so they are mixed. Moving is
  // new from the selection day, and construction keeps its warning alone.
  const both = guidance('闭', '戊寅', '丙寅');
  expect(names(both.recommendedActivities)).toBe('storage financialOrganization moving');
  expect(names(both.mixedActivities)).toBe('openingBusiness wedding newBeginnings');
  expect(names(both.cautionedActivities)).toBe('construction');
});

it('finds the selection days of each month', () => {
  const branches = [...'寅卯辰巳午未申酉戌亥子丑'];
  // An empty duty has no advice, and the days found come from the selection rules alone.
  const on = (key: string, day: string, month: string, lunar?: { month: number; day: number }) => {
    const { auspiciousDays, cautionDays } = guidance('', day, month, lunar);
    return [...auspiciousDays, ...cautionDays].some((found) => found.key === key);
  };
  // These rules read only the second character, so 甲 can stand before every branch, even where the
  // sixty cycle has no such pair.
  const branchDays = (key: string) =>
    branches.map((month) => branches.filter((day) => on(key, `甲${day}`, `甲${month}`)).join('')).join(' ');
  // Each group lists its days in the order of `branches`, so the first month reads 午丑 though the
  // table has 丑午.
  expect(branchDays('ichiryumanbaiDay')).toBe('午丑 寅酉 卯子 卯辰 巳午 午酉 未子 卯申 午酉 酉戌 亥子 卯子');
  expect(branchDays('sanrinboDay')).toBe('亥 寅 午 亥 寅 午 亥 寅 午 亥 寅 午');

  const pillars = ['戊寅', '甲午', '戊申', '甲子'];
  // Gives the index of the matching pillar for each month; -1 would mean that none of the four
  // fits.
  const tensha = branches.map((month) => pillars.findIndex((day) => on('tenshaDay', day, `甲${month}`)));
  expect(tensha).toEqual([0, 0, 0, 1, 1, 1, 2, 2, 2, 3, 3, 3]);

  const days = Array.from({ length: 30 }, (_, index) => index + 1);
  // Months 8, 10 and 12 take the days of 2, 4 and 6, and the leap month -5 counts as 5.
  const fujoju = [1, 8, 3, 10, -5, 12].map((month) =>
    days.filter((day) => on('fujojuDay', '甲戌', '甲寅', { month, day })).join(),
  );
  expect(fujoju).toEqual([
    ...['3,11,19,27', '2,10,18,26', '1,9,17,25', '4,12,20,28', '5,13,21,29', '6,14,22,30'],
  ]);
});

it('tells the good and bad parts of a day', () => {
  const read = (star: string) =>
    getJapaneseSixStarPeriods(star)
      .map(({ period, luck }) => period + luck)
      .join(' ');
  // The last name is no six star and must give an empty list, not an error.
  expect(['先胜', '友引', '先负', '佛灭', '大安', '赤口', '甲'].map(read)).toEqual([
    ...['morning吉 afternoon凶', 'morning吉 noon凶 evening吉', 'morning凶 afternoon吉'],
    ...['allDay凶', 'allDay吉', 'exceptNoon凶 noon吉', ''],
  ]);
});

describe('the era', () => {
  // Pairs of neighbouring days stand on both sides of an era's start. The year counts from the
  // era's first as 1: 2300 - 2019 + 1 = 282.
  const dates = [
    { year: 1900, month: 1, day: 1, text: '明治33年' },
    { year: 1926, month: 12, day: 24, text: '大正15年' },
    { year: 1926, month: 12, day: 25, text: '昭和元年' },
    { year: 2019, month: 4, day: 30, text: '平成31年' },
    { year: 2019, month: 5, day: 1, text: '令和元年' },
    { year: 2300, month: 1, day: 1, text: '令和282年' },
  ];

  it('begins on its day, in whatever zone the device is', () => {
    expect(dates.map(formatJapaneseEraYear)).toEqual(dates.map(({ text }) => text));
  });

  it('is known where the phone has only Western years', () => {
    // The module keeps its formatter after the first call, so a fresh copy has to be loaded while
    // the constructor is replaced.
    jest.isolateModules(() => {
      // The answer contains the Western year, as in "1926年", and that is what sends the code to
      // its own table of eras.
      const western = { format: (time: number) => `${new Date(time).getUTCFullYear()}年` };
      jest.spyOn(Intl, 'DateTimeFormat').mockReturnValue(western as Intl.DateTimeFormat);
      const { formatJapaneseEraYear: format } = jest.requireActual<typeof import('./japanese')>('./japanese');
      expect(dates.map(format)).toEqual(dates.map(({ text }) => text));
    });
    jest.restoreAllMocks();
  });
});
