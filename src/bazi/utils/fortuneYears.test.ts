import { ChildLimit as LibraryChildLimit, Gender, SolarTime } from 'tyme4ts';
import { Datetime, SixtyCycleTime } from '../rules';
import type { BirthDateTime } from '../types';
import { buildFortuneYearsAnalysis, getChildLimit } from '.';

function luckOf(trueSolarTime: BirthDateTime, gender = 1, settings: { sect?: number; count?: number } = {}) {
  const birth = SixtyCycleTime.fromDatetime({ datetime: new Datetime({ hour: 12, ...trueSolarTime }) });
  return buildFortuneYearsAnalysis({
    bazi: birth.getName(),
    dayStemName: birth.getSixtyCycles()[2].getHeavenStem().getName(),
    trueSolarTime,
    gender,
    ...settings,
  });
}

test('luck start and pillars agree with the calendar library', () => {
  for (let n = 0; n < 40; n++) {
    const [year, month, day, hour, minute] = [
      1905 + n * 3,
      1 + (n % 12),
      1 + ((n * 5) % 28),
      (n * 7) % 23,
      n,
    ];
    const gender = n % 3 ? 1 : 0;
    const { daYunLiuNianList, startYunTime } = luckOf({ year, month, day, hour, minute }, gender);
    const solarTime = SolarTime.fromYmdHms(year, month, day, hour, minute, 0);
    const library = LibraryChildLimit.fromSolarTime(solarTime, gender ? Gender.MAN : Gender.WOMAN);

    expect(startYunTime).toMatchObject({ year: library.getYearCount(), month: library.getMonthCount() });
    expect(Math.abs(startYunTime.day - library.getDayCount())).toBeLessThanOrEqual(1);
    expect(daYunLiuNianList.slice(1).map((decade) => decade.sixtyCycle)).toEqual(
      Array.from({ length: 12 }, (_, index) => library.getStartDecadeFortune().next(index).getName()),
    );
    expect(daYunLiuNianList[1]?.fortunes[0]?.liunian.sixtyCycle).toBe(
      SolarTime.fromYmdHms(daYunLiuNianList[1]!.startYear, 6, 1, 0, 0, 0)
        .getSixtyCycleHour()
        .getYear()
        .getName(),
    );
  }
});

test('childhood leads the list up to the first decade', () => {
  const {
    daYunLiuNianList: list,
    startYunTime,
    jiaoYunTime,
  } = luckOf({ year: 1990, month: 4, day: 25, hour: 12 });
  expect(startYunTime).toMatchObject({ year: 3, month: 6 });
  expect(list).toHaveLength(13);
  expect(
    list
      .slice(0, 2)
      .map(({ startYear, endYear, startAge, endAge }) => [startYear, endYear, startAge, endAge]),
  ).toEqual([
    [1990, 1992, 1, 3],
    [1993, 2002, 4, 13],
  ]);
  const [childhood, first] = list;
  expect(childhood).toMatchObject({ heavenStemTenStar: '', xingYun: '', shenSha: [] });
  expect(childhood?.sixtyCycle).toBe(childhood?.fortunes[0]?.sixtyCycle);
  expect(childhood?.fortunes.map(({ age, liunian }) => [age, liunian.year, liunian.sixtyCycle])).toEqual([
    [1, 1990, '庚午'],
    [2, 1991, '辛未'],
    [3, 1992, '壬申'],
  ]);
  expect(first?.fortunes).toHaveLength(10);
  // Luck starts on 7 November 1993, some hours before 立冬; decades change in 癸 and 戊 years.
  expect(jiaoYunTime).toEqual({ yearGan1: '癸', yearGan2: '戊', termName: '寒露', days: 29 });
});

test('luck that starts in the year of birth repeats that year', () => {
  // A day and a half before 小寒: luck starts half a year later.
  const { daYunLiuNianList: list } = luckOf({ year: 1990, month: 1, day: 4, hour: 12 }, 0);
  expect(list[0]).toMatchObject({ startYear: 1990, endYear: 1990, startAge: 1, endAge: 1 });
  expect(list[1]).toMatchObject({ startYear: 1990, startAge: 1 });
  expect(list[0]?.fortunes).toEqual(list[1]?.fortunes.slice(0, 1));
});

