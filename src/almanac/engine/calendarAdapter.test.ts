/*
 * Checks the day model and the month grid in two ways: against the tyme4ts library, for values
 * that the adapter calculates by itself, and against fixed dates where the calendars disagree.
 * Those dates lie at edges, such as a new moon or a solar term shortly before midnight, a leap
 * month, or the days between lunar new year and spring. Expected names are in Chinese, as the
 * models hold them before translation.
 */
import { SolarDay, SolarTime } from 'tyme4ts';
import { dateOf } from '@/testing/dateOf';
import { getAlmanacDayModel, getAlmanacMonthCells } from './calendarAdapter';
import { addAlmanacDays } from './date';
import { getDogDay } from './seasons';
import type { OfficialCalendarProvider } from './types';

/**
 * A day without holiday regions, so that events stay empty. The undefined leaves the default
 * holiday provider in place.
 */
const dayOf = (key: string, calendarSystem?: 'korean' | 'vietnamese') =>
  getAlmanacDayModel(dateOf(key), [], undefined, { calendarSystem });

test('where the rules take shorter ways than the calendar library, they arrive at the same', () => {
  // Steps of 4999 days give 30 samples over the four centuries. 4999 leaves 19 when divided by 60,
  // which shares no factor with 60, so no two samples have the same day in the sixty cycle.
  for (let date = dateOf('1900-01-01'); date.year <= 2300; date = addAlmanacDays(date, 4999)) {
    const solarDay = SolarDay.fromYmd(date.year, date.month, date.day);
    const lunarDay = solarDay.getLunarDay();
    const phaseDay = solarDay.getPhaseDay();
    let newMoon = phaseDay.getPhase();
    // Walks back through the phases to the latest new moon, from which the age is counted.
    while (newMoon.getName() !== '新月') newMoon = newMoon.next(-1);
    const noon = SolarTime.fromYmdHms(date.year, date.month, date.day, 12, 0, 0);
    // Seconds to days. A new moon later than noon would give a negative age, so it counts as 0.
    const moonAge = Math.max(noon.subtract(newMoon.getSolarTime()) / 86_400, 0);

    const model = getAlmanacDayModel(date, []);
    expect(model).toMatchObject({
      sixStar: lunarDay.getSixStar().getName(),
      minorRen: lunarDay.getMinorRen().getName(),
      lunar: { monthName: lunarDay.getLunarMonth().getName(), dayName: lunarDay.getName() },
      seasonalCalendar: { phase: { name: phaseDay.getName(), day: phaseDay.getDayIndex() + 1 } },
    });
    // An age rounded to tenths is off by up to 0.05; the little more is for floating point.
    expect(Math.abs(model.seasonalCalendar.phase.moonAge - moonAge)).toBeLessThan(0.051);
    // The first twelve hours are compared, as many as a model has.
    expect(model.hours.map((hour) => [hour.sixtyCycle, hour.twelveStar, hour.luck])).toEqual(
      lunarDay
        .getHours()
        .slice(0, 12)
        .map((hour) => {
          const star = hour.getTwelveStar();
          return [hour.getSixtyCycle().getName(), star.getName(), star.getEcliptic().getLuck().getName()];
        }),
    );
  }
});

test.each([2024, 2025])('the dog days of %i are those of the library', (year) => {
  // Covers July and August day by day, so the days before, between and after the dog days are
  // compared too.
  for (let date = { year, month: 7, day: 1 }; date.month < 9; date = addAlmanacDays(date, 1)) {
    const dogDay = SolarDay.fromYmd(year, date.month, date.day).getDogDay();
    // On a day outside the dog days the library's empty result passes through && and is expected
    // as it is. The library counts from 0, the model from 1.
    expect(getDogDay(date)).toEqual(dogDay && { name: dogDay.getName(), day: dogDay.getDayIndex() + 1 });
  }
});

