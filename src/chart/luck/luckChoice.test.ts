/*
 * Checks the choices of the luck browser and the lists below them on one fixed chart, without
 * rendering anything. The decades are built once for the north and shared by most tests, while the
 * lists of months, days and hours are built from them on demand. The search for today is compared
 * with a plain walk through all days, for both hemispheres.
 */
import { buildFortuneYearsAnalysis } from '@/bazi/utils';
import {
  chooseLuck,
  getLiuRiListFromLiuYue,
  getLiuShiListFromLiuRi,
  getLiuYueListFromLiuNian,
  hasMonths,
  initialLuck,
  luckOfNow,
} from './luckChoice';
import { calendarDateOfDay } from './luckSelection';

const bazi = '庚午辛巳壬午甲辰';
/**
 * `south` has to match the value given to `analysisOf`, as the lists of a year are read against
 * both.
 */
const chartOf = (south: boolean) => ({ bazi, dayStem: '壬', south });
const analysisOf = (south: boolean) =>
  buildFortuneYearsAnalysis({
    ...{ bazi, dayStemName: '壬', gender: 0, sect: 1, autoSouth: south },
    trueSolarTime: { year: 1990, month: 5, day: 17, hour: 8, minute: 45 },
  });
const chart = chartOf(false);
const { daYunLiuNianList: decades, startYunTime } = analysisOf(false);
/**
 * The first period is the childhood, which begins with the birth in 1990; the decades proper
 * follow.
 */
const [childhood, first, second] = decades;

test('opens on the present year, and on the beginning when no decade holds it', () => {
  const years = (thisYear: number) => {
    const { selectedDaYun, selectedLiuNian } = initialLuck(decades, thisYear);
    return [selectedDaYun?.startYear, selectedLiuNian?.liunian.year];
  };
  // 1992 lies in the childhood. 1950 lies before every period, so the first period and its first
  // year are chosen.
  expect([years(2027), years(1992), years(1950)]).toEqual([
    [2024, 2027],
    [1990, 1992],
    [1990, 1990],
  ]);
  expect(initialLuck([], 2027)).toEqual({});
});

test('a choice clears the levels below it, and repeating it changes nothing', () => {
  // Taken once, because decades and years are compared by identity. The lists below are functions
  // that build new entries on every call, which shows that months, days and hours are compared by
  // their dates and times.
  const year = first!.fortunes[3]!;
  const months = () => getLiuYueListFromLiuNian(chart, year);
  const days = () => getLiuRiListFromLiuYue(chart, year, months()[2]!);
  const hours = () => getLiuShiListFromLiuRi(chart, year, months()[2]!, days()[5]!);

  const ofDecade = chooseLuck({ selectedDaYun: childhood }, ['daYun', first!], startYunTime);
  // `toEqual` passes over the year, which is present as undefined.
  expect(ofDecade).toEqual({ selectedDaYun: first });
  const ofYear = chooseLuck(ofDecade, ['liuNian', year]);
  const ofMonth = chooseLuck(ofYear, ['liuYue', months()[2]!]);
  const ofDay = chooseLuck(ofMonth, ['liuRi', days()[5]!]);
  const ofHour = chooseLuck(ofDay, ['liuShi', hours()[7]!]);
  // One key for each level, from the decade down to the two hours.
  expect(Object.keys(ofHour)).toHaveLength(5);

  // The lists may have been built anew since.
  expect(chooseLuck(ofHour, ['daYun', first!], startYunTime)).toBe(ofHour);
  expect(chooseLuck(ofHour, ['liuNian', year])).toBe(ofHour);
  expect(chooseLuck(ofHour, ['liuYue', months()[2]!])).toBe(ofHour);
  expect(chooseLuck(ofHour, ['liuRi', days()[5]!])).toBe(ofHour);
  expect(chooseLuck(ofHour, ['liuShi', hours()[7]!])).toBe(ofHour);

  // Counts the levels that are set. The filter is needed because choosing a decade leaves the key
  // of the year with an undefined value.
  const levels = (entry: Parameters<typeof chooseLuck>[1]) =>
    Object.values(chooseLuck(ofHour, entry, startYunTime)).filter(Boolean).length;
  expect([
    levels(['daYun', second!]),
    levels(['liuNian', first!.fortunes[4]!]),
    levels(['liuYue', months()[3]!]),
    levels(['liuRi', days()[6]!]),
    levels(['liuShi', hours()[8]!]),
  ]).toEqual([1, 2, 3, 4, 5]);
  // Childhood has its luck year by year.
  expect(chooseLuck(ofHour, ['daYun', childhood!], startYunTime)).toEqual({
    selectedDaYun: childhood,
    selectedLiuNian: childhood!.fortunes[0],
  });
});