test('luck that starts at the very birth has no childhood block', () => {
  // 立春 1984 began at 23:18:44; a woman of the yang year 甲子 counts back to it.
  const { daYunLiuNianList: list, jiaoYunTime } = luckOf(
    { year: 1984, month: 2, day: 4, hour: 23, minute: 18, second: 44 },
    0,
  );
  expect(list).toHaveLength(12);
  expect(list[0]).toMatchObject({ startYear: 1984, startAge: 1, sixtyCycle: '乙丑' });
  expect(jiaoYunTime).toEqual({ yearGan1: '甲', yearGan2: '己', termName: '立春', days: 0 });
});

test('luck follows the chart of a birth far from China', () => {
  // 立春 2000 began at 7:40 in New York, when it was 20:40 in China. Twenty minutes later the sun there stood at 7:50.
  const birth = { bazi: '庚辰戊寅壬辰甲辰', dayStemName: '壬', gender: 1 };
  const trueSolarTime = { year: 2000, month: 2, day: 4, hour: 7, minute: 50 };
  const firstDecade = (place: object) =>
    buildFortuneYearsAnalysis({ ...birth, trueSolarTime, ...place, count: 1 }).daYunLiuNianList[1]
      ?.sixtyCycle;
  const newYork = { useTrueSolarTerm: true, longitude: -74.01, utcOffset: -300 };
  expect(firstDecade(newYork)).toBe('己卯'); // forward from 戊寅 in the yang year 庚辰
  // Found by its pillars, or of unknown place: the chart itself was read at UTC+8.
  for (const place of [
    { ...newYork, useTrueSolarTerm: false },
    { useTrueSolarTerm: true, longitude: null },
    {},
  ])
    expect(firstDecade(place)).toBe('丙子'); // backward from 丁丑 in the yin year 己卯
});

test('a pillar is read by the day master and against the natal chart', () => {
  const { daYunLiuNianList: list } = buildFortuneYearsAnalysis({
    bazi: '癸未 己未 乙巳 癸未',
    dayStemName: '乙',
    trueSolarTime: { year: 2003, month: 7, day: 20, hour: 14, minute: 0 },
    gender: 0,
    count: 2,
  });
  const yiChou = list
    .flatMap((decade) => decade.fortunes)
    .find(({ liunian }) => liunian.sixtyCycle === '乙酉')?.liunian;
  expect(yiChou).toMatchObject({
    year: 2005,
    tiangan: '乙',
    dizhi: '酉',
    hiddenHeavenStemsName: ['辛'],
    heavenStemTenStar: '比肩',
    earthBranchTenStar: ['七杀'],
    naYin: '泉中水',
    xingYun: '绝',
    ziZuo: '绝',
    kongWang: '午未',
  });
  expect(yiChou?.shenSha).toContain('将星');
});

test('the birth is read at noon without an hour, and by the day rule of the profile', () => {
  const dayPillar = (birth: BirthDateTime, options = {}) =>
    getChildLimit(birth, 1, options).birth.getName().slice(4);
  const date = { year: 1984, month: 1, day: 31 };
  expect(dayPillar(date)).toBe('甲子庚午');
  const late = { ...date, hour: 23, minute: 30 };
  expect([2, '2', true].map((sect) => dayPillar(late, { sect }))).toEqual(Array(3).fill('甲子丙子'));
  expect(dayPillar(late, { sect: 1, dayAtMidnight: true })).toBe('乙丑丙子');
  expect(dayPillar(late, { dayAtMidnight: true })).toBe('甲子丙子');
});

test('bad input is refused', () => {
  const birth = { bazi: '', trueSolarTime: { year: 1990, month: 1, day: 1 }, gender: 1 };
  expect(() => buildFortuneYearsAnalysis({ ...birth, dayStemName: '' })).toThrow();
  expect(() =>
    buildFortuneYearsAnalysis({
      ...birth,
      dayStemName: '甲',
      trueSolarTime: { year: 3100, month: 1, day: 1 },
    }),
  ).toThrow(RangeError);
});