test('a solar term is named on its first day, and counted from it', () => {
  const days = ['2024-02-04', '2024-02-05'].map((key) => dayOf(key));
  expect(days.map(({ solarTerm, seasonalCalendar }) => [solarTerm, seasonalCalendar.solarTerm])).toEqual([
    ['立春', { name: '立春', day: 1 }],
    [null, { name: '立春', day: 2 }],
  ]);
});

test('a day tells its whole almanac', () => {
  // The two lunar dates write the same leap month differently: the Chinese one as -2, the
  // Vietnamese one as 2 with a flag.
  expect(dayOf('2023-04-01')).toMatchObject({
    ...{ dateKey: '2023-04-01', weekday: 6, weekOfYear: 13, zodiac: '兔', events: [], workSchedule: null },
    lunar: { year: 2023, month: -2, day: 11, monthName: '闰二月', dayName: '十一', isLeapMonth: true },
    vietnameseLunar: { year: 2023, month: 2, day: 11, isLeapMonth: true },
    sixtyCycles: { year: '癸卯', month: '乙卯', day: '己丑' },
  });
  const { hours, korean } = dayOf('2023-04-01');
  // The first double hour begins at 23 on the evening before, hence the offset of -1. Both hours
  // of a pair belong to it: 1 and 2, then 3 and 4.
  expect(hours.map(({ startHour, endHour, dayOffset }) => [startHour, endHour, dayOffset])).toEqual([
    ...[
      [23, 0, -1],
      [1, 2, 0],
      [3, 4, 0],
      [5, 6, 0],
      [7, 8, 0],
      [9, 10, 0],
    ],
    ...[
      [11, 12, 0],
      [13, 14, 0],
      [15, 16, 0],
      [17, 18, 0],
      [19, 20, 0],
      [21, 22, 0],
    ],
  ]);
  // Absent, not null, unless the Korean calculation is asked for.
  expect(korean).toBeUndefined();
});

test('the moon is new all day, and its age begins at noon', () => {
  // New moon at 23:56 on 6 February 2027.
  const phases = ['2027-02-05', '2027-02-06', '2027-02-07'].map((key) => dayOf(key).seasonalCalendar.phase);
  // On the 6th noon comes before the new moon, so the age is held at 0. From 23:56 to noon on the
  // 7th it is 12 hours and 4 minutes, about 0.503 days, shown as 0.5.
  expect(phases).toEqual([
    expect.objectContaining({ name: '残月' }),
    { name: '新月', day: 1, moonAge: 0 },
    { name: '蛾眉月', day: 1, moonAge: 0.5 },
  ]);
});

test('between new year and spring, the animal follows the spring, but in Vietnam the new year', () => {
  // Spring began on 4 February 2025, the lunar year on 29 January.
  const systems = [undefined, 'korean', 'vietnamese'] as const;
  const days = systems.map((system) => dayOf('2025-01-30', system));
  // The day lies after the lunar new year but before spring. Animal and year pillar must change
  // together, so they are compared as one string.
  expect(days.map(({ zodiac, sixtyCycles }) => `${zodiac}${sixtyCycles.year}`)).toEqual([
    ...['龙甲辰', '龙甲辰', '蛇乙巳'],
  ]);
});

test('the Korean calculation moves terms and what hangs on them by the clock of Seoul', () => {
  // 芒种 at 23:48 in China.
  const chinese = dayOf('2026-06-05');
  const korean = dayOf('2026-06-05', 'korean');
  // Seoul is an hour ahead, so 23:48 becomes 0:48 on the 6th. On the 5th the Korean month pillar
  // is therefore still the earlier one, and the duty of the day, which depends on the month,
  // differs as well.
  expect([chinese, korean].map((day) => [day.solarTerm, day.sixtyCycles.month, day.dayMeta.duty])).toEqual([
    ['芒种', '甲午', '定'],
    [null, '癸巳', '执'],
  ]);
  // The day pillar counts whole days and doesn't move with the term.
  expect(korean.sixtyCycles.day).toBe(chinese.sixtyCycles.day);
  expect(dayOf('2026-06-06', 'korean').solarTerm).toBe('芒种');
  expect(korean.korean).toMatchObject({
    ...{ timeZone: 'Asia/Seoul', sonDirection: null, isBokdanDay: false },
    selectionReferences: [{ key: 'sonless-day' }],
  });
});