test('the only year of a childhood has no months, and an unreadable chart has no lists', () => {
  const start = { year: 0, month: 3, day: 0, hour: 0, minute: 0 };
  const onlyYear = { ...childhood!, startAge: 1, endAge: 1 };
  // One condition is changed at a time: the same single-year childhood has months again once luck
  // begins after a full year.
  expect([hasMonths(onlyYear, start), hasMonths(onlyYear, { ...start, year: 1 })]).toEqual([false, true]);
  expect([hasMonths(first, start), hasMonths(undefined, start)]).toEqual([true, true]);
  expect(getLiuYueListFromLiuNian({ ...chart, dayStem: '' }, first!.fortunes[0]!)).toEqual([]);
});

test.each([
  ['north', false],
  ['south', true],
])('today is the first day of that date in all lists, in the %s', (_, south) => {
  const own = chartOf(south);
  const { daYunLiuNianList: lists } = analysisOf(south);
  // Maps a date such as 2027-3-15 to the luck year, month and day that hold it first.
  const all = new Map<string, unknown>();
  for (const year of lists.flatMap(({ fortunes }) => fortunes)) {
    const luckYear = year.liunian.year;
    // January 2027 still belongs to the luck year 2026, so the walk can't be confined to 2027.
    if (luckYear < 2025 || luckYear > 2027) continue;
    for (const month of getLiuYueListFromLiuNian(own, year)) {
      for (const day of getLiuRiListFromLiuYue(own, year, month)) {
        const date = Object.values(calendarDateOfDay(luckYear, month, day, south)).join('-');
        // The day of a solar term stands in two months. The first entry is kept, just as
        // `luckOfNow` tries the earlier month first.
        if (!all.has(date)) all.set(date, [luckYear, month.termName, day.sixtyCycle]);
      }
    }
  }
  // Months begin between the 3rd and the 9th.
  for (let month = 1; month <= 12; month++) {
    for (const day of [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 20, 28]) {
      const found = luckOfNow(lists, own, new Date(2027, month - 1, day, 12));
      const expected = all.get([2027, month, day].join('-'));
      expect([
        found?.selectedLiuNian?.liunian.year,
        found?.selectedLiuYue?.termName,
        found?.selectedLiuRi?.sixtyCycle,
      ]).toEqual(expected);
    }
  }
});

test('today lies in the luck year that has begun, at the two hours that hold the minute', () => {
  // Takes the month from 1 and sums up what was found as luck year, date and start of the two
  // hours.
  const at = (month: number, day: number, hour = 12, minute = 0) => {
    const found = luckOfNow(decades, chart, new Date(2027, month - 1, day, hour, minute))!;
    const { solarMonth, solarDay } = found.selectedLiuRi!;
    return [
      found.selectedLiuNian!.liunian.year,
      `${solarMonth}/${solarDay}`,
      found.selectedLiuShi!.start,
    ].join(' ');
  };
  // The luck year changes between these two dates, so the January day still counts as 2026.
  expect([at(1, 15), at(3, 15)]).toEqual(['2026 1/15 11:00', '2027 3/15 11:00']);
  // The slot that starts at 23:00 wraps around midnight, so it holds both 00:30 and 23:00 of the
  // same date. 14:59 is the last minute of the slot from 13:00, and 15:00 opens the next.
  expect([at(3, 15, 0, 30), at(3, 15, 14, 59), at(3, 15, 15), at(3, 15, 23)]).toEqual([
    ...['2027 3/15 23:00', '2027 3/15 13:00', '2027 3/15 15:00', '2027 3/15 23:00'],
  ]);
  // Beyond the last decade there is no fallback to the beginning, unlike in `initialLuck`.
  expect(luckOfNow(decades, chart, new Date(2400, 5, 1))).toBeUndefined();
});