describe('a month', () => {
  test('holds six weeks, each day with its own lunar date', () => {
    const cells = getAlmanacMonthCells(2026, 8, ['CN']);
    // August 2026 begins on a Saturday. With weeks from Monday the grid takes 5 days of July, 31
    // of August and 6 of September.
    expect(cells).toHaveLength(42);
    expect(cells.filter(({ inCurrentMonth }) => inCurrentMonth)).toHaveLength(31);
    // toEqual, not toMatchObject: an additional field in the cell model would fail here, which
    // keeps the grid cheap.
    expect(cells.find(({ dateKey }) => dateKey === '2026-08-19')?.model).toEqual({
      ...{ weekday: 3, lunar: { month: 7, day: 7, dayName: '初七' }, vietnameseLunar: { month: 0, day: 0 } },
      ...{ sixStar: '先胜', solarTerm: null, dogDay: null, koreanSonDirection: null, workSchedule: null },
      events: [expect.objectContaining({ id: 'cn:七夕节' })],
    });
  });

  test('shows what its calendar adds', () => {
    const modelOf = (calendarSystem: 'korean' | 'vietnamese') =>
      getAlmanacMonthCells(2027, 2, [], undefined, 0, { calendarSystem }).find(
        ({ dateKey }) => dateKey === '2027-02-06',
      )?.model;
    // The new moon at 23:56 in China falls after midnight in Seoul. The Korean month therefore
    // still has its 30th day, while the Vietnamese calendar already has new year.
    expect(modelOf('korean')).toMatchObject({
      ...{ lunar: { month: 12, day: 30, dayName: '三十' }, koreanSonDirection: null },
    });
    expect(modelOf('vietnamese')).toMatchObject({
      ...{ lunar: { month: 1, day: 1 }, vietnameseLunar: { month: 1, day: 1 } },
    });
  });

  test('takes official days into its events and its work', () => {
    // The 16th is a holiday and the 21st a working day in exchange. The 17th isn't among them; its
    // event comes from the default holiday provider.
    const provider: OfficialCalendarProvider = (date) =>
      date.month === 2 && date.day === 16
        ? [{ region: 'VN', date: '2026-02-16', dayType: 'observed-holiday', holidayId: 'vn-lunar-new-year' }]
        : date.month === 2 && date.day === 21
          ? [{ region: 'VN', date: '2026-02-21', dayType: 'makeup-workday', holidayId: 'vn-lunar-new-year' }]
          : [];
    const cells = getAlmanacMonthCells(
      2026,
      2,
      ['VN'],
      undefined,
      1,
      { calendarSystem: 'vietnamese' },
      provider,
    );
    // Looks at the whole grid, 26 January to 8 March, so a mark on any other day would fail the
    // test.
    const marked = cells.filter(({ model }) => model.events.length > 0 || model.workSchedule);
    expect(
      marked.map(({ dateKey, model }) => [dateKey, model.events[0]?.id, model.workSchedule?.status]),
    ).toEqual([
      ['2026-02-16', 'official:VN:2026-02-16:vn-lunar-new-year', undefined],
      ['2026-02-17', 'vn:vn-lunar-new-year', undefined],
      ['2026-02-21', undefined, 'work'],
    ]);
  });
});

test('the first and last months of the almanac reach beyond its years', () => {
  // All regions are passed, so the holiday rules also run for days outside the supported years.
  // January 1900 began on a Monday; with weeks from Sunday the grid starts a day earlier, in 1899.
  expect(getAlmanacMonthCells(1900, 1, ['CN', 'TW', 'JP', 'KR', 'VN'], undefined, 0)[0]?.dateKey).toBe(
    '1899-12-31',
  );
  expect(getAlmanacMonthCells(2300, 12, ['CN', 'TW', 'JP', 'KR', 'VN']).at(-1)?.date.year).toBe(2301);
});
